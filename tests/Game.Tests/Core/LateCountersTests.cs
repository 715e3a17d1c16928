/*
 * Checks that counts of one day or week don't slip into the next when the connection fails around
 * the change. The tests move a TestClock by hand past five in the morning, where the day turns,
 * and let a signed-in stage run on. They differ in what is held up: a waiting pack, the answer to
 * a request, or a report made while the line is cut.
 */
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;

namespace Game.Tests.Core;

public sealed class LateCountersTests
{
    /// <summary>As when the line was cut while the day turned.</summary>
    [Theory]
    [InlineData("Task", "SetDailyTaskStat", 4), InlineData("GodOrder", "SetDailyTaskStat", 4)]
    [InlineData("Task", "SetWeekTaskStat", 9), InlineData("GodOrder", "SetWeeklyTaskStat", 9)]
    public void WhatWaitsToBeToldOfADayOrWeekEndsWithIt(string module, string action, int endOn)
    {
        // A Wednesday. Day 4 is the next day, and day 9 lies behind the following Monday, so the
        // weekly counters have ended too.
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        // NotAutoSend keeps the pack in the queue, where it can be watched. Late in the evening it
        // must still be there; at six on the last day it must be gone.
        Client.DataPack.AddPack(new() { M = module, A = action, P = ["PlayCampaign", 3], NotAutoSend = true });
        clock.Time = new(2024, 1, 3, 23, 0, 0);
        stage.Run(4);
        Assert.True(IsWaiting());
        clock.Time = new(2024, 1, endOn, 6, 0, 0);
        stage.Run(4);
        Assert.False(IsWaiting());

        bool IsWaiting() => Client.DataPack.FindPack(pack => pack.M == module && pack.A == action && pack.NotAutoSend) is not null;
    }

    [Fact]
    public void WhatWasDoneYesterdayIsntCountedTodayWhenOnlyItsAnswerWasLost()
    {
        var clock = new TestClock { Time = new(2024, 1, 4, 4, 59, 50) };
        using var stage = new SignedInStage(clock: clock);
        bool isLost = false;
        // Taking over this call swallows the answer: the request has been dealt with, but the
        // client doesn't learn of it.
        WebSocketPack.Ins.RegisterRPC("System.OnPackResponse", _ => isLost = true); // until the next connection
        Client.Ad.GetReward(null);
        World.Current.StepUntil(() => isLost, static () => "nothing was answered", 0);
        // From 4:59:50 to 5:00:10, before the line is cut, so the request is repeated on the new
        // day.
        clock.Time += TimeSpan.FromSeconds(20);
        WebSocketPack.Ins.ReconnectInterval = 0.05f;
        stage.CutTheLine();
        // Sending ends once the answer has come over the new connection. The reward belongs to
        // yesterday, so today's count must be 0.
        World.Current.StepUntil(static () => !WebSocketPack.Ins.IsSending, static () => "the answer doesn't come", 0);
        stage.Run(5);
        Assert.Equal((4, 0), (Client.System.LoginTime.ToDateTime().Day, Client.Ad.TodayWatchedTimes));
    }

    [Fact]
    public void WhatTheLineHasLostOfYesterdayIsntToldToday()
    {
        var clock = new TestClock { Time = new(2024, 1, 4, 4, 59, 50) };
        using var stage = new SignedInStage(clock: clock);
        WebSocketPack.Ins.ReconnectInterval = 0.05f;
        // Cut before the report, so that the report can't get through until the day has turned.
        stage.CutTheLine();
        Client.DataPack.Report(new() { M = "Task", A = "SetDailyTaskStat", P = ["PlayCampaign", 3] });
        clock.Time += TimeSpan.FromSeconds(20);
        // Both are needed: a live connection and nothing left to send. Only then can a late report
        // have done its harm.
        World.Current.StepUntil(static () => WebSocketPack.Ins is { IsSending: false, IsAlive: true }, static () => "it stays cut", 0);
        stage.Run(5);
        stage.Return();
        Assert.False(Client.System.DailyValue.Get("DailyTask.Stat.PlayCampaign").IsValid);
    }
}
