/*
 * Plays the main story as its player would: the panel's TaskGo button leads to a talk, a walk, a
 * screen or a battle, and the current task tells whether the story has moved on. The constructor
 * puts a new account into the city, and ComeTo sets the story to the task a test is about.
 * UntilTalk, HearOut and FightAndComeBack then carry it through talks and battles, while Ask
 * speaks to the realm directly. The stage has to run after a step before its effect can be seen,
 * and Task is read afresh each time because it changes as soon as a task is done.
 */
using System.Numerics;
using Game.Tests.Battle;
using Game.Tests.Scene;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>The main story in the city, by pressing its panel.</summary>
public sealed class StoryPlayTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    /// <summary>
    /// The team is saved before the city is entered, so that battles can start without choosing
    /// heroes; the short run lets the panel appear.
    /// </summary>
    public StoryPlayTests()
    {
        CampaignShortcuts.SaveTeam(8001);
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(0.5f);
    }

    /// <summary>
    /// The camera that draws at this moment, which is the city's own except while a talk brings its
    /// shots.
    /// </summary>
    static Camera Filming => World.Current.Get<Drawing>().MainCamera!;
    static MainTaskData Task => Client.MainTask.CurTaskInfo.mTaskData!;

    [Fact]
    public void ThePanelLeadsToATalkThenToTheFirstLevelWhoseRewardWaitsForTheCity()
    {
        Assert.Contains("去主城找引灯翁", stage.Texts());
        stage.Press("TaskDetail");
        Assert.Contains(Task.Detail, stage.Texts());
        stage.Press("前往");
        HearOut();
        Assert.Contains("码头石阶", stage.Texts());

        stage.Press("TaskGo");
        stage.UntilTalkWith(100101);
        stage.Press("灯埠初更");
        // Several levels are on the map; Single also demands that exactly one of them bears the
        // story's mark.
        stage.Press(Studio.Find<GameLevelButton>(UI.Ins.Node).Single(stop => stop.mainTask.Active).levelIcon.Node);
        stage.Press("挑战");
        FightAndComeBack();
        // The battle is won, yet task and level stand still. Only back in the city is the reward
        // given, which takes the story to 2-1 and the player to level 2.
        Assert.Equal(("1-1", 1), (Task.ID, Client.Me.Level.Level));
        stage.Escape();
        stage.Until(() => stage.Texts().Contains("恭喜你完成任务并获得以下奖励"), "the reward");
        Assert.Equal(("2-1", 2), (Task.ID, Client.Me.Level.Level));
    }

    [Fact]
    public void ATalkThatIsSkippedCountsAndTheNextBeginsAtItsFirstLine()
    {
        ComeTo("8-1");
        stage.Press("TaskGo");
        // One line is passed before the skip, so a position left over from this talk would show
        // when the next one begins.
        stage.Press("Tap");
        stage.Press("跳过");
        stage.Press("TaskGo");
        UntilTalk();
        Assert.Equal(("8-2", Task.TalkItems[0].Content), (Task.ID, Client.MainTask.CurTalkManager.talkParam!.Content));
    }

    [Theory, InlineData("14-1", true), InlineData("14-1", false), InlineData("14-2", true)]
    public void WhatIsSaidWhereThePlayerStandsEndsTheirWalk(string task, bool isToSomebody)
    {
        const int guide = 100003;
        ComeTo(task);
        // Two ways of setting out: towards somebody, or to the spot of a portal, where arriving
        // could take the player out of the city.
        if (isToSomebody) UIInterface.LeaveFor(guide);
        else MainMenuGameCamera.Ins!.MoveToTargetPos(PortalItem.PortalItems.Values.First().Node.WorldPosition, false);
        stage.Run(0.5f);
        // The walk must really be under way, or its end below would prove nothing.
        Assert.True(Town.Avatar.characterControl.move);
        stage.Press("TaskGo");
        stage.Run(15);
        // Still in the city, standing, with no screen open: the walk was broken off, not finished
        // through the portal.
        Assert.Equal((PortalEnum.ZhuCheng, false, true), (Client.Scene.CurrentScene, Town.Avatar.characterControl.move, MainUI.IsBare));
        Assert.NotEqual(UIType.None, UI.Help.CurrentHelp);
    }

    [Fact]
    public void NewsLeavesTheWordsOfATalkFree()
    {
        ComeTo("8-1");
        stage.Press("TaskGo");
        UntilTalk();
        TreasureEventTip.Show("寻宝活动现在开始");
        new BroadCastMsg { Type = BroadCastMsgType.Player, Msg = "凌霄摘得头名" }.Broadcast();
        stage.Run(2);
        var words = Studio.Find<StoryContent>(UI.Help.Node).Single(static speaker => speaker.IsWorking).txtContent.Node.Rect!.OnScreen;
        var news = Studio.Find<Picture>(UI.Tip.Node).Where(static picture => picture.IsWorking);
        // Without this the next check would also pass if no news were shown at all.
        Assert.NotEmpty(news);
        Assert.DoesNotContain(news, picture => picture.Node.Rect!.OnScreen.Touches(words));
    }

    [Fact]
    public void ATalkLeadsToItsBattleHeardOutOrSkipped()
    {
        ComeTo("6-1");
        stage.Press("TaskGo");
        HearOut();
        // Declining leaves the task as it is, so the same talk can be begun again and skipped.
        // Both ways must end at the same question.
        stage.Press("再等等");
        stage.Press("TaskGo");
        stage.Until(() => stage.Texts().Contains("跳过"), "the talk");
        stage.Press("跳过");
        stage.Press("迎战");
        FightAndComeBack();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.Contains("缆绳桥", stage.Texts());
    }

    [Theory, InlineData(true), InlineData(false)]
    public void ATasksBattleIsTriedAgainWithoutItsTalk(bool isLost)
    {
        ComeTo("6-1");
        FightPrepareBoard.Show(FightPrepareClass.MainTaskFight);
        stage.Run(1);
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        if (isLost)
        {
            // Kills the party again and again until the defeat is shown. ToList makes a copy, so
            // the party may change while its members fall.
            PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat,
                static () => Game.Hero.Party.ToList().ForEach(PlayedLevel.Kill));
            stage.Run(1);
            stage.Press("再战");
        }
        else
        {
            // The other case gives up a battle in progress and starts it over from the pause.
            stage.Escape();
            stage.Press("重新挑战");
            stage.Press("确定");
        }
        // The preparation has to come straight after the loading; a talk in between would keep
        // this wait from ending.
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_FightPrepare && !LoadingBar.IsShowing, "the preparation");
        FightAndComeBack();
        Assert.NotEqual("6-1", Task.ID);
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void DiggingIsWalkedToThroughAPortalAndStopsAtAPressOnTheGroundButNotOnItsRing()
    {
        ComeTo("15-1");
        stage.Press("TaskGo");
        // The ring appears only at the place itself, on the other side of the portal, so being
        // within 5 of it means that the walk is over.
        stage.Until(
            static () => GuideRing.Ins is { Node: { Active: true } ring } && Vector3.Distance(ring.WorldPosition, Town.Avatar.Position) < 5,
            "the ring");
        // A press on the ring must not stop the digging, whose words are awaited next.
        stage.Tap(GuideRing.Ins!.Node.WorldPosition, hold: 0.3f);
        stage.Until(() => stage.Texts().Contains("挖掘中..."), "the digging");
        // A press on the ground does stop it: after 4 seconds the task is still 15-1, though once
        // begun again the digging is done within 3.
        stage.Tap(Town.Avatar.Position);
        stage.Run(4);
        Assert.Equal(("15-1", PortalEnum.LiangJieShan), (Task.ID, Client.Scene.CurrentScene));
        stage.Press("TaskGo");
        stage.Run(3);
        Assert.Equal("15-2", Task.ID);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhatATaskBringsIsShownForAMomentHoweverThePlayerHasCome(bool isLed)
    {
        // Led or not, the reward must be on the screen after 2 seconds and gone by itself after 4.
        StoryRoad.IsOn = isLed;
        Client.EventMgr.Send(new MainTaskCompleted(true, [new(Client.Item.Gold, 1)], Task.ID));
        stage.Run(2);
        Assert.Contains("恭喜你完成任务并获得以下奖励", stage.Texts());
        stage.Run(2);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void WhatTheStoryBringsForTheFirstTimeWaitsToBeRead()
    {
        var shoes = Client.Item.FindItemByType(ItemType.QuickShoe)!;
        var paid = Client.MainTask.GetAllTaskData().FindAll(task => task.RewardList.Exists(reward => reward.Data == shoes));
        // The amount is what the player holds with the 5 already paid. At the first such task 5
        // means none before, so the dialog waits; 8 means 3 before, so it doesn't. At the second
        // task it doesn't wait even with 5.
        foreach (var (task, now, waits) in new[] { (paid[0], 5, true), (paid[0], 8, false), (paid[1], 5, false) })
        {
            shoes.SetAmount(now);
            Client.EventMgr.Send(new MainTaskCompleted(true, [new(Client.Item.Gold, 1), new(shoes, 5)], task.ID));
            stage.Run(4);
            Assert.Equal(waits ? UIType.Dialog_GetItem : UIType.None, UI.Dialog.CurrentDialog);
            if (waits) stage.Press("确定");
        }
    }

    [Fact]
    public void TheFirstLanternIsOiledWhereItHangsWithAShotForEachLine()
    {
        ComeTo("53-1");
        Begin();
        stage.Press("Tap");
        // The login breaks the talk off after its first line. The task must still be 53-1, and the
        // city must be seen by its own camera again.
        stage.Return();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(0.5f);
        AssertInTown("53-1");

        Begin();
        // One entry for each line of the talk: the camera's name is read before the tap that moves
        // on. A line too many or a shot out of order makes the lists differ.
        Assert.Equal(["Asking", "Oiling", "Lighting", "Dawn"], Task.TalkItems.ConvertAll(_ =>
        {
            stage.Run(1.5f);
            string shot = Filming.Node.Name;
            stage.Press("Tap");
            return shot;
        }));
        stage.Run(0.5f);
        AssertInTown("53-12");

        // Goes back to the same task to show that a skipped talk also ends at 53-12 with the city
        // in order.
        ComeTo("53-1");
        Begin();
        stage.Press("跳过");
        stage.Run(0.5f);
        AssertInTown("53-12");

        void Begin()
        {
            stage.Press("TaskGo");
            UntilTalk();
        }

        // An opacity of 1 means the city's controls are fully visible again; without a Fade they
        // count as visible.
        static void AssertInTown(string task) =>
            Assert.Equal((task, MainMenuGameCamera.Ins!.Camera, 1), (Task.ID, Filming, UI.HUD.Node.Get<Fade>()?.Opacity ?? 1));
    }

    [Fact]
    public void TheEndIsCelebratedOnceTheRewardIsTakenAndALetterSaysWhatIsLeft()
    {
        UI.EventMgr.ActivityInited = true;
        UI.EventMgr.EndGreeting();
        ComeTo("53-2");
        stage.Press("TaskGo");
        HearOut();
        stage.Until(() => stage.Texts().Contains("恭喜你完成任务并获得以下奖励"), "the reward");
        stage.Press("确定");
        stage.Until(() => stage.Texts().Contains(Task.Name), "the farewell");
        // No task follows this one, so its name stays on the panel as the farewell.
        Assert.Null(Task.NextData);
        stage.Press("邮件");
        Assert.Contains(Client.Mailbox.GetMailList(), static mail => mail.Title == "灯火长明");
    }

    [Theory]
    [InlineData("4-1", "英雄养成"), InlineData("7-4", "请穿戴装备"), InlineData("14-2", "归伯"), InlineData("19-1", "达到19级后开启")]
    public void ATaskWithoutAPlaceOpensItsScreenOrSaysWhatToDo(string task, string text)
    {
        ComeTo(task);
        // The words sought might already stand on the panel, so the screen must also have changed
        // through the press.
        string[] before = stage.Texts();
        stage.Press("TaskGo");
        Assert.Contains(text, stage.Texts());
        Assert.NotEqual(before, stage.Texts());
    }

    [Fact]
    public void TheButtonOfWhichWordsSpeakIsPressedThroughThem()
    {
        StoryShortcuts.RiseTo(14);
        ComeTo("14-2");
        stage.GoHome();
        stage.Until(static () => MainUICamera.instance.IsTouchEnabled && MainUI.IsBare, "the last new feature");
        // While the guide is up, one press has to do both things: close it and reach the button
        // beneath. TaskGo opens nothing further, whereas the daily tasks open their dialog.
        foreach (var (button, opens) in new[] { ("TaskGo", UIType.None), ("DailyTaskName", UIType.Dialog_DailyTask) })
        {
            stage.Press("TaskGo");
            Assert.Equal(UIType.Help_StoryGuide, UI.Help.CurrentHelp);
            stage.Press(button);
            Assert.Equal((UIType.None, opens), (UI.Help.CurrentHelp, UI.Dialog.CurrentDialog));
        }
    }

    [Fact]
    public void ALevelThatWasWonAheadOfTheStoryCountsAndAChiefWaitsForItsTask()
    {
        // Levels up to 1005 are won in advance, so coming to 6-2 ends at 6-4: what was already won
        // is passed over at once. Level 1006 is over the story at 6-1 and no longer so at 6-4.
        CampaignShortcuts.WinUpTo(1005);
        ComeTo("6-1");
        Assert.True(Client.Campaign[1006]!.IsOverMainTask);
        ComeTo("6-2");
        Assert.Equal(("6-4", false), (Task.ID, Client.Campaign[1006]!.IsOverMainTask));
    }

    [Theory, InlineData("25-11", "下次签到后动身"), InlineData("24-1", "请接取任务后进行")]
    public void ALevelThatWaitsForTheStorySaysForWhat(string task, string words)
    {
        ComeTo(task);
        int next = Client.MainTask.CurTaskInfo.NextCampaignId;
        // Wins everything before the level that the story is to open, so that only the story can
        // still hold it back.
        CampaignShortcuts.WinUpTo(next - 1);
        stage.Run();
        Assert.Equal(task, Task.ID);
        FocusManager.Ins.Enable = true;
        AdventureLevelBoard.Show(Client.Campaign[next]!.Data.Chapter!, false, false);
        stage.Run(1);
        // The map mustn't draw the eye to the closed level. A focus on something that is no level
        // button passes as well.
        Assert.NotEqual(next, FocusManager.Ins.CurrentFocusItem!.Node.GetAbove<GameLevelButton>()?.info!.Data.MapID);
        stage.PressLevel(Client.Campaign[next]!);
        Assert.Contains(stage.Texts(), text => text.EndsWith(words));
        stage.Run(4);

        // The same words have to come by another way, from the victory screen's button for the
        // next level.
        Client.Game.SetUp(Client.Campaign[next - 1]!, GameMode.Campaign, Client.Campaign.Team);
        VictoryBoard.Show();
        stage.Run(5);
        stage.Press("下一关");
        Assert.Contains(stage.Texts(), text => text.EndsWith(words));
    }

    [Fact]
    public void WhoHasLostAChaptersFirstLevelPutsATeamTogetherForItAtOnePress()
    {
        ComeTo("1-1");
        GameLevelInfoDialog.Show(Client.Campaign[1001]!, true, -1);
        stage.Run(1);
        stage.Press("挑战");
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat,
            static () => Game.Hero.Party.ToList().ForEach(PlayedLevel.Kill));
        stage.Run(4);
        stage.Press("Home");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        // After the defeat one press on the panel is enough to reach the preparation, without the
        // map or the level's dialog.
        stage.Press("TaskGo");
        stage.Run(1);
        Assert.Contains("开始战斗", stage.Texts());
    }

    [Theory, InlineData("6-1", 1003), InlineData("15-4", 4006), InlineData("16-2", 101003)]
    public void AVictorysMarkIsOnTheStoryWhereThatLeadsOnOrHasAReward(string task, int level)
    {
        ComeTo(task);
        HeroListBoard.Show(); // a reward waits for the main screen
        CampaignShortcuts.WinUpTo(level);
        stage.Run(0.5f);
        // Made after the victories, so that the checker starts from what has been won.
        Client.MainTask.CurTaskInfo.CreateChecker();
        FocusManager.Ins.Enable = true;
        Client.Game.SetUp(Client.Campaign[level]!, GameMode.Campaign, Client.Campaign.Team);
        VictoryBoard.Show();
        stage.Run(5);
        // The focus has to rest on the story's paper, not on the button for the next level.
        Assert.Equal("Slip", FocusManager.Ins.CurrentFocusItem!.Node.Name);
    }

    [Fact]
    public void AVictorysPaperLeadsOnFromWhateverThePlayerWasAtAndPastTheNews()
    {
        const int elite = 101003;
        StoryShortcuts.LeapTo("16-2");
        stage.Run(1);
        stage.GoHome();
        stage.Until(static () => MainUICamera.instance.IsTouchEnabled && MainUI.IsBare, "the last new feature");
        stage.Press("TaskGo");
        stage.Until(static () => UI.Dialog.CurrentScreen is AdventureWorldBoard, "the way to the elites");
        // The story moves on while the map opened for 16-2 still lies beneath; the paper mustn't
        // return the player to that.
        ComeTo("16-3"); // with the victory over one
        Client.Game.SetUp(Client.Campaign[elite]!, GameMode.Campaign, Client.Campaign.Team);
        VictoryBoard.Show();
        stage.Run(5);
        stage.Press("Slip");
        stage.Until(static () => MainUI.IsBare, "the city");
        var news = Screens.All.Single(static screen => screen.Class == typeof(TeamUpDialog));
        // News comes between the paper and its destination. Once it is closed by a tap beside it,
        // the way to the level must go on by itself.
        UnaskedDialogs.Interrupt(() => ScreenSamples.Open(news));
        stage.Run(1);
        stage.Tap(new Vector2(20, 300)); // beside it
        stage.Until(static () => UI.Dialog.CurrentScreen is GameLevelInfoDialog, "the story's next level");
    }

    [Fact]
    public void WhoHasPractisedAheadOfTheStoryNeedntDoSoAgain()
    {
        ComeTo("7-1");
        Assert.Equal("7-1", Task.ID);
        // The same task is come to twice, before and after the practice: at first it stays, then a
        // raised skill carries it straight on to 7-2.
        Client.Me.GetMyHeros()[0].Skills[0].Level++;
        ComeTo("7-1");
        Assert.Equal("7-2", Task.ID);

        ComeTo("7-4");
        Assert.Equal("7-4", Task.ID);

        ComeTo("13-1");
        Assert.Equal("13-1", Task.ID);
        var ring = Client.Equip.equipList.Values.First(static piece => piece.EqIndex == 0);
        // Puts a ring of rating 2 on the first hero, which fulfils 13-1 and 7-4 alike.
        Client.Me.GetMyHeros()[0].Equips[0] = new(ring, rating: 2, exp: 2, enhantLevel: 0);
        ComeTo("13-1");
        Assert.Equal("13-2", Task.ID);
        ComeTo("7-4");
        // With the ring worn and the skill raised, 7-4 leads on to 7-2, so the order of the tasks
        // can't be read from their numbers.
        Assert.Equal("7-2", Task.ID);
    }

    [Fact]
    public void AReportThatWasRefusedIsSentAgainWithItsCounter()
    {
        Client.EventMgr.SendEvent(EventEnum.Task_Talk, []);
        // Takes the counter out before the stage runs and sends it. The report arrives without it
        // and is refused, so the task stays 0-1 until the next press sends both.
        Client.DataPack.RemovePack(pack => pack.A == "SetTaskStat");
        stage.Run(0.5f);
        Assert.Equal("0-1", Task.ID);
        stage.Press("TaskGo");
        Assert.Equal("1-1", Task.ID);
    }

    [Fact]
    public void TheRealmPaysOnceAndOnlyForWhatItHasSeen()
    {
        ComeTo("1-1");
        Assert.NotNull(Ask("SetTaskStat", "StarLevel", 3));
        // A null answer is a refusal. The counter of stars was accepted, yet it doesn't replace a
        // victory at the level, and 3-1 isn't the player's task.
        Assert.Null(Ask("GetTaskReward", "1-1"));
        Assert.Null(Ask("GetTaskReward", "3-1"));
        CampaignShortcuts.WinUpTo(1001);
        Assert.NotEmpty(Ask("GetTaskReward", "1-1")![0].AsArray());
        var again = Ask("GetTaskReward", "1-1")!;
        // A repeated claim isn't refused: it brings an empty list of rewards and the same next
        // task, so a client that asks twice can still go on.
        Assert.Equal((0, "2-1"), (again[0].AsArray().Count, again[1].AsString()));
        Assert.NotNull(Ask("SetTaskStat", "TaskOperate_2", 1));
        Assert.Null(Ask("UploadTaskProcess", "2-1"));
    }

    /// <summary>
    /// Without a kept task, level 30 begins at 0-1 and level 31 at 117-1. A kept task that the
    /// table has stays; 12-77, which it lacks, falls back to 12-1, and 110-3 to 117-1.
    /// </summary>
    [Theory]
    [InlineData(null, 30, "0-1"), InlineData(null, 31, "117-1"), InlineData("12-2", 40, "12-2"), InlineData("12-77", 40, "12-1")]
    [InlineData("110-3", 40, "117-1")]
    public void APlayerResumesWhereTheTableHasATask(string? kept, int level, string task) =>
        Assert.Equal(task, MainTaskRules.Resume(kept, level, id => Client.MainTask[id] is not null));

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The story may come to rest further on than the task named here, if that is already
    /// fulfilled.
    /// </summary>
    void ComeTo(string task)
    {
        StoryShortcuts.ComeTo(task);
        stage.Run(0.5f);
    }

    void UntilTalk() => stage.Until(static () => UI.Help.CurrentHelp == UIType.Help_Story, "the talk");

    void HearOut()
    {
        UntilTalk();
        // The lines are fetched once, when the loop begins. The last tap may complete the task,
        // and Task then already means the next one.
        foreach (var line in Task.TalkItems)
        {
            stage.Run(3);
            Assert.Contains(line.Content, stage.Texts());
            stage.Press("Tap");
        }
    }

    /// <summary>
    /// Starts from the preparation and returns once no map is loaded and the loading is over.
    /// Victories of the story and of ordinary levels have screens of their own, so either ends the
    /// fight; the story's mustn't offer another go.
    /// </summary>
    void FightAndComeBack()
    {
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu is UIType.Menu_Victory or UIType.Task_Victory, PlayedLevel.KillEnemies);
        stage.Run(4);
        Assert.True(UI.Dialog.CurrentMenu != UIType.Task_Victory || !stage.Texts().Contains("再战"));
        stage.Escape();
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
        stage.Run(1);
    }

    /// <summary>
    /// Returns null if the realm refuses. The reply comes through the callback, so the stage has to
    /// run before it is returned.
    /// </summary>
    JArray? Ask(string action, params JToken[] parameters)
    {
        JArray? answer = null;
        Client.DataPack.Ask("NewMainTask", action, new(parameters), null, reply => answer = reply);
        stage.Run();
        return answer;
    }
}
