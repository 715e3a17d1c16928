using Engine;
using Game.Tests.Core;
using Game.Tests.Ui;
using GameClient;
using OrvPlugin.Data.Json;

namespace Game.Tests.Features;

/// <summary>The world begins with the first player, and residents and levels rise day by day from there.</summary>
public sealed class YoungWorldTests
{
    [Fact]
    public void ItIsYoungAfterAFirstStartByAForgottenTime()
    {
        var clock = new TestClock { Time = new(2000, 1, 1, 12, 0, 0) };
        using var stage = new SignedInStage(Account.New, clock: clock);
        var begin = Look();
        clock.Time = new(2026, 12, 28, 12, 0, 0);
        stage.Return();
        Assert.Equal(begin, Look());
    }

    static (int WorldLevel, long Power) Look()
    {
        long power = 0;
        Client.Player.GetWorldLevel();
        Client.DataPack.Ask("Neighbor", "Rivals", [200], Assert.True, reply =>
            power = reply[0].AsArray().Sum(static rival => (long)rival["BattlePoint"].AsInt()));
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
        return (Client.Player.WorldLevel, power);
    }
}
