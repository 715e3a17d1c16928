/*
 * Checks the drops of the shipped campaign through the client's own objects once a new account has
 * signed in, and takes raw rows from ShippedTables for whole columns and for the DailyIncome
 * figures. Three tests look at what items and levels drop. The fourth weighs a day's wins: Yield
 * averages what a win in a chapter brings, with Worth telling how much a drop counts towards the
 * kind asked for, and the sum is held against the day's income.
 */
using Game.Tests.Tables;

namespace Game.Tests.Features;

/// <summary>What the shipped chapters give, as the game reads them.</summary>
public sealed class CampaignTablesTests : IDisposable
{
    const int NormalWins = 40, EliteWins = 10; // of a steady player's day

    readonly SignedInStage stage = new(Account.New);
    readonly ShippedTables tables = ShippedTables.All;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AllThatHeroesGrowByDropsWhereOneCanGoAgain()
    {
        var wanted = Client.Item.GetItems(ItemType.SoulStone).Select(static item => item.ID)
            .Concat(Items("HeroRatingSuit", "SpiritStone")).Concat(Items("Equip", "SubItem")).Concat(Items("SoulBadgeLevel", "ItemID"))
            .Concat([30300, 30400, 31200, 60201, 60202, 60203, 60204, 60205, 60206]);
        Assert.DoesNotContain(wanted.Distinct(), id =>
            !Client.Item[id]!.DroppedCampaigns.Exists(static map => map is CampaignData { IsRepeat: true }));

        // The name is a prefix, so one call takes in a whole run of columns that begin alike and
        // have ID in their names; OfType then passes over cells that hold no int.
        IEnumerable<int> Items(string table, string columns) => tables[table].SelectMany(static row => row)
            .Where(cell => cell.Key.StartsWith(columns) && cell.Key.Contains("ID")).Select(static cell => cell.Value).OfType<int>();
    }

    [Fact]
    public void TheFirstWinOfAnEliteLevelBringsASoulStoneInAnyCase()
    {
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values))
            Assert.Contains(level.Data.DropItems, static drop => drop is { Probability: 100, Item.ItemType: ItemType.SoulStone });
    }

    [Fact]
    public void NobodyWinsGoldAlone()
    {
        MapData[] again =
        [
            .. Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters)
                .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data),
            .. Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters)
                .SelectMany(static chapter => chapter.Trials.Values).Select(static level => level.Data),
        ];
        Assert.All(again, static level => Assert.Contains(level.DropItems, static drop => drop.Probability == 100));
    }

    [Theory]
    [InlineData(10100, 0.25, 0.5)]
    [InlineData(40200, 0.45, 0.55)]
    [InlineData(50101, 0.6, 1)]
    [InlineData(60101, 0.6, 0.8)]
    [InlineData(30300, 0.15, 0.25)]
    [InlineData(60201, 0.45, 0.55)]
    public void ADayInTheLatestChapterGivesItsShareOfTheDailyIncome(int kind, double least, double most)
    {
        foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal).Skip(3)) // from where elite levels are open
        {
            var elite = Client.Campaign.GetChapter(CampaignType.Elite, chapter.Index)!;
            // With half an item from a normal win and one from an elite win, the day would bring
            // 40 * 0.5 + 10 * 1 = 30.
            double day = NormalWins * Yield(chapter, kind) + EliteWins * Yield(elite, kind);
            int level = chapter.LastCampaign!.Data.EnemyHighestLevel;
            Assert.InRange(day / tables.Number("DailyIncome", "ADay", ("Level", level), ("ItemID", kind)), least, most);
        }
    }

    // What one win in the chapter brings on average, counted as DailyIncome counts.
    static double Yield(ChapterData chapter, int kind) =>
        chapter.Campaigns.Values.Where(static level => level.Data.IsRepeat).Average(level =>
        {
            // Probability is a percentage and the mean amount is half of Min + Max, hence 200: a
            // drop of 50 percent with 1 to 3 pieces counts 50 * 4 / 200 = 1.
            if (kind != 10100)
                return level.Data.DropItems.Sum(drop => Worth(drop.Item, kind) * drop.Probability * (drop.Min + drop.Max) / 200);
            level.InitEnemy();
            return level.LevelData.Enemies.Sum(level.GetKillGoldReward);
        });

    /// <summary>
    /// The order of the arms matters: 40200 is settled before types are compared, and items of
    /// another type are out before their ID is read. For 50101 the ID's last digit sets the weight
    /// in powers of three, so 1, 2 and 3 count 1, 3 and 9.
    /// </summary>
    static double Worth(ItemData item, int kind) => kind switch
    {
        40200 => item.ItemType == ItemType.SoulStone ? 1 : 0,
        _ when item.ItemType != Client.Item[kind]!.ItemType => 0,
        50101 => Math.Pow(3, item.ID % 10 - 1),
        _ => 1,
    };
}
