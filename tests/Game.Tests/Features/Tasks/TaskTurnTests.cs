/*
 * Plays through days and weeks of tasks and compares what the client shows with what the realm
 * grants. A typical test earns wins with Sweep, takes rewards with Claim, turns the day with Pass
 * and ends with play.Check. Answers to requests arrive while play settles, so the helpers settle
 * before anything is read. Ask sends a "Task" request directly, past the client's own methods, to
 * learn what the realm itself refuses.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>The families of tasks with a realm whose clock the test moves. It begins on a Wednesday at noon, with level 60.</summary>
public sealed class TaskTurnTests : IDisposable
{
    const int DailyWins = 700001, DailySweeps = 700003, Lunch = 700051, FirstBox = 700091, LastBox = 700095;
    const int NewcomersGold = 1000, ExtremeCard = 20601, CardsPresent = 2100012;
    const int WeekDays = 710001, WeekWins = 710002, WeekBox = 710091, FiftyWins = 900011;

    /// <summary>
    /// The test framework creates the class anew for each test, so clock, player and realm start
    /// afresh, and Dispose ends them.
    /// </summary>
    readonly RandomPlay play = new(1, Beginning.Grown, new RandomTasks());

    static ModDailyTask Daily => Client.DailyTask;
    static ModWeekTask Week => Client.WeekTask;

    [Fact]
    public void AFloorOfTheTowerStillCountsAfterALogin()
    {
        TowerShortcuts.ClimbTo(2);
        Assert.Contains(Client.Task.GetTask(TaskMode.NormalTask), static task =>
            task is { Data.TaskType: "ExpTowerFloor", State: TaskState.Completed });
        play.Check();
    }

    [Fact]
    public void ATaskPaysTheGoldThatItsListShowsAndMoreThanANewcomers()
    {
        Sweep(10);
        int shown = Daily[DailyWins]!.Data.RewardList.Find(static reward => reward.Data.ItemType == ItemType.Gold)!.Amount;
        // Read after the sweep, so that gold won in the battles is not taken for part of the
        // reward.
        int before = Client.Me.Gold.Amount;
        Claim(Daily[DailyWins]);
        Assert.Equal(before + shown, Client.Me.Gold.Amount);
        Assert.True(shown > 2 * NewcomersGold);
        play.Check();
    }

    [Fact]
    public void ADayAndAWeekTurnWhileAchievementsStay()
    {
        Sweep(10);
        Claim(Daily[DailyWins], Daily[DailySweeps], Daily[FirstBox], Daily[Lunch]);
        // The same ten runs count for both families: ten wins for the week, and one day for the
        // task that counts days.
        Assert.Equal((40, 1, 10), (Daily.DailyScoreGet, Week[WeekDays]!.Progress, Week[WeekWins]!.Progress));
        play.Check();

        Pass(days: 1);
        Assert.Equal((0, TaskState.Doing, TaskState.Doing), (Daily.DailyScoreGet, Daily[DailyWins]!.State, Daily[FirstBox]!.State));
        // Yesterday's score of 40 is now the progress of finding back. The wins were claimed in
        // time, so they are not offered again.
        Assert.Equal((40, false), (Daily.FindProgress, Daily.GetFindableTasks().Exists(task => task.Data.ID == DailyWins)));
        Assert.True(Daily.FindBackNotifyMark.IsNotify); // the second box was left shut
        // With the 10 of yesterday this makes 100 wins in the week, and enough for the achievement
        // of fifty.
        Sweep(90);
        Claim(Daily[DailyWins], Week[WeekWins], Week[WeekBox], Client.Task[FiftyWins]);
        Assert.Equal((2, 40), (Week[WeekDays]!.Progress, Week.WeekScoreGet));
        play.Check();

        // Wednesday plus one day plus four is Monday, so a new week has begun. The weekly wins
        // fall to 0, while the next achievement keeps its 100.
        Pass(days: 4);
        Assert.Equal((0, 0, TaskState.Doing), (Week.WeekScoreGet, Week[WeekWins]!.Progress, Week[WeekBox]!.State));
        Assert.Equal((TaskState.Rewarded, 100), (Client.Task[FiftyWins]!.State, Client.Task[FiftyWins + 1]!.Progress));
        Assert.Equal(0, Daily.FindProgress); // nobody came on Sunday
        play.Check();
    }

    [Fact]
    public void AClaimThatANewDayOvertakesCountsForTheNewDay()
    {
        Client.DataPack.Ask("RandomPlay", "Give", [ExtremeCard, 1], Assert.True, static reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
        play.Settle();
        // Claim would settle at once. Here the request is left waiting, so that the day turns
        // before it is answered.
        Daily[CardsPresent]!.GetReward((isDone, _) => Assert.True(isDone));
        Pass(days: 1);
        Assert.Equal(TaskState.Rewarded, Daily[CardsPresent]!.State);
        play.Check();
    }

    [Fact]
    public void WhatIsFoundBackCostsItsPriceAndCountsForTheWeek()
    {
        // Four of ten wins are done, which leaves six to find back.
        Sweep(4);
        Pass(days: 1);
        var wins = Daily.GetFindableTasks().Find(task => task.Data.ID == DailyWins)!;
        var (gems, gold) = (Client.Me.Gem.Amount, Client.Me.Gold.Amount);
        Daily.FindTask(wins, isHalf: true, (isDone, _) => Assert.True(isDone));
        play.Settle();
        // The six missing wins cost six gems at half price, and they join the four real ones to
        // make ten for the week.
        Assert.Equal((6, gems - 6, 25, 10), (wins.count, Client.Me.Gem.Amount, Daily.FindProgress, Week[WeekWins]!.Progress));
        Assert.True(Client.Me.Gold.Amount > gold);
        // The client already counts the task as found, so the realm is asked directly and must
        // refuse to sell it twice.
        Assert.False(Ask("FindTask", DailyWins, new JArray(), true));

        Daily.FindAllTask(isHalf: false, (isDone, _) => Assert.True(isDone));
        play.Settle();
        // If the last box is not among the unfinished tasks, Find gives null and Claim throws,
        // which fails the test.
        Claim(Daily.GetUnFinishTaskList(false).Find(box => box.Data.ID == LastBox));
        Assert.False(Daily.CheckFindTask());
        play.Check();
    }

    [Fact]
    public void WhatIsWonTodayLeavesAsMuchToFindBack()
    {
        Pass(days: 1);
        var battles = Daily.GetFindableTasks().FindAll(static task => task.Data.TaskType is "PlayElite" or "PlayTrial");
        Assert.Equal(3, battles.Count);
        string[] before = Roll();
        // Makes it look as if much was played and won today. The rewards of yesterday's tasks must
        // not depend on that.
        foreach (var chapter in Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters))
            (chapter.TodayPlayedTimes, chapter.TrailDropProb) = (1, 10);
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values))
            foreach (var drop in level.Data.DropItems) level.SetTodayDropCount(drop.Item.ID, 20);
        Assert.Equal(before, Roll());

        string[] Roll()
        {
            // Starting from the same seed, both calls draw the same numbers for their 3 x 20
            // rolls, so a difference could only come from the counts changed in between.
            MapInfo.Chance = new(1);
            return [.. battles.SelectMany(static task => Enumerable.Range(0, 20).SelectMany(_ => task.RollReward()))
                .Select(static item => $"{item.Data.Name} x{item.Amount}")];
        }
    }

    [Fact]
    public void TheRealmBelievesNoMoreThanItHasSeen()
    {
        Sweep(1);
        // The report of ten wins is accepted, but the realm saw a single one, so the reward is
        // refused.
        Assert.True(Ask("SetDailyTaskStat", "PlayCampaign", 10));
        Assert.False(Ask("GetDailyTaskReward", DailyWins, false));
        Client.DataPack.Ask("TaskShortcut", "See", ["AltarCall", 10], Assert.True);
        // Five reports on the same day still make one day of the altar, not the four that the task
        // wants.
        for (int i = 0; i < 5; i++) Assert.True(Ask("SetWeekTaskStat", "AltarCall", 4));
        Assert.False(Ask("GetWeekTaskReward", 710007)); // four days of the altar
        // Noon becomes two o'clock, when lunch can no longer be claimed.
        play.Clock.Time += TimeSpan.FromHours(2);
        Assert.False(Ask("GetDailyTaskReward", Lunch, false));
        Pass(days: 1);
        // Ten wins less the one that was seen; the reported ten do not count.
        Assert.Equal(9, Daily.GetFindableTasks().Find(task => task.Data.ID == DailyWins)!.count);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Gives ten of item 20401 for each run, so 90 runs get 900, and settles before sweeping so
    /// that the bag holds them when they are spent.
    /// </summary>
    void Sweep(int runs)
    {
        Client.DataPack.Ask("RandomPlay", "Give", [20401, 10 * runs], Assert.True, reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
        play.Settle();
        Client.Campaign[1003]!.Sweep(runs, false, (isDone, _) => Assert.True(isDone));
        play.Settle();
    }

    void Claim(params TaskInfo?[] tasks)
    {
        foreach (var task in tasks)
        {
            task!.GetReward(null);
            // Sent before the first claim is settled. This one must fail, while the state below
            // shows that the first succeeded.
            task.GetReward((isDone, _) => Assert.False(isDone)); // pressed twice
            play.Settle();
            // The number stands on both sides only so that a failure tells which task it was.
            Assert.Equal((task.Data.ID, TaskState.Rewarded), (task.Data.ID, task.State));
        }
    }

    void Pass(int days)
    {
        play.Clock.Time += TimeSpan.FromDays(days);
        // Moving the clock alone tells the client nothing; the time has to be noticed and the
        // requests that follow settled.
        play.NoticeTime();
        play.Settle();
    }

    bool Ask(string action, params JToken[] parameters)
    {
        // Stays false unless the reply says otherwise. The reply comes during Settle, so returning
        // earlier would report a refusal.
        bool isAllowed = false;
        Client.DataPack.Ask("Task", action, new(parameters), isDone => isAllowed = isDone);
        play.Settle();
        return isAllowed;
    }
}
