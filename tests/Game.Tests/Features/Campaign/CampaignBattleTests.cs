/*
 * Plays whole battles through the real screens and checks what surrounds them: entering, winning,
 * losing, trying again, and the place to which one returns. The tests sign in, open a level, fight
 * and leave with the helpers inherited from CampaignPlay, and read the outcome from the dialog
 * stack, the visible texts and the client's state. Screens change over time, so a test has to run
 * the stage or wait for a condition before it looks. The order of presses matters, because each
 * one acts on the screen that the one before it left open.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>The screens around a battle: how it begins, how it ends, and where one is then.</summary>
public sealed class CampaignBattleTests : CampaignPlay
{
    [Fact]
    public void AChaptersCharacterOpensALevelAndTheBattleEndsAtTheSamePlace()
    {
        SignIn(Account.Tester, wonUpTo: 2009);
        var chapter = Client.Campaign.GetChapter(3)!;
        UIInterface.GotoTaskNpc(chapter.NpcId, true, false);
        stage.UntilTalkWith(chapter.NpcId);
        // Taken once the talk has begun, when the avatar has finished walking; this is the spot it
        // must stand on again at the end.
        var (region, place) = (Client.Scene.CurrentScene, Town.Avatar.Position);
        // If the character stood in the main city, the return there would look the same as the
        // return to the place left.
        Assert.NotEqual(PortalEnum.ZhuCheng, region);

        stage.Press(chapter.Name);
        PressLevel(3001);
        Fight();
        Win();
        Leave("返回");
        Assert.Equal(UIType.Menu_AdventureLevel, UI.Dialog.CurrentStack.Top);
        // The win has moved the selection on from 3001, and no second level is selected beside
        // 3002.
        Assert.Equal([3002], Stops().Where(static stop => stop.goSelected.Active).Select(static stop => stop.info!.Data.MapID));

        stage.Escape();
        stage.Until(static () => UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None, "the city");
        stage.UntilStandingIn(region);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void AResultThatFailedIsSentAgainAndItsBoardCountsUpToTheNewLevel()
    {
        SignIn(Account.New);
        var (me, level, hero) = (Client.Me, Client.Campaign[1001]!, Client.Me.GetMyHeros()[0]);
        // Wins levels while their reward leaves the player short of the next level, and stops at
        // the first that reaches it. With 80 of 100 exp, a reward of 15 is still played here, and
        // a following one of 5 or more is left for the battle below.
        for (; me.Level.Exp + level.Data.RewardPlayerExp < me.Level.NextLevelExp; level = level.NextCampaign!)
        {
            OpenLevel(level.Data.MapID);
            Fight();
            Win();
            Leave("返回");
        }
        UIInfo.RegisterPlayerUpgrade();
        int wins = 0;
        // Added after the loop, so the count starts with the battle that matters.
        Client.EventMgr.AddListener(EventEnum.UI_GameOver_Win, (_, _) => wins++);
        OpenLevel(level.Data.MapID);
        Fight();
        Client.Game.GameInfo.Reward.GoldReward += 1_000_000; // more than the realm believes
        PlayedLevel.Until(() => stage.Texts().Contains("重试"), PlayedLevel.KillEnemies);
        stage.Run(1);
        // The refused result has not counted as a win.
        Assert.Equal(0, level.ClearRank);

        // The same reward object is sent again by the retry, so taking the surplus back is enough
        // for it to be accepted.
        Client.Game.GameInfo.Reward.GoldReward -= 1_000_000;
        stage.Press("重试");
        // The victory menu is there at once, but the event comes later, within the seconds run
        // next.
        Assert.Equal((UIType.Menu_Victory, 0), (UI.Dialog.CurrentStack.Top, wins));
        stage.Run(4);
        var board = Studio.Find<VictoryBoard>(UI.Ins.Node)[0];
        Assert.Equal((1, 1, level.ClearRank), (wins, level.ClearTime, Studio.Find<StarTween>(board.Node).Count));
        Assert.Equal(($"Lv.{me.Level}", $"+{level.Data.RewardPlayerExp}"),
            (board.playerLevel.labLevel.Text, board.playerLevel.labAddEXP.Text));
        Assert.Equal(me.Level.Progress, board.playerLevel.sliEXP.Value, 0.001f);
        Assert.Equal($"Lv.{hero.Level}", board.herosData[0].bar.labLevel.Text);
        // Guards the loop above: without a rise in level, the comparisons of the board would hold
        // for an unchanged player too.
        Assert.True(me.Level > 1);
        Assert.Equal(UIType.Dialog_TeamUp, UI.Dialog.CurrentDialog);

        stage.Escape();
        Assert.Equal(level.Data.IsRepeat, stage.Texts().Contains("再战"));
        Leave("Home");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostBattleCanBeTriedAgain(bool byTime)
    {
        SignIn(Account.New);
        // Read before the level is entered, to show below that the lost battle and the wish to try
        // again cost one entry together.
        int stamina = Client.Me.Stamina.NowValue;
        OpenLevel(1001);
        Fight();
        if (byTime)
        {
            // Running out of time first shows a notice, which has to be closed before the defeat
            // appears; killing the team leads there directly.
            PlayedLevel.Driver.AreaTime = 0;
            stage.Until(() => stage.Texts().Contains("时间到"), "the time's end");
            stage.Escape();
        }
        else
            foreach (var hero in CharacterManager.Everybody(CharacterUnion.Union_2).ToList()) PlayedLevel.Kill(hero);
        stage.Until(static () => UI.Dialog.CurrentStack.Top == UIType.Menu_Defeat, "the defeat");
        stage.Run(1);
        Assert.DoesNotContain("伤害统计", stage.Texts());
        // Nobody used a move in this battle, and the advice picks that up.
        Assert.Contains(stage.Texts(), static text => text.Contains("招式一个也没放"));

        stage.Press("再战");
        Leave("确定");
        Assert.Equal((UIType.Menu_FightPrepare, 0), (UI.Dialog.CurrentMenu, Client.Campaign[1001]!.ClearRank));
        Assert.Equal(stamina - Client.Campaign[1001]!.GetEnterStamina(), Client.Me.Stamina.NowValue);
        stage.Escape(); // to the level
        Fight();
        Win();
    }

    [Fact]
    public void WhoeverTriesAgainTakesEverybodyAlongInThreePresses()
    {
        SignIn(Account.Tester);
        CampaignShortcuts.SaveTeam(8003);
        OpenLevel(1001);
        stage.Press("挑战");
        stage.Press("开始战斗");
        // The third press answers the question about the free places, which stands between the
        // preparation and the battle.
        PlayedLevel.Enter(() => stage.Press("继续")); // though there are free places
        PlayedLevel.Driver.GameFail();
        stage.Until(static () => UI.Dialog.CurrentStack.Top == UIType.Menu_Defeat, "the defeat");
        stage.Run(1);

        stage.Press("再战");
        Leave("确定");
        // No question comes this time: the team has been filled up, so starting leads straight
        // into the battle. Pets are left out of the count below, as they take none of the hero
        // places.
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        Assert.Equal(Client.Game.OpenTeamPlaces, Client.Campaign.Team.Heros.Count(static hero => hero is { IsPet: false }));
    }

    [Fact, Logs("has no waves")]
    public void ALevelInWhichNobodyWaitsLeadsBackAtOnce()
    {
        SignIn(Account.New);
        var level = new HelpMapInfo(Client.Campaign[1001]!.Data);
        // Without enemy groups there is nobody to defeat, so the game has to find its own way out
        // rather than wait for a win.
        level.LevelData.EnemyGroups = [];
        Client.Game.SetUp(level, GameMode.Campaign, new());
        Client.Game.StartGame(level.Data.SceneName);
        // MapInfo goes back to null when the level is given up, and the loading bar must be gone
        // as well.
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
    }

    [Fact]
    public void AdviceAfterADefeatLeadsThroughTheCityToItsScreen()
    {
        SignIn(Account.New);
        // Leaves one piece of advice that is open to a new player and one that isn't, so that
        // other advice can't crowd them out of the defeat screen.
        Client.Guide.GuideList.RemoveAll(static way => way.Name is not ("英雄升级" or "凝练魂印"));
        OpenLevel(1001);
        Fight();
        // Escape opens the pause screen; giving up there and confirming counts as a defeat.
        stage.Escape();
        stage.Press("放弃战斗");
        stage.Press("确定");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat, "the defeat");
        stage.Run(1);
        Assert.DoesNotContain("凝练魂印", stage.Texts()); // not open yet

        Leave("英雄升级");
        Assert.Equal(UIType.Menu_HeroList, UI.Dialog.CurrentMenu);
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void ALevelOpenedFromAnItemsSourcesLeadsBackThere()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        var level = Client.Campaign[1003]!;
        // The level is opened from the list of an item's sources, so that list lies beneath it on
        // the stack and has to survive the battle and the retry.
        GetPlaceDialog.Show(level.Data.GetDisplayDropItems()[0]);
        DropLevel.Among([level.Data])[0].Open();
        stage.Run(1);
        Fight();
        Win();
        stage.Press("再战");
        Leave("确定");
        Assert.Equal([UIType.Dialog_GetPlace, UIType.Dialog_GameLevel_Info], UI.Dialog.CurrentStack.DialogList);
        // One press for each of the two dialogs on the stack.
        stage.Escape();
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void ATasksBattleIsAnnouncedAtBothEnds()
    {
        SignIn(Account.New);
        var level = Client.TaskCampaign.CampaignInfos.Values.First();
        Client.TaskCampaign.Team.SetHero(Client.Me.GetMyHeros()[0], -1);
        level.StartGame(Assert.True);
        stage.Until(() => stage.Texts().Contains("任务开始"), "the banner");
        // The battle stands still under the banner and begins once its two seconds are over.
        Assert.False(PlayedLevel.Driver.gameStarted);
        stage.Run(2.1f);
        Assert.True(PlayedLevel.Driver.gameStarted);

        // The driver is held and the victory shown directly, as this test is about the
        // announcements and not the fight.
        PlayedLevel.Driver.HoldGame();
        UI.Interface.ShowVictory();
        // The closing banner uses the same dialog as the opening one; the result follows when it
        // has gone.
        Assert.Equal(UIType.Task_StartGame, UI.Dialog.CurrentDialog);
        stage.Run(5);
        Assert.Equal(UIType.Task_Victory, UI.Dialog.CurrentMenu);
        Leave("返回");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void ATaskThatABattleHasDoneIsAnnouncedOnceItsResultIsLeft()
    {
        SignIn(Account.New);
        var news = new MainTaskNews();
        news.Register();
        OpenLevel(1001);
        Fight();
        // A task without a reward has no window of its own, so the banner is what tells of it. It
        // is sent in mid-battle to show that the banner waits.
        var task = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: false })!;
        Client.EventMgr.Send(new MainTaskMet(task));
        Win();
        Assert.DoesNotContain(task.Name, stage.Texts());
        Leave("Home");
        stage.Until(() => UI.Load.CurrentLoad == UIType.None && stage.Texts().Contains(task.Name), "the banner in the city");
        var paid = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: true })!;
        Client.EventMgr.Send(new MainTaskMet(paid)); // the window with its rewards says the same
        stage.Run(0.5f);
        Assert.DoesNotContain(paid.Name, stage.Texts());
        // Ends the listening, so that events sent later don't reach this object any more.
        news.UnRegister();
    }
}
