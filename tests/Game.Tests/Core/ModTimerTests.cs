/*
 * Checks timers for a moment and timers for an interval, which note their names in `calls`.
 * Running the host lets time pass and the due ones come; nothing is called at the moment of
 * adding.
 */
namespace Game.Tests.Core;

public sealed class ModTimerTests : IDisposable
{
    readonly TestHost host = new();
    readonly List<string> calls = [];

    public void Dispose() => host.Dispose();

    Action Call(string name) => () => calls.Add(name);

    [Fact]
    [Logs("A timer failed")]
    public void ATimeComesOnceForAllWhoWaitForIt()
    {
        long now = Client.System.NowTimeStamp;
        Action twice = Call("twice"), gone = Call("gone");
        Client.Timer.AddTimer(now + 60, Call("later"));
        Client.Timer.AddTimer(now, Call("first"));
        Client.Timer.AddTimer(now, () => throw new InvalidOperationException());
        // A timer added from within a call, for a time already due, waits for a later round: it is
        // missing after 1.2 seconds and there after three more.
        Client.Timer.AddTimer(now, () => Client.Timer.AddTimer(now, Call("added")));
        Client.Timer.AddTimer(now, twice);
        Client.Timer.AddTimer(now, twice);
        // Added twice and removed once, it comes once. Removing `gone` a second time must do no
        // harm.
        Client.Timer.RemoveTimer(now, twice);
        Client.Timer.AddTimer(now - 5, gone);
        Client.Timer.RemoveTimer(now - 5, gone);
        Client.Timer.RemoveTimer(now - 5, gone);
        host.Run(1.2f);
        Assert.Equal(["first", "twice"], calls);
        host.Run(3);
        Assert.Equal(["first", "twice", "added"], calls);
        host.Clock.Time = host.Clock.Time.AddMinutes(1);
        host.Run(1.2f);
        Assert.Equal("later", calls[^1]);
    }

    [Fact]
    public void AnIntervalComesAgainUntilTheLogout()
    {
        Client.Timer.AddUpdateTimer(2, Call("a"));
        Client.Timer.AddUpdateTimer(2, Call("b"));
        host.Run(20);
        // Twenty seconds at an interval of two allow ten rounds of two calls. The lower bound
        // leaves room for rounds that come late.
        Assert.InRange(calls.Count, 12, 20);
        Assert.Equal(["a", "b", "a"], calls[..3]);

        calls.Clear();
        // The reset comes from inside a timer's call, so the manager must bear losing its timers
        // in the middle of a round.
        Client.Timer.AddUpdateTimer(0.5f, Client.Timer.ResetInfo);
        host.Run(10);
        Assert.Empty(calls);
    }

    [Fact]
    public void WhatIsTakenBackInTheSameSecondDoesNotCome()
    {
        long now = Client.System.NowTimeStamp;
        Action once = Call("once"), often = Call("often");
        // Due a second earlier, so it comes first and takes back two others before their turn.
        // "last" must still come, though its neighbour was removed.
        Client.Timer.AddTimer(now - 1, () =>
        {
            Client.Timer.RemoveTimer(now, once);
            Client.Timer.RemoveUpdateTimer(2, often);
        });
        Client.Timer.AddTimer(now, once);
        Client.Timer.AddTimer(now, Call("last"));
        Client.Timer.AddUpdateTimer(2, often);
        host.Run(3);
        Assert.Equal(["last"], calls);
    }

    [Fact]
    public void NothingComesBeforeThePlayerIsInTheGame()
    {
        Client.Ins.Inited = false;
        // Time 0 is long past, so only `Inited` holds the timer back. It is kept, not dropped, and
        // comes as soon as the player is in.
        Client.Timer.AddTimer(0, Call("waited"));
        host.Run(3);
        Assert.Empty(calls);
        Client.Ins.Inited = true;
        host.Run(0.1f);
        Assert.Equal(["waited"], calls);
    }
}
