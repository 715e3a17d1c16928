/*
 * Plays daily and weekly tasks and achievements at random, through the client as well as by direct
 * requests that the realm has to refuse. Prepare gives gems, tickets and a won campaign to start
 * from, and Requests then moves the state. Most actions draw from All, which gathers the tasks of
 * several client modules anew at each use, so they see the states of that moment. Describe turns
 * the same tasks into lines, which a Ledger compares before and after a new login.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>Daily and weekly tasks, finding back, and achievements. The days turn when the clock is moved on.</summary>
sealed class RandomTasks : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.SweepTicket, 900);
        CampaignShortcuts.WinUpTo(2006);
    }

    public override Action[] Requests =>
        [Work, Work, Sweep, Claim, Claim, ClaimEverything, ClaimWrongly, Find, FindAll, Sleep, WearHonor, LookAtBoard, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        // Signing in on another day counts.
        .. All.Where(task => task.Data.TaskType != "TotalLogin").Select(task => $"{task.GetType().Name} {task.Data.ID}: {task.State}"
            + (task.TaskChecker is CountingChecker ? $" at {task.Progress}" : "")),
        .. Client.DailyTask.GetFindableTasks().Select(task => $"findable {task.Data.ID}: {task.count}"),
        $"scores {Client.DailyTask.DailyScoreGet} {Client.WeekTask.WeekScoreGet} {Client.DailyTask.FindProgress}",
        $"fame {Client.Achieve.AchieveInfo.CurrentScore}, honor {Client.Me.AchieveNameID}",
        $"gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount}, experience {Client.Me.Level.Exp}",
    ];

    static IEnumerable<TaskInfo> All =>
    [
        .. Client.DailyTask.GetTask(DailyTaskType.None), .. Client.DailyTask.GetLivenessTask(), .. Client.WeekTask.GetTask(),
        .. Client.WeekTask.GetLivenessTask(), .. Client.DailyTask.GetUnFinishTaskList(false), .. Client.Task.GetTask(TaskMode.AchieveTask),
    ];

    /// <summary>
    /// Picks a counted task that is under way and passes its progress plus its goal on for its
    /// statistic: at 3 of 10 that is 13, which is past the goal. When no such task is left, Any
    /// gives null, the pattern fails and nothing is done.
    /// </summary>
    void Work()
    {
        if (Any(All.Where(task =>
            task is { State: TaskState.Doing, TaskChecker: CountingChecker }))?.TaskChecker is CountingChecker counter)
            TaskShortcuts.Do(counter.TaskStat, (counter.StatKey, counter.TaskProgress + counter.TaskGoal));
    }

    void Sweep()
    {
        // The stamina has to be answered for before the sweep is asked, hence the Settle in
        // between. The runs are 1 to 5, as Next leaves out its upper bound.
        Give(ItemType.RewardStamina, 60);
        Play.Settle();
        Client.Campaign[1003]!.Sweep(Random.Next(1, 6), false, null);
    }

    void Claim() => Any(All.Where(task => task.CanGetReward))?.GetReward((isDone, _) => Assert.True(isDone));

    void ClaimEverything()
    {
        // All is gathered once, but CanGetReward is asked only when a task's turn comes, so a
        // claim made earlier in the loop can still count. Nothing settles in between, so the
        // claims may wait together.
        foreach (var task in All.Where(task => task.CanGetReward)) task.GetReward((isDone, _) => Assert.True(isDone));
    }

    void ClaimWrongly()
    {
        // Goes past the client's own check and sends the request that fits the kind of task. Null,
        // or a kind that is not named here, matches no case and sends nothing.
        switch (Any(All.Where(task => !task.CanGetReward)))
        {
            case DailyTaskInfo task: Refused("Task", "GetDailyTaskReward", task.Data.ID, task.Data.IsScoreBox); break;
            case WeekTaskInfo task: Refused("Task", "GetWeekTaskReward", task.Data.ID); break;
            case UnFinishTaskInfo task: Refused("Task", "GetUnFindBoxReward", task.Data.ID); break;
            case AchieveTaskInfo task: Refused("Achieve", "GetAchieveReward", task.Data.ID); break;
        }
    }

    void Find()
    {
        if (Any(Client.DailyTask.GetFindableTasks()) is { } task) Client.DailyTask.FindTask(task, Random.Next(2) == 0, null);
    }

    void FindAll() => Client.DailyTask.FindAllTask(Random.Next(2) == 0, null);

    void Sleep()
    {
        // Two calls in three do nothing. The others move on by 0 to 39 whole hours, so a night may
        // pass, or two: 39 hours after 23:00 it is 14:00 on the day after next.
        if (Random.Next(3) > 0) return;
        Play.Clock.Time += TimeSpan.FromHours(Random.Next(40));
        Play.NoticeTime();
    }

    void WearHonor() => Client.Achieve.AchieveInfo.ChangeHonor(Any(Client.Achieve.GetContent(true))!, null);

    /// <summary>
    /// The player's own entry must show the score that the client has when the answer comes. A
    /// board without the player passes, since there is nothing to compare.
    /// </summary>
    void LookAtBoard() => Client.Achieve.AchieveInfo.GetAchieveRank((_, leaders) =>
        Assert.All(leaders.OfType<AchieveRankInfo>().Where(static leader => leader.IsMe), static own =>
            Assert.Equal(Client.Achieve.AchieveInfo.CurrentScore, own.Score)));

    /// <summary>
    /// Draws one request and sends it. The lambdas keep the others from being sent while the list
    /// is built.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Task", "GetTaskReward", 900011),
        () => Refused("Task", "GetDailyTaskReward", 710002, false),
        () => Refused("Achieve", "GetAchieveReward", 1),
        () => Refused("Task", "FindTask", 700051, new JArray(), false),
        () => Refused("Task", "FindTask", 700091, new JArray(), true),
        () => Refused("Task", "FindTask", 700001, new JArray { new JArray { 10200, 1 } }, false),
        () => Refused("Task", "FindAllTask", new JArray { new JArray { 10100, 9_000_000 } }, false),
    ])!();
}
