using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>
/// In every test that is signed in: what a press asks for is asked at once. A request that waits for an animation is lost to whoever
/// leaves the screen meanwhile; <see cref="GameUI.Suspense"/> lets only the showing wait. What nobody has pressed for says that it is
/// unasked.
/// </summary>
static class PromptRequests
{
    static readonly string[] late = ["Engine.DelayedCalls.", "Engine.Tween"];

    public static void Watch() => Client.EventMgr.AddSysListener(static (PackSent sent) =>
    {
        if (sent.Pack is not { IsUnasked: false, NotShowWating: false } pack || PackItem.NowInvokingPack is not null) return;
        if (pack.NotAutoSend) return; // it gathers with others and is kept, whatever screen is open
        // Battles end by themselves, errands run on when told to, and the story goes on a frame after the deed that it waits for.
        if (Client.Game.MapInfo is not null || Client.RingTask.AutoPlay || pack.M == "NewMainTask") return;
        if (World.Current.Get<UiSystem>().Pointer.IsDown) return; // a button that is held down clicks again and again
        string trace = Environment.StackTrace;
        if (trace.Contains("GameClient.PayRoad") || trace.Contains("GameClient.ModIAP")) return; // money takes its time to arrive
        if (Array.Exists(late, trace.Contains))
            Log.Error($"[Tests] {pack} isn't sent by the press, but by a timer or an animation\n{trace}");
    });
}
