using System.Diagnostics;
using OrvPlugin.Common;
using OrvPlugin.Pack.Socket;
using Realm;

namespace Game.Tests;

/// <summary>
/// Has everything in a played game happen in the same frame each time, however busy the computer is and whatever ran before: a frame begins
/// once others have done what the last ones have asked of them, and has a chance of its own.
/// </summary>
sealed class SameFrames : WorldService
{
    const float Patience = 60, LongestHearing = 0.5f; // seconds; where another window has the line, nothing more is heard

    static readonly TimeSpan moment = TimeSpan.FromMilliseconds(1);
    static readonly FrameThread thread = new();

    Func<RealmHost?> services = static () => null;
    Random chance = new();
    int missed;

    /// <summary>The clock of the game and its services, unless they are given another.</summary>
    public static FrameTime Clock { get; } = new();

    public override int Order => int.MaxValue;

    /// <summary>Has the game leave its work to the tests' thread and go by their clock.</summary>
    public static void BeginAnew()
    {
        (Background.Scheduler, Background.Clock) = (thread, Clock);
        Clock.BeginAnew();
        thread.IsHeld = false;
    }

    /// <summary>Holds a world to it.</summary>
    public static void Hold(World world, int luck, Func<RealmHost?> services)
    {
        if (Background.Scheduler != thread) return;
        Recorder.Follow(world);
        var frames = world.Get<SameFrames>();
        frames.chance = new(luck);
        frames.services = services;
        world.BeforeStep = frames.BeginFrame;
        Luck.Begin(luck);
    }

    protected override void LateFrame() => thread.IsHeld = false;
    protected override void End() => thread.IsHeld = false;

    void BeginFrame(float seconds)
    {
        if (!Await(static () => Background.IsUnderWay || IsAnswerUnderWay, Patience)) throw new TimeoutException("Somebody never answers");
        HearAll();
        thread.IsHeld = true;
        Clock.Pass(TimeSpan.FromSeconds(seconds));
        Luck.Begin(chance.Next()); // what is made only once in a process may have drawn from that of the last frame
    }

    // The realm queues what an answer makes known before the answer leaves.
    void HearAll()
    {
        if (Client.Ins == null || services() is not { } realm || !int.TryParse(Client.Player?.Me?.PlayerID, out int player)) return;
        int left = 0;
        Await(() => WebSocketPack.Ins.IsAlive && (left = realm.ToldTo(player) - WebSocketPack.Ins.Heard) > missed, LongestHearing);
        missed = Math.Max(left, 0);
    }

    static bool IsAnswerUnderWay => Singleton<WebSocketPack>.Ins is { IsUnderWay: true };

    /// <summary>Whether it has ended in time.</summary>
    static bool Await(Func<bool> isUnderWay, float seconds)
    {
        var pause = new SpinWait();
        for (long begun = Stopwatch.GetTimestamp(); isUnderWay();)
        {
            if (Stopwatch.GetElapsedTime(begun).TotalSeconds > seconds) return false;
            if (IsAnswerUnderWay) WebSocketPack.Ins.AwaitNews(moment);
            else pause.SpinOnce();
        }
        return true;
    }
}
