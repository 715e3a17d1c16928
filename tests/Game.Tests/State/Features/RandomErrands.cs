/*
 * Plays the main story's talks, the ring tasks and the immortal tasks through the client, one
 * random request at a time. Prepare stocks the player and brings the story to 8-2, Requests offers
 * the actions, and Describe puts the resulting state into text. The actions share no fields of
 * their own: they read Rings and Journeys afresh from the client, so what one does depends on what
 * earlier ones left. Most do nothing when there is no ring or task to act on.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>The main story's talks, rings and immortal tasks.</summary>
sealed class RandomErrands : RandomFeature
{
    static ModRingTask Rings => Client.RingTask;
    static List<ImmortalTaskInfo> Journeys => Client.ImmortalTask.TaskInfoList;

    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.Gold, 500_000);
        Give(ItemType.RingTaskLock, 50);
        GiveHeroes();
        StoryShortcuts.ComeTo("8-2");
    }

    public override ClientModule[] Synced => [Client.RingTask];

    public override Action[] Requests =>
        [Talk, TakeRing, TakeRing, FreezeRing, GiveUpRing, DoRing, PayRing, Devote, Send, Send, Recall, Hurry, Fetch, Wait, AskWrongly];

    /// <summary>A ring's reward that was refused is fetched at the next login, so it is fetched now.</summary>
    public override void Finish() => Rings.Sync();

    /// <summary>
    /// Tasks and the heroes of each team are sorted, so the order in which the client happens to
    /// hold them does not show in the text.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        $"story {Client.MainTask.CurTaskInfo.mTaskData?.ID}",
        $"rings {Rings.RingTodayCount} {Rings.RingCount}, locks {Rings.RingTaskLock.Amount}",
        Rings.CurTaskInfo is { } ring ? $"ring {ring.Data.ID}: {ring.State}, {ring.RemainSecs}" : "no ring",
        .. Journeys.Select(task => $"journey {task.Data.ID}: {task.LeftTimeStr}, {task.RequirementStr} "
            + string.Join(' ', task.Team.GetIDList().OfType<int>().Order())).Order(),
        $"honour {Client.Me.ImmortalHonour}, stamina {Client.Me.Stamina.NowValue}",
    ];

    /// <summary>Sends as few heroes as will do; false when too many are away.</summary>
    public static bool Send(DispatchInfo task)
    {
        var team = new TeamInfo();
        // Take yields fewer heroes than asked when too few are free: a task for 3 with 2 free ends
        // with a count of 2, starts nothing and returns false.
        foreach (var hero in task.GetAvailableHeros().Take(task.HeroCount)) team.SetHero(hero, -1);
        if (team.ActualCount >= task.HeroCount) task.Start(team, Assert.True);
        return team.ActualCount >= task.HeroCount;
    }

    void Talk()
    {
        StoryShortcuts.ComeTo("8-1");
        Play.Settle();
        Client.EventMgr.SendEvent(EventEnum.Task_Talk, []);
    }

    /// <summary>
    /// With no ring this only asks for one, so starting it needs a later TakeRing.
    /// </summary>
    void TakeRing()
    {
        if (Rings.CurTaskInfo is { } ring) ring.StartTask(null);
        else Rings.RefreshInfo(null);
    }

    void FreezeRing()
    {
        Rings.CurTaskInfo?.PauseTask(null);
        // Half the time the pause and the continuation go out with no settling between them. The
        // ring is read again afterwards because settling may change it.
        if (Random.Next(2) == 0) Play.Settle();
        Rings.CurTaskInfo?.ContinueTask(null);
    }

    void GiveUpRing() => Rings.CurTaskInfo?.GiveUpTask(null);
    void PayRing() => Rings.CurTaskInfo?.FinishNow((RingCurrency)Random.Next(2), null);
    void DoRing() => Client.EventMgr.SendEvent(Any([EventEnum.RingTask_Talk, EventEnum.Ring_Task_Collection]), []);

    void Devote()
    {
        // Without this check no ring could be dealt, and the steps below rely on having one.
        if (Rings.GetFunc() is not { Unlocked: true } || Rings.IsUsedUp) return;
        StoryShortcuts.DealRing("give1");
        Give(30300, 2);
        Play.Settle();
        Rings.CurTaskInfo!.StartTask(null);
        Play.Settle();
        Rings.CurTaskInfo.Devote(null);
    }

    /// <summary>
    /// Settling comes before Journeys is read, so the choice is made from the updated list. A
    /// StartTime of 0 marks a task that has not been started.
    /// </summary>
    void Send()
    {
        Client.ImmortalTask.UpdateInfo(static _ => { });
        Give(ItemType.RewardStamina, 50);
        Play.Settle();
        if (Any(Journeys.Where(static task => task.StartTime == 0)) is { } waiting) Send(waiting);
    }

    void Recall() => Any(Journeys)?.GiveUp(null);
    void Hurry() => Any(Journeys)?.FinishNow(null);
    /// <summary>
    /// Only tasks that the client holds to be ready are chosen, which is why success can be
    /// asserted.
    /// </summary>
    void Fetch() => Any(Journeys.Where(static task => task.CanGetReward))?.GetReward((isDone, _) => Assert.True(isDone));
    void Wait() => Play.Clock.Time += TimeSpan.FromMinutes(Any([5, 20, 200, 500]));

    /// <summary>
    /// Draws one request that must be refused. With no ring or task the ID falls back to an empty
    /// text or 0, which must be refused too; the last request names the same hero three times.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("NewMainTask", "UploadTaskProcess", "40-1"),
        () => Refused("NewMainTask", "UploadTaskProcess", ModMainTask.VeteransTask),
        () => Refused("RingTask", "GetReward", Rings.CurTaskInfo?.Data.ID ?? ""),
        () => Refused("RingTask", "FinishNow", Rings.CurTaskInfo?.Data.ID ?? "", 2),
        () => Refused("RingTask", "DevoteItem", Rings.CurTaskInfo?.Data.ID ?? "", 10100),
        () => Refused("Immortal", "GetReward", Any(Journeys.Where(static task => !task.CanGetReward))?.Data.ID ?? 0),
        () => Refused("Immortal", "Start", Any(Journeys)?.Data.ID ?? 0, new JArray { 8001, 8001, 8001 }),
    ])!();
}
