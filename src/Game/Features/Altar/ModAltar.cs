using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModAltar Altar => Find<ModAltar>();
}

/// <summary>The altars, at which heroes and goods are drawn. The server draws; the game only knows prices and odds.</summary>
public sealed class ModAltar : ClientModule
{
    const float CheckInterval = 2; // seconds; free calls come back by the clock

    readonly OrderedDictionary<int, AltarInfo> altarList = [];
    readonly OrderedDictionary<int, AltarItemData> altarItemList = [];

    /// <summary>Lit while a call is free at any altar.</summary>
    [NotASetting] public NotifyMark NotifyMark { get; private set; } = new();

    /// <summary>The altar of this number, or null.</summary>
    public AltarInfo? this[int id] => altarList.GetValueOrDefault(id);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Altar");

    /// <summary>By their places on the board.</summary>
    public SortedList<int, AltarInfo> GetAllAltars() => new(altarList.Values.ToDictionary(static altar => altar.Data.Index));

    public AltarItemData? GetAltarItem(int id) => altarItemList.GetValueOrDefault(id);
    public IEnumerable<AltarItemData> GetAltarItemEnumrator() => altarItemList.Values;

    /// <summary>The altar that gives an item, or null.</summary>
    public AltarInfo? GetGiver(ItemData item) => altarItemList.Values.FirstOrDefault(row => row.Item == item)?.Altar;

    /// <summary>Asks what the altars show off.</summary>
    public void GetAltarInfo(Action<bool>? onDone) => Client.DataPack.Ask("Altar", "GetAltarInfo", null, onDone, reply =>
    {
        foreach (var altar in reply[0].OptObject()) this[int.Parse(altar.Name!)]?.ReadDisplay(altar.AsObject());
    });

    public void RefreshAllAltars(Action<bool>? onDone)
    {
        foreach (var altar in altarList.Values.Where(static altar => altar.HasFreeChance)) altar.GetFreeState(null);
        if (onDone is not null) Client.DataPack.AddCallBack(onDone);
    }

    public override void InitData(DbAccess db)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkRoot);
        db.ReadTable("Altar", "ID", altarList, row => new(new(row), NotifyMark));
        db.ReadTable("AltarItem", "ID", altarItemList, static row => new(row));
    }

    public override void InitInfo(JObject json) => Client.Timer.AddUpdateTimer(CheckInterval, CheckNotify);
    public override void Sync() => RefreshAllAltars(null);

    public override void ResetData()
    {
        NotifyMark.SetParentNotify(null);
        NotifyMark = new();
        altarList.Clear();
        altarItemList.Clear();
    }

    void CheckNotify()
    {
        foreach (var altar in altarList.Values) altar.Update();
    }
}
