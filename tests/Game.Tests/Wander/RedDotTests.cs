using Game.Tests.Features;
using Game.Tests.State;

namespace Game.Tests.Wander;

[Long]
public sealed class RedDotTests
{
    /// <summary>
    /// Each dot of the main screen leads to what puts it out, and the same ones are lit after a login and when a day has turned.
    /// </summary>
    [Theory, InlineData(Beginning.New), InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void RedDotsTellTheTruth(Beginning beginning)
    {
        using var game = new WanderedGame(new() { Beginning = beginning }, new(3));
        if (beginning == Beginning.Grown) CallGuildBoss();
        var dots = new RedDots(game);
        dots.FollowAll();
        dots.CompareWithLogin("the walk");
        int days = beginning == Beginning.Everything ? 30 : 1;
        game.Clock.Time += TimeSpan.FromDays(days);
        game.NoticeTime();
        dots.CompareWithLogin($"midnight and {days - 1} days more");
        if (beginning == Beginning.New)
        {
            Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, RandomPlay.RiseTo);
            game.Settle();
            dots.CompareWithLogin("sixty levels");
        }
        Assert.True(dots.Faults.Count == 0, string.Join('\n', dots.Faults));
    }

    static void CallGuildBoss()
    {
        GuildShortcuts.Join(GuildDuty.Elder);
        int boss = Client.GuildBoss.GetGuildBossDataList()[0].MapID;
        Client.GuildBoss.BuyBossField(boss, static state => Assert.Equal(GuildOperationState.OK, state));
    }
}
