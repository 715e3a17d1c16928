using System.Globalization;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModEquip Equip => Find<ModEquip>();
}

/// <summary>All equipment of the game data, and the player's pieces that nobody wears.</summary>
public sealed partial class ModEquip : ClientModule
{
    /// <summary>The kinds of equipment by their places on a hero.</summary>
    public SortedList<int, EquipType> typeList { get; } = [];
    public SortedList<int, EquipRating> ratingList { get; } = [];
    public OrderedDictionary<int, EquipData> equipList { get; } = [];
    public OrderedDictionary<int, EquipDropData> dropList { get; } = [];

    /// <summary>What intensifying takes, by quality and level.</summary>
    public SortedList<int, SortedList<int, EquipLevelData>> intensifyList { get; } = [];

    /// <summary>The unworn pieces by kind and index.</summary>
    public OrderedDictionary<int, SortedList<int, EquipInfo>> equipInfoList { get; } = [];

    /// <summary>The equipment of this number, or null.</summary>
    public EquipData? this[int id] => equipList.GetValueOrDefault(id);

    public EquipType? GetTypeByID(int id) => typeList.Values.FirstOrDefault(type => type.ID == id);
    public EquipType? GetTypeByIndex(int index) => typeList.GetValueOrDefault(index);
    public EquipRating? GetRankUpdate(int rating) => ratingList.GetValueOrDefault(rating);
    public SortedList<int, EquipLevelData> GetIntensifyData(int rating) => intensifyList[rating];
    public List<EquipData> GetDataList() => [.. equipList.Values];

    /// <summary>Whether the player has all that some piece is made of.</summary>
    public bool CanForge => equipList.Values.Any(static kind => kind.CanBeSynthesis);

    /// <summary>All equipment of a kind; 0 for all kinds.</summary>
    public List<EquipData> GetEquipTypesByType(int typeID) => [.. equipList.Values.Where(equip => typeID == 0 || equip.Type.ID == typeID)];

    /// <summary>How much the experience of a used-up piece counts, and then all of what it gives.</summary>
    public float getIntensifyDefuse() => Client.System.GetMiscValue<float>("Hero.IntensifyDefuse");
    public float getEquipIntensifyRatio() => Client.System.GetMiscValue<float>("Hero.EquipIntensifyRatio");

    /// <summary>Says where equipment comes from.</summary>
    public string GetOutputWayDesc(int outputWay) => Client.System.GetMiscValue($"Equip.Output_{outputWay}");

    /// <summary>The features for intensifying, for making equipment, and for breaking it up.</summary>
    public SystemFunc? GetIntensifyFunc() => Client.FuncMgr.GetFunc("UpgradeEquip");
    public SystemFunc? GetUpgradeFunc() => Client.FuncMgr.GetFunc("Intensify");
    public SystemFunc? GetDefuseFunc() => Client.FuncMgr.GetFunc("ExplodeEquip");

    public override void InitData(DbAccess db)
    {
        db.ReadTable("EquipType", "EqIndex", typeList, static row => new(row));
        db.ReadTable("EquipRating", "Rating", ratingList, static row => new(row));
        db.ReadTable("EquipDrop", "ID", dropList, static row => new(row));
        db.ReadTable("Equip", "ID", equipList, static row => new(row));
        for (var row = db.ReadFullTable("EquipAttr"); row.Read();)
            equipList[row.GetValue<int>("ID")].Attrs.Add(row.GetValue<int>("Rating"), new(row));
        for (var row = db.ReadFullTable("Intensify"); row.Read();)
        {
            int rating = row.GetValue<int>("Rank");
            if (!intensifyList.TryGetValue(rating, out var levels)) intensifyList.Add(rating, levels = []);
            levels.Add(row.GetValue<int>("Level"), new(row));
        }
        SetNotify();
    }

    public override void InitInfo(JObject json)
    {
        EnableNotify();
        foreach (var kind in json["Equip"].OptObject())
            foreach (string index in kind.AsObject().Keys)
            {
                int id = kind[index]["ID"].AsInt();
                if (KnownData.Has(this[id], "Equip", id))
                    AddInfo(new(kind[index].AsObject(), int.Parse(index, CultureInfo.InvariantCulture)));
            }
    }

    public override void ResetInfo() => equipInfoList.Clear();

    public override void ResetData()
    {
        ResetNotify();
        typeList.Clear();
        ratingList.Clear();
        dropList.Clear();
        equipList.Clear();
        intensifyList.Clear();
    }
}
