/*
 * Lets the clock jump far ahead and back while a world boss's round and a guild boss's round are
 * open. Both are fought once for 5000 damage, then the player returns at different times. Mails
 * with the rewards are counted, and while the rounds are still open the damage has to be there.
 */
namespace Game.Tests.Features;

public sealed class BossClockTests
{
    [Fact]
    public void ARoundThatIsOpenWhileAClockIsWrongGoesOnAndIsPaidInItsTime()
    {
        var now = new DateTime(2024, 6, 5, 12, 20, 0); // a Wednesday
        var clock = new TestClock { Time = now };
        using var stage = new SignedInStage(clock: clock);
        GuildShortcuts.Join();
        Client.GuildBoss.Refresh(Assert.True);
        Company.Settle();
        var rounds = new BossInfo[] { Lair.Field, Client.GuildBoss.GetCurrentField()! };
        foreach (var round in rounds)
        {
            round.Mod.SetTeam(Lair.TeamOf(8001), Assert.True);
            round.Start(Assert.True);
            round.BattleOver(5000, Assert.True);
        }
        Company.Settle();

        // The hours count from the start and don't add up: 0.1 is six minutes after it, even right
        // after the jump of forty days. A reward seen under the wrong clock must be gone once the
        // time is right again, and both come after twelve hours.
        foreach (var (hours, paid) in new[] { (40 * 24, 2), (0.1, 0), (-40 * 24, 0), (0.2, 0), (12, 2) })
        {
            clock.Time = now.AddHours(hours);
            stage.Return();
            // The hours stand on both sides so that a failure names its case.
            Assert.Equal((hours, paid), (hours, CountRewards()));
            if (hours is not (0.1 or 0.2)) continue;
            // Fetched again, as the player has returned since the rounds were fought.
            foreach (var round in new BossInfo[] { Lair.Field, Client.GuildBoss.GetCurrentField()! })
            {
                round.Enter(Assert.True);
                Company.Settle();
                Assert.Equal(5000, round.MyDamage);
            }
        }
    }

    static int CountRewards()
    {
        // Set by the reply, which has come once Settle is done. Other mails don't count.
        int count = 0;
        Client.DataPack.Ask("Mail", "FetchMailList", null, Assert.True, reply =>
            count = reply[0].AsArray().Count(static mail => mail["Title"].AsString() is "密境猎魔奖励" or "帮会首领奖励"));
        Company.Settle();
        return count;
    }
}
