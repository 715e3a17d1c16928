/*
 * Checks the screens for daily tasks, achievements and what can be found back from yesterday,
 * mostly by pressing, and the amounts that the tables pay. The tests share no state: each builds
 * its own SignedInStage or plays a whole game, some with a clock that they move. A test usually
 * brings the account into a certain state, opens the dialog, runs the stage so that the page
 * fills, and then compares what is shown with what the client holds. The last test needs neither
 * stage nor account and only works on the shipped tables.
 */
using Game.Tests.Scene;
using Game.Tests.Tables;

namespace Game.Tests.Features;

public sealed class TaskPlayTests
{
    const int VipLevel = 20701;

    [Fact]
    public void DailyTasksAreClaimedAndOpenABoxAndAnotherLeadsToItsScreen() => PlayedGame.Play(Account.Tester, game =>
    {
        Client.Me.Stamina.BuyStamina(Assert.True); // for 50 gems
        for (int card = 2100011; card <= 2100013; card++) Client.DailyTask[card]!.GetReward(null); // they would fill the first page
        game.ClickOn("DailyTaskName");
        game.Click("日常");
        // Buying stamina has fulfilled both tasks at once, so both can be claimed before the box
        // is opened.
        foreach (var (id, name) in new[] { (700009, "歇脚买桃"), (700010, "花在刀刃") })
        {
            game.ClickOn($"{id}/SlipState/Ways/Claim");
            game.Read($"完成任务：{name}");
            game.Click("确定");
        }
        game.ClickOn("Box1/Chest");
        game.Read("任务完成");
        game.Click("确定");
        // The two claims have brought the score to 20, and the box that opened with it is itself a
        // task, 700091.
        Assert.Equal((20, TaskState.Rewarded), (Client.DailyTask.DailyScoreGet, Client.DailyTask[700091]!.State));
        game.ClickOn("700002/SlipState/Ways/Go");
        game.Until(static () => UI.Dialog.GetBaseUI<AdventureWorldBoard>(UIType.Menu_AdventureWorld) is not null);
    });

    [Fact]
    public void TheOverviewOfLevelsIsRecommendedFromTheFirstDayOn()
    {
        using var stage = new SignedInStage(Account.New);
        StoryShortcuts.RiseTo(7); // where the daily tasks open
        stage.Run();
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("推荐");
        stage.Press(stage.Find("Dungeons").Find("Go")!);
        // The way leads to the other dialog and takes the daily one away, so that it doesn't wait
        // underneath.
        Assert.Equal((UIType.Dialog_DungeonsQuery, false), (UI.Dialog.CurrentDialog, UI.Dialog.HasDialogType(UIType.Dialog_DailyTask)));
    }

    [Fact]
    public void AllThatWaitsIsTakenAtOnceWithTheBoxesThatItOpens()
    {
        using var stage = new SignedInStage();
        Client.Me.Stamina.BuyStamina(Assert.True); // two tasks at once, which make up the first box
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("DailyTab");
        // There must be several to take, or the single press below would prove nothing.
        Assert.True(Client.DailyTask.GetTask(DailyTaskType.None).Count(static task => task.CanGetReward) > 2);
        stage.Press("一键领取");
        stage.Run(1);
        Assert.Contains("任务完成", stage.Texts());
        Assert.DoesNotContain(Client.DailyTask.GetTask(DailyTaskType.None), static task => task.CanGetReward);
        Assert.Equal(TaskState.Rewarded, Client.DailyTask[700091]!.State);
        stage.Press("确定");
        // The button goes with the last thing that could be taken.
        Assert.DoesNotContain("一键领取", stage.Texts());
    }

    [Fact]
    public void WhatCanBeTakenStandsFirstAndThenWhatCanBeDoneAtThisHour()
    {
        const int elites = 700002, dinner = 700052, card = 2100011;
        // Half past twelve lies in the hours of the elites but not in those of the dinner.
        using var stage = new SignedInStage(clock: new TestClock { Time = new(2024, 1, 3, 12, 30, 0) });
        Client.Me.Stamina.BuyStamina(Assert.True);
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("DailyTab");
        var list = DailyTaskDialog.instance!.DailyAndGoldAndExp.scrollContent;
        var first = ((TaskListItem)list.GetItem(0)!).Info;
        Assert.True(first.CanGetReward);
        Assert.Equal([true, false, false], new[] { elites, dinner, card }.Select(static task => Client.DailyTask[task]!.IsOpenNow));
    }

    /// <summary>
    /// Each time lies five seconds before a change, and the clock is then put ten seconds forward:
    /// 13:59:55 becomes 14:00:05. The last value says whether the task ends there or begins.
    /// </summary>
    [Theory]
    [InlineData("13:59:55", 700051, true), InlineData("17:59:55", 700052, false), InlineData("13:29:55", 1300001, true)]
    [InlineData("22:59:55", 1600001, true)]
    public void WhatEndsOrBeginsWhileThePageIsOpenChangesItsPlaceThere(string time, int task, bool ends)
    {
        var clock = new TestClock { Time = new DateTime(2024, 1, 3) + TimeSpan.Parse(time) };
        using var stage = new SignedInStage(clock: clock);
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("DailyTab");
        int before = Place();
        clock.Time += TimeSpan.FromSeconds(10);
        stage.Run(3);
        // A task that ends moves down to a higher place, one that begins moves up. The second
        // check is needed because a task that begins and doesn't move would pass the first.
        Assert.Equal(ends, before < Place());
        Assert.NotEqual(before, Place());

        // Finds the row of the task by scrolling the list to one place after another and running
        // the stage, so that the row there is filled before it is read. Fails if the task isn't
        // listed.
        int Place()
        {
            var list = DailyTaskDialog.instance!.DailyAndGoldAndExp.scrollContent;
            return Enumerable.Range(0, list.GetDataLength()).First(place =>
            {
                list.Index = place;
                stage.Run();
                return ((TaskListItem)list.GetItem(place)!).Info.Data.ID == task;
            });
        }
    }

    [Fact]
    public void WhoeverHoldsARewardWhenTheMealEndsReadsOn()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 13, 59, 55) };
        using var stage = new SignedInStage(clock: clock);
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("DailyTab");
        var input = World.Current.Get<Input>();
        // The pointer must stand on the reward before the button goes down, and it stays down
        // while the clock passes two o'clock.
        input.FeedPointer(Studio.Find<TaskListItem>(UI.Dialog.Node)[0].rewards[0].Node.Rect!.OnScreen.Center);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(0.5f);
        clock.Time += TimeSpan.FromSeconds(10);
        stage.Run(2);
        // The tip must outlive the end of the meal for as long as the button is held. Only after
        // the release may lunch leave the list.
        Assert.Equal(UIType.Dialog_ItemInfoTip, UI.Dialog.CurrentDialog);
        input.Feed(PointerButton.Left, false);
        stage.Run(2);
        Assert.DoesNotContain("午饭", stage.Texts());
    }

    [Fact]
    public void OnePressTakesTheAchievementsOfAllPages()
    {
        using var stage = new SignedInStage();
        // Must be summed before the press, because afterwards none of these can be claimed any
        // more.
        int waiting = Client.Task.GetTask(TaskMode.AchieveTask).Where(static task => task.CanGetReward)
            .Sum(static task => task.Data.ScoreGet);
        AchieveTaskDialog.Show();
        stage.Run(1);
        stage.Press("一键领取");
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_GetItem, "the goods");
        stage.Run(0.5f);
        Assert.Contains($"获得声望 {waiting}", stage.Texts());
        // The new score equals the sum only because the account begins without any.
        Assert.Equal((waiting, false), (Client.Achieve.AchieveInfo.CurrentScore, Client.Achieve.AchieveTaskNotifyMark.IsNotify));
    }

    [Fact]
    public void NobodyIsAskedToRaiseHeroesWhoAreAsHighAsTheirPlayer()
    {
        using var stage = new SignedInStage();
        var task = Client.DailyTask[700004]!;
        // With all heroes at their highest level the task can't be done, and so it must neither
        // count as possible nor have a row in the list.
        foreach (var hero in Client.Me.GetMyHeros()) hero.Level.SetLevel(hero.Level.MaxLevel);
        task.TaskChecker.SetStat("UpgradeHero", 0); // as on the next morning
        task.TaskChecker.Check();
        Assert.False(task.IsPossible);
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("DailyTab");
        Assert.Equal(Client.DailyTask.GetTask(DailyTaskType.None).Count(static task => task.IsPossible),
            UI.Dialog.GetBaseUI<DailyTaskDialog>(UIType.Dialog_DailyTask)!.DailyAndGoldAndExp.scrollContent.GetDataLength());
        // One hero with room to rise is enough. IsPossible follows at once, without another Check.
        Client.Me.GetMyHeros()[0].Level.SetLevel(1);
        Assert.True(task.IsPossible);
    }

    [Fact]
    public void WhoeverJoinsAGuildEarlyIsPaidForItsTasksAtOnce()
    {
        using var stage = new SignedInStage(Account.New);
        StoryShortcuts.RiseTo(10);
        stage.Run(1);
        var task = Client.DailyTask[2300002]!; // the guild's daily pay
        Assert.Equal((TaskState.Doing, false), (task.State, task.IsPossible)); // no list asks those for it who may join none yet
        StoryShortcuts.Give(VipLevel, 3);
        stage.Run(1);
        // The goods have raised the player far enough to join a guild, so the task is possible
        // now, but it isn't open before a guild is joined.
        Assert.Equal((TaskState.Doing, true, false), (task.State, task.IsPossible, task.IsOpenNow));
        GuildShortcuts.Join().GetDailyReward(null);
        // The task opens as soon as the guild is joined, while the reward can be claimed only
        // after the stage has run.
        Assert.True(task.IsOpenNow);
        stage.Run(1);
        Assert.True(task.CanGetReward);
        task.GetReward((isDone, _) => Assert.True(isDone));
        stage.Run(1);
        Assert.Equal(TaskState.Rewarded, task.State);
    }

    [Fact]
    public void BetweenTwoSeasonsNobodyIsAskedToFightInThem()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        int[] seasonal = [1700002, 1700501];
        // Goes from an open season over the gap into the next one: the 3rd of January is open, 13
        // days later the 16th is not, and one day later the 17th is open again.
        foreach (bool isOpen in new[] { true, false, true })
        {
            stage.Run(3); // until the day has turned
            Assert.All(seasonal, task => Assert.Equal(isOpen, Client.DailyTask[task]!.IsPossible));
            clock.Time += TimeSpan.FromDays(isOpen ? 13 : 1);
        }
    }

    [Fact]
    public void TheTaskOfTheRoadWalksToTheChaptersKeeper() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("DailyTaskName");
        game.Click("日常");
        game.ClickOn("700001/SlipState/Ways/Go");
        game.Read("自动寻路中...");
    });

    [Fact]
    public void YesterdayIsFoundBackOneByOneOrAllAtOnce()
    {
        using var stage = new SignedInStage();
        TaskShortcuts.MakeYesterday();
        stage.Run();
        int gems = Client.Me.Gem.Amount;
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("FindTab");
        // Measured once for both clicks: when the first row has been found back, the next one
        // moves to the same place.
        var find = DailyTaskDialog.instance!.FindBackReward.scrollContent.GetItem(0)!.Node.Find("Find")!.Rect!.OnScreen.Center;
        var hand = new QuickHand(stage.Step);
        foreach (int frames in new[] { 27, 90 }) // the next task has moved up by the second press, which is too slow for a double one
        {
            hand.Click(find);
            hand.Play(frames);
        }
        stage.Press("确定");
        // Two tasks found back singly have cost 20 gems together.
        Assert.Equal((gems - 20, 25), (Client.Me.Gem.Amount, Client.DailyTask.FindProgress));
        stage.Press("半价找回");
        // The price must be read after half price has been chosen and before the press, which
        // empties the list.
        int price = int.Parse(DailyTaskDialog.instance.FindBackReward.TxtFindBackAll.Text);
        stage.Press("全部找回");
        stage.Press("确定");
        Assert.Equal(gems - 20 - price, Client.Me.Gem.Amount);
        Assert.Contains("昨天没有落下什么", stage.Texts());
        stage.Press("一键领取"); // of the boxes that the score has opened
        stage.Press("确定");
        Assert.DoesNotContain(Client.DailyTask.GetUnFinishTaskList(false), static box => box.CanGetReward);
        stage.Escape();
        Assert.DoesNotContain("推荐", stage.Texts());
    }

    /// <summary>Of a level's drops only the level can be told.</summary>
    [Theory, InlineData("全价找回", false), InlineData("半价找回", true)]
    public void WhatFindingBackBringsIsReadBeforeItIsPaid(string price, bool isHalf)
    {
        // The levels are won before yesterday is made, so that the tasks of the road, the elites
        // and the trials are there to be found back.
        using var stage = new SignedInStage();
        CampaignShortcuts.WinUpTo(2006);
        CampaignShortcuts.WinUpTo(101003);
        TaskShortcuts.MakeYesterday();
        stage.Run();
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("FindTab");
        stage.Press(price);
        var list = DailyTaskDialog.instance!.FindBackReward.scrollContent;
        List<string> drops = [];
        // Takes the first row until none is left. It ends only because each task found back leaves
        // the list when the dialog is updated.
        while (list.GetDataLength() > 0)
        {
            var row = (FindBackListItem)list.GetItem(0)!;
            string told = row.txtGoods.Text;
            // The price on the row is for one unit: at 5 gems and 2 units, 10 gems must be gone
            // afterwards.
            int gemsLeft = Client.Me.Gem.Amount - int.Parse(row.txtPrice.Text) * row.Info.PaidUnits;
            List<ItemAmount> goods = [];
            // The goods come with the answer, so they are compared only after the stage has run.
            Client.DailyTask.FindTask(row.Info, isHalf, (_, granted) => goods = granted);
            stage.Run();
            Assert.Equal(gemsLeft, Client.Me.Gem.Amount);
            // The task was found back past the dialog, which therefore has to be told to fill its
            // rows again.
            DailyTaskDialog.instance.UpdateTaskInfo();
            stage.Run();
            // Drops aren't known beforehand, so their text is only collected and counted. For
            // other rows the goods received must stand in the text that was shown before paying.
            if (told.Contains("掉落")) drops.Add(told);
            else Assert.Contains(string.Join('、', goods.Select(static some => $"{some.Data.Name}x{some.Amount}")), told);
            Assert.Equal(isHalf, told.Contains("一半") || told.Contains("不减")); // half of one is one
        }
        Assert.Equal(4, drops.Distinct().Count()); // of the road, of elites, and of two kinds of trials
    }

    [Fact]
    public void AtHalfPriceAllTasksTogetherBringWhatEachOfThemPromises()
    {
        const int potion = 30400;
        using var stage = new SignedInStage();
        CampaignShortcuts.WinUpTo(2006);
        TaskShortcuts.MakeYesterday();
        stage.Run();
        // Read before the request, as the tasks can't be found a second time.
        int[] found = [1, .. Client.DailyTask.GetFindableTasks().SelectMany(static task => task.dailyTask.findRewardList)
            .Where(static some => some.Data.ID == potion).Select(static some => some.Amount)]; // the first one has dropped in a level
        Assert.Equal([1, 2, 1], found);
        int before = Client.Item[potion]!.NowAmount;
        Client.DataPack.Ask("Task", "FindAllTask", [new JArray { new JArray { potion, found.Sum() } }, true], Assert.True,
            static reply => Client.Bag.ApplyItemAmount(reply[2].AsArray(), null));
        stage.Run();
        // The parts are taken for each task and then summed, not from the total. If half of 1 is 1
        // and half of 2 is 1, then 1, 2 and 1 bring 3 potions, where half of their sum of 4 would
        // be 2.
        Assert.Equal(found.Sum(static amount => UnFinishTaskInfo.PartOf(amount, true)), Client.Item[potion]!.NowAmount - before);
    }

    [Fact]
    public void OfSeveralAchievementsAtOnceEachIsAnnouncedInItsTurn()
    {
        using var stage = new SignedInStage();
        UI.EventMgr.RegisterListener();
        var done = Client.Task.GetTask(TaskMode.AchieveTask).Where(static task => task.CanGetReward).Take(3).ToList();
        foreach (var next in done)
        {
            // Sends all three events again in each round. The tip must still show the next one,
            // and not begin with the first again.
            foreach (var task in done) Client.EventMgr.Send(new AchievementCompleted(task));
            stage.Run(1);
            Assert.Equal(next.Data.Name, UI.Tip.GetBaseUI<AchieveTip>(UIType.Tip_Achieve)!.txtName.Text);
            stage.Run(4);
        }
        // With fewer than three waiting, the loop would pass without having checked the turns.
        Assert.Equal(3, done.Count);
    }

    [Fact]
    public void AchievementsEarnANameAndMilestonesTheirGoods() => PlayedGame.Play(Account.Tester, game =>
    {
        Client.Me.Stamina.BuyStamina(Assert.True);
        game.Read("尝个桃子");
        game.ClickOn("AchieveName");
        game.Click("养成");
        foreach (var (id, score) in new[] { (901011, 20), (901012, 40) })
        {
            game.ClickOn($"{id}/SlipState/Ways/Claim");
            // The line break closes the number, so that 20 can't be taken for the beginning of
            // 200.
            game.ReadBeginning($"获得声望 {score}\n");
            game.Click("确定");
        }
        game.Click("头衔");
        game.Click("听竹客");
        // A title that isn't earned yet answers with a message; the one that the score has earned
        // is worn at once.
        game.Read("尚未解锁该头衔");
        game.Click("初出灯埠");
        game.Read("佩戴中");
        game.Draw("honors");
        game.Press(Key.Escape);
        game.Run(1);
        game.Read("初出灯埠");
        game.Press(Key.Escape);

        game.ClickOn("TaskName");
        game.ClickOn("1/SlipState/Ways/Claim");
        game.Read("完成任务：小有所成");
    });

    [Theory]
    [InlineData("4-9", false), InlineData("6-1", true), InlineData("12-1", false)]
    public void AFingerPointsAtTheTasksInTheMiddleChapters(string mainTask, bool isShown)
    {
        using var stage = new SignedInStage();
        // Only the ID is set, so the finger must be decided by the place in the story alone.
        Client.MainTask.CurTaskInfo.mTaskData = new() { ID = mainTask };
        MainUI.Show();
        stage.Run(1);
        Assert.Equal(isShown, Studio.Find<ShowTaskFinger>(UI.Ins.Node).Single().finger.Active);
    }

    // The campaign has about a third of the gold and three fifths of the experience; the other modes want their part too.
    [Theory]
    [InlineData(10100, 0.35), InlineData(10200, 0.5), InlineData(40200, 0.2), InlineData(50101, 0.25), InlineData(30300, 0.2)]
    public void DailyAndWeeklyRewardsKeepToTheirShareOfTheIncome(int item, double share)
    {
        var tables = ShippedTables.All;
        var kind = item == 10100 ? ItemType.Gold : ItemType.None;
        foreach (var income in tables["DailyIncome"].Where(row => Number(row["ItemID"]) == item))
        {
            int level = Number(income["Level"]);
            // A week's pay is spread over seven days, and 7.0 keeps the fraction. With 2000 from
            // daily and 7000 from weekly tasks, 3000 a day are paid, which a share of 0.35 allows
            // from an income of about 8,572 on.
            Assert.InRange(Paid("DailyTask", level) + Paid("WeekTask", level) / 7.0, 0, share * Number(income["ADay"]));
        }

        // Counts the tasks open at this level and looks for the item in their four reward columns.
        // PaidAt turns the amount in the table into what is paid at that level, with the settings
        // from Misc.
        int Paid(string table, int level) => tables[table].Where(row => Number(row["RequireLevel"]) <= level && IsFree(row)).Sum(row =>
            Enumerable.Range(1, 4).Where(n => Number(row[$"Reward{n}_ID"]) == item)
                .Sum(n => RecurringTaskData.PaidAt(level, kind, Number(row[$"Reward{n}_Amount"]), key =>
                    float.Parse((string)tables["Misc"].First(setting => (string)setting["Key"]! == key)["Value"]!))));

        // The month card's tasks are left out, as not everybody has them; a row with an empty Func
        // counts.
        static bool IsFree(Dictionary<string, object?> task) => task["Func"] is not "MonthCard";
        static int Number(object? cell) => Convert.ToInt32(cell);
    }
}
