/*
 * Plays story tasks, rings and journeys against the realm and checks what survives a passing day,
 * a new week, a login, a wrong clock or a refused request. Await makes a request and settles the
 * play, so that callbacks and their assertions have run before the next line. Ask goes to the
 * realm directly, past the client's modules, to learn what the realm itself allows. Pass moves the
 * clock and lets the game notice it, and Take deals a ring and starts it. Instances share the
 * static Client, which the play held by each test sets up and Dispose ends.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>The story, rings and journeys beside the other families, with a clock that begins on a Wednesday at noon.</summary>
public sealed class ErrandTurnTests : IDisposable
{
    /// <summary>
    /// Row ids in three lists: the first two are looked up in DailyTask, the two for weeks in
    /// WeekTask, and the last in Task.
    /// </summary>
    const int DailyRings = 800001, DailyJourney = 800002, WeekRings = 810001, WeekJourneys = 810002, TenRings = 902181;

    readonly RandomPlay play = new(1, Beginning.Grown, new RandomErrands(), new RandomTasks());

    static ModRingTask Rings => Client.RingTask;
    /// <summary>
    /// Reads the current ring on each use, so after a ring is finished it means the next one. It
    /// must not be used while there is none, as between the turn of the week and the next
    /// RefreshInfo.
    /// </summary>
    static RingTaskInfo Ring => Rings.CurTaskInfo!;
    static ModImmortalTask Journeys => Client.ImmortalTask;

    [Fact]
    public void EveryFamilyKeepsOrForgetsWhatItShouldAtTheTurnOfADayAndAWeek()
    {
        Await(() => StoryShortcuts.ComeTo("8-2"));
        Await(() => Rings.RefreshInfo(Assert.True));
        Await(() => Ring.StartTask(Assert.True));
        while (!Rings.IsUsedUp) Await(() => Ring.FinishNow(RingCurrency.Gold, Assert.True));
        // With the day's rings used up, the client's module refuses another start, and the next
        // line shows that the realm refuses it as well.
        Await(() => Ring.StartTask(Assert.False));
        Assert.False(Ask("RingTask", "StartTask", Ring.Data.ID));
        Await(() => Journeys.UpdateInfo(Assert.True));
        // Kept to recognise this journey tomorrow, when the list must still hold it although it
        // was replaced around it.
        int sent = Journeys.TaskInfoList[0].Data.ID;
        Await(() => Assert.True(RandomErrands.Send(Journeys.TaskInfoList[0])));
        var hero = Journeys.TaskInfoList[0].Team.Leader!.Data.ID;
        Claim(Client.DailyTask[DailyRings], Client.DailyTask[DailyJourney], Client.Task[TenRings]);
        play.Check();
        Assert.Equal((true, false), (Client.Me.GetMyHero(hero)!.IsWorking, Journeys.NotifyMark.IsNotify));

        Pass(TimeSpan.FromDays(1));
        // It is Thursday noon now. The day's count is back at 0 and the claimed daily task can be
        // done again, while the count of ten rings belongs to the week and stays.
        Assert.Equal((0, 10, TaskState.Doing), (Rings.RingTodayCount, Rings.RingCount, Client.DailyTask[DailyRings]!.State));
        // The journey ended during the day, so its hero is free again and the mark calls for the
        // reward to be fetched.
        Assert.Equal((false, true), (Client.Me.GetMyHero(hero)!.IsWorking, Journeys.NotifyMark.IsNotify));
        Await(() => Journeys.UpdateInfo(Assert.True));
        Assert.Equal((4, sent), (Journeys.TaskInfoList.Count, Journeys.TaskInfoList[0].Data.ID));
        Await(() => Journeys.TaskInfoList[0].GetReward((isDone, _) => Assert.True(isDone)));
        Assert.Equal((10, 1), (Client.WeekTask[WeekRings]!.Progress, Client.WeekTask[WeekJourneys]!.Progress));
        // Leaves a ring started and frozen, so that the turn of the week has an unfinished one to
        // clear away.
        Await(() => Ring.StartTask(Assert.True));
        Await(() => Ring.PauseTask(Assert.True));
        int honour = Client.Me.ImmortalHonour;
        play.Check();

        // Four days after Thursday is Monday, the start of a new week. The ring and the weekly
        // progress are gone, and a refresh deals ring 1, still locked.
        Pass(TimeSpan.FromDays(4));
        Assert.Equal((null, 0), (Rings.CurTaskInfo, Client.WeekTask[WeekRings]!.Progress));
        Await(() => Rings.RefreshInfo(Assert.True));
        Assert.Equal((1, RingTaskState.Locked), (Ring.Ring, Ring.State));
        play.Check();
        // What belongs to neither a day nor a week has to be untouched: the place in the story,
        // the honour and the reward already claimed.
        Assert.Equal(("8-2", honour, TaskState.Rewarded),
            (Client.MainTask.CurTaskInfo.mTaskData!.ID, Client.Me.ImmortalHonour, Client.Task[TenRings]!.State));
    }

    [Fact]
    public void NoErrandComesTwiceInADay()
    {
        for (int day = 0; day < 6; day++)
        {
            Await(() => Rings.RefreshInfo(Assert.True));
            Await(() => Ring.StartTask(Assert.True));
            // A new set for each day, so an errand may come back on another day but not within the
            // same one. Six days from Wednesday also take in the turn of the week.
            HashSet<string> errands = [];
            while (!Rings.IsUsedUp)
            {
                Assert.True(errands.Add(Ring.Data.ID), $"{Ring.Data.ID} again after {string.Join(' ', errands)}");
                Await(() => Ring.FinishNow(RingCurrency.Gold, Assert.True));
            }
            Pass(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void ARingRunsOutUnlessItIsFrozen()
    {
        Take("talk1");
        Pass(TimeSpan.FromSeconds(95));
        Await(() => Ring.PauseTask(Assert.True));
        Pass(TimeSpan.FromHours(2));
        // The ring began with 900 seconds and 95 were used, leaving 805, which is 13 minutes 25.
        // The two frozen hours take nothing from it.
        Assert.StartsWith("13分25秒 （冻结中）", Ring.RemainTimeDesc(""));
        Await(() => Ring.ContinueTask(Assert.True));
        Assert.Equal("( 805秒 )", Ring.RemainTimeDescShort());
        // Fifteen minutes are 900 seconds, more than the 805 left, so the talk comes too late. The
        // ring fails, and paying it off is refused until it is started again.
        Pass(TimeSpan.FromMinutes(15));
        Await(() => Client.EventMgr.SendEvent(EventEnum.RingTask_Talk, []));
        Assert.Equal((RingTaskState.Fail, 0), (Ring.State, Rings.RingCount));
        Assert.False(Ask("RingTask", "FinishNow", "talk1", 1));
        Await(() => Ring.StartTask(Assert.True));
        Await(() => Client.EventMgr.SendEvent(EventEnum.RingTask_Talk, []));
        Assert.Equal(1, Rings.RingCount);
    }

    [Fact]
    public void ARingStillRunsAfterAClockThatWasWrongForAWhile()
    {
        Take("talk1");
        play.ComeByWrongClocks(play.Clock.Time.AddDays(50));
        // The time left is the full TaskTime again, not merely something above zero.
        Assert.Equal((RingTaskState.Doing, Rings.TaskTime), (Ring.State, Ring.RemainSecs));
    }

    [Theory]
    [InlineData("win1", "PlayCampaign"), InlineData("win2", "RandomCampaign"), InlineData("give1", "DevoteItem_30300")]
    public void TheRealmPaysNoRingForWinsOrGoodsThatItHasNotSeen(string ring, string counter)
    {
        Take(ring);
        // The realm accepts the reported counter of 9, yet refuses the reward, because for these
        // rings the report alone does not count as proof.
        Assert.True(Ask("RingTask", "SetTaskStat", ring, counter, 9));
        Assert.False(Ask("RingTask", "GetReward", ring));
    }

    [Fact]
    public void ARingWhoseRewardIsRefusedCanBeDoneAgain()
    {
        Take("talk1");
        // Sent without Await on purpose of order: the report of the counter must still be waiting
        // when the next line removes it. The realm then refuses the reward, and the ring has to go
        // back to Doing.
        Client.EventMgr.SendEvent(EventEnum.RingTask_Talk, []);
        Await(() => Client.DataPack.RemovePack(static pack => pack.A == "SetTaskStat"));
        Assert.Equal((RingTaskState.Doing, 0), (Ring.State, Rings.RingCount));
        Await(() => Client.EventMgr.SendEvent(EventEnum.RingTask_Talk, []));
        Assert.Equal(1, Rings.RingCount);
    }

    [Fact]
    public void AHeroWhomTheTablesHaveLostIsAskedForNowhere()
    {
        Assert.True(Ask("RandomPlay", "MeetStranger"));
        Assert.True(Ask("Immortal", "UpdateInfo"));
        Assert.True(Ask("Conquest", "GetState"));
    }

    [Fact]
    public void HonourTakesThePlayerOntoItsBoard()
    {
        Await(() => Journeys.UpdateInfo(Assert.True));
        var task = Journeys.TaskInfoList[0];
        const int journeys = 200; // the residents have been at it for months
        // Hands over enough for all the journeys at once, so that no send fails for want of
        // stamina.
        Await(() => StoryShortcuts.Give(20401, journeys * task.StaminaCost));
        for (int i = 0; i < journeys; i++)
        {
            Await(() => RandomErrands.Send(task));
            Await(() => task.FinishNow((isDone, _) => Assert.True(isDone)));
        }
        List<ImmortalRankInfo> leaders = [];
        Await(() =>
            Client.DataPack.Ask("Immortal", "GetHonourBoard", null, Assert.True, reply => leaders = reply[0].AsArray().ToList(Read)));
        // The total is exactly the honour of these journeys, so it relies on a player who starts
        // without any.
        Assert.Equal(journeys * task.Honour, Assert.Single(leaders, static leader => leader.IsMe).ImmortalHonour);
        // The sort is stable, so players with equal honour keep their places and the comparison
        // fails only if the board is not in falling order.
        Assert.Equal(leaders.OrderByDescending(static leader => leader.ImmortalHonour), leaders);

        static ImmortalRankInfo Read(JToken row)
        {
            var leader = new ImmortalRankInfo();
            leader.InitInfo(row.AsObject());
            return leader;
        }
    }

    [Fact]
    public void ADrawnLevelStaysOverALoginAndItsWinEndsTheRing()
    {
        Take("win2");
        // Read before the check, so the lines below prove that the ring still names the same level
        // afterwards.
        int level = Ring.CampaignTaskID;
        play.Check();
        Assert.Contains(Client.Campaign[level]!.Data.MapName, Ring.TaskDescription);
        Await(() => Client.Campaign[level]!.Sweep(1, false, (isDone, _) => Assert.True(isDone)));
        Assert.Equal(1, Rings.RingCount);
    }

    [Fact]
    public void ARingWhoseRewardWasNotFetchedIsPaidWhenItIsLoaded()
    {
        Take("talk1");
        Assert.True(Ask("RingTask", "SetTaskStat", "talk1", "RingTaskTalk", 1));
        // A ring as a login would deliver it: still Doing, but with its counter already full.
        // Loading it has to fetch the reward with no further event.
        var ring = new JObject { ["ID"] = "talk1", ["State"] = (int)RingTaskState.Doing, ["EndTime"] = Ring.EndTime };
        Await(() =>
            Rings.InitInfo(new() { ["RingTask"] = new JObject { ["Info"] = ring, ["Stat"] = new JObject { ["RingTaskTalk"] = 1 } } }));
        Assert.Equal(1, Rings.RingCount);
    }

    public void Dispose() => play.Dispose();

    void Take(string ring)
    {
        Await(() => StoryShortcuts.DealRing(ring));
        Await(() => Ring.StartTask(Assert.True));
    }

    void Claim(params TaskInfo?[] tasks)
    {
        foreach (var task in tasks) Await(() => task!.GetReward((isDone, _) => Assert.True(isDone)));
    }

    /// <summary>
    /// The time is noticed twice with a settling after each, so the second round already sees the
    /// replies to the first.
    /// </summary>
    void Pass(TimeSpan time)
    {
        play.Clock.Time += time;
        Await(play.NoticeTime);
        Await(play.NoticeTime);
    }

    void Await(Action request)
    {
        request();
        play.Settle();
    }

    /// <summary>
    /// Returns false both when the realm refuses and when no reply has come by the time the play
    /// has settled.
    /// </summary>
    bool Ask(string module, string action, params JToken[] parameters)
    {
        bool isAllowed = false;
        Await(() => Client.DataPack.Ask(module, action, new(parameters), isDone => isAllowed = isDone));
        return isAllowed;
    }
}
