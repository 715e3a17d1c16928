using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>An altar's prices and free calls.</summary>
public sealed class AltarData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");

    /// <summary>Its place on the board, from 0.</summary>
    public int Index { get; } = row.GetValue<int>("AltarIndex");

    /// <summary>The seconds between two free calls.</summary>
    public int FreeCD { get; } = row.GetValue<int>("FreeCD");

    /// <summary>The free calls of a day; with 0 only the wait between them counts.</summary>
    public int FreeLimit { get; } = row.GetValue<int>("FreeLimit");

    public ItemData Currency { get; } = Client.Item[row.GetValue<int>("CurrencyID")]!;
    public AltarCall Call_1 { get; } = new(row, "Call_1");
    public AltarCall Call_10 { get; } = new(row, "Call_10");

    /// <summary>What ten calls are sure to bring.</summary>
    public string Call_10_Tip { get; } = row.GetValue<string>("Call_10_Tip");
}

/// <summary>A way to call at an altar: once, or ten times.</summary>
public sealed class AltarCall(SqlReader row, string name)
{
    public int CallCost { get; } = row.GetValue<int>($"{name}_Cost");

    /// <summary>What comes with it whatever is drawn; null for nothing.</summary>
    public ItemData? Item { get; } = row.GetNullable<int>($"{name}_Item") is { } item ? Client.Item[item] : null;
    public int Amount { get; } = row.GetValue<int>($"{name}_Amount");

    /// <summary>The tenths of the price that are paid; 0 for the whole.</summary>
    public int Discount { get; set; }

    public int GetDiscountCost() => Discount == 0 ? CallCost : CallCost * Discount / 10;
}

/// <summary>Which draws a row is meant for beyond the usual ones. The realm knows <see cref="PAY_10"/>: the sure finds.</summary>
public enum AltarItemSpType { NORMAL, FIRST_FREE, FIRST_PAY, FIRST_PAY_10, PAY_10, PAY_1_MUST_GET }

/// <summary>Something that an altar can give.</summary>
public sealed class AltarItemData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public AltarInfo Altar { get; } = Client.Altar[row.GetValue<int>("AltarID")]!;

    /// <summary>How often it is drawn beside the others.</summary>
    public float Probability { get; } = row.GetValue<int>("Probability");

    public int OpenLevel { get; } = row.GetValue<int>("OpenLevel");
    public int CloseLevel { get; } = row.GetValue<int>("CloseLevel");
    public ItemData Item { get; } = Client.Item[row.GetValue<int>("ItemID")]!;
    public int ItemAmount { get; } = row.GetValue<int>("ItemAmount");
    public AltarItemSpType SpType { get; } = row.GetValue<AltarItemSpType>("SP_Type");
}

/// <summary>An item with the chance, from 0 to 1, that one draw brings it.</summary>
public sealed record AltarProbabilityData(ItemData ItemData, float Probability)
{
    /// <summary>Turns weights into odds and sorts them into three lists: heroes, equipment and the rest, each from the least.</summary>
    public static List<AltarProbabilityData>[] Sort(IReadOnlyCollection<(ItemData Item, float Weight)> pool)
    {
        float whole = pool.Sum(static row => row.Weight);
        var all = pool.GroupBy(static row => row.Item, (item, rows) => new AltarProbabilityData(item, rows.Sum(row => row.Weight) / whole))
            .ToList();
        return
        [
            [.. all.Where(static odds => odds.Hero is not null).OrderBy(static odds =>
                (odds.Hero!.InitRank, odds.Hero.Career!.ID, odds.Hero.ID))],
            [.. all.Where(static odds => odds.Equip is not null).OrderBy(static odds => odds.Equip!.Attrs[odds.ItemData.Rating].GearScore)],
            [.. all.Where(static odds => odds is { Hero: null, Equip: null }).OrderBy(static odds =>
                (odds.ItemData.Rating, odds.ItemData.ItemClass))],
        ];
    }

    HeroData? Hero => (ItemData as RewardHero)?.Hero;
    EquipData? Equip => ItemData is RewardEquip { ItemClass: not ItemClass.Material } reward ? reward.Equip : null;
}
