/*
 * Tests the campaign's maps, level dialogs, battles and result boards by pressing buttons found by
 * their text or node, then checking the game's state and the texts on screen. Each test calls
 * SignIn first, which fills the stage that the other helpers and Dispose rely on. Tests that need
 * a battle go through OpenLevel, Fight, Win and Leave at the end of the class. Where playing would
 * take too long, they change stamina, tickets, stars or events directly and press on from there.
 * The waits between presses matter, since many results appear only after an animation or a change
 * of scene.
 */
using Engine;
using Game.Tests.Battle;
using Game.Tests.Scene;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>The campaign's screens and those around a battle, by pressing.</summary>
public sealed class CampaignScreenTests : IDisposable
{
    SignedInStage stage = null!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AChaptersCharacterOpensALevelAndTheBattleEndsAtTheSamePlace()
    {
        SignIn(Account.Tester, wonUpTo: 2009);
        var chapter = Client.Campaign.GetChapter(3)!;
        UIInterface.GotoTaskNpc(chapter.NpcId, true, false);
        stage.UntilTalkWith(chapter.NpcId);
        // Read only after the talk has begun, when the walk is over, because the position is
        // compared exactly at the end.
        var (region, place) = (Client.Scene.CurrentScene, Town.Avatar.Position);
        Assert.NotEqual(PortalEnum.ZhuCheng, region);

        stage.Press(chapter.Name);
        PressLevel(3001);
        Fight();
        Win();
        Leave("返回");
        Assert.Equal(UIType.Menu_AdventureLevel, UI.Dialog.CurrentStack.Top);
        // Just one stop may be selected, and it has moved on from the level won, 3001, to the one
        // after it.
        Assert.Equal([3002], Stops().Where(static stop => stop.goSelected.Active).Select(static stop => stop.info!.Data.MapID));

        stage.Escape();
        // The scene alone is not enough: the loading screen must have gone as well before the
        // avatar's place is looked at.
        stage.Until(static () => UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None, "the city");
        stage.UntilStandingIn(region);
        Assert.Equal(place, Town.Avatar.Position);
    }

    [Fact]
    public void TheMainScreensOtherEntryWalksToTheGuideWhoNamesTheOpenChapters()
    {
        SignIn(Account.New);
        stage.Press("AdventureName");
        stage.UntilTalkWith(Client.Scene.Npcs.Values.First(static npc => npc.EnType == EntranceType.Adventure).NPCID);
        Assert.Contains("灯埠初更", stage.Texts());
    }

    [Fact]
    public void AResultThatFailedIsSentAgainAndItsBoardCountsUpToTheNewLevel()
    {
        SignIn(Account.New);
        var (me, level, hero) = (Client.Me, Client.Campaign[1001]!, Client.Me.GetMyHeros()[0]);
        // Wins levels until the next win would bring a new player level, and leaves that one
        // unplayed in the variable. If each win gave 30 and 100 were needed, three levels would be
        // played, since 90 + 30 is the first sum that isn't below 100.
        for (; me.Level.Exp + level.Data.RewardPlayerExp < me.Level.NextLevelExp; level = level.NextCampaign!)
        {
            OpenLevel(level.Data.MapID);
            Fight();
            Win();
            Leave("返回");
        }
        // Registered before the decisive battle, as the dialog about the new level is expected on
        // top of the board at the end.
        UIInfo.RegisterPlayerUpgrade();
        int wins = 0;
        Client.EventMgr.AddListener(EventEnum.UI_GameOver_Win, (_, _) => wins++);
        OpenLevel(level.Data.MapID);
        Fight();
        Client.Game.GameInfo.Reward.GoldReward += 1_000_000; // more than the realm believes
        PlayedLevel.Until(() => stage.Texts().Contains("重试"), PlayedLevel.KillEnemies);
        stage.Run(1);
        // The refused result must not have given the level any stars.
        Assert.Equal(0, level.ClearRank);

        // Takes the same sum out again, so that the second sending carries the reward the battle
        // really gave.
        Client.Game.GameInfo.Reward.GoldReward -= 1_000_000;
        stage.Press("重试");
        // The board is up as soon as the result is accepted, but the event for the win comes
        // later, while the board runs. It is therefore counted as 0 here and as 1 after four
        // seconds.
        Assert.Equal((UIType.Menu_Victory, 0), (UI.Dialog.CurrentStack.Top, wins));
        stage.Run(4);
        var board = Studio.Find<VictoryBoard>(UI.Ins.Node)[0];
        Assert.Equal((1, 1, level.ClearRank), (wins, level.ClearTime, Studio.Find<StarTween>(board.Node).Count));
        Assert.Equal(($"Lv.{me.Level}", $"+{level.Data.RewardPlayerExp}"),
            (board.playerLevel.labLevel.Text, board.playerLevel.labAddEXP.Text));
        // The bar is filled step by step in floating point, so a small difference is allowed.
        Assert.Equal(me.Level.Progress, board.playerLevel.sliEXP.Value, 0.001f);
        Assert.Equal($"Lv.{hero.Level}", board.herosData[0].bar.labLevel.Text);
        Assert.True(me.Level > 1);
        Assert.Equal(UIType.Dialog_TeamUp, UI.Dialog.CurrentDialog);

        // The dialog about the new level lies over the board and has to close before the board's
        // own buttons are used.
        stage.Escape();
        Assert.Equal(level.Data.IsRepeat, stage.Texts().Contains("再战"));
        Leave("Home");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    /// <summary>
    /// Runs once with the team killed and once with the time run out; both have to end on the same
    /// board and allow the same second try.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALostBattleCanBeTriedAgain(bool byTime)
    {
        SignIn(Account.New);
        int stamina = Client.Me.Stamina.NowValue;
        OpenLevel(1001);
        Fight();
        // Setting the remaining time to zero ends the battle by the clock. Otherwise everybody of
        // Union_2 is killed, from a copy of the list, so that the deaths can't disturb the loop.
        if (byTime)
        {
            PlayedLevel.Driver.AreaTime = 0;
            stage.Until(() => stage.Texts().Contains("时间到"), "the time's end");
            stage.Escape();
        }
        else
            foreach (var hero in CharacterManager.Everybody(CharacterUnion.Union_2).ToList()) PlayedLevel.Kill(hero);
        stage.Until(static () => UI.Dialog.CurrentStack.Top == UIType.Menu_Defeat, "the defeat");
        stage.Run(0.5f);
        Assert.DoesNotContain("伤害统计", stage.Texts());

        stage.Press("再战");
        // The button for another try only asks, and the battle is left with the answer. The
        // level's dialog is then open again, from which Fight can start over.
        Leave("确定");
        Assert.Equal((UIType.Dialog_GameLevel_Info, 0), (UI.Dialog.CurrentDialog, Client.Campaign[1001]!.ClearRank));
        // Measured before the second fight, so it shows that the lost battle has cost exactly one
        // entry.
        Assert.Equal(stamina - Client.Campaign[1001]!.GetEnterStamina(), Client.Me.Stamina.NowValue);
        Fight();
        Win();
    }

    [Fact, Logs("has no waves")]
    public void ALevelInWhichNobodyWaitsLeadsBackAtOnce()
    {
        SignIn(Account.New);
        var level = new HelpMapInfo(Client.Campaign[1001]!.Data);
        // Without enemy groups there is nothing to fight and no victory to wait for, so the game
        // has to find the way back without any press.
        level.LevelData.EnemyGroups = [];
        Client.Game.SetUp(level, GameMode.Campaign, new());
        Client.Game.StartGame(level.Data.SceneName);
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
    }

    [Fact]
    public void AdviceAfterADefeatLeadsThroughTheCityToItsScreen()
    {
        SignIn(Account.New);
        // Leaves two pieces of advice, one whose screen a new player can open and one that is
        // still locked, so that the board's choice is known beforehand.
        Client.Guide.GuideList.RemoveAll(static way => way.Name is not ("英雄升级" or "凝练魂印"));
        OpenLevel(1001);
        Fight();
        // Giving up takes three steps: Escape opens the menu, the button asks, and the answer ends
        // the battle as a defeat.
        stage.Escape();
        stage.Press("放弃战斗");
        stage.Press("确定");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat, "the defeat");
        stage.Run(0.5f);
        Assert.DoesNotContain("凝练魂印", stage.Texts()); // not open yet

        // The advice is itself the button that leaves the battle. Its screen must be open on
        // arrival, with the city beneath it once it closes.
        Leave("英雄升级");
        Assert.Equal(UIType.Menu_HeroList, UI.Dialog.CurrentMenu);
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    [Fact]
    public void ALevelNamesItsFastestWinner()
    {
        SignIn(Account.New);
        OpenLevel(1001);
        Assert.DoesNotContain(stage.Texts(), static text => text.StartsWith("最快纪录"));
        Fight();
        // Lets the battle last a few seconds before the enemies are killed, so the record has some
        // time to show.
        stage.Run(3);
        Win();
        Leave("返回");
        OpenLevel(1001);
        // Can be read only now, since the level has no record before its first win.
        string time = Client.Campaign[1001]!.CampaignRecordInfo!.GetTimeDesc();
        Assert.Contains($"最快纪录：{Client.Me.GetNickName()}　{time}", stage.Texts());
    }

    [Fact]
    public void ALevelWithThreeStarsIsSweptForTickets()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        var (me, level) = (Client.Me, Client.Campaign[1003]!);
        var (tickets, stamina) = (me.SweepTicket!.Amount, me.Stamina.NowValue);
        OpenLevel(1003);

        stage.Press("通关10次");
        // The price for all ten runs is paid at the press, before the dialog has finished listing
        // them.
        Assert.Equal((tickets - 10, stamina - 10 * level.Data.EnterStamina), (me.SweepTicket!.Amount, me.Stamina.NowValue));
        // The runs appear one after another, so the tenth is missing until the rest is skipped.
        Assert.DoesNotContain("第十战", stage.Texts());
        stage.Press("跳过");
        Assert.Contains("第十战", stage.Texts());
        Assert.Equal(level.Data.SweepReward.Count, Studio.Find<SweepDialog>(UI.Ins.Node)[0].moreItemPos.Children.Count);
        stage.Press("确定");
        Assert.Contains($"{tickets - 10}", stage.Texts());

        // Enough for three runs with one point left over: at a cost of 6 that is 19, and 19 / 6
        // gives 3. The ten runs asked for shrink to three, which makes 13 tickets in all.
        me.Stamina.SetValue(3 * level.Data.EnterStamina + 1, Client.System.NowTimeStamp);
        stage.Press("通关10次"); // as often as the stamina lasts
        Assert.Equal(tickets - 13, me.SweepTicket!.Amount);
        stage.Press("跳过");
        stage.Press("确定");

        // Sweeping needs three stars, so with two the press is answered by a hint and no ticket is
        // spent.
        level.SetClearRank(2);
        stage.Press("通关");
        Assert.Contains("请先三星通关该关卡", stage.Texts());
        Assert.Equal(tickets - 13, me.SweepTicket!.Amount);
    }

    [Fact]
    public void AnEliteLevelIsSweptForGemsAndItsAttemptsAreBoughtBack()
    {
        SignIn(Account.Tester, wonUpTo: 1009);
        Shortcuts.WinUpTo(101003);
        stage.Run();
        var (me, level) = (Client.Me, Client.Campaign[101003]!);
        // Three runs are paid wholly in gems, although two tickets are set below: tickets that
        // don't cover all runs save nothing. Buying the attempts back is added on top.
        int gems = me.Gem.Amount, price = 3 * level.SweepGemCost + level.ResetEliteGemCost;
        me.SweepTicket!.Data.SetAmount(2);
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(1);
        stage.Press("精英");
        // Stops that have no elite level keep an empty info, which is why PressLevel looks at it
        // with a null check.
        Assert.Equal(6, Stops().Count(static stop => stop.info is null));
        PressLevel(101003);

        stage.Press("通关3次");
        stage.Press("确定");
        // Closes the result of the sweep; beneath it the level now shows that its attempts are
        // used up.
        stage.Escape();
        Assert.Contains("无法通关", stage.Texts());
        stage.Press("挑战");
        Assert.Contains("今日挑战次数达到上限", stage.Texts());
        stage.Press("Buy");
        stage.Press("确定");
        Assert.Contains("3/3", stage.Texts());
        Assert.Equal(gems - price, me.Gem.Amount);
    }

    [Fact]
    public void TicketsForAllRunsThatTheStaminaLastsForSaveTheGems()
    {
        SignIn(Account.Tester, wonUpTo: 1009);
        Shortcuts.WinUpTo(101003);
        stage.Run();
        var (me, level) = (Client.Me, Client.Campaign[101003]!);
        int gems = me.Gem.Amount;
        me.SweepTicket!.Data.SetAmount(2);
        // One point short of three runs: at a cost of 12 that is 35, which lasts for two. The two
        // tickets then cover all runs, so no gems are spent, and one of the three attempts is
        // left.
        me.Stamina.SetValue(3 * level.Data.EnterStamina - 1, Client.System.NowTimeStamp);
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(1);
        stage.Press("精英");
        PressLevel(101003);

        stage.Press("通关3次");
        Assert.Equal((gems, 1), (me.Gem.Amount, level.RemainPlayTimes));
    }

    [Fact]
    public void EveryLevelsWordsEnemiesAndGoodsHaveRoomInItsDialogAndOverItsFight()
    {
        SignIn(Account.Tester);
        OpenLevel(1001);
        var dialog = GameLevelInfoDialog.instance!;
        // The battle's own strip for the same words is built here without a battle. Its parent has
        // to be active so that the text is laid out and can be measured.
        var strip = Template.Build("parts/ui/play/LevelBoard", UI.HUD.Node)!.AllBelow<Label>()
            .First(static label => label.Node.Name == "BossTrick");
        strip.Node.Parent!.Active = true;
        foreach (var level in Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters).SelectMany(static c =>
            c.Campaigns.Values))
        {
            // Exchanges the level under the open dialog and fills it again, instead of opening it
            // anew for every level of the campaign. The short run lets the layout follow before
            // anything is measured.
            GameLevelInfoDialog.battleLevel = level;
            dialog.SetData();
            stage.Run(0.05f);
            var room = dialog.dropItemPos.Rect!.OnScreen;
            // The middle of the last item has to lie inside the room for goods. The last enemy is
            // held to the same right edge, but with its whole width.
            Assert.True(room.Contains(dialog.dropItemPos.Children[^1].Rect!.OnScreen.Center), $"The goods of {level.Data.MapID}");
            Assert.True(dialog.enemyPos.Children[^1].Rect!.OnScreen.Max.X <= room.Max.X, $"The enemies of {level.Data.MapID}");
            strip.Text = LevelPlayBoard.InLines(dialog.labTrick.Text);
            AssertFits(dialog.labTrick, lines: 3);
            AssertFits(strip, lines: 2);
            AssertFits(dialog.labRule, lines: 2);
            AssertFits(dialog.labIntroduction, lines: 2);
        }

        // The pointer has to be over the first enemy before the button goes down. It is never
        // released, as holding it for half a second is what opens the hero's tip.
        World.Current.Get<Input>().FeedPointer(dialog.enemyPos.Children[0].Rect!.OnScreen.Center);
        World.Current.Get<Input>().Feed(PointerButton.Left, true);
        stage.Run(0.5f);
        Assert.Equal(UIType.Dialog_HeroInfoTip, UI.Dialog.CurrentDialog);
    }

    /// <summary>No more lines than these, and no last one of a letter or two.</summary>
    static void AssertFits(Label label, int lines)
    {
        if (label.Text == "") return;
        float width = label.Node.Rect!.Size.X;
        // The height of the text's last place, taken at the far left, gives the index of the last
        // line's first letter; 0 means there is one line only. Of 20 letters, a last line starting
        // at 17 leaves 3 and passes, while one starting at 18 leaves 2 and fails.
        int lastLine = label.IndexAt(new(float.MinValue, label.PlaceOf(int.MaxValue).Y));
        Assert.True(label.Measure(width).Y < (lines + 0.5f) * label.Measure(float.MaxValue).Y, $"Too long: {label.Text}");
        Assert.True(lastLine == 0 || label.Text.Length - lastLine > 2, $"Its end stands alone: {label.Text}");
    }

    [Fact]
    public void WithoutStaminaTheChallengeOffersSome()
    {
        SignIn(Account.New);
        OpenLevel(1001);
        Client.Me.Stamina.SetValue(0, Client.System.NowTimeStamp);
        // With potions left the press would open another dialog, as the second half shows, so they
        // are all set to none first.
        foreach (var potion in Client.Item.GetItems(ItemType.StaminaPotion)) potion.SetAmount(0);
        stage.Press("挑战");
        Assert.Contains(stage.Texts(), static text => text.StartsWith("当前体力不足"));
        stage.Press("取消");

        Client.Item.GetItems(ItemType.StaminaPotion)[0].SetAmount(1);
        stage.Press("挑战");
        Assert.Equal(UIType.Dialog_StaminaUp, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void TheWorldMapOpensAtTheChiefWhoStandsBeforeTheNextSheet()
    {
        SignIn(Account.Tester, wonUpTo: 4008);
        AdventureWorldBoard.ShowAtOnce();
        stage.Run();
        Assert.Contains("空山古寺", stage.Texts());
    }

    [Fact]
    public void WhoTurnsBackUnderTheCloudsLeavesTheMapOnceTheyPart()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        stage.Press("西行");
        stage.Escape();
        // Escape came while the clouds still covered the map, so nothing has closed yet; the press
        // takes effect once they are gone.
        Assert.Equal((UIType.Menu_AdventureWorld, UIType.Load_LoadingCloud), (UI.Dialog.CurrentMenu, UI.Load.CurrentLoad));
        stage.Until(static () => MainUI.IsBare, "the way back");
        // The one Escape may only leave the map; it must not also bring up a question on the main
        // screen.
        Assert.False(NoticeTip.IsAsking);
    }

    [Fact]
    public void TheWorldMapEndsWhereThePlayerStandsAndAChaptersStarsFillItsChest()
    {
        SignIn(Account.Tester, wonUpTo: 5003);
        stage.Press("西行");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_AdventureWorld && UI.Load.CurrentLoad == UIType.None, "the map");
        // The order matters, as each press starts from the chapter the last one left: the first
        // step back reaches chapter one, and the second is told that there is nothing before it.
        foreach (var (press, answer) in new[]
        {
            ("Later", "解锁白骨连营后，将开启下一章"), ("沉舟渡口", "请先通关寒江夜雨"), ("Earlier", "灯埠初更"), ("Earlier", "当前为第一章"),
        })
        {
            stage.Press(press);
            Assert.Contains(answer, stage.Texts());
        }

        var tasks = Client.Campaign.GetChapterRankTask(2);
        // Compares the tasks with the stars that the shortcut has given, so that the chest has
        // rewards to hand out.
        foreach (var task in tasks) task.CheckState();
        stage.Press("十里河灯");
        PressLevel(2001); // passed, and played only once
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        // Every press on the chest pays the next task in order. Its window is closed each time,
        // and that Escape must not close the map beneath.
        foreach (var task in tasks)
        {
            stage.Press("Box");
            Assert.Equal(TaskState.Rewarded, task.State);
            stage.Escape();
            Assert.Equal(UIType.Menu_AdventureLevel, UI.Dialog.CurrentStack.Top);
        }
        Assert.Contains("已领完", stage.Texts());

        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY); // as after a battle
        stage.Press("副本一览");
        stage.Press("竹里听风");
        stage.Press(Studio.Find<DungeonItem>(UI.Ins.Node).Find(static row => row.itemIndex == 0)!.goButton.Node);
        stage.Press("前往");
        stage.UntilTalkWith(Client.Campaign.GetChapter(3)!.NpcId);
    }

    [Fact]
    public void TheMapLeadsToTheTeamsHeroesAndToAnotherTeamWithoutAnyBattle()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        OpenLevel(1003);
        stage.Escape(); // a level that was only looked at
        // Places count from zero, so 1 is the second hero, the one behind the button Member1.
        var second = Client.Campaign.Team.GetHero(1);
        stage.Press("Member1");
        Assert.Equal((UIType.Menu_Character, second), (UI.Dialog.CurrentMenu, CharacterBoard.ShowHeroInfo));
        stage.Escape();

        stage.Press("Change");
        Assert.Contains("保存修改", stage.Texts());
        // Five heroes become four, which leaves the last place, Member4, empty for the hint at the
        // end.
        FightPrepareBoard.instance!.RemoveTeamMember(1);
        stage.Press("保存修改");
        stage.Press("继续");
        // The map being null shows that changing the team this way has not entered a battle.
        Assert.Equal((UIType.Menu_AdventureLevel, null), (UI.Dialog.CurrentMenu, Client.Game.MapInfo));
        Assert.Equal(4, Client.Campaign.Team.ActualCount);
        stage.Press("Member4");
        Assert.Contains("请先设置上阵英雄", stage.Texts());
    }

    [Fact]
    public void TheArrowKeysFollowTheWayOfEachChapter()
    {
        SignIn(Account.Tester, wonUpTo: 5003);
        FocusManager.Ins.Enable = true;
        foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal).Where(static chapter => chapter.Unlocked))
        {
            AdventureLevelBoard.Show(chapter, isPrevious: true, isAnnounce: false);
            stage.Run(1);
            var all = FocusManager.Ins.CurrentFocusItems.Where(static item => item.IsActive).ToArray();
            FocusItem[] way = [.. Stops().Select(static stop => stop.levelIcon.Get<FocusItem>()!).Where(static stop => stop.IsActive)];
            Assert.InRange(way.Length, 2, Stops().Count);
            Assert.Contains(FocusManager.Ins.CurrentFocusItem, way);
            // Pairs each stop with the one after it, first with second, second with third and so
            // on. Right must lead from one to the other and Left back again, with all active items
            // on the screen to choose from.
            foreach (var (here, next) in way.Zip(way.Skip(1)))
                Assert.Equal((next, here), (here.Get(FocusDirType.Right, all), next.Get(FocusDirType.Left, all)));
        }
    }

    [Fact]
    public void ALevelOpenedFromAnItemsSourcesLeadsBackThere()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        var level = Client.Campaign[1003]!;
        GetPlaceDialog.Show(level.Data.GetDisplayDropItems()[0]);
        // Opens the level on top of the list of sources, so both have to be on the stack again
        // after the battle, the sources below.
        DropLevel.Among([level.Data])[0].Open();
        stage.Run(1);
        Fight();
        Win();
        stage.Press("再战");
        Leave("确定");
        Assert.Equal([UIType.Dialog_GetPlace, UIType.Dialog_GameLevel_Info], UI.Dialog.CurrentStack.DialogList);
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
        // The callback is handed whether the start succeeded, so the assertion itself can serve as
        // one.
        level.StartGame(Assert.True);
        stage.Until(() => stage.Texts().Contains("任务开始"), "the banner");
        // The battle waits while the banner is up and begins only after it has gone, here within
        // 2.1 seconds.
        Assert.False(PlayedLevel.Driver.gameStarted);
        stage.Run(2.1f);
        Assert.True(PlayedLevel.Driver.gameStarted);

        // The victory is called for directly, with the battle held, so nobody has to fight. The
        // same banner type appears at the end too and gives way to the board within five seconds.
        PlayedLevel.Driver.HoldGame();
        UI.Interface.ShowVictory();
        Assert.Equal(UIType.Task_StartGame, UI.Dialog.CurrentDialog);
        stage.Run(5);
        Assert.Equal(UIType.Task_Victory, UI.Dialog.CurrentMenu);
        Leave("返回");
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
    }

    static List<GameLevelButton> Stops() => Studio.Find<GameLevelButton>(UI.Ins.Node);

    [Fact]
    public void ATaskThatABattleHasDoneIsAnnouncedOnceItsResultIsLeft()
    {
        SignIn(Account.New);
        var news = new MainTaskNews();
        news.Register();
        OpenLevel(1001);
        Fight();
        var task = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: false })!;
        // Sent during the battle, so the news has to be kept back over the result and shown only
        // in the city.
        Client.EventMgr.SendEvent(EventEnum.Task_MainTaskMet, [task]);
        Win();
        Assert.DoesNotContain(task.Name, stage.Texts());
        Leave("Home");
        stage.Until(() => UI.Load.CurrentLoad == UIType.None && stage.Texts().Contains(task.Name), "the banner in the city");
        var paid = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: true })!;
        Client.EventMgr.SendEvent(EventEnum.Task_MainTaskMet, [paid]); // the window with its rewards says the same
        stage.Run(0.5f);
        Assert.DoesNotContain(paid.Name, stage.Texts());
        news.UnRegister();
    }

    [Fact]
    public void TheMapsMarkGoesOnWithTheStoryAndStaysWhereARingTaskHasSetIt()
    {
        SignIn(Account.New, wonUpTo: 1007);
        var mark = new StoryMark();
        mark.Register();
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, 1007);
        // The mark stood on 1007 and follows the story to 1008, the level that the next task asks
        // for.
        Assert.Equal([1008], MarkedAfter("7-2", next: "7-3"));
        Assert.Empty(MarkedAfter("7-3", next: "7-4")); // which asks for something else

        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, 1003);
        // The story's progress is the same as before, but the mark stands on 1003, which isn't the
        // story's level, so it has to stay there.
        Assert.Equal([1003], MarkedAfter("7-2", next: "7-3"));
        mark.UnRegister();

        IEnumerable<int> MarkedAfter(string task, string next)
        {
            // The next task is made the current one before the event tells of the last one's
            // completion, so that whoever hears it finds the new goal.
            Client.MainTask.CurTaskInfo.InitInfo(Client.MainTask[next], new());
            Client.EventMgr.SendEvent(EventEnum.Task_CompleteMainTask, [true, null!, task]);
            stage.Run(0.5f);
            return MarkedLevels();
        }
    }

    [Fact]
    public void TheMapsMarkGoesWithTheWinThoughTheTasksRewardWaitsForTheMainScreen()
    {
        SignIn(Account.New);
        var task = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: true })!;
        // The task names its level as text, and that same number is then both won and marked.
        int level = int.Parse(task.GoalParam);
        Shortcuts.WinUpTo(level);
        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, level);
        Client.MainTask.CurTaskInfo.InitInfo(task, new());
        AdventureLevelBoard.Show(Client.Campaign[level]!.Data.Chapter!, false, false);
        stage.Run(0.5f);
        // The level is already won, but the task hasn't been checked yet, so its mark is still
        // there.
        Assert.Equal([level], MarkedLevels());

        Client.MainTask.CurTaskInfo.CreateChecker(); // finds it won
        // The open map is filled again, as it would be on coming back to it, and has to drop the
        // mark though the reward is still unpaid.
        UI.Dialog.CurrentScreen!.SetData();
        stage.Run(0.5f);
        Assert.Empty(MarkedLevels());
    }

    static IEnumerable<int> MarkedLevels() =>
        Stops().Where(static stop => stop.mainTaskEffect.Active).Select(static stop => stop.info!.Data.MapID);

    [Fact]
    public void ALevelThatASweepBringsIsCelebratedToo()
    {
        SignIn(Account.New, wonUpTo: 1003);
        UIInfo.RegisterPlayerUpgrade();
        Items.Purse.Set(Client.Item.FindItemByType(ItemType.SweepTicket)!.ID, 20);
        int before = Client.Me.Level;
        GameLevelInfoDialog.Show(Client.Campaign[1003]!, true, -1);
        stage.Run(1);
        // Stops at the first new player level. The limit matches the 20 tickets, so if none comes
        // the loop still ends and the assertion below fails.
        for (int sweeps = 0; sweeps < 20 && Client.Me.Level == before; sweeps++)
        {
            UI.Dialog.Node.GetBelow<SweepButton>()!.Press();
            stage.Run(1);
        }
        Assert.Equal(UIType.Dialog_TeamUp, UI.Dialog.CurrentDialog);
    }

    void SignIn(Account account, int wonUpTo = 0)
    {
        stage = new(account);
        if (wonUpTo > 0) Shortcuts.WinUpTo(wonUpTo);
        // Saves up to five heroes as the team, because Fight goes straight on to the battle and
        // never picks any.
        Shortcuts.SaveTeam([.. Client.Me.GetMyHeros().Take(5).Select(static hero => hero.Data.ID)]);
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    /// <summary>
    /// Works only while a map with this level is open; the level is found by its number, and stops
    /// without one are passed over.
    /// </summary>
    void PressLevel(int mapID) => stage.Press(Stops().Find(stop => stop.info?.Data.MapID == mapID)!.levelIcon.Node);

    void OpenLevel(int mapID)
    {
        GameLevelInfoDialog.Show(Client.Campaign[mapID]!, true, -1);
        stage.Run(1);
    }

    void Fight()
    {
        stage.Press("挑战");
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
    }

    void Win()
    {
        // The enemies are killed over and over until the board appears, so later waves are dealt
        // with as well.
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory, PlayedLevel.KillEnemies);
        // Gives the board time to finish its stars, numbers and events, which the tests read right
        // afterwards.
        stage.Run(4);
    }

    /// <summary>
    /// Takes the text of any button that ends the battle, and returns only when the map is gone and
    /// loading is over. What is open then depends on the button.
    /// </summary>
    void Leave(string button)
    {
        stage.Press(button);
        stage.Until(static () => Client.Game.MapInfo is null && !LoadingBar.IsShowing, "the way back");
        stage.Run(1);
    }
}
