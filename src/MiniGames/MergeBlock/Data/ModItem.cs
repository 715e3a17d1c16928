using OrvPlugin.Data.SQLite;

namespace MergeBlock;

public enum ItemType
{
    Coin = 1, ResetTime, Saw, AddBlock, RemoveAd, WeekVip, MonthVip, YearVip, PiggyBank, Theme = 10, Effect = 20,
    Block_1 = 31, Block_2, Block_3, Block_4, Block_5, Theme_Bag = 99,
}

/// <summary>A row of MergeBlockItem.</summary>
public sealed class ItemData(SqlReader row)
{
    public int Id { get; } = row.GetValue<int>("ID");
    public ItemType Type { get; } = row.GetValue<ItemType>("Type");
    public string Name { get; } = row.GetValue<string>("Name");
    public string Des { get; } = row.GetValue<string>("Des");

    /// <summary>Its drawing below content/art; for a theme, the background itself.</summary>
    public string Icon { get; } = row.GetValue<string>("Drawing");

    /// <summary>In coins.</summary>
    public int Price { get; } = row.GetValue<int>("Price");
}

public sealed record ItemAmount(ItemData Data, int Amount)
{
    public ItemAmount(int itemId, int amount) : this(ClientData.Item[itemId], amount) { }

    public Prize Prize => new(Data.Icon, Amount);

    public ItemAmount Times(int ratio) => this with { Amount = Amount * ratio };
}

/// <summary>How a block of one number looks in one skin: a row of MergeBlockSkin.</summary>
public sealed class BlockInfo(SqlReader row)
{
    /// <summary>White drawings of the block's face and of its side, which get their colors; what lies over the face as it is.</summary>
    public string FaceShape { get; } = row.GetValue<string>("Shape") + "/face";
    public string SideShape { get; } = row.GetValue<string>("Shape") + "/side";
    public string Icon { get; } = row.GetValue<string>("Grain");

    public Color Face { get; } = Read(row, "Face");
    public Color Side { get; } = Read(row, "Side");

    /// <summary>Those of the number and of its outline.</summary>
    public Color Color { get; } = Read(row, "Ink");
    public Color Edge { get; } = Read(row, "Edge");

    public Color EffectColor => Color.Mix(Face, Color.White, 0.25f);

    static Color Read(SqlReader row, string column) =>
        Color.TryParse("#" + row.GetValue<string>(column), out var color) ? color : throw new FormatException($"{column} is no color");
}

/// <summary>All that can be won, bought or worn.</summary>
public sealed class ModItem : ClientModule
{
    public OrderedDictionary<int, ItemData> Datas { get; } = [];

    /// <summary>By the skin's type times 100 and the block's number.</summary>
    public Dictionary<int, BlockInfo> Skins { get; } = [];

    public ItemData this[int id] => Datas[id];

    public override void Init(DbAccess db)
    {
        db.ReadTable("MergeBlockItem", "ID", Datas, static row => new(row));
        db.ReadTable("MergeBlockSkin", "ID", Skins, static row => new(row));
    }

    public List<ItemData> GetItems(ItemType type) => [.. Datas.Values.Where(item => item.Type == type)];

    public ItemData FindItem(ItemType type) => Datas.Values.First(item => item.Type == type);
}
