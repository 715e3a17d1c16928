/*
 * Checks which requests bring up the waiting tip that keeps clicks from the player: requests the
 * game makes by itself must not, a request made by a press must. Both tests listen to PackSent,
 * which lets them judge each pack as it is sent, and step the world until the exchange is over.
 */
using Game.Tests.Scene;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;

namespace Game.Tests.Net;

public sealed class UnaskedRequestsTests
{
    [Fact]
    public void WhatNobodyHasAskedForKeepsNoClicksAway()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        // Notes the pack and the hour for each pack sent while the waiting tip is showing, so that
        // a failure names its cause.
        List<string> inTheWay = [];
        Client.EventMgr.AddListener((PackSent sent) =>
        {
            if (UI.Tip.ShowList.Contains(UIType.Tip_Waiting)) inTheWay.Add($"{sent.Pack} at {clock.Time}");
        });
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        Client.System.SyncAll(); // as every login does
        stage.Run(2);
        // The steps add up to 132 hours, from Wednesday noon to the end of the following Monday,
        // and several of them land on midnight.
        foreach (int hours in new[] { 1, 3, 8, 10, 2, 12, 24, 24, 24, 24 }) // over the evening's events into the next week
        {
            clock.Time += TimeSpan.FromHours(hours);
            stage.Run(2.5f);
        }
        foreach (bool isMinimized in new[] { true, false })
        {
            World.Current.Get<AppEvents>().Feed(isMinimized, !isMinimized);
            stage.Run();
        }
        WebSocketPack.Ins.ReconnectInterval = 0.05f;
        stage.CutTheLine();
        // The loss must be seen before the return is awaited; otherwise the second wait would end
        // at once on the old line.
        World.Current.StepUntil(static () => !WebSocketPack.Ins.IsAlive, static () => "the line stands", 0);
        World.Current.StepUntil(static () => WebSocketPack.Ins.IsAlive, static () => "the line is cut", 0);
        stage.Run(1);
        Assert.Empty(inTheWay);

        // The counter-check: a request that is waited for does land in the list, so the emptiness
        // above means something.
        Client.Friend.InitMyFriends(false, null); // as for a press
        Assert.Single(inTheWay);
    }

    [Fact]
    public void OfALoginOnlyThePressItselfIsWaitedFor()
    {
        using var stage = new SignedInStage();
        Client.Login.Logout();
        Until(static () => !Client.IsInited && UI.Load.CurrentLoad == UIType.Load_Login);
        Client.Login.IsLogout = false;
        Client.Login.Login("tester", "sesame1");
        Until(static () => Client.Network.NowServer is not null);
        // The listener is added once a server is chosen, so the packs counted are those of
        // entering the game.
        List<string> waitedFor = [];
        Client.EventMgr.AddListener((PackSent sent) =>
        {
            if (sent.Pack is { IsUnasked: false, NotShowWating: false } pack) waitedFor.Add($"{pack.M}.{pack.A}");
        });
        EnterServer.DoEnter();
        // Waits until no pack is pending, so that requests following the sign-in are counted too.
        Until(static () => Client.IsInited && Client.DataPack.FindPack(static _ => true) is null);
        Assert.Equal(["System.Login"], waitedFor);

        static void Until(Func<bool> isSo) => World.Current.StepUntil(isSo, static () => "the login goes on");
    }
}
