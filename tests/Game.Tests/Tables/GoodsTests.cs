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

    static readonly ShippedTables tables = ShippedTables.All;

    [Fact]
    public void EveryItemCanBeGot()
    {
        var given = (
            from table in tables.Names
            from row in tables[table]
            from cell in row
            where cell.Value is not null && Gives().IsMatch($"{table}.{cell.Key}")
            from Match number in Number().Matches($"{cell.Value}")
            select number.Value).ToHashSet();
        string[] lost =
        [
            .. from item in tables["Item"]
               where !given.Contains($"{item["ID"]}") && item["ConsumeID"] is null
                   && !made.Contains((ItemType)Convert.ToInt32(item["ItemType"]))
               select $"{item["ID"]} {item["Name"]}: no reward, shop or level has it, and it can't be bought at once",
        ];
        Assert.True(lost.Length == 0, string.Join('\n', lost));
    }

    // Columns that hand out goods; all others ask for them.
    [GeneratedRegex("""
        ^((?!DailyIncome)\w+\.(\w*Reward\w*ID\w*|(Free|Paid|Extra|Gift)\d_ID|DropItems)
        |(MallPackage|MallLuckyOne|TimeLimitedGift|LimitHeroChest|GloryChest|GloryReward|Pinnacle\w+|ArenaReward)\.Item\d_ID
        |(ShopItem|ActivityShopItem|AltarItem|RewardBox|MultiChoiceRewardBox|RewardBoxItem|LimitHeroItem|LimitHeroPrize|Carnival)\.ItemID
        |(SignIn|RewardCode|AdvancedLevelGift)\.Item|VipPackage\.ItemID\d|IAP\.(Ex)?Item|(StartItem|ItemFusion)\.ID|Pet\.OwnEgg
        |MountData\.DecomposeItemID)$
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Gives();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
