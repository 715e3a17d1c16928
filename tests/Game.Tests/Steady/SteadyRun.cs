namespace Game.Tests.Steady;

/// <summary>Lets a <see cref="SteadyPlayer"/> play, and prints each day beside the table "Pace": <c>./steady 30</c></summary>
static class SteadyRun
{
    const int Days = 100;

    const string Usage = """
        ./steady [days] [luck] [--second] [--limits] [--keep FOLDER]    plays a hundred days, or so many, as somebody who pays nothing
          luck      another number brings other drops, heroes and fights
          --second  raises a second team, too, until it is two thirds as strong
          --limits  also finds out how many times stronger than their level each chief's foes could be until that player's team loses
          --keep    leaves the saved games of the days 10, 30, 60 and of the last one there; XDG_DATA_HOME=FOLDER/day-30 ./play
                    opens one, and Wukong signs in with the password sesame1
        ./steady --levels FIRST LAST       measures how strong the foes of these chapters may be: the column Might of CampaignPlace
        ./steady --worth LEVEL             tells how well the battle power that players see foretells who wins
        ./steady --heroes LEVEL            tells how much each hero is worth to a team beside the others
        """;

    static readonly int[] reviews = [10, 30, 60]; // after these days the sources are summed up

    public static int Run(string[] arguments)
    {
        var results = Console.Out;
        Console.SetOut(TextWriter.Null); // mistakes go to the standard error
        switch (arguments)
        {
            case ["--levels", var first, var last]: SteadyLevels.Measure(int.Parse(first), int.Parse(last), results); return 0;
            case ["--heroes", var level]: SteadyPeers.Measure(int.Parse(level), results); return 0;
            case ["--worth", var level]: SteadyWorth.Measure(int.Parse(level), results); return 0;
        }
        string? kept = null;
        if (arguments is [.. var others, "--keep", var folder]) (arguments, kept) = (others, Path.GetFullPath(folder));
        bool findsLimits = arguments is [.., "--limits"];
        if (findsLimits) arguments = arguments[..^1];
        bool raisesReserve = arguments is [.., "--second"];
        if (raisesReserve) arguments = arguments[..^1];
        int days = Days, luck = 1;
        if (arguments.Length > 2 || arguments is [var wanted, ..] && !int.TryParse(wanted, out days)
            || arguments is [_, var other] && !int.TryParse(other, out luck))
        {
            results.WriteLine(Usage);
            return 1;
        }
        using var player = new SteadyPlayer(luck);
        player.My<SteadyCampaign>().FindsLimits = findsLimits;
        player.My<SteadyHeroes>().RaisesReserve = raisesReserve;
        Log.InfoEnabled = false;
        Play(player, days, kept, results);
        return 0;
    }

    static void Play(SteadyPlayer player, int days, string? kept, TextWriter results)
    {
        results.WriteLine(SteadyReport.Heading);
        var (reports, diaries) = (new List<string>(), new List<SteadyDiary>());
        while (player.Day < days)
        {
            int level = Client.Me.Level;
            player.PlayDay();
            player.Ledger.Plan(level, Client.Me.Level);
            results.WriteLine(SteadyReport.Day(player));
            results.Flush();
            diaries.Add(player.Diary);
            if (player.Day != days && !reviews.Contains(player.Day)) continue;
            if (kept is not null) player.Keep(Path.Combine(kept, $"day-{player.Day}"));
            reports.Add(SteadyReport.DaysSince(reviews.LastOrDefault(day => day < player.Day), player));
            player.Ledger.Clear();
        }
        foreach (string report in reports) results.WriteLine(report);
        results.WriteLine(SteadyReport.Whole(player, diaries));
    }
}
