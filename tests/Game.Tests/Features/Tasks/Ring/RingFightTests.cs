/*
 * Plays rings whose goal is a battle in a real game, with clicks on what the screen shows. Play
 * prepares an account with heroes and won levels, deals the ring, takes it and stops at the dialog
 * of its level. From there each test goes its own way, by fighting, fighting again or sweeping,
 * and checks how the round returns to the city. Win plays one battle up to the menu of victory.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

/// <summary>Rings that ask for a fight, by clicks.</summary>
public sealed class RingFightTests
{
    /// <summary>
    /// A fight takes three presses: two in Win and one to return. The second fight needs RingGo as
    /// well, so two fights make 3 + 1 + 3 = 7.
    /// </summary>
    [Theory, InlineData("win2", 1, 3), InlineData("win1", 2, 7)]
    public void TheHeroLeadsToTheLevelAndTheFightBackToTheCity(string ring, int fights, int presses) => Play(ring, game =>
    {
        int clicks = game.Clicks;
        for (int fight = 1; fight <= fights; fight++)
        {
            if (fight > 1) game.ClickOn("RingGo");
            game.Read(Client.RingTask.CurTaskInfo!.Level!.Data.MapName);
            Win(game);
            game.Click("返回");
            game.Until(static () => !LoadingBar.IsShowing);
        }
        game.Run(1);
        Assert.Contains($"{Client.RingTask[ring]!.Name}奖励", game.Texts);
        game.Until(static () => MainUI.IsBare);
        Assert.Equal((presses, 1), (game.Clicks - clicks, Client.RingTask.RingCount));
    });

    [Fact]
    public void WhoeverWantsToFightOnGetsTheRewardAfterwards() => Play("win2", static game =>
    {
        Win(game);
        game.Click("再战");
        game.Click("确定");
        game.Until(static () => !LoadingBar.IsShowing);
        game.Run(1);
        Assert.Equal(UIType.Dialog_GameLevel_Info, UI.Dialog.CurrentDialog);
        game.Press(Key.Escape);
        game.Read("老熟人奖励");
    });

    /// <summary>
    /// Counted after Play has opened the level, a sweep takes two clicks: the sweep itself and the
    /// closing of its result.
    /// </summary>
    [Theory, InlineData("win1", "通关10次"), InlineData("win2", "通关")]
    public void ASweepDoesItToo(string ring, string sweep) => Play(ring, game =>
    {
        int clicks = game.Clicks;
        game.Click(sweep);
        game.Until(static () => Client.RingTask.RingCount == 1);
        game.Run(1);
        Assert.Equal(UIType.Dialog_Sweep, UI.Dialog.CurrentDialog); // its result can be read
        game.Click("确定");
        game.ReadBeginning(Client.RingTask[ring]!.Name);
        game.Until(static () => MainUI.IsBare);
        Assert.Equal(2, game.Clicks - clicks);
    });

    static void Win(PlayedGame game)
    {
        game.Click("挑战");
        game.Click("开始战斗");
        game.Until(static () => GameManager.ins is { gameStarted: true });
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory, PlayedLevel.KillEnemies);
    }

    /// <summary>
    /// The victories and the team come before the ring, because the level must be open and somebody
    /// must be there to fight.
    /// </summary>
    static void Play(string ring, Action<PlayedGame> play) => PlayedGame.Play(Account.Tester, game =>
    {
        CampaignShortcuts.WinUpTo(2009);
        CampaignShortcuts.SaveTeam([.. Client.Me.GetMyHeros().Take(5).Select(static hero => hero.Data.ID)]);
        game.Run(0.1f);
        StoryShortcuts.DealRing(ring);
        game.Run(0.1f);
        game.ClickOn("RingTaskName");
        game.Click("领取任务");
        game.Click("前往");
        game.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_GameLevel_Info);
        play(game);
    });
}
