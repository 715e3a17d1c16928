using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A mount as the game data describe it. What depends on its stars is listed by their number.</summary>
public class MountData
{
    public MountData() { }

    /// <summary>Reads a row of the table "MountData".</summary>
    public MountData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Rarity = row.GetValue<int>("Rarity");
        ModelName = row.GetValue<string>("Prefab");
        Icon = row.Sprite("Icon");
        Intro = row.GetValue<string>("Intro");
        BaseStar = row.GetValue<int>("BaseStar");
        MaxBreakTime = row.GetValue<int>("MaxBreakTime");
        SpeedUp = ByStar(row, "SpeedUp");
        RecoverTime = ByStar(row, "RecoverTime");
        ShoesStoreLimit = ByStar(row, "ShoesStoreLimit");
        if (row.GetNullable<int>("DecomposeItemID") is not { } item) return;
        DecomposeItemData = Client.Item[item];
        DecomposeItemAmount = ByStar(row, "DecomposeItemAmount");
    }

    public int ID { get; set; }
    public string Name { get; set; } = "";

    /// <summary>Says what its stars cost.</summary>
    public int Rarity { get; }

    /// <summary>The name of its figure.</summary>
    public string ModelName { get; } = "";
    public string Model => $"mount/{ModelName}";
    public SpriteData Icon { get; set; } = new();
    public string Intro { get; } = "";

    /// <summary>Its stars at first, and how many more it can get.</summary>
    public int BaseStar { get; }
    public int MaxBreakTime { get; }

    /// <summary>How much faster it is than walking, in percent.</summary>
    public Dictionary<int, int> SpeedUp { get; } = [];

    /// <summary>Seconds for one free journey, and how many it can save.</summary>
    public Dictionary<int, int> RecoverTime { get; } = [];
    public Dictionary<int, int> ShoesStoreLimit { get; } = [];

    /// <summary>What it turns into when it is let go; null for nothing.</summary>
    public ItemData? DecomposeItemData { get; }
    public Dictionary<int, int> DecomposeItemAmount { get; } = [];

    /// <summary>For what it comes to a player who lacks it: as much as one with all stars turns into.</summary>
    public ItemAmount? CallPrice => DecomposeItemData is { } soul ? new(soul, DecomposeItemAmount[BaseStar + MaxBreakTime]) : null;

    /// <summary>The item that brings it, and knows where it is found.</summary>
    public ItemData RewardItem => Client.Item.GetItems(ItemType.RewardMount).First(item => item!.ItemParam == ID)!;

    Dictionary<int, int> ByStar(SqlReader row, string column)
    {
        int[] values = row.Integers(column);
        return Enumerable.Range(1, BaseStar + MaxBreakTime).ToDictionary(static star => star, star => values[star - 1]);
    }
}

/// <summary>What the next star of mounts takes.</summary>
public sealed class MountBreakData(SqlReader row)
{
    public int Rarity { get; } = row.GetValue<int>("Rarity");

    /// <summary>The star it leads away from.</summary>
    public int BreakTime { get; } = row.GetValue<int>("BreakTime");
    public List<ItemAmount> Material { get; } = row.ItemAmounts("ItemID", "ItemAmount", 1, 1);
}
