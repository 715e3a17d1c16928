using System.Diagnostics;
using Game.Tests;
using OrvPlugin.Data.Json;
using Realm;
using Realm.Services;

namespace Bench;

/// <summary>
/// What the residents cost: a realm in which the player has met them in the city and on all boards, beside one in which nobody has ever
/// asked for them.
/// </summary>
sealed class ResidentsRow : Measurement
{
    const int Rounds = 20, Requests = 500;

    static readonly (string Module, string Action)[] rankings =
    [
        ("Player", "GetLeaderBoard"), ("Player", "GetBattlePowerBoard"), ("Campaign", "GetLeaderBoard"), ("Achieve", "GetAchieveRank"),
        ("Pet", "GetPetLeaderboard"), ("Artifact", "GetBattlePowerBoard"), ("WorldLevel", "GetWorldLevelBoard"),
    ];

    public override IEnumerable<Line> Measure()
    {
        int slowness = Credential.Rounds;
        Credential.Rounds = 100; // or the time that a password takes would hide all others
        string peopled = Directory.CreateTempSubdirectory("bench").FullName, empty = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            Visit(empty, "register", static _ => { });
            List<Line> lines = [];
            Visit(peopled, "register", player => lines.AddRange(MeetThem(player)));
            var visits = Enumerable.Range(0, Rounds).Select(_ => (With: Return(peopled), Without: Return(empty))).ToArray();
            // A start reads through all that is kept, to find damage.
            lines.Add(Beside("a later start and login", 2, visits.Min(static v => v.With.Start), visits.Min(static v => v.Without.Start)));
            // A tenth is what two equal runs differ by.
            lines.Add(Beside($"{Requests} usual requests", 1.1, visits.Min(static v => v.With.Asking),
                visits.Min(static v => v.Without.Asking)));
            return lines;
        }
        finally
        {
            Credential.Rounds = slowness;
            Directory.Delete(peopled, true);
            Directory.Delete(empty, true);
        }
    }

    static IEnumerable<Line> MeetThem(BarePlayer player)
    {
        yield return Within("residents: the first start's statues and crowd", 500, Timing.Elapsed(() =>
        {
            player.Ask("ArenaRanking", "GetArenaRanking", []);
            player.Ask("Friend", "GetPlayers", [60, new JArray(), new JArray(), new JArray(), new JArray(), 6]);
        }));
        double first = rankings.Max(ranking => Fetch(player, ranking));
        yield return new("  the slowest ranking, the first time ever", Timing.Text(first), "", first, " ms", Goal.None, 0);
        yield return Within("  the slowest ranking", 20,
            rankings.Max(ranking => Timing.Median(Enumerable.Range(0, 5 * Rounds).Select(_ => Fetch(player, ranking)))));
    }

    static double Fetch(BarePlayer player, (string Module, string Action) ranking) =>
        Timing.Elapsed(() => player.Ask(ranking.Module, ranking.Action, ranking is ("Player", "GetBattlePowerBoard") ? [1000] : []));

    static (double Start, double Asking) Return(string folder)
    {
        double asking = 0, start = Visit(folder, "login", player => asking = Timing.Elapsed(() => player.AskAll(Requests)));
        return (start, asking);
    }

    /// <summary>Starts a realm, signs in and does something there; gives the milliseconds until the player was in.</summary>
    static double Visit(string folder, string way, Action<BarePlayer> stay)
    {
        long start = Stopwatch.GetTimestamp();
        using var realm = new RealmHost(TestServices.In(folder));
        using var player = new BarePlayer(way);
        double untilIn = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        stay(player);
        return untilIn;
    }

    static Line Within(string what, int most, double time) => new(what, Timing.Text(time), "", time, " ms", Goal.AtMost, most);

    static Line Beside(string what, double most, double with, double without) =>
        new($"  {what}, beside a realm without them", Timing.Text(with), Timing.Text(without), with / without, " x", Goal.AtMost, most);
}
