using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMount Mount => Find<ModMount>();
}

/// <summary>All mounts of the game data, and those that the player owns.</summary>
public sealed class ModMount : ClientModule
{
    /// <summary>Whether the player has been told of the free journeys since the login.</summary>
    public static bool hasAlertRidingUseShoes;

    public OrderedDictionary<int, MountData> MountDatas { get; } = [];

    /// <summary>What stars take, by rarity and present star.</summary>
    public Dictionary<int, Dictionary<int, MountBreakData>> MountBreakDatas { get; } = [];
    public OrderedDictionary<int, MountInfo> MountInfos { get; } = [];

    /// <summary>The gold for a new name, after the first.</summary>
    public int RenameCost => Client.System.GetMiscValue<int>("Mount.RenameCost");

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Mount");

    public void CallMount(int id, Action<bool>? onDone) => throw new NotImplementedException();
    public void ChangeName(int id, string name, Action<bool>? onDone) => throw new NotImplementedException();
    public void UpgradeStar(int id, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Spends a free journey.</summary>
    public void UseShoes(int id, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Mounts it, gets off, and lets it go.</summary>
    public void Follow(int id, Action<bool>? onDone) => throw new NotImplementedException();
    public void CancelFollow(int id, Action<bool>? onDone) => throw new NotImplementedException();
    public void Free(int id, Action<bool>? onDone) => throw new NotImplementedException();

    public override void InitData(DbAccess db)
    {
        hasAlertRidingUseShoes = false;
        db.ReadTable("MountData", "ID", MountDatas, static row => new(row));
        for (var row = db.ReadFullTable("MountBreakData"); row.Read();)
        {
            var data = new MountBreakData(row);
            if (!MountBreakDatas.TryGetValue(data.Rarity, out var stars)) MountBreakDatas.Add(data.Rarity, stars = []);
            stars.Add(data.BreakTime, data);
        }
    }

    public override void ResetInfo() => MountInfos.Clear();

    public override void ResetData()
    {
        MountDatas.Clear();
        MountBreakDatas.Clear();
        hasAlertRidingUseShoes = false;
    }
}
