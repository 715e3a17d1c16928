/*
 * Reads the arguments and then either takes one of three measurements or plays day after day. Run
 * peels the options off the end, makes the player and hands it to Play. Play prints a line after
 * each day, gathers a summary at each review and on the last day, and writes the summaries and the
 * final account once the playing is over.
 */
namespace Game.Tests.Steady;

/// <summary>Lets a <see cref="SteadyPlayer"/> play, and prints each day beside the table "Pace": <c>./steady 30</c></summary>
static class SteadyRun
{
    const int Days = 100;

    static readonly int[] reviews = [10, 30, 60]; // after these days the sources are summed up

    public static int Run(string[] arguments)
    {
        // Keeps the real output before it is silenced; what should be seen must be written to
        // results.
        var results = Console.Out;
        Console.SetOut(TextWriter.Null); // mistakes go to the standard error
        switch (arguments)
        {
            // If the numbers are wrong no case fits, and the check of the arguments below refuses
            // them.
            case ["--levels", var first, var last] when AreNumbers(first, last):
                SteadyLevels.Measure(int.Parse(first), int.Parse(last), results);
                return 0;
            case ["--heroes", var level] when AreNumbers(level): SteadyPeers.Measure(int.Parse(level), results); return 0;
            case ["--worth", var level] when AreNumbers(level): SteadyWorth.Measure(int.Parse(level), results); return 0;
        }
        string? kept = null;
        // Each option is looked for only at the very end, so their order is fixed: "30 7 --second
        // --limits --keep folder".
        if (arguments is [.. var others, "--keep", var folder]) (arguments, kept) = (others, Path.GetFullPath(folder));
        bool findsLimits = arguments is [.., "--limits"];
        if (findsLimits) arguments = arguments[..^1];
        bool raisesReserve = arguments is [.., "--second"];
        if (raisesReserve) arguments = arguments[..^1];
        // No arguments at all pass too, and mean 100 days with luck 1.
        if (arguments.Length > 2 || !AreNumbers(arguments))
        {
            results.WriteLine("./steady --help tells what it understands");
            return 1;
        }
        int days = arguments is [var wanted, ..] ? int.Parse(wanted) : Days;
        int luck = arguments is [_, var other] ? int.Parse(other) : 1;
        using var player = new SteadyPlayer(luck);
        player.My<SteadyCampaign>().FindsLimits = findsLimits;
        player.My<SteadyHeroes>().RaisesReserve = raisesReserve;
        Log.InfoEnabled = false;
        Play(player, days, kept, results);
        return 0;
    }

    static bool AreNumbers(params string[] words) =>
        Array.TrueForAll(words, static word => int.TryParse(word, out int number) && number > 0);

    static void Play(SteadyPlayer player, int days, string? kept, TextWriter results)
    {
        results.WriteLine(SteadyReport.Heading);
        var (reports, diaries) = (new List<string>(), new List<SteadyDiary>());
        while (player.Day < days)
        {
            // Read before the day is played, because Plan needs the level at both ends of the day.
            int level = Client.Me.Level;
            player.PlayDay();
            player.Ledger.Plan(level, Client.Me.Level);
            results.WriteLine(SteadyReport.Day(player));
            results.Flush();
            diaries.Add(player.Diary);
            if (player.Day != days && !reviews.Contains(player.Day)) continue;
            if (kept is not null) player.Keep(Path.Combine(kept, $"day-{player.Day}"));
            // The review before this day is where the span begins: 0 on day 10, 10 on day 30, 60
            // on day 100. Clearing the ledger afterwards keeps the spans apart.
            reports.Add(SteadyReport.DaysSince(reviews.LastOrDefault(day => day < player.Day), player));
            player.Ledger.Clear();
        }
        foreach (string report in reports) results.WriteLine(report);
        results.WriteLine(SteadyReport.Whole(player, diaries));
    }
}
