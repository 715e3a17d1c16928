/*
 * Measures by many fights whether the arena is balanced: neighbours on the ladder should each win
 * a fair share, and even very tough teams should finish before time runs out. The first test plays
 * whole matches between offered rivals on a signed-in stage, the second single bouts in a bare
 * fight world. Both seed the randomness for each round, write their counts to the output and
 * accept a range, not one exact result.
 */
using Game.Tests.Battle;
using Xunit.Abstractions;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

public sealed class PinnacleFairnessTests(ITestOutputHelper output)
{
    const int Matches = 24, MostUndecided = 4;

    [Fact]
    public void NeighboursWinAboutEquallyOftenAndInTime()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(Account.New, clock: clock);
        Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True); // only the realm hears of it, so the player has no bonuses
        int[] wins = [0, 0, 0];
        var undecided = new HashSet<(int, int)>();
        for (int seed = 0; seed < Matches; seed++)
        {
            clock.Time += TimeSpan.FromHours(10);
            JArray offered = null!;
            Client.DataPack.Ask("PinnacleArena", "RefreshEnemy", null, Assert.True, reply => offered = reply[0].AsArray());
            stage.Run();
            // Both sides are offered rivals, each against the next, and the fourth against the
            // first. The 24 matches use each of the four pairs six times.
            Match.SetSides(WithoutBonuses(offered[seed % 4]).TeamInfos, WithoutBonuses(offered[(seed + 1) % 4]));
            PlayedLevel.Enter(static () => Match.StartGame(Assert.True));
            BattleRandom.Seed(Luck.Of(seed));
            PlayedLevel.Until(static () => PlayedLevel.Driver.gameIsOver, () =>
            {
                // The set counts a bout once, however many steps see its clock at zero. Its key is
                // the match and the number of bouts already ended.
                if (PlayedLevel.Driver.AreaTime <= 0) undecided.Add((seed, Match.resultDetail.Count));
            });
            // There are three counters, so the matches must have three bouts.
            foreach (var (bout, isWon) in Match.resultDetail.Index()) wins[bout] += isWon ? 1 : 0;
            Client.Game.CloseMap();
        }
        output.WriteLine($"of {Matches} the challenger has won {string.Join(", ", wins)}; the time was up in {undecided.Count} bouts");
        // Of 72 bouts the first side has to win between 10.8 and 61.2.
        Assert.InRange(wins.Sum(), 3 * Matches * 0.15, 3 * Matches * 0.85);
        Assert.InRange(undecided.Count, 0, MostUndecided);
    }

    /// <summary>Three heroes against the same three: the hardest to fell are those who stand in front, and those who heal.</summary>
    [Theory]
    [InlineData("guardians", 8003, 8006, 8009, 8013, 8016, 8021, 8030), InlineData("healers", 8010, 8017, 8027, 8028)]
    [InlineData("both", 8003, 8010, 8006, 8017, 8021, 8027, 8030, 8028)]
    public void EvenTheToughestTeamsFallBeforeTheTimeIsUp(string name, params int[] heroes)
    {
        const int bouts = 30;
        using var world = new FightWorld();
        var (undecided, seconds, wins) = (0, 0f, 0);
        for (int seed = 0; seed < bouts; seed++)
        {
            // The array is shuffled in place, and its first three heroes then stand on both sides.
            new Random(Luck.Of(seed)).Shuffle(heroes);
            var rules = new FightRules
            {
                Seed = seed, Mode = GameMode.PinnacleArena, Frame = 1 / 30f, Seconds = Client.Game.DefaultTimeLimit,
            };
            using var bout = new Fight(Fight.Team(heroes[..3]), Fight.Team(heroes[..3]), rules);
            var outcome = bout.RunToEnd();
            (undecided, wins) = (undecided + (outcome == Outcome.TimeUp ? 1 : 0), wins + (outcome == Outcome.Won ? 1 : 0));
            seconds += bout.gameManager.TotalTime;
        }
        output.WriteLine($"{name}: {undecided} of {bouts} undecided, {wins} won, {seconds / bouts:0} s each");
        // With 30 bouts, at most 3 may stay undecided and 6 to 24 must be won.
        Assert.InRange(undecided, 0, bouts / 10);
        Assert.InRange(wins, bouts / 5, bouts * 4 / 5);
    }

    static PinnacleArenaEnemy WithoutBonuses(JToken offered)
    {
        // These are taken out before the rival is built, so that only the heroes decide. The given
        // JSON itself is changed.
        foreach (string bonus in new[] { "Artifact", "FrameID", "TitleID" }) offered["Player"].AsObject().Remove(bonus);
        offered.AsObject().Remove("Buff");
        return RivalInfo.From<PinnacleArenaEnemy>(offered);
    }
}
