using Game.Tests.Battle;
using GameClient;

namespace Bench;

/// <summary>Fights between heroes without a window.</summary>
sealed class FightRow : Measurement
{
    const int Fights = 30, Frames = 600, Runs = 3;

    public override IEnumerable<Line> Measure()
    {
        using var world = new FightWorld();
        for (int seed = 0; seed < Fights; seed++) Cost(20, seed); // compiles and reads everything
        var inTurn = Enumerable.Range(0, Fights).Select(InTurn).ToList();
        var ten = (Work: inTurn.Average(static both => both.Ten.Work), Bytes: inTurn.Average(static both => both.Ten.Bytes));
        double forty = inTurn.Average(static both => both.Forty.Work);
        yield return new("five against five, beside real time", Timing.Text(ten.Work), "", 1000 / 60.0 / ten.Work, " x", Goal.AtLeast, 100);
        yield return new("  allocated in a frame", $"{ten.Bytes:0} B", "", ten.Bytes, " B", Goal.AtMost, 2048);
        // More than four times as much, since in a throng each has more to do: beside one of ten he walks almost twice as often, is hit
        // half again as often and bears half again as many buffs. That comes to 4.7 to 5.4; if each looked at all others it would be 16.
        yield return new("  forty fighters beside ten", Timing.Text(forty), Timing.Text(ten.Work), forty / ten.Work, " x", Goal.AtMost, 5);
    }

    /// <summary>
    /// A fight of each size. With one seed it goes the same way each time, so the quickest run counts: what the others took longer, other
    /// programs cost them, and more so the larger fight, which needs more of the processor's cache.
    /// </summary>
    static ((double Work, double Bytes) Ten, (double Work, double Bytes) Forty) InTurn(int seed)
    {
        var runs = Enumerable.Range(0, Runs).Select(_ => (Ten: Cost(5, seed), Forty: Cost(20, seed))).ToList();
        return (runs.Min(static both => both.Ten), runs.Min(static both => both.Forty));
    }

    /// <summary>What a frame costs once they have met; nobody falls, so that all frames are alike.</summary>
    static (double Work, double Bytes) Cost(int perSide, int seed)
    {
        var dice = new Random(seed);
        HeroInfo[] Team() => Fight.Team(dice.GetItems(FightWorld.Heroes, perSide));
        using var fight = new Fight(Team(), Team(), new() { Seed = seed });
        foreach (var fighter in fight.All) fighter.characterHealth.ResetLife(1e6f);
        fight.Run(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        double work = Timing.Work(() => fight.Run(Frames / 60f));
        return (work / Frames, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames);
    }
}

/// <summary>Each hero's share of wins in fights between random teams of equal growth. FIGHTS=3000 makes it surer.</summary>
sealed class FightSharesRow : Measurement
{
    const double Fair = 50, Leeway = 15;

    public override IEnumerable<Line> Measure()
    {
        using var world = new FightWorld();
        int fights = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int wanted) ? wanted : 900;
        int[] heroes = FightWorld.Heroes;
        var scores = heroes.ToDictionary(static id => id, static _ => new List<double>());
        var (seconds, undecided) = (new List<double>(), 0);
        for (int seed = 0; seed < fights; seed++)
        {
            new Random(seed).Shuffle(heroes);
            using var fight = new Fight(Fight.Team(heroes[..5]), Fight.Team(heroes[5..10]), new() { Seed = seed, Frame = 1 / 30f });
            double score = fight.RunToEnd() switch { Outcome.Won => 100, Outcome.Lost => 0, _ => 50 };
            for (int i = 0; i < 10; i++) scores[heroes[i]].Add(i < 5 ? score : 100 - score);
            seconds.Add(fight.gameManager.TotalTime);
            if (fight.Outcome == Outcome.TimeUp) undecided++;
        }
        yield return new($"a fight among equals, of {fights}", "", "", Timing.Median(seconds), " s", Goal.None, 0);
        yield return new("  those that time ends", $"{undecided}", "", 100.0 * undecided / fights, " %", Goal.None, 0);
        foreach (var (id, share) in scores.Select(static its => (its.Key, its.Value.Average())).OrderByDescending(static its => its.Item2))
            yield return new($"  {id} {Client.Hero[id]!.Name} wins; away from a half", $"{share:0} %", "", Math.Abs(share - Fair), " %",
                Goal.AtMost, Leeway);
    }
}
