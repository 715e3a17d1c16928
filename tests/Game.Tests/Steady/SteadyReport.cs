/*
 * Builds the text that SteadyRun writes: a heading, a line for each day, a summary of several days
 * and a final account. It keeps no state but reads Client, SteadyHeroes and the player as they are
 * at the moment of the call. Day therefore belongs right after the day it describes, and DaysSince
 * before the ledger is cleared. What was planned comes from the shipped tables: PaceLevel turns a
 * day into a level, and the planned power, road and minimum counts follow from that level.
 */
using System.Globalization;
using Game.Tests.Battle;
using Game.Tests.Tables;

namespace Game.Tests.Steady;

/// <summary>What <see cref="SteadyRun"/> prints.</summary>
static class SteadyReport
{
    const int Many = 50; // what lies in the bag so often is listed
    const int Idle = 25; // as is what nobody would use up in so many days

    /// <summary>
    /// Heading and Day both walk through this list, so names and amounts stay in the same columns.
    /// Each item must be known to Client.Item, as Day reads its amount without a check for null.
    /// </summary>
    static readonly (int Item, string Name)[] savings =
        [(10100, "gold"), (10200, "gems"), (40200, "souls"), (50101, "spirit"), (31200, "dust"), (30300, "refining")];

    /// <summary>Stands over the lines of the days.</summary>
    public static string Heading => "        with the pace of the table Pace behind each\n"
        + " day   level     power    reserve   all   road      won lost  min   story lost grown idle opens heroes presses   "
        + string.Join(" ", savings.Select(static item => $"{item.Name,8}")) + "   heroes: level, stars, rating, equipment";

    /// <summary>The line of the day that the player has just played.</summary>
    public static string Day(SteadyPlayer player)
    {
        // Level and power stand beside their planned values in the line, so the pace is worked out
        // first.
        int pace = PaceLevel(player.Day), losses = player.Battles - player.Wins;
        // Empty places and pets count as 0, so that the sum can be compared with that of the five
        // heroes.
        int planned = PlayedLevel.TeamAtPace(pace).Heros.Sum(static hero => hero is null or PetInfo ? 0 : hero.BattlePoint);
        // The widths here and in Describe for the diary match the spaces in Heading; whoever
        // changes one must change the other.
        return $"{player.Day,4}  {Client.Me.Level.Level,3} {pace,3}  {Short(SteadyHeroes.Five.Sum(static hero => hero.BattlePoint)),5} "
            + $"{Short(planned),5}   {Short(SteadyHeroes.Reserve.Sum(static hero => hero.BattlePoint)),5}   "
            + $"{Short(Client.Me.GetTotalBattlePower()),5}  {Reached(CampaignType.Normal),5} {PaceRoad(pace),5}  "
            + $"{player.Wins,4} {losses,4} {player.Minutes,4:0}   {Describe(player.Diary)}   "
            + string.Join(" ", savings.Select(static item => $"{Short(Client.Item[item.Item]!.NowAmount),8}"))
            + $"   {Describe(SteadyHeroes.Five)}";
    }

    /// <summary>What the days since another brought and took, and what lies in the bag.</summary>
    public static string DaysSince(int before, SteadyPlayer player)
    {
        // The number of days is what all sums are divided by, so before must lie below player.Day.
        // With 10 before and day 30 the text speaks of days 11 to 30, and divides by 20.
        var (ledger, days) = (player.Ledger, player.Day - before);
        return string.Join('\n', [
            $"\nWhat a day of the days {before + 1} to {player.Day} brought and took",
            DescribeSources(ledger, days),
            $"{Client.Me.MyHerosCount} heroes; in the bag: {List(ledger.Held.Where(static item => item.NowAmount >= Many))}",
            "Lies idle:",
            .. ledger.Idle(days, Idle),
        ]);
    }

    /// <summary>How all of it went, and how far the player has come.</summary>
    public static string Whole(SteadyPlayer player, List<SteadyDiary> days)
    {
        var campaign = player.My<SteadyCampaign>();
        var outcomes = player.Outcomes.Select(static mode => $"{mode.Key} {mode.Value.Wins} won {mode.Value.Losses} lost");
        // Limits are described only if the campaign was told to look for them; otherwise the place
        // in the text stays empty.
        string limits = campaign.FindsLimits ? $"\nTheir chiefs could be so strong: {campaign.DescribeLimits()}\n" : "";
        return $"""

            Days with less than Pace asks for: {DescribeEmptyDays(days)}

            {DescribeRest()}
            Battles: {string.Join(", ", outcomes)}

            First tries in the campaign
            {campaign.DescribeFirstTries()}

            Lost of them
            {campaign.DescribeLosses()}
            {limits}
            Daily tasks left undone, in days: {player.My<SteadyPresents>().DescribeUndone()}

            Never used: {List(player.Ledger.NeverUsed)}
            """;
    }

    static string List(IEnumerable<ItemData> items) => string.Join(", ", items.OrderByDescending(static item => item.NowAmount)
        .Select(static item => $"{item.NowAmount} {item.Name}"));

    /// <summary>
    /// The last number is the mean level of the equipment. The sum is divided by all places, not by
    /// the pieces worn, so an empty place pulls it down.
    /// </summary>
    static string Describe(IEnumerable<HeroInfo> heroes) => string.Join(" ", heroes.Select(static hero =>
        $"{hero.Data.ID}:{hero.Level},{hero.Rank},{hero.Rating},"
            + $"{hero.Equips.Sum(static piece => piece?.Data.HeroLevel ?? 0) / HeroInfo.EquipCount}"));

    /// <summary>
    /// Follows the order of the columns from "story" to "presses" in Heading.
    /// </summary>
    static string Describe(SteadyDiary day) =>
        $"{day.Steps,5} {day.Lost,4} {day.Grown,5} {day.IdleGold,4:0.0} {day.Features,5} {day.Heroes,6} {day.Presses,7}";

    static string DescribeEmptyDays(List<SteadyDiary> days)
    {
        return string.Join("; ",
            Less("Steps", static day => day.Steps), Less("Grown", static day => day.Grown), Less("Heroes", static day => day.Heroes));

        // Lists the days whose count is below what the table Pace asks for at that day's planned
        // level. Days count from 1 and the list from 0, so day 1 reads days[0]; the list must hold
        // every day from the first without a gap. Two days short, 4 and 9, give "Steps 2 (4 9)".
        string Less(string column, Func<SteadyDiary, int> count)
        {
            var less = Enumerable.Range(1, days.Count).Where(day =>
                count(days[day - 1]) < ShippedTables.All.Number("Pace", column, ("Level", PaceLevel(day)))).ToList();
            return $"{column} {less.Count} ({string.Join(" ", less)})";
        }
    }

    /// <summary>How far the player has come beside the road, and what lies in the purse.</summary>
    static string DescribeRest()
    {
        var (me, mounts) = (Client.Me, Client.Mount.MountInfos.Values);
        var coins = Client.Item.GetItems(ItemClass.Currency).Where(static coin => coin.NowAmount > 0);
        // Guild, artifact and pet may be missing, and then their numbers are simply blank.
        return string.Join('\n', [
            $"Arena place {Client.Arena.Ranking}, pinnacle place {Client.PinnacleArena.Ranking}, glory {Client.Glory.Score}",
            $"Tower floor {Client.ExpTower.CurrentTower}, elite road to {Reached(CampaignType.Elite)}",
            $"Levels: guild {me.Guild?.Level.Level}, artifact {me.Artifact?.Level.Level}, pet {me.FollowPet?.Level.Level}, "
                + $"mounts {string.Join(" ", mounts.Select(static mount => mount.Star))}",
            $"The reserve: {Describe(SteadyHeroes.Reserve)}",
            $"{me.MyHerosCount} heroes. Levels of the five: skills {Total(static hero => hero.Skills.Sum(static skill => skill.Level))}, "
                + $"talents {Total(static hero => hero.Talents.Sum(static talent => talent.Level))}, "
                + $"mantras {Total(static hero => hero.Mantras.Values.Sum(static mantra => mantra.Level))}, "
                + $"equipment {Total(static hero => hero.Equips.Sum(static piece => piece?.EnhantLevel ?? 0))} "
                + $"of quality {Total(static hero => hero.Equips.Sum(static piece => piece?.Rating ?? 0))}, "
                + $"badges {Total(static hero => hero.SoulBadge!.Level)}, "
                + $"own pieces {Total(static hero => hero.ExclusiveEquipInfo?.Level.Level ?? 0)}",
            $"Purse: {string.Join(", ", coins.Select(static coin => $"{coin.NowAmount} {coin.Name}"))}",
        ]);
    }

    /// <summary>
    /// Adds one count over the five, so that each habit of raising heroes shows as a single number.
    /// </summary>
    static int Total(Func<HeroInfo, int> count) => SteadyHeroes.Five.Sum(count);

    /// <summary>Who brought and took how much a day.</summary>
    static string DescribeSources(SteadyLedger ledger, int days)
    {
        // These names are both the headings of the columns and the keys looked up in the ledger's
        // entries, so they must be spelt as the ledger spells them.
        string[] goods = ["presses", "exp", "stamina", .. SteadyLedger.Goods.Select(static good => good.Name)];
        var all = ledger.Entries;
        // A source has entries only for goods it moved. For the rest GetValueOrDefault gives (0,
        // 0), which shows as an empty cell.
        var lines = all.Keys.Select(static entry => entry.Source).Distinct().Select(source =>
            Line(source, good => all.GetValueOrDefault((source, good))));
        // Below the sources stand two rows for comparison: the sum over all of them, and the
        // planned income, which has no spending.
        return string.Join('\n', [
            Join("", goods),
            .. lines,
            Line("all", good => (all.Where(entry => entry.Key.Good == good).Sum(static entry => entry.Value.Earned),
                all.Where(entry => entry.Key.Good == good).Sum(static entry => entry.Value.Spent))),
            Line("DailyIncome", good => (ledger.Planned.GetValueOrDefault(good), 0)),
        ]);

        // A cell joins what was earned and what was spent. Over 10 days, 500 earned and 200 spent
        // become "50-20".
        string Line(string name, Func<string, (double Earned, double Spent)> of) => Join(name, goods.Select(good =>
            $"{Part(of(good).Earned, "")}{Part(of(good).Spent, "-")}"));
        static string Join(string name, IEnumerable<string> cells) =>
            $"{name,12} {string.Join("", cells.Select(static cell => $"{cell,13}"))}".TrimEnd();
        // Only a sum of exactly 0 is left blank. One that rounds to 0, such as 3 in 10 days,
        // prints "0" and so still tells that something moved.
        string Part(double sum, string sign) => sum == 0 ? "" : sign + Short((long)Math.Round(sum / days));
    }

    /// <summary>The last level of the campaign that the player has won.</summary>
    static int Reached(CampaignType type) => Client.Campaign.GetAllChapters(type).SelectMany(static chapter => chapter.Campaigns.Values)
        .LastOrDefault(static level => level.ClearRank > 0)?.Data.MapID ?? 0;

    /// <summary>The player level that the table has reached at the end of a day.</summary>
    static int PaceLevel(int day)
    {
        // Adds up the days of the rows while the sum stays below the day. If the first rows take 1
        // and 2 days, day 3 passes only the first (1 < 3, but 3 is not), which gives level 2.
        // Without its last row the table can't yield a level beyond its number of rows. The sum
        // changes inside the query, so it must be walked through just once.
        double passed = 0;
        return 1 + ShippedTables.All["Pace"].SkipLast(1).TakeWhile(row => (passed += Convert.ToDouble(row["Days"])) < day).Count();
    }

    /// <summary>
    /// The highest map below 100,000 that the level allows, to be read beside what Reached finds.
    /// At least one row must fit, as Max throws on an empty sequence.
    /// </summary>
    static int PaceRoad(int level) => ShippedTables.All["Campaign"].Where(row =>
        Convert.ToInt32(row["ID"]) < 100_000 && Convert.ToInt32(row["Level"]) <= level).Max(static row => Convert.ToInt32(row["ID"]));

    /// <summary>
    /// 9999 stays as it is, 12345 becomes "12k" and 12345678 becomes "12.3M". Thousands are cut
    /// off, not rounded, and the invariant culture keeps the decimal point the same on every
    /// machine.
    /// </summary>
    static string Short(long amount) => amount < 10_000 ? $"{amount}"
        : amount < 10_000_000 ? $"{amount / 1000}k"
        : (amount / 1e6).ToString("0.0", CultureInfo.InvariantCulture) + "M";
}
