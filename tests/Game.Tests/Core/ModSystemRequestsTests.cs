/*
 * Checks what the system module asks of the server and what it does with the answers. The replaced
 * `AddPack` keeps each request in `sent`, and `Answer` plays the server by filling in the latest
 * one and calling it back. Time stands still unless a test sets `host.Clock` or lets the host run,
 * so offsets and limits can be compared to the second.
 */
using OrvPlugin.Common;
using OrvPlugin.Pack;

namespace Game.Tests.Core;

public sealed class ModSystemRequestsTests : IDisposable
{
    readonly TestHost host = new(typeof(ModDataPack), typeof(ModLogin));
    readonly Replaced replaced = new();
    readonly List<PackItem> sent = [];
    readonly List<string> heard = [];

    public ModSystemRequestsTests()
    {
        replaced.Method(typeof(ModDataPack), "AddPack", args => sent.Add((PackItem)args[0]));
        // Applies the game's own condition to `sent`, so a request that the game withdraws
        // vanishes from the list.
        replaced.Method(typeof(ModDataPack), "RemovePack", args => sent.RemoveAll((Predicate<PackItem>)args[0]));
        replaced.Method(typeof(ModLogin), "Logout", _ => heard.Add("logout"));
    }

    public void Dispose()
    {
        replaced.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// Answers the latest request, which must have a callback. It stays in `sent` afterwards, so
    /// counts include what was answered.
    /// </summary>
    void Answer(ErrorCode code, params JToken[] result)
    {
        (sent[^1].RetCode, sent[^1].Msg) = (code, new(result));
        sent[^1].CallBack!(sent[^1]);
    }

    [Fact]
    public void TheClockFollowsTheServersAnswer()
    {
        long device = Client.System.NowTimeStamp;
        Client.System.SyncTime();
        Assert.True(sent[^1] is { M: "System", A: "TimeStamp", NotShowWating: true });
        // The server is an hour ahead, and from then on `NowTimeStamp` gives the device's time
        // plus 3600. The failed answer below must leave that difference as it is.
        Answer(ErrorCode.SUCCESS, device + 3600L);
        Assert.Equal(device + 3600, Client.System.NowTimeStamp);
        Client.System.SyncTime();
        Answer(ErrorCode.NET_CONNECT_ERROR);
        Assert.Equal(device + 3600, Client.System.NowTimeStamp);
    }

    [Fact]
    public void AWrongClockEndsNoDayBeforeTheServerHasToldTheTime()
    {
        host.ReadData(Client.System, ("Misc", "Key:text | Value:text\nDaytimeLine | 5\nVersion | 1\n"));
        Client.EventMgr.AddListener(EventEnum.System_OverDay, (_, _) => heard.Add("day"));
        long time = Client.System.NowTimeStamp;
        Client.System.InitInfo(new() { ["Today"] = new JObject { ["LoginTime"] = time } });
        // The device leaps two days ahead while the request is open. Until the answer comes, no
        // day may end.
        host.Clock.Time = host.Clock.Time.AddDays(2);
        Client.System.SyncTime();
        host.Run(4);
        // The server still has the time of the login, which sets the clock back by two days before
        // the check runs again.
        Answer(ErrorCode.SUCCESS, time);
        host.Run(4);
        Assert.Empty(heard);
        Client.System.SyncTime();
        // Now the server itself is a day further, and the day ends once.
        Answer(ErrorCode.SUCCESS, time + ModSystem.OneDayTimeSeconds);
        host.Run(4);
        Assert.Equal(["day"], heard);
    }

    /// <summary>
    /// The limit is inclusive: 600 seconds away sign the player out and 599 don't. A limit of 0
    /// turns it off.
    /// </summary>
    [Theory]
    [InlineData(600, 600, true, "logout")]
    [InlineData(600, 599, true, "")]
    [InlineData(0, 99999, true, "")]
    [InlineData(600, 600, false, "")] // away while the game was still loading
    public void WhoStaysAwayTooLongSignsInAgain(int limit, int away, bool wasInGame, string expected)
    {
        host.ReadData(Client.System, ("Misc", $"Key:text | Value:text\nPauseTimeToLogout | {limit}\nVersion | 1\n"));
        var window = Client.Ins.World.Get<AppEvents>();
        Client.Ins.Inited = wasInGame;
        window.Feed(minimized: true, focused: false);
        // Set while the window is still minimized, so the last case shows that being in the game
        // counts at the moment of leaving, not of coming back.
        Client.Ins.Inited = true;
        host.Clock.Time = host.Clock.Time.AddSeconds(away);
        window.Feed(minimized: false, focused: true);
        Assert.Equal(expected, string.Join(' ', heard));
        // Coming back asks for the server's time in each case, even when the player is signed out.
        Assert.Equal("TimeStamp", sent[^1].A);
    }

    [Fact]
    public void AGiftCodeThatGivesNothingSaysWhy()
    {
        Client.EventMgr.AddListener(EventEnum.System_UseRewardCode, (_, _) => heard.Add("event"));
        void Redeem() => Client.System.UseRewardCode("ABC", (success, state, rewards) => heard.Add($"{success} {state} {rewards?.Count}"));
        Redeem();
        Assert.Equal("ABC", sent[^1].P![0].AsString());
        // A used code is a successful request: the event comes first, then the callback with an
        // empty list, hence the 0. A broken connection sends no event and gives null rewards, so
        // that line ends in a space.
        Answer(ErrorCode.SUCCESS, (int)RewardCodeState.AlreadyUsed);
        Redeem();
        Answer(ErrorCode.NET_DISCONNECT);
        Assert.Equal(["event", "True AlreadyUsed 0", "False NotExist "], heard);
    }

    [Fact]
    public void YesterdaysTaskCountersNeverReachTheNewDay()
    {
        host.ReadData(Client.System, ("Misc", "Key:text | Value:text\nDaytimeLine | 5\nVersion | 1\n"));
        Client.System.InitInfo(new());
        // Put in by hand as requests still waiting when the day changes. Only the daily counter
        // belongs to the old day.
        sent.Add(new() { M = "Task", A = "SetDailyTaskStat" });
        sent.Add(new() { M = "Task", A = "SetTaskStat" });
        host.Run(0.1f);
        host.Clock.Time = host.Clock.Time.AddDays(1);
        host.Run(4);
        // The third request is the one for the server's time, so it is the latest, which `Answer`
        // takes. Both counters are still waiting.
        Assert.Equal(3, sent.Count); // a clock that leaps proves no new day
        Answer(ErrorCode.SUCCESS, host.Clock.Time.ToTimeStamp());
        host.Run(4);
        // Once the server confirms the new day, the daily counter is withdrawn and the lasting one
        // stays.
        Assert.Equal(["SetTaskStat"], sent.Where(static pack => pack.M == "Task").Select(static pack => pack.A));
    }
}
