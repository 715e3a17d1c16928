using System.Text.RegularExpressions;

namespace Game.Tests.Tables;

/// <summary>Looks for items that nobody can get.</summary>
public sealed partial class GoodsTests
{
    // Made or grown from others, or given by the game's own steps.
    static readonly ItemType[] made =
    [
        ItemType.RewardEquip, // the smithy makes and refines them
        ItemType.RewardHero, // chosen at the start, summoned, or called with soul stones
        ItemType.RewardAmulet, // merged from lesser ones
        ItemType.PlayerHeadTitleRob, // worn by the first of a ranking
        ItemType.MineCoin, ItemType.Score, // dug in the mines; what summoning and the lucky draw leave
        ItemType.RMB, // never in the bag
    ];

    // Whoever pays nothing gets next to nothing from these.
    static readonly string[] forMoney =
        ["IAP", "TimeLimitedGift", "VipPackage", "MallPackage", "MallLuckyOne", "GodOrderSeason", "GodOrderReward"];

    static readonly ShippedTables tables = ShippedTables.All;

    [Fact]
    public void EveryItemCanBeGot()
    {
        var given = GivenBy(tables.Names);
        string[] lost =
        [
            .. from item in tables["Item"]
               where !given.Contains($"{item["ID"]}") && item["ConsumeID"] is null
                   && !made.Contains((ItemType)Convert.ToInt32(item["ItemType"]))
               select $"{item["ID"]} {item["Name"]}: no reward, shop or level has it, and it can't be bought at once",
        ];
        Assert.True(lost.Length == 0, string.Join('\n', lost));
    }

    [Fact]
    public void NobodyHasToPayMoneyForWhatHeroesGrowBy()
    {
        var given = GivenBy(tables.Names.Except(forMoney));
        string[] walls =
        [
            .. from table in tables.Names
               from row in tables[table]
               from cell in row
               where cell.Value is not null && GrowsBy().IsMatch($"{table}.{cell.Key}") && !given.Contains($"{cell.Value}")
               let item = tables["Item"].Find(item => $"{item["ID"]}" == $"{cell.Value}")!
               where item["ConsumeID"] is null
               group item by $"{table}.{cell.Key}: {item["Name"]}" into same
               select same.Key,
        ];
        Assert.True(walls.Length == 0, string.Join('\n', walls));
    }

    static HashSet<string> GivenBy(IEnumerable<string> names) =>
    [
        .. from table in names
           from row in tables[table]
           from cell in row
           where cell.Value is not null && Gives().IsMatch($"{table}.{cell.Key}")
           from Match number in Number().Matches($"{cell.Value}")
           select number.Value,
    ];

    // Columns that hand out goods; all others ask for them.
    [GeneratedRegex("""
        ^((?!DailyIncome)\w+\.(\w*Reward\w*ID\w*|(Free|Paid|Extra|Gift)\d_ID|DropItems)
        |(MallPackage|MallLuckyOne|TimeLimitedGift|LimitHeroChest|GloryChest|GloryReward|Pinnacle\w+|ArenaReward)\.Item\d_ID
        |(ShopItem|ActivityShopItem|AltarItem|RewardBox|MultiChoiceRewardBox|RewardBoxItem|LimitHeroItem|LimitHeroPrize|Carnival)\.ItemID
        |(SignIn|RewardCode|AdvancedLevelGift)\.Item|VipPackage\.ItemID\d|IAP\.(Ex)?Item|(StartItem|ItemFusion)\.ID|Pet\.OwnEgg
        |MountData\.DecomposeItemID)$
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Gives();

    // What equipment, hammers and stones are made of, and what the steps of heroes, weapons, mounts and badges take.
    [GeneratedRegex("""
        ^((Equip|ItemFusion)\.SubItem\d|Exclusive(Break|Level)\.(Mat)?Item\d|HeroRatingSuit\.SpiritStone\d)_ID$
        |^(History|MountBreakData|SoulBadgeLevel)\.ItemID
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex GrowsBy();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
