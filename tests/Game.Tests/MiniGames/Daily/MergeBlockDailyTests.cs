/*
 * Plays the daily side of MergeBlock through its own pages: sign-in, wheel, tasks, piggy bank and
 * their rewards. The constructor enters the game by ComeAgain, and tests call it again to see what
 * a new visit finds in the save. Tasks are chosen by writing them into the save and entering anew.
 * Time moves only when a test sets the clock, while stage.Run and the waits let the pages go on.
 * Prompts decide whether the main board opens pages by itself, so tests switch them on where they
 * want that.
 */
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

public sealed class MergeBlockDailyTests : IDisposable
{
    /// <summary>
    /// Ids of tasks. The tens digit is the kind: 1 for a prop, 2 for play, 3 for videos.
    /// </summary>
    const int OneSaw = 11, Merges = 21, FiveTens = 22, ThirteensInNormal = 23, MergesInEndless = 24, TwoStops = 25, TwoVideos = 31;

    /// <summary>
    /// Must stand before the stage: fields are set in their written order, so TimeUtil already has
    /// this clock when the stage is built.
    /// </summary>
    readonly DeviceClock clock = new();
    readonly SignedInStage stage = new();

    public MergeBlockDailyTests() => ComeAgain();

    static ModGameData Owned => ClientData.GameData;
    static ModTask Tasks => ClientData.Task;
    /// <summary>
    /// What is owned, not what the counter shows; ShowCoin may lag behind TotalCoin until the coins
    /// have landed. As a tuple it is a copy that can be compared with a later one.
    /// </summary>
    static (int Coins, int Saws, int Clocks) Goods => (Owned.TotalCoin, Owned.TotalSaw, Owned.TotalRestTime);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ADayOfSigningSpinningTasksAndSavingIsFoundAgainAndEndsAtMidnight()
    {
        // The video that doubles the sign-in also counts for TwoVideos, which stays one short for
        // the rest of the day.
        BeginWithTasks(OneSaw, TwoStops, TwoVideos);
        ClientData.Prompts.IsOn = true;
        stage.TouchOn<DailySignDailog>("双倍领取");
        stage.WatchVideo();
        var home = stage.UntilPage<DailySignDailog, MainBoard>();
        // A new player's 100 coins and the first day's 20, given twice. The counter has caught up
        // by the time the main board is back.
        Assert.Equal((140, 140, false), (Owned.TotalCoin, Owned.ShowCoin, home.signRedPoint.Active));

        // With prompts off, the pages that follow open only when they are touched.
        ClientData.Prompts.IsOn = false;
        stage.Touch("转盘");
        Spin("ForCoins", 50);
        Spin("免费停", 0);
        stage.Escape();
        Assert.True(stage.UntilPage<MainBoard>().taskRedPoint.Active);

        stage.Touch("任务");
        var track = stage.UntilPage<TaskDialog>().track;
        // An activity of 70 readies two of the three chests. Only the first is opened here, so
        // that the visit below finds one chest in each status.
        Assert.Equal(("70", true, true, false), (track.count.Text, track[0].ready.Active, track[1].ready.Active, track[2].ready.Active));
        int coins = Owned.TotalCoin;
        stage.Press(track[0].ready);
        stage.TouchOn<OpenBoxPanel>("收下");
        stage.UntilPage<TaskDialog>();
        stage.Escape();
        Assert.Equal(coins + 20, Owned.TotalCoin);

        Assert.False(home.bankRedPoint.Active);
        Owned.OpenEndless();
        // A goal puts 50 into the piggy bank, so six make the 300 that are needed to break it.
        // Until then its red point stays off.
        for (int goals = 0; goals < 6; goals++)
        {
            ReachTheGoal();
            stage.TouchOn<AchievementDialog>("再接再厉");
            stage.UntilPage<PiggyCoin, PlayBoard>();
        }
        stage.Escape();
        stage.TouchOn<SettingBoard>("暂回大厅");
        Assert.True(stage.UntilPage<MainBoard>().bankRedPoint.Active);
        stage.Touch("扑满");
        stage.TouchOn<PiggyBankDialog>("砸开");
        stage.Pay();
        var bank = stage.UntilPage<CoinsFlyPanel, PiggyBankDialog>();
        // 320 is the chest's 20 and the bank's 300, as the coins were noted before the chest was
        // opened. The emptied bank asks for the full 300 again.
        Assert.Equal((coins + 320, "0", "再攒300枚就能砸开"), (Owned.ShowCoin, bank.amount.Text, bank.lacking.Text));

        var goods = Goods;
        // From here on, the values come from what the first visit saved. A second signature on the
        // same date has to be refused, by the page as well as by SignDay, which returns null.
        ComeAgain();
        Assert.Equal((goods, 0, 2, 70), (Goods, Owned.PiggyBankNum, ClientData.Spin.UseSpinNum, Tasks.TaskCompleteScore));
        Assert.Equal([BoxStatus.Opened, BoxStatus.UnLocked, BoxStatus.Locked], Tasks.BoxTaskInfos.Select(Tasks.GetBoxStatus));
        stage.TouchOn<MainBoard>("签到");
        Assert.False(stage.UntilPage<DailySignDailog>().sheet.buttons.Active);
        Assert.Null(ClientData.Sign.SignDay());
        stage.Escape();

        ClientData.Prompts.IsOn = true;
        // The day changes while the game is open, and the sign-in page has to come by itself. The
        // second day pays 30, undoubled; stops, activity and task progress fall to 0, and the
        // chest left unopened no longer raises a red point.
        clock.Time = clock.Time.AddDays(1);
        stage.TouchOn<DailySignDailog>("领取");
        stage.UntilPage<DailySignDailog, MainBoard>();
        Assert.Equal((goods.Coins + 30, 2, 0), (Owned.TotalCoin, ClientData.Spin.UseSpinNum, Tasks.TaskCompleteScore));
        Assert.Equal([0, 0, 0], Tasks.GetAllTaskInfos.Select(static task => task.EndProgress));
        Assert.False(Tasks.ShowRedPoint());
    }

    /// <summary>
    /// A count of 0 has two meanings, told apart by the date: signed today it is a full week with
    /// seven marks, otherwise an empty sheet.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0), InlineData(3, false, 3), InlineData(3, true, 3), InlineData(0, true, 7)] // the seventh begins the count anew
    public void TheSheetMarksEveryDayThatIsSigned(int count, bool isToday, int marked)
    {
        (Host.Save["SignDayNum"], Host.Save["LastSignTime"]) = (count, TimeUtil.TodayStamp - (isToday ? 0 : 1));
        stage.TouchOn<MainBoard>("签到");
        var sheet = stage.UntilPage<DailySignDailog>().sheet;
        Assert.Equal((marked, !isToday), (Enumerable.Range(0, 7).Count(day => sheet[day].signed.Active), sheet.buttons.Active));
    }

    /// <summary>
    /// FiveTens wants exactly 10, so 11 adds nothing; letters shut it out in Normal but not in
    /// Endless. Merges takes other numbers too, while the last two tasks are bound to their mode.
    /// </summary>
    [Theory]
    [InlineData(Merges, 7, GameMode.Endless, true, 1)]
    [InlineData(FiveTens, 10, GameMode.Endless, false, 1)]
    [InlineData(FiveTens, 11, GameMode.Normal, false, 0)]
    [InlineData(FiveTens, 10, GameMode.Normal, true, 0)]
    [InlineData(FiveTens, 10, GameMode.Endless, true, 1)] // its blocks keep their numbers
    [InlineData(ThirteensInNormal, 13, GameMode.Endless, false, 0)]
    [InlineData(MergesInEndless, 3, GameMode.Normal, false, 0)]
    public void AMergeCountsByItsNumberModeAndCollection(int task, int number, GameMode mode, bool hasLetters, int counted)
    {
        BeginWithTasks(task);
        (ClientData.Game.Mode, ClientData.Package.SelectThemeBag) = (mode, hasLetters ? EThemeBagType.letter : EThemeBagType.numeral);
        // The event is raised without a board, so the outcome rests on the task's own conditions
        // alone.
        EventManager.BlockMerged.Trigger(number);
        Assert.Equal(counted, Tasks.GetTaskInfoByID(task).EndProgress);
    }

    [Fact]
    public void TheMainBoardOpensWhatWasPutOffNoSecondTimeThatDay()
    {
        BeginWithTasks(OneSaw, TwoVideos);
        AdsModule.VideoWatched.Trigger();
        ClientData.Prompts.IsOn = true;
        stage.UntilPage<DailySignDailog>();
        stage.Escape();
        // Escape claimed nothing, so the sign-in is still open, and yet coming back to the main
        // board must not bring its page a second time.
        for (int visits = 0; visits < 2; visits++)
        {
            MainBoard.Show();
            stage.Run(1);
            Assert.IsType<MainBoard>(Visit.Page);
        }
        clock.Time = clock.Time.AddDays(1);
        // The new date is enough: the main board is not shown again before the page comes.
        stage.UntilPage<DailySignDailog>();
    }

    [Fact]
    public void ATaskIsAnnouncedWhenItIsDoneAndItsNewsOpenThePage()
    {
        BeginWithTasks(OneSaw, TwoVideos);
        // Signed beforehand, or the sign-in page would come up once the prompts are on.
        ClientData.Sign.SignDay();
        // ResetTime is not a saw and must not count, and the second saw must not lift the progress
        // above the target of 1.
        foreach (var prop in (ItemType[])[ItemType.ResetTime, ItemType.Saw, ItemType.Saw]) EventManager.PropUsed.Trigger(prop);
        Assert.Equal((1, true), (Tasks.GetTaskInfoByID(OneSaw).EndProgress, Tasks.ShowRedPoint()));
        Assert.IsType<CompleteTaskDialog>(Visit.Page);
        Assert.False(Tasks.AddAchievementBoxTask(Tasks.BoxTaskInfos[0]), "Activity opens boxes only once it was seen");

        ClientData.Prompts.IsOn = true;
        for (int videos = 0; videos < 2; videos++)
        {
            stage.TouchOn<TaskDialog>("前往");
            stage.WatchVideo();
            // The first video only brings progress; the banner comes with the second, which
            // finishes the task.
            Assert.Equal(videos == 1, Visit.Page is CompleteTaskDialog);
        }
        stage.Run(0.5f);
        stage.Escape();
        Assert.Equal((true, 60), (Visit.Page is MainBoard, Tasks.TaskCompleteScore));
    }

    /// <summary>
    /// With letters, the tasks for tens and thirteens in Normal cannot be done and must not be
    /// drawn. MergesInEndless is missing from both lists, as endless mode is still locked here.
    /// </summary>
    [Theory]
    [InlineData(EThemeBagType.numeral, new[] { Merges, FiveTens, ThirteensInNormal, TwoStops })]
    [InlineData(EThemeBagType.letter, new[] { Merges, TwoStops })]
    public void EachDayHasAPropAPlayAndAVideoTaskThatCanBeDone(EThemeBagType collection, int[] plays)
    {
        ClientData.Package.SelectThemeBag = collection;
        HashSet<int> seen = [];
        // NewDay draws directly, without a page. Two hundred draws give each possible play task
        // ample chance to turn up, so the set can be compared with the whole list and not just
        // checked for strangers.
        for (int day = 0; day < 200; day++)
        {
            clock.Time = clock.Time.AddDays(1);
            Tasks.NewDay();
            Assert.Equal([1, 2, 3], Tasks.GetAllTaskInfos.Select(static task => task.Data.Id / 10));
            seen.Add(Tasks.GetAllTaskInfos[1].Data.Id);
        }
        Assert.Equal(plays, seen.Order());
    }

    [Fact]
    public void ADeviceThatWasYearsAheadHoldsNothingUp()
    {
        var today = clock.Time;
        clock.Time = today.AddYears(3);
        ComeAgain();
        // Offer, signature, merge and score are now all stamped three years ahead. Were those
        // stamps believed after the return, the player would have to wait until that date.
        stage.Await(static () => ClientData.Shop.NextLimitTimeStamp > TimeUtil.Timestamp, "the next offer");
        ClientData.Sign.SignDay();
        BeginWithTasks(Merges);
        EventManager.BlockMerged.Trigger(3);
        Owned.SetScore(70, GameMode.Normal);

        clock.Time = today;
        ComeAgain();
        Assert.Equal((false, 0), (ClientData.Sign.CheckSigned(), Tasks.GetAllTaskInfos.Sum(static task => task.EndProgress)));
        // The next offer is due within one day, counted in seconds, and no longer in three years.
        Assert.InRange(ClientData.Shop.NextLimitTimeStamp - TimeUtil.Timestamp, 1, 86400);
        // One visit in the year 2000 and one on the following day, to see that neither a wrong
        // date nor a real change of day loses the score.
        foreach (var wrongOrNext in (DateTime[])[new(2000, 1, 1), today.AddDays(1)])
        {
            clock.Time = wrongOrNext;
            ComeAgain();
        }
        // The last two places of the week: the 70 now stands on the day to which the clock
        // returned, and the new day begins with 0.
        Assert.Equal([70, 0], Owned.RankList(GameMode.Normal, RankPeriod.Week)[^2..]);
    }

    [Fact]
    public void AMemberStopsFiveTimesADayAndLeavingTheWheelLosesNothing()
    {
        stage.Await(static () => Host.IAP.Products.Count > 0, "the products"); // with them the store ends a membership that nobody paid
        (Owned.TotalCoin, ClientData.Purchase.VIPType) = (0, ProductEnum.YearVip);
        for (int left = 5; left > 0; left--)
        {
            // Goods are compared as a whole because the prize may be coins, saws or clocks. Escape
            // follows the stop at once, so the prize must be credited without its reward page, and
            // the counter must agree.
            var before = Goods;
            stage.TouchOn<MainBoard>("转盘");
            stage.Await(static () => Visit.Texts.Contains("贵宾免费停"), "the buttons");
            Assert.Equal($"x{left}", stage.UntilPage<SpinDialog>().freeTime.Text);
            stage.Touch("贵宾免费停");
            stage.Escape();
            Assert.NotEqual(before, Goods);
            Assert.Equal(Owned.TotalCoin, Owned.ShowCoin);
        }
        // One coin below the price of 50: the stop is refused, with neither coins taken nor a use
        // counted beyond the five.
        Owned.TotalCoin = 49;
        stage.Touch("转盘");
        stage.Run(2);
        stage.Touch("ForCoins");
        Assert.Equal((49, 5), (Owned.TotalCoin, ClientData.Spin.UseSpinNum));
        clock.Time = clock.Time.AddDays(1);
        stage.Await(static () => Visit.Texts.Contains("贵宾免费停"), "the next day's stops");
    }

    [Fact]
    public void AWheelThatIsStoppedOnlySlowsDown()
    {
        Owned.TotalCoin = 50;
        stage.TouchOn<MainBoard>("转盘");
        var wheel = stage.UntilPage<SpinDialog>().wheel;
        stage.Await(() => wheel.IsSteady, "the wheel");
        float before = Turn();
        stage.Touch("ForCoins");
        // Runs until the wheel stands. In each step of 0.2 seconds it may turn no further than in
        // the one before, but for a tenth of a degree of rounding.
        for (float now; (now = Turn()) > 0; before = now) Assert.InRange(now, 0, before + 0.1f);

        float Turn()
        {
            float angle = wheel.goCircle.Angles.Z;
            stage.Run(0.2f);
            // The angle falls as the wheel turns, and 360 is added for the step across zero: from
            // 5 to 355 gives (5 - 355 + 360) % 360 = 10 degrees.
            return (angle - wheel.goCircle.Angles.Z + 360) % 360;
        }
    }

    [Fact]
    public void TheShopIsClosedUntilTheWheelHasShownItsPrize()
    {
        Owned.TotalCoin = 50;
        stage.TouchOn<MainBoard>("转盘");
        var page = stage.UntilPage<SpinDialog>();
        stage.Touch("ForCoins");
        // The stop is paid but its prize is not shown yet, so this touch must leave the page as it
        // is. The same touch works once the next turn has begun.
        stage.Touch("ToShop");
        Assert.Same(page, Visit.Page);
        stage.TouchOn<RewardDialog>("收下");
        stage.Await(() => page.wheel.IsTurning, "the next turn");
        stage.Touch("ToShop");
        Assert.IsType<ShopDialog>(Visit.Page);
    }

    [Fact]
    public void APrizeThatIsSpentWhileTheWheelRunsOutLeavesNoDebtOnTheCounter()
    {
        Owned.TotalCoin = 50;
        stage.TouchOn<MainBoard>("转盘");
        stage.Await(() => stage.UntilPage<SpinDialog>().wheel.IsSteady, "the wheel");
        // Only coins can be won now, which the next steps need: the prize is spent before its
        // coins fly to the counter.
        ClientData.Spin.Spins.RemoveAll(static slot => slot.Reward.Data.Type != ItemType.Coin);
        stage.Touch("ForCoins");
        Owned.CostCoin(Owned.TotalCoin);
        stage.TouchOn<RewardDialog>("收下");
        stage.UntilPage<CoinsFlyPanel>();
        // Taking the spent coins off a counter that had not yet received them would bring it below
        // zero.
        Assert.Equal(0, Owned.ShowCoin);
    }

    [Fact]
    public void TheWheelsTrackPaysEachChestOnceAndBeginsAnewWithWhatIsOver()
    {
        ClientData.Spin.UseSpinNum = 22;
        stage.TouchOn<MainBoard>("转盘");
        // Opened out of order, with the count staying at 22 until the third chest is taken. Only
        // then is a round of 20 stops deducted, which leaves 2. OpenBox has to refuse a chest that
        // has just paid.
        foreach (int chest in (int[])[2, 0, 1])
        {
            var track = stage.UntilPage<SpinDialog>().track;
            Assert.Equal("22", track.count.Text);
            stage.Press(track[chest].ready);
            Assert.False(ClientData.Spin.OpenBox(ClientData.Spin.BoxSpins[chest]));
        }
        Assert.Equal(("2", (280, 2, 0)), (stage.UntilPage<SpinDialog>().track.count.Text, Goods));
    }

    [Fact]
    public void WhatIsLockedTellsHowItOpens()
    {
        stage.TouchOn<MainBoard>("合出25 开启无尽");
        stage.TouchOn<ModeTipDialog>("知道了");
        stage.TouchOn<MainBoard>("任务");
        // Without activity the chest is not ready, so its box is pressed, which tells the price
        // and the content instead of paying.
        stage.Press(stage.UntilPage<TaskDialog>().track[0].box);
        Assert.Contains("攒到30，就能得铜钱x20", Visit.Texts);
        stage.Escape();
        stage.TouchOn<MainBoard>("装扮");
        stage.TouchOn<PackageDialog>("桃溪");
        Assert.Contains("一件一件来，先买下前面的", Visit.Texts);
    }

    [Fact]
    public void ADoubledRewardIsGivenOnceMoreAndCountedWhenTheCoinsLand()
    {
        Owned.AddCoin(50);
        RewardDialog.Show(new(1, 50), "icons/currency/gold", default, true);
        stage.TouchOn<RewardDialog>("双倍领取");
        stage.WatchVideo();
        // The 200 are a new player's 100, the 50 added above and 50 more for the video. Showing
        // the page gives nothing by itself, and the counter stays at 100 until the coins land.
        Assert.Equal((200, 100), (Owned.TotalCoin, Owned.ShowCoin));
        stage.UntilPage<MainBoard>();
        Assert.Contains("200", Visit.Texts);
    }

    [Fact]
    public void ThePiggyBankTakesOnlyWhatFits()
    {
        // The bank holds 600, so only 20 of a goal's 50 fit. The page must count up to the real
        // sum, not to 630.
        Owned.PiggyBankNum = 580;
        PiggyCoin.Show(Owned.Deposit());
        var page = (PiggyCoin)Visit.Page!;
        List<string> shown = [];
        // The text is noted at each check until the page gives way. Distinct then drops the
        // repeats and keeps the order, so a skipped or backward step would show.
        stage.Await(() =>
        {
            shown.Add(page.bank.Text);
            return Visit.Page != page;
        }, "the coins");
        Assert.Equal(["580", "585", "590", "595", "600"], shown.Distinct());
        Assert.Equal(600, Owned.PiggyBankNum);

        // The page begins at the bank's content less the gift. Here that would be -50, and it must
        // show 0.
        Owned.PiggyBankNum = 0;
        PiggyCoin.Show(50);
        Assert.Equal("0", ((PiggyCoin)Visit.Page!).bank.Text);
    }

    [Fact]
    public void ATasksButtonLeadsToTheBoardWhereMergesCount()
    {
        BeginWithTasks(Merges);
        stage.TouchOn<MainBoard>("任务");
        stage.TouchOn<TaskDialog>("前往");
        stage.UntilPage<PlayBoard>().Restart(BlockBoards.Read("1 1 . 5 . 5"), 0);
        stage.Run(1);
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        // Kept to prove that the task's button returns to the round under way and does not begin
        // another.
        var held = PlayBoard.Ins!.Game;
        MainBoard.Show();
        stage.TouchOn<MainBoard>("任务");
        stage.TouchOn<TaskDialog>("前往");
        Assert.Same(held, stage.UntilPage<PlayBoard>().Game);
        ComeAgain();
        Assert.Equal(1, Tasks.GetTaskInfoByID(Merges).EndProgress);
    }

    /// <summary>
    /// Endless is still locked, so neither the task's button nor the end of the tutorial may lead
    /// there; the round has to be in Normal.
    /// </summary>
    [Fact]
    public void ATasksButtonLeadsNobodyFromTheTutorialToTheLockedMode()
    {
        ClientData.Game.TutorialFinished = false;
        BeginWithTasks(OneSaw);
        PlayBoard.Ins!.ShowTutorial();
        MainBoard.Show();
        stage.TouchOn<MainBoard>("任务");
        stage.TouchOn<TaskDialog>("前往");
        stage.UntilPage<PlayBoard>().OnFinishTutorial();
        Assert.Equal(GameMode.Normal, PlayBoard.Ins!.Game.Mode);
    }

    [Fact]
    public void TheFirstGoalIsShownWithItsTimeAndEscapeLeadsBackToTheBoard()
    {
        (ClientData.Game.BestFirst26Time, ClientData.Game.MaxCount26) = (400, 2);
        Owned.OpenEndless();
        ReachTheGoal();
        var page = stage.UntilPage<AchievementDialog>();
        // The goal is reached within ten seconds, hence the single digit. That beats the old best
        // of 400, so the new time stands as current, best and world record alike.
        string time = $"00:0{PlayBoard.Ins!.Game.First26Time}";
        Assert.Equal(("合出了 25", time, time, time), (page.title.Text, page.current.Text, page.best.Text, page.world.Text));
        // The records appear some time after the page itself, and Escape is tried only then.
        stage.Await(() => page.root.Active, "the records");
        stage.Escape();
        stage.UntilPage<PiggyCoin>();
        stage.Escape();
        Assert.Equal((true, 50), (Visit.Page is PlayBoard, Owned.PiggyBankNum));
    }

    /// <summary>
    /// For times less is better, so the record lies below the player's best until both meet at 200
    /// seconds. For counts it lies above, and they meet at 120.
    /// </summary>
    [Theory]
    [InlineData(true, 900, 562)]
    [InlineData(true, 400, 341)]
    [InlineData(true, 300, 265)]
    [InlineData(true, 200, 200)]
    [InlineData(false, 5, 49)]
    [InlineData(false, 50, 61)]
    [InlineData(false, 100, 108)]
    [InlineData(false, 120, 120)]
    public void TheRecordToBeatKeepsAheadOfThePlayer(bool isTime, int best, int record) =>
        Assert.Equal(record, AchievementDialog.AfreshRecord(isTime, best));

    /// <summary>
    /// Lays two 24s side by side and drags one onto the other, which makes the 25 that is the goal.
    /// A PlayBoard must exist, and both callers open endless mode first.
    /// </summary>
    void ReachTheGoal()
    {
        PlayBoard.Ins!.Restart(BlockBoards.Read("24 24 . 3 . 3"), 0);
        stage.Run(1);
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
    }

    /// <summary>
    /// Enters the game anew, as after a break, and ends on the main board, where the tests begin.
    /// The tutorial is skipped and both props are unlocked, so that neither stands in the way.
    /// </summary>
    void ComeAgain()
    {
        Visit.Enter(GameCenterRankingType.MergeBlock);
        BlockPlayer.SkipTutorial();
        ClientData.Game.UnlockSaw = ClientData.Game.UnlockTimer = true;
        MainBoard.Show();
    }

    /// <summary>
    /// Tasks are read from the save on entering, so they are written first, as empty entries under
    /// their ids, which means no progress. What the visit held before is replaced by ComeAgain.
    /// </summary>
    void BeginWithTasks(params int[] ids)
    {
        var tasks = new JObject();
        foreach (int id in ids) tasks[id] = new JObject();
        Host.Save["DailyTaskInfo"] = tasks;
        ComeAgain();
    }

    /// <summary>Stops the wheel and takes the prize, which has to be the one below the pointer.</summary>
    void Spin(string button, int price)
    {
        // The price is added back to the coins below, so that a paid stop shows its prize alone:
        // 50 paid and 20 won is -30, and +50 makes 20. Just one kind may have changed, by the
        // amount on the sector without its leading sign.
        var (wheel, before) = (stage.UntilPage<SpinDialog>().wheel, Goods);
        stage.Await(() => wheel.IsSteady, "the wheel");
        stage.Run(0.3f);
        stage.Touch(button);
        stage.UntilPage<RewardDialog>();
        var (icon, amount) = wheel.BelowThePointer();
        (string, int)[] gains =
        [
            ("icons/currency/gold", Goods.Coins - before.Coins + price), ("mergeblock/saw", Goods.Saws - before.Saws),
            ("mergeblock/clock", Goods.Clocks - before.Clocks),
        ];
        Assert.Equal([(icon, int.Parse(amount[1..]))], gains.Where(static gain => gain.Item2 != 0));
        stage.Touch("收下");
        stage.Await(() => wheel.IsSteady && Visit.Page is SpinDialog, "the next turn");
    }
}
