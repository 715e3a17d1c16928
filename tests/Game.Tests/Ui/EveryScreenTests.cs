using System.Runtime.CompilerServices;
using Engine;
using GameClient;
using GameUI;

namespace Game.Tests.Ui;

/// <summary>What holds for every screen of the game, found by itself as soon as its class exists.</summary>
public sealed class EveryScreenTests : IDisposable
{
    readonly Stage stage = new(withGame: true);
    readonly List<string> mistakes = [];

    public EveryScreenTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        stage.Dispose();
    }

    public static TheoryData<string> Names => [.. Screens.All.Select(static screen => screen.Class.Name).Order(StringComparer.Ordinal)];

    static Screen Find(string name) => Screens.All.First(screen => screen.Class.Name == name);

    [Theory, MemberData(nameof(Names))]
    public void FitsIntoAnyWindow(string name)
    {
        var screen = Find(name);
        foreach (var (width, height) in new[] { (1280, 720), (2400, 1080), (1024, 768), (720, 1280) })
        {
            stage.Resize(width, height);
            ScreenSamples.Open(screen);
            stage.Run(1);
            var shown = screen.Info.ItemNames.Select(path => screen.Layer.GetBaseItem(path)).OfType<BaseItem>().ToArray();
            Assert.Equal(screen.Info.ItemNames.Count, shown.Length);
            foreach (var item in shown) Template.CheckOperations(item.Node);
            mistakes.AddRange(LayoutCheck.Run(shown.Select(static item => item.Node)).Select(problem => $"{width} x {height}: {problem}"));
            screen.Layer.GetBaseUI(screen.Info.Type)!.CloseScreen();
        }
        Assert.Empty(mistakes);
    }

    [Theory, MemberData(nameof(Names))]
    public void LeavesNothingBehind(string name)
    {
        var screen = Find(name);
        OpenAndClose(screen, 3);
        var before = (Nodes: CountNodes(), Listeners: CountListeners());
        var opened = OpenAndClose(screen, 100);
        Assert.Equal(before, (CountNodes(), CountListeners()));

        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        int alive = opened.Where(static reference => reference.IsAlive).Select(static reference => reference.Target).Distinct().Count();
        Assert.True(alive <= 2, $"{alive} closed screens are still held by a timer, a tween or a listener");
        Assert.Empty(mistakes);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // else this method's own variables would hold the last screen
    List<WeakReference> OpenAndClose(Screen screen, int times)
    {
        var opened = new List<WeakReference>();
        while (times-- > 0)
        {
            ScreenSamples.Open(screen);
            stage.Run(0.05f);
            var shown = screen.Layer.GetBaseUI(screen.Info.Type)!;
            opened.Add(new(shown));
            shown.CloseScreen();
            stage.Run(0.05f);
        }
        stage.Run(2); // what was under way ends
        return opened;
    }

    static int CountNodes()
    {
        return Count(World.Current.Scene) + Count(World.Current.Kept);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }

    static int CountListeners() =>
        Client.EventMgr.ListenerCount + new Delegate?[] { UI.Input.OnBack, UI.Dialog.OnShow, UI.Dialog.OnBack }.Sum(static d =>
            d?.GetInvocationList().Length ?? 0);

    void Note(LogLevel level, string line) { if (level != LogLevel.Info) lock (mistakes) mistakes.Add(line); }
}
