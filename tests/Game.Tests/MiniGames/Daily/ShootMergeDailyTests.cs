/*
 * Plays the daily side of ShootMerge: sign-in, wheel, tasks and the piggy bank with the gems that
 * wait beside the board. Tests act through the pages or raise the game's events, then read the
 * modules of ModMenu. ComeAgain enters the game anew, so that what follows comes from the save;
 * BeginWithTasks does so after writing the day's tasks. The clock stands at noon until a test
 * moves it.
 */
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

public sealed class ShootMergeDailyTests : IDisposable
{
    /// <summary>
    /// Ids of tasks. The tens digit is also the key in taskInfos: AllTasks is at 0, blocks and
    /// merges at 1, props at 2, videos and stops at 3.
    /// </summary>
    const int AllTasks = 1, MakeABlock = 11, Merges = 12, OneHammer = 21, OneVideo = 31, OneStop = 32;

    readonly DeviceClock clock = new();
    readonly SignedInStage stage = new();

    public ShootMergeDailyTests() => ComeAgain();

    static BagModule Bag => ModMenu.Bag;
    static TaskModule Tasks => ModMenu.Tasks;
    static (int Gems, int Hammers, int Spanners) Goods => (Bag.GemAmount, Bag.PropCount(ItemType.Hammer), Bag.PropCount(ItemType.Spanner));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void GemsThatWaitWhenTheGameIsLeftAreInTheBankNextTime()
    {
        // The bank is read after the shot, while the gems still wait, so it does not hold them
        // yet. They have to arrive although the game is left before their time is up.
        int waiting = int.Parse(ShootAGemBlock().piggyRewardText.Text), before = Bag.PiggyBank;
        ComeAgain();
        Boards.Open(Boards.Read(". . 3", 3));
        stage.Run(1);
        Assert.Equal(before + waiting, Bag.PiggyBank);
    }

    [Fact]
    public void ADayOfSigningSpinningTasksAndSavingIsFoundAgainAndEndsAtMidnight()
    {
        BeginWithTasks(AllTasks, MakeABlock, OneHammer, OneStop);
        stage.TouchOn<MainBoard>("签到");
        stage.TouchOn<SignDialog>("双倍领取");
        stage.WatchVideo();
        var home = stage.UntilPage<MainBoard>();
        // The first day's 50 gems, doubled. The video counts for no task here, as OneStop fills
        // the place of the video task.
        Assert.Equal((100, false, false), (Bag.GemAmount, home.signPoint.Active, home.taskPoint.Active));
        Assert.Contains("100", Visit.Texts);

        stage.Touch("转盘");
        SpinAndDouble();
        stage.Escape();
        Assert.True(home.taskPoint.Active);

        int gems = Bag.GemAmount;
        stage.Touch("任务");
        stage.TouchOn<RewardTip>("领取 ×3");
        stage.WatchVideo();
        stage.Await(static () => Visit.Texts.Contains("1/3"), "the row of all tasks");
        stage.Escape();
        // The stop's task pays 20, taken three times for the video. It also brings the row of all
        // tasks to 1/3, which is no reason for a red point.
        Assert.Equal((gems + 60, false), (Bag.GemAmount, home.taskPoint.Active));

        // One gem below the 1500 from which the bank can be broken; the gems of the next shot
        // carry it over.
        Bag.AddPiggyBank(1499);
        stage.Touch("扑满");
        Assert.Equal("再攒1颗就能砸开", stage.UntilPage<PiggyBankDialog>().lacking.Text);
        var panel = ShootAGemBlock();
        int saved = 1499 + int.Parse(panel.piggyRewardText.Text);
        stage.Await(() => Visit.Texts.Contains($"{saved}/3000"), "the gems in the bank");
        stage.Run(2);
        stage.Press(panel.iPiggy);
        stage.TouchOn<PiggyBankDialog>("砸开");
        stage.Pay();
        Assert.True(stage.UntilPage<GemTip, PiggyBankDialog>().locked.Active);
        // The whole content is paid out, including what lies above 1500, and the page is locked
        // again.
        Assert.Equal(gems + 60 + saved, Bag.GemAmount);

        var goods = Goods;
        ComeAgain();
        // A new visit has to find the bank empty, the stop counted, the sign-in done and the
        // collected task closed; a second signature returns null.
        Assert.Equal((goods, 0, 1, false), (Goods, Bag.PiggyBank, ModMenu.Spin.StopNum, ModMenu.Sign.CheckSign()));
        Assert.Equal((1, TaskState.close), (Tasks.taskInfos[0].Param, Tasks.taskInfos[3].State));
        Assert.Null(ModMenu.Sign.Sign(1));

        home = stage.UntilPage<MainBoard>();
        clock.Time = clock.Time.AddDays(1);
        stage.Await(() => home.signPoint.Active, "the next day");
        stage.Touch("签到");
        stage.TouchOn<SignDialog>("领取");
        stage.UntilPage<MainBoard>();
        // The second day gives one hammer and no gems. Stops and tasks begin at zero, including
        // the row that counts the others.
        Assert.Equal((goods with { Hammers = goods.Hammers + 1 }, 0), (Goods, ModMenu.Spin.StopNum));
        Assert.All(Tasks.taskInfos.Values, static task => Assert.Equal((0, TaskState.open), (task.Param, task.State)));
    }

    [Fact]
    public void FinishedTasksPayOneAfterAnotherAndThenTheOneThatCountsThem()
    {
        BeginWithTasks(AllTasks, MakeABlock, OneHammer, OneStop);
        int block = Tasks.taskInfos[1].Target;
        Assert.InRange(block, 10, 11);
        // Near misses first: a block one above the target and the wrong prop must leave the tasks
        // open.
        EventManager.TaskTrigger(TaskType.MergeBlock, block + 1);
        EventManager.TaskTrigger(TaskType.UseProp, (int)ItemType.Spanner);
        Assert.False(Tasks.CheckRedPoint());
        // Done twice, to show that a finished task counts no further and pays only once.
        for (int twice = 0; twice < 2; twice++)
        {
            EventManager.TaskTrigger(TaskType.MergeBlock, block);
            EventManager.TaskTrigger(TaskType.UseProp, (int)ItemType.Hammer);
            EventManager.TaskTrigger(TaskType.StopSpin);
        }
        stage.TouchOn<MainBoard>("任务");
        // The page hands out the rewards by itself, one tip after another: 100, 50 and 20 for the
        // three tasks, then 200 for the row that these have brought to 3.
        foreach (int sum in (int[])[100, 150, 170, 370])
        {
            stage.UntilPage<RewardTip>();
            Assert.Equal(sum, Bag.GemAmount);
            stage.Escape();
        }
        Assert.Equal([3, 1, 1, 1], Tasks.taskInfos.Values.Select(static task => task.Param));
        Assert.All(stage.UntilPage<DaliyTaskDialog>().items, static row => Assert.True(row.tick.Active));
    }

    [Fact]
    public void TheBoardTellsOfASignInOrATaskThatWaitsOnTheHomeScreen()
    {
        BeginWithTasks(AllTasks, MakeABlock, OneHammer, OneStop);
        var dot = Boards.Open(Boards.Read("3", 1)).Node.GetBelow<HomeNews>()!.point;
        stage.Run();
        Assert.True(dot.Active);
        ModMenu.Sign.Sign(1);
        EventManager.TaskTrigger(TaskType.StopSpin);
        // Two reasons can light the dot. The signature removes one, but the finished stop keeps it
        // lit until its reward is taken.
        Assert.True(dot.Active);
        Tasks.ReceiveTaskReward(3);
        Assert.False(dot.Active);
    }

    [Fact]
    public void AVideoCountsForTheDaysTasksWhateverItIsWatchedFor()
    {
        BeginWithTasks(OneVideo);
        Boards.Open(Boards.Read("3", 1));
        // This video is watched for a hammer, away from the tasks page. The task is then achieved,
        // which means done with its reward still to be collected.
        stage.TouchOn<GameBoard>("Hammer");
        stage.TouchOn<PropDialog>("看视频");
        stage.WatchVideo();
        Assert.Equal(TaskState.achieve, Tasks.taskInfos[3].State);
    }

    [Fact]
    public void ADamagedTaskIsDrawnAnewAndTheOthersGoOn()
    {
        // 999 is no known task. It must not spoil the entry beside it: four tasks are there again,
        // and the merges are counted on.
        BeginWithTasks(Merges, 999);
        for (int merges = 0; merges < 40; merges++) EventManager.TaskTrigger(TaskType.MergeNum);
        stage.TouchOn<MainBoard>("任务");
        stage.Await(static () => Visit.Texts.Contains("40/150"), "the bar");
        Assert.Equal((4, 0), (Tasks.taskInfos.Count, Bag.GemAmount));
    }

    [Fact]
    public void WhatWasDoneTodayOutlastsAVisitByAClockThatHasLostItsDate()
    {
        BeginWithTasks(Merges);
        EventManager.TaskTrigger(TaskType.MergeNum);
        ModMenu.Spin.StopSpin();
        // The list is made before the loop sets the clock, so its second entry is still today's
        // date. A date that lies back must not clear the day, unlike the step to a following day.
        foreach (var time in (DateTime[])[new(2000, 1, 1), clock.Time])
        {
            clock.Time = time;
            ComeAgain();
            Assert.Equal((1, 1), (Tasks.taskInfos[1].Param, ModMenu.Spin.StopNum));
        }
    }

    [Fact]
    public void ALimitedWheelCountsDownToTheNextDayAndLeavingItLosesNothing()
    {
        // One stop a day, so that the wheel is used up after a single video.
        Host.Config.UpdateThirdConfig(new() { ["wheel_reward_limit"] = 1 });
        var before = Goods;
        stage.TouchOn<MainBoard>("转盘");
        stage.TouchOn<SpinDialog>("喊停");
        stage.WatchVideo();
        stage.Run(1);
        // Left before the reward page is closed; the prize must have been credited all the same.
        stage.Escape();
        Assert.NotEqual(before, Goods);
        Assert.False(stage.UntilPage<MainBoard>().spinPoint.Active);

        stage.Touch("转盘");
        // The clock stands at noon, so twelve hours remain, and moving it by twelve lands exactly
        // on midnight, when the button has to return.
        stage.Await(static () => Visit.Texts.Contains("12:00:00"), "the time until midnight");
        Assert.DoesNotContain("喊停", Visit.Texts);
        clock.Time = clock.Time.AddHours(12);
        stage.Await(static () => Visit.Texts.Contains("喊停"), "the next day");
        Assert.Equal("1/1", stage.UntilPage<SpinDialog>().stopTimes.Text);
    }

    [Fact]
    public void WaitingGemsStandStillInAPauseAndAVideoGivesThemToThePlayerAsWell()
    {
        var panel = ShootAGemBlock();
        int waiting = int.Parse(panel.piggyRewardText.Text);
        Assert.InRange(waiting, 50, 190);
        stage.Escape();
        // Forty seconds of pause would be enough for the gems to drop, as the same run does after
        // the video. While they wait, the rules deal no further gems.
        stage.Run(40);
        stage.Escape();
        Assert.Equal((0, false), (Bag.PiggyBank, stage.UntilPage<GameBoard>().game.Rules.DealsGems));
        stage.Press(panel.piggyAd);
        stage.WatchVideo();
        stage.Run(40);
        // The video pays the amount to the player and still lets it fall into the bank, and then
        // gems are dealt again.
        Assert.Equal((waiting, waiting, true), (Bag.GemAmount, Bag.PiggyBank, GameBoard.Ins!.game.Rules.DealsGems));
    }

    [Fact]
    public void APiggyBankThatWasPaidBeforeABreakIsGivenThoughItsOfferHasEnded()
    {
        Bag.AddPiggyBank(2000);
        Bag.OrderPiggyBank();
        OrvPlugin.Security.SettingsAES.SetString(Host.Save.Key + "_Owed", "[[4,1]]"); // as earlier versions kept it
        Host.Save["ArrivedOrders"] = new JNull();
        // Three days are longer than the offer lasts. The order made before has to be honoured
        // first, or the bank would be emptied with nothing given.
        clock.Time = clock.Time.AddDays(3);
        ComeAgain();
        stage.Await(static () => Bag.GemAmount > 0, "the gems");
        Assert.Equal((2000, 0), (Bag.GemAmount, Bag.PiggyBank));
    }

    [Theory]
    [InlineData(true, 2000)]
    [InlineData(false, 0)]
    public void ThePiggyBanksOfferWaitsForAPaymentThatIsUnderWay(bool pays, int gems)
    {
        Bag.AddPiggyBank(2000);
        // Together with the 45 minutes below, this passes 48 hours, so the offer runs out while
        // the purse is open. The bank must keep its 2000 until the player pays or turns back;
        // without payment they are then lost.
        clock.Time = clock.Time.AddHours(47.5);
        ComeAgain();
        stage.TouchOn<MainBoard>("扑满");
        stage.TouchOn<PiggyBankDialog>("砸开");
        stage.Await(() => stage.Texts().Contains("测试支付"), "the test purse");
        clock.Time = clock.Time.AddMinutes(45);
        stage.Run(5);
        Assert.Equal(2000, Bag.PiggyBank);
        if (pays) stage.Pay();
        else stage.Escape();
        stage.Await(static () => Bag.PiggyBank == 0, "the end of the offer");
        Assert.Equal(gems, Bag.GemAmount);
    }

    /// <summary>
    /// From 80 gems on, ten pictures fly instead of three. After 0.4 seconds none has landed, so
    /// the counter still shows 0.
    /// </summary>
    [Theory]
    [InlineData(79, 3)]
    [InlineData(80, 10)]
    public void GemsFlyByTheirAmountAndTheCounterWaitsForTheFirst(int amount, int flying)
    {
        GemTip.Give(amount);
        var tip = (GemTip)Visit.Page!;
        stage.Run(0.4f);
        Assert.Equal((flying, 0), (tip.itemAllGem.Node.Children.Count(static gem => gem.Active), tip.counter.ani.Shown));
        stage.UntilPage<MainBoard>();
        Assert.Contains($"{amount}", Visit.Texts);
    }

    void ComeAgain()
    {
        Visit.Enter(GameCenterRankingType.ShootMerge);
        MainBoard.Show();
    }

    /// <summary>
    /// The stamp has to be today's, or the tasks would count as those of another day. Places
    /// without an id given here are filled by the game on entering.
    /// </summary>
    void BeginWithTasks(params int[] ids)
    {
        var tasks = new JObject();
        foreach (int id in ids) tasks[id] = new JObject { ["ID"] = id };
        Host.Save["Task"] = new JObject { ["Stamp"] = TimeUtil.TodayStamp, ["TaskInfo"] = tasks };
        ComeAgain();
    }

    /// <summary>Merges a block that carries gems, which then wait beside the board.</summary>
    PiggyPanel ShootAGemBlock()
    {
        // A 3 is shot at the 3 that carries gems, and their merge sets the gems free. The wait
        // ends once the panel counts down, so callers can read the amount while it is still
        // outside the bank.
        var board = Boards.Open(Boards.Read(". . 3*", 3));
        var panel = board.Node.GetBelow<PiggyPanel>()!;
        stage.Run(1);
        stage.Touch("Aim");
        stage.Await(() => panel.IsPiggyCount, "the gems");
        stage.Run(1);
        return panel;
    }

    /// <summary>The prize has to be the one below the pointer.</summary>
    void SpinAndDouble()
    {
        var (wheel, before) = (stage.UntilPage<SpinDialog>().wheel, Goods);
        stage.Await(() => wheel.IsSteady, "the wheel");
        stage.TouchOn<SpinDialog>("喊停");
        stage.UntilPage<RewardTip>();
        // Read while the reward page is open, because the wheel turns on after it. The gain is
        // compared with twice this amount, as the video doubles the prize.
        var (icon, amount) = wheel.BelowThePointer();
        stage.Touch("领取 ×2");
        stage.WatchVideo();
        stage.Await(() => wheel.IsSteady, "the next turn");
        (string, int)[] gains =
        [
            ("shootmerge/gem", Goods.Gems - before.Gems), ("shootmerge/hammer", Goods.Hammers - before.Hammers),
            ("shootmerge/spanner", Goods.Spanners - before.Spanners),
        ];
        Assert.Equal([(icon, 2 * int.Parse(amount[1..]))], gains.Where(static gain => gain.Item2 != 0));
    }
}
