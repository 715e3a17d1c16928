/*
 * Loses a match on purpose with a new account, so that a waiting time bars the next challenge,
 * then pays gems on the arena's board to end it. It checks the messages on the screen as well as
 * the state that Arena holds after a refresh.
 */
using Game.Tests.Scene;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

/// <summary>The tester's VIP level never waits, so this takes a new account.</summary>
public sealed class PinnacleWaitTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New, clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheWaitAfterAMatchIsEndedForGems()
    {
        // The level is raised in the realm first and set in the client once the reply has come, so
        // that both agree on 60.
        Client.DataPack.Ask("Climber", "Rise", [60], Assert.True, static _ => Client.Me.Level.SetValue(60, 0));
        StoryShortcuts.Give(10200, 100);
        var heroes = Train(60);
        Assert.True(Duels.Granted(Arena.RefreshInfo));
        Assert.True(Duels.Granted(onDone => Arena.StartGame(Deal(heroes, 3), Arena.EnemyPlayers![0], onDone)));
        Assert.True(Duels.Granted(Match.GameFail));
        Arena.GetBattleLog(static (_, fights) => Assert.Equal(0, Assert.Single(fights!).Change));
        Client.Game.CloseMap();
        Town.Enter(PortalEnum.ZhuCheng);
        PinnacleArenaBoard.Show();
        stage.Run(1);
        stage.Press("挑 战");
        Assert.Contains("战斗CD未结束，您当前不能参加挑战", stage.Texts());

        // Counted before paying, so that the last check can tell that exactly the reset's cost was
        // taken.
        int gems = Client.Me.Gem.Amount;
        stage.Press($"{Arena.ResetCDGemCost} 重置");
        stage.Run(0.5f);
        stage.Press("确定");
        Assert.Contains("战斗CD重置成功", stage.Texts());
        Assert.True(Duels.Granted(Arena.RefreshInfo));
        Assert.Equal((true, gems - Arena.ResetCDGemCost), (Arena.CanEnter, Client.Me.Gem.Amount));
    }
}
