/*
 * Checks that a clock that was wrong for a time doesn't age the world. Each day is set on the
 * clock, the player returns, and Look gathers the days since the account began, the world level
 * and the residents' summed power. Only the first and the last look are compared, so what is seen
 * in between is free to differ.
 */
using System.Globalization;

namespace Game.Tests.Features;

/// <summary>The world begins with the first player, and residents and levels rise day by day from there.</summary>
public sealed class YoungWorldTests
{
    [Theory]
    [InlineData("2000-01-01", "2026-12-28")] // a first start by a forgotten time
    [InlineData("2026-12-28", "2024-01-05", "2026-12-28")]
    public void ItGrowsNoOlderByAWrongClock(params string[] days)
    {
        // The account begins forty days before the first date, so the world already has an age to
        // keep.
        var clock = new TestClock { Time = Noon(days[0]).AddDays(-40) };
        using var stage = new SignedInStage(Account.New, clock: clock);
        var ages = Array.ConvertAll(days, day =>
        {
            clock.Time = Noon(day);
            stage.Return();
            return Look();
        });
        Assert.Equal(ages[0], ages[^1]);
    }

    static DateTime Noon(string day) => DateTime.Parse($"{day} 12:00", CultureInfo.InvariantCulture);

    static (long Days, int WorldLevel, long Power) Look()
    {
        long power = 0;
        Client.Player.GetWorldLevel();
        Client.DataPack.Ask("Neighbor", "Rivals", [200], Assert.True, reply =>
            power = reply[0].AsArray().Sum(static rival => (long)rival["BattlePoint"].AsInt()));
        // Both requests are answered later, so the values are read only after this step and the
        // wait.
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
        return ((Client.System.NowTimeStamp - Client.Me.CreateAt) / ModSystem.OneDayTimeSeconds, Client.Player.WorldLevel, power);
    }
}
