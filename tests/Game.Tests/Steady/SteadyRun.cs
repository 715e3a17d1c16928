using System.Globalization;
using Engine;
using Game.Tests.Battle;
using Game.Tests.Tables;
using GameClient;

namespace Game.Tests.Steady;

/// <summary>Lets a <see cref="SteadyPlayer"/> play, and prints each day beside the table "Pace": <c>./steady 30</c></summary>
static class SteadyRun
{
    const int Days = 100;
    const int Many = 50; // what lies in the bag so often is listed
    const int Idle = 25; // as is what nobody would use up in so many days

    const string Usage = """
        ./steady [days] [luck] [--limits] [--keep FOLDER]    plays a hundred days, or so many, as somebody who pays nothing
          luck      another number brings other drops, heroes and fights
          --limits  also finds out how many times stronger than their level each chief's foes could be until that player's team loses
          --keep    leaves the saved games of the days 10, 30 and 60 there; XDG_DATA_HOME=FOLDER/day-30 ./play opens one,
                    and Wukong signs in with the password sesame1
        ./steady --levels FIRST LAST       measures how strong the foes of these chapters may be: the column Might of CampaignPlace
        ./steady --worth LEVEL             tells how well the battle power that players see foretells who wins
        ./steady --heroes LEVEL            tells how much each hero is worth to a team beside the others
        """;

    static readonly int[] reviews = [10, 30, 60]; // after these days the sources are summed up

    static readonly (int Item, string Name)[] savings =
        [(10100, "gold"), (10200, "gems"), (40200, "souls"), (50101, "spirit"), (31200, "dust"), (30300, "refining")];

    public static int Run(string[] arguments)
    {
        var results = Console.Out;
        Console.SetOut(TextWriter.Null); // mistakes go to the standard error
        int days = Days;
        string? kept = null;
        if (arguments is ["--levels", var first, var last])
        {
            SteadyLevels.Measure(int.Parse(first), int.Parse(last), results);
            return 0;
        }
        if (arguments is ["--heroes", var around])
        {
            SteadyPeers.Measure(int.Parse(around), results);
            return 0;
        }
        if (arguments is ["--worth", var worth])
        {
            SteadyWorth.Measure(int.Parse(worth), results);
            return 0;
        }
        if (arguments is [.. var others, "--keep", var folder]) (arguments, kept) = (others, Path.GetFullPath(folder));
        bool findsLimits = arguments is [.., "--limits"];
        if (findsLimits) arguments = arguments[..^1];
        int luck = 1;
        if (arguments.Length > 2 || arguments is [var wanted, ..] && !int.TryParse(wanted, out days)
            || arguments is [_, var other] && !int.TryParse(other, out luck))
        {
            results.WriteLine(Usage);
            return 1;
        }
        using var player = new SteadyPlayer(luck);
        player.My<SteadyCampaign>().FindsLimits = findsLimits;
        Log.InfoEnabled = false;
        results.WriteLine("        with the pace of the table Pace behind each\n"
            + " day   level     power       all   road      won lost  min   story lost grown idle opens heroes presses   "
            + string.Join(" ", savings.Select(static item => $"{item.Name,8}")) + "   heroes: level, stars, rating, equipment");
        var (summary, diaries) = (new List<string>(), new List<SteadyDiary>());
        while (player.Day < days)
        {
            int level = Client.Me.Level;
            player.PlayDay();
            player.Ledger.Plan(level, Client.Me.Level);
            results.WriteLine(Describe(player));
            results.Flush();
            diaries.Add(player.Diary);
            if (kept is not null && reviews.Contains(player.Day)) player.Keep(Path.Combine(kept, $"day-{player.Day}"));
            if (player.Day != days && !reviews.Contains(player.Day)) continue;
            int before = reviews.LastOrDefault(day => day < player.Day);
            summary.Add($"\nWhat a day of the days {before + 1} to {player.Day} brought and took");
            summary.Add(DescribeSources(player.Ledger, player.Day - before));
            summary.Add($"{Client.Me.MyHerosCount} heroes; in the bag: {DescribeBag(player.Ledger)}");
            summary.AddRange(player.Ledger.Idle(player.Day - before, Idle).Prepend("Lies idle:"));
            player.Ledger.Clear();
        }
        results.WriteLine(string.Join('\n', summary));
        results.WriteLine($"\nDays with less than Pace asks for: {DescribeEmptyDays(diaries)}");
        results.WriteLine($"\n{DescribeRest()}");
        var outcomes = player.Outcomes.Select(static mode => $"{mode.Key} {mode.Value.Wins} won {mode.Value.Losses} lost");
        results.WriteLine($"Battles: {string.Join(", ", outcomes)}");
        results.WriteLine($"\nFirst tries in the campaign\n{player.My<SteadyCampaign>().DescribeFirstTries()}");
        results.WriteLine($"\nLost of them\n{player.My<SteadyCampaign>().DescribeLosses()}");
        if (findsLimits) results.WriteLine($"\nTheir chiefs could be so strong: {player.My<SteadyCampaign>().DescribeLimits()}");
        results.WriteLine($"\nDaily tasks left undone, in days: {player.My<SteadyPresents>().DescribeUndone()}");
        results.WriteLine($"\nNever used: {List(player.Ledger.NeverUsed)}");
        return 0;
    }

    static string DescribeBag(SteadyLedger ledger) => List(ledger.Held.Where(static item => item.NowAmount >= Many));

    static string List(IEnumerable<ItemData> items) => string.Join(", ", items.OrderByDescending(static item => item.NowAmount)
        .Select(static item => $"{item.NowAmount} {item.Name}"));

    static string Describe(SteadyPlayer player)
    {
        int pace = PaceLevel(player.Day), losses = player.Battles - player.Wins;
        int planned = PlayedLevel.TeamAtPace(pace).Heros.Sum(static hero => hero is null or PetInfo ? 0 : hero.BattlePoint);
        return $"{player.Day,4}  {Client.Me.Level.Level,3} {pace,3}  {Short(SteadyHeroes.Five.Sum(static hero => hero.BattlePoint)),5} "
            + $"{Short(planned),5} {Short(Client.Me.GetTotalBattlePower()),5}  {Reached(CampaignType.Normal),5} {PaceRoad(pace),5}  "
            + $"{player.Wins,4} {losses,4} {player.Minutes,4:0}   {Describe(player.Diary)}   "
            + string.Join(" ", savings.Select(static item => $"{Short(Client.Item[item.Item]!.NowAmount),8}"))
            + "   " + string.Join(" ", SteadyHeroes.Five.Select(static hero => $"{hero.Data.ID}:{hero.Level},{hero.Rank},{hero.Rating},"
                + hero.Equips.Sum(static piece => piece?.Data.HeroLevel ?? 0) / HeroInfo.EquipCount));
    }

    static string Describe(SteadyDiary day) =>
        $"{day.Steps,5} {day.Lost,4} {day.Grown,5} {day.IdleGold,4:0.0} {day.Features,5} {day.Heroes,6} {day.Presses,7}";

    static string DescribeEmptyDays(List<SteadyDiary> days)
    {
        return string.Join("; ",
            Less("Steps", static day => day.Steps), Less("Grown", static day => day.Grown), Less("Heroes", static day => day.Heroes));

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
        return string.Join('\n', [
            $"Arena place {Client.Arena.Ranking}, pinnacle place {Client.PinnacleArena.Ranking}, glory {Client.Glory.Score}",
            $"Tower floor {Client.ExpTower.CurrentTower}, elite road to {Reached(CampaignType.Elite)}",
            $"Levels: guild {me.Guild?.Level.Level}, artifact {me.Artifact?.Level.Level}, pet {me.FollowPet?.Level.Level}, "
                + $"mounts {string.Join(" ", mounts.Select(static mount => mount.Star))}",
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

    static int Total(Func<HeroInfo, int> count) => SteadyHeroes.Five.Sum(count);

    /// <summary>Who brought and took how much a day.</summary>
    static string DescribeSources(SteadyLedger ledger, int days)
    {
        string[] goods = ["presses", "exp", "stamina", .. SteadyLedger.Goods.Select(static good => good.Name)];
        var all = ledger.Entries;
        var lines = all.Keys.Select(static entry => entry.Source).Distinct().Select(source =>
            Line(source, good => all.GetValueOrDefault((source, good))));
        return string.Join('\n', [
            Join("", goods),
            .. lines,
            Line("all", good => (all.Where(entry => entry.Key.Good == good).Sum(static entry => entry.Value.Earned),
                all.Where(entry => entry.Key.Good == good).Sum(static entry => entry.Value.Spent))),
            Line("DailyIncome", good => (ledger.Planned.GetValueOrDefault(good), 0)),
        ]);

        string Line(string name, Func<string, (double Earned, double Spent)> of) => Join(name, goods.Select(good =>
            $"{Part(of(good).Earned, "")}{Part(of(good).Spent, "-")}"));
        static string Join(string name, IEnumerable<string> cells) =>
            $"{name,12} {string.Join("", cells.Select(static cell => $"{cell,13}"))}".TrimEnd();
        string Part(double sum, string sign) => sum == 0 ? "" : sign + Short((long)Math.Round(sum / days));
    }

    /// <summary>The last level of the campaign that the player has won.</summary>
    static int Reached(CampaignType type) => Client.Campaign.GetAllChapters(type).SelectMany(static chapter => chapter.Campaigns.Values)
        .LastOrDefault(static level => level.ClearRank > 0)?.Data.MapID ?? 0;

    /// <summary>The player level that the table has reached at the end of a day.</summary>
    static int PaceLevel(int day)
    {
        double passed = 0;
        return 1 + ShippedTables.All["Pace"].SkipLast(1).TakeWhile(row => (passed += Convert.ToDouble(row["Days"])) < day).Count();
    }

    static int PaceRoad(int level) => ShippedTables.All["Campaign"].Where(row =>
        Convert.ToInt32(row["ID"]) < 100_000 && Convert.ToInt32(row["Level"]) <= level).Max(static row => Convert.ToInt32(row["ID"]));

    static string Short(long amount) => amount < 10_000 ? $"{amount}"
        : amount < 10_000_000 ? $"{amount / 1000}k"
        : (amount / 1e6).ToString("0.0", CultureInfo.InvariantCulture) + "M";
}
