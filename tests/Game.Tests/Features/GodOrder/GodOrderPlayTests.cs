/*
 * Plays the god order, a season's ladder of free and paid rewards fed by daily and weekly tasks,
 * through its dialog and through direct calls on Order. xUnit builds the class anew for each test,
 * so each has its own Fairgoer and clock, while Client and UI are static and Dispose has to end
 * one run before the next. Open raises the player and brings up the dialog, so it comes before
 * Take and the button presses. Requests are answered while the stage runs, which is why results
 * are checked after Run or a helper of the Fairgoer.
 */
using static Game.Tests.Features.Fairgoer;

namespace Game.Tests.Features;

public sealed class GodOrderPlayTests : IDisposable
{
    const int Jade = 10300;

    /// <summary>
    /// Noon on a Wednesday. The countdown of 4 days 17 hours read in the last test depends on it.
    /// </summary>
    readonly Fairgoer me = new(new(2024, 1, 3, 12, 0, 0));

    public void Dispose() => me.Dispose();

    static ModGodOrder Order => Client.GodOrder;
    static UIType Top => UI.Dialog.CurrentStack.Top;

    void Open()
    {
        UI.EventMgr.UnRegisterListener(); // nothing flies in
        StoryShortcuts.RiseTo(33);
        me.Stage.Run(3);
        me.Press("GodOrderName");
        Assert.Equal(UIType.Dialog_GodOrder, Top);
    }

    /// <summary>
    /// List positions start at 0, so level 1 is item 0. The dialog must be open, and a missing item
    /// or track node ends in an exception.
    /// </summary>
    void Take(int level, string track) =>
        me.Stage.Press(GodOrderDialog.instance!.scrollContentCommon.GetItem(level - 1)!.Node.Find(track)!.Find("Good1")!);

    [Fact]
    public void WorkRaisesTheLevelWhoseFreeRewardIsTakenOnce()
    {
        var task = Order.GetTask(GodOrderTaskMode.WEEKLY).First();
        // Before Open has raised the player the task is locked, and the realm refuses even the
        // first free reward.
        Assert.Equal((TaskState.Locked, false), (task.State, me.Asks("GodOrder", "GetReward", "1_0")));
        Open();
        Assert.Equal(5000, me.Gain(Gold, "封神令", () => Take(1, "Free")));
        Take(1, "Paid");
        me.Read("请购买礼包开启奖励！");
        Assert.False(Order.NotifyMark);
        // The key is the level, then the track: 1_0 has just been taken, 1_1 needs a package and
        // 2_0 a level not reached yet.
        Assert.All(["1_0", "1_1", "2_0"], key => Assert.False(me.Asks("GodOrder", "GetReward", key)));

        task.TaskChecker.SetStat(((CountingChecker)task.TaskChecker).StatKey, task.Goal); // the realm has seen none of it
        // Refused although the client's counter stands at the goal: the realm goes by its own
        // count, which Finish feeds next.
        Assert.False(me.Asks("GodOrder", "GetTaskReward", task.Data.ID));
        var daily = Order.GetTask(GodOrderTaskMode.DAILY).Last();
        GodOrderShortcuts.Finish(task);
        GodOrderShortcuts.Finish(daily);
        // A finished task moves to the head of its list: this one was last and now stands at index
        // 0.
        Assert.Equal((true, daily), (Order.TaskNotifyMark.IsNotify, Order.GetTasKInfo(GodOrderTaskMode.DAILY)[0]));
        me.Press("任务");
        me.Claim(daily.Data.Name, Gold);
        me.Press("每周任务");
        me.Claim(task.Data.Name, Gold);
        // The daily task gave 15 and the weekly one 90. Their 105 passes the first 100, hence
        // level 2 and a bar that runs to 200.
        me.Read("105/200");
        Assert.Equal((2, false, true), (Order.Level, Order.TaskNotifyMark.IsNotify, Order.RewardNotifyMark.IsNotify));

        me.Press("奖励");
        Assert.Equal(5, me.Gain(30400, "封神令", () => me.Press("可领取")));
        me.Stage.Escape();
        Assert.Equal(UIType.Dialog_MainMenu_Main, Top);
    }

    [Fact]
    public void VictoriesCountForTheDayOnWhichTheyWereWon()
    {
        Open();
        var patrol = Order[2260001]!;
        WaitUntilDealt();
        me.Win(patrol.Goal - 1);
        Order.Sync(); // as after a reconnection
        me.Stage.Run();
        Assert.Equal(patrol.Goal - 1, patrol.Progress);

        WaitUntilDealt();
        // The wins of the earlier day are gone, so one more would not do and the whole goal is
        // fought for again.
        Assert.Equal(0, patrol.Progress);
        me.Win(patrol.Goal);
        me.Press("任务");
        me.Claim(patrol.Data.Name, Gold);
        me.Read("15/100");

        void WaitUntilDealt()
        {
            // One day passes before the first look. Without it the second call would return at
            // once, as the task is still listed from the day before.
            me.Wait(1);
            for (int days = 0; days < 30 && !Order.TaskIDList.Contains(patrol.Data.ID); days++) me.Wait(1);
        }
    }

    [Fact]
    public void NobodyHasToRaiseSkillsThatCannotRise()
    {
        const int practice = 2261005, weeks = 8;
        Open();
        Assert.False(IsDealt()); // the only hero is still at level 1
        Client.DataPack.Ask("RandomPlay", "Train", [1_000_000], Assert.True);
        Assert.True(IsDealt());

        // Any stops at the first week that deals the task, so a true answer can come early, while
        // a false one has waited all 8 weeks.
        bool IsDealt() => Enumerable.Range(0, weeks).Any(_ =>
        {
            me.Wait(7);
            return Order.TaskIDList.Contains(practice);
        });
    }

    [Theory]
    [InlineData("300", GodOrderPayState.COMMONPAY, 700, 1), InlineData("680", GodOrderPayState.ADVANCEPAY, 320, 6)]
    public void OnePackageASeasonOpensThePaidTrack(string price, GodOrderPayState package, int jadeLeft, int level)
    {
        Open();
        me.Press("购买礼包", price);
        Assert.Equal((GodOrderPayState.NOPAY, UIType.Dialog_GodOrderPay), (Order.PayState, Top));
        me.Read("翡翠不足");

        me.Give(Jade, 1000);
        me.Stage.Run(3);
        Assert.Equal(30_000, me.Gain(Gold, "封神令", () => me.Press(price)));
        // After the 300 package 700 jade is left, enough for 680, so the refusal comes from the
        // season's limit and not from the purse.
        me.Press("680");
        me.Read("每个赛季只能购买一个礼包");
        Assert.Equal((package, jadeLeft, level), (Order.PayState, Held(Jade), Order.Level));
        me.Stage.Escape();
        Assert.Equal(60, me.Gain(Gem, "封神令", () => Take(1, "Paid")));
    }

    [Fact]
    public void WhoeverHasTheSeasonsHeroReadsWhatComesInsteadUntilItIsTaken()
    {
        Open();
        Offers("本季神将入队");
        var hero = ((RewardHero)Order.Showcase!.Data).Hero!;
        me.Give(Order.Showcase.Data.ID, 1);
        Offers($"{hero.Name}已在队里，换成精魄x{hero.SoulStoneConvert}");

        me.Give(Jade, 300);
        // At 100 a level, 2000 experience carries the player past level 20, whose reward is taken
        // below.
        me.Give(GodOrderShortcuts.Exp, 2000);
        Order.BuyGodOrder(GodOrderPayState.COMMONPAY, 300, null);
        me.Stage.Run();
        // Counted once the purchase has settled, so the difference below is the level 20 reward
        // alone.
        int stones = Held(hero.SoulStone!.ID);
        Order.GetRewardByLevel(20, GodOrderPayState.COMMONPAY, static (isDone, _) => Assert.True(isDone));
        me.Stage.Run();
        Assert.Equal(stones + hero.SoulStoneConvert, Held(hero.SoulStone.ID));
        Offers("本季神将入队");

        void Offers(string prize)
        {
            me.Press("购买礼包");
            me.Read($"金令20级，{prize}");
            me.Stage.Escape();
        }
    }

    [Fact]
    public void ASecondPressBeforeTheAnswerBuysNothingElse()
    {
        Open();
        me.Give(Jade, 1000);
        List<bool> answers = [];
        Order.BuyGodOrder(GodOrderPayState.COMMONPAY, 300, (isDone, _) => answers.Add(isDone));
        Order.BuyGodOrder(GodOrderPayState.ADVANCEPAY, 680, (isDone, _) => answers.Add(isDone));
        me.Stage.Run();
        // The second request is turned down while the first still waits, so its false arrives
        // first. The 1000 jade would have covered both prices, 300 + 680 = 980.
        Assert.Equal([false, true], answers);
        Assert.Equal((GodOrderPayState.COMMONPAY, 700), (Order.PayState, Held(Jade)));
    }

    [Fact]
    public void ARewardStaysTakenWhenTheStateComesAnewBeforeIt()
    {
        Open();
        // The state is asked for before the reward, so its answer can still show the reward as
        // untaken and must not undo the taking.
        Order.Sync();
        Order.GetRewardByLevel(1, GodOrderPayState.NOPAY, static (isDone, _) => Assert.True(isDone));
        me.Stage.Run();
        Assert.Equal((GodOrderRewardState.HASREWARD, false), (Order.LevelRewards[0].CommonRewardState, Order.RewardNotifyMark.IsNotify));
    }

    [Fact]
    public void AWeeklyTaskIsExchangedInItsPlaceForGems()
    {
        Open();
        me.Press("任务");
        Assert.DoesNotContain(Studio.Find<UiRect>(UI.Dialog.Node), static rect => rect.Node.Name == "Exchange");
        me.Press("每周任务");
        var before = Shown();
        // One gem short of the price, so the single gem given later pays exactly and leaves 0.
        Items.Purse.Set(Gem, Order.RefreshTaskCost - 1);
        me.PressOn(before[1].Data.Name, "Exchange");
        me.Press("更换");
        me.Read("元宝不足，是否充值？");
        me.Press("取消");

        me.Give(Gem, 1);
        me.Press("更换");
        var after = Shown();
        Assert.Equal((0, UIType.Dialog_GodOrder), (Held(Gem), Top));
        // The tasks that stayed equal those shown before, so Except leaves just the new one, and
        // it sits at the old index 1.
        Assert.Equal([after[1]], after.Except(before));
        Assert.Equal((TaskState.Locked, TaskState.Doing), (before[1].State, after[1].State));

        static TaskInfo[] Shown() =>
            [.. GodOrderDialog.instance!.scrollContentTask.GetItemList().Select(static slip => ((TaskSlip)slip).Info)];
    }

    [Fact]
    public void TheOpenDialogFollowsTheWeekAndTheSeason()
    {
        Open();
        me.Read("4天17时");
        me.Gain(Gold, "封神令", () => Take(1, "Free"));
        var season = Order.Season;
        // Half an hour before the end no whole hour is left. The hour waited next ends half an
        // hour into a new week, which then reads 6 days 23 hours.
        me.Clock.Time = (season.EndTime - 1800).ToDateTime();
        me.Stage.Run(4);
        me.Read("0时");
        Assert.False(Order.RewardNotifyMark);

        me.Wait(1.0 / 24);
        Assert.NotEqual(season.Title, Order.Season.Title);
        me.Read(Order.Season.Title);
        me.Read("6天23时");
        Assert.Equal(5000, me.Gain(Gold, "封神令", () => Take(1, "Free")));
    }
}
