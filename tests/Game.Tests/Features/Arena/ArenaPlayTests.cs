/*
 * Plays the arena in the whole game, by clicking and reading what is shown. The first test goes
 * from the main screen through a defence, a win, a loss and a surrender and back to the city; the
 * second worships the champion in two places. Duels.Decide settles a fight that has begun, so its
 * outcome does not depend on the battle. What the screens show is compared with Client.Arena,
 * which changes with each result.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

public sealed class ArenaPlayTests
{
    const string Hub = "赢了谁，就坐谁的位子。\n每日按名次发赏。";

    static ModArena Arena => Client.Arena;

    [Fact]
    public void APlayerSetsADefenceWinsLosesAndGivesUp() => PlayedGame.Play(Account.Tester, static game =>
    {
        game.ClickOn(nameof(PVPName));
        game.Read(Hub); // the paper on the main screen names the arena, too
        game.Click("练武台");
        game.Read("我的排名");
        game.Read($"{Arena.Ranking}"); // the last of all, whom others can challenge
        game.Click("调整防守");
        game.Until(static () => UI.Dialog.CurrentScreen is FightPrepareBoard);
        ((FightPrepareBoard)UI.Dialog.CurrentScreen!).TeamInfo.RemoveHero(4);
        game.ClickOn("Start");
        // Saving the team takes a while, so the four who are left after one was removed are waited
        // for.
        game.Until(static () => Arena.DefenceTeam!.ActualCount == 4);
        game.ClickOn("Look");
        game.Read("胜场：");
        game.Press(Key.Escape);

        // Both places are noted before the fight, because the win changes them: the player takes
        // the place of the last rival in the list.
        var (last, ahead) = (Arena.Ranking, Arena.EnemyPlayers![^1].Ranking);
        Challenge();
        Duels.Decide(isWon: true);
        game.Read("历史最高");
        game.Click("确定");
        game.Read($"{last}");
        game.Draw("arena-won");
        game.Click("返回");
        game.Read("4/5");
        Assert.Equal((ahead, ahead), (Arena.Ranking, Arena.HistroyRanking));

        Challenge();
        Duels.Decide(isWon: false);
        game.Read("战败");
        game.Click("返回");

        Challenge();
        // Escape must not be pressed before the fighting has begun, as it is meant to bring up the
        // question about giving up.
        game.Until(static () => !PlayedLevel.Driver.NotInBattle);
        game.Press(Key.Escape);
        game.Read("甘拜下风，确定认输？");
        game.Click("认输");
        game.Read("战败");
        game.Run(1); // it takes no press before it can be seen
        game.Press(Key.Escape);
        // One fight left 4/5, two more leave 2/5, so a surrender uses up a try as a loss does.
        game.Read("2/5");
        game.Click("记录");
        game.Read($"{last - ahead}");
        // Neither the loss nor the surrender has cost a place.
        Assert.Equal(ahead, Arena.Ranking);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Read(Hub);
        Duels.LeaveHubForCity(game);

        // Leads from the arena to a started fight, ready for Duels.Decide. The attacking team
        // still has five heroes, though the defence was cut down to four.
        void Challenge()
        {
            game.Click("挑 战");
            game.Until(static () => UI.Dialog.CurrentScreen is FightPrepareBoard);
            Assert.Equal(5, ((FightPrepareBoard)UI.Dialog.CurrentScreen!).TeamInfo.ActualCount);
            game.ClickOn("Start");
            game.Until(static () => GameManager.ins is { gameStarted: true });
        }
    });

    [Fact]
    public void TheChampionIsWorshippedOnceADayAtTheStatueOrInTheRanking() => PlayedGame.Play(Account.Tester, static game =>
    {
        int gold = Client.Me.Gold.Amount;
        MainMenuGameCamera.Ins!.ResetTargetPos(new(16, 2.15f, 62));
        World.Current.Scene.AllBelow<MainMenuArenaChampion>().First().BeSelected();
        game.Read("练武台第一");
        game.Click("膜拜");
        game.Read($"获得{Arena.WorshipReward}金币");
        game.Press(Key.Escape);
        game.ClickOn(nameof(RankListName));
        game.Click("膜拜");
        game.Read($"膜拜获得{Arena.WorshipReward}金币");
        game.Press(Key.Escape); // the message, and not the ranking below it
        game.Click("膜拜");
        game.Read("您已经膜拜过该玩家");
        // Paid once at the statue and once in the ranking; the third try is refused and adds
        // nothing.
        Assert.Equal(gold + 2 * Arena.WorshipReward, Client.Me.Gold.Amount);
    });
}
