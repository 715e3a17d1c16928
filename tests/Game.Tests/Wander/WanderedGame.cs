using System.Diagnostics;
using System.Numerics;
using Engine.Tests;
using Game.Tests.Saves;
using Game.Tests.State;
using OrvPlugin.Pack.Socket;

namespace Game.Tests.Wander;

/// <summary>
/// The whole game without a window, from the city on, with a realm of its own and a clock that only passes when it is told to.
/// </summary>
sealed class WanderedGame : IPlay, IDisposable
{
    const int Patience = 60, MostFrames = 6000;
    const float LongestForLists = 0.05f; // with longer frames they are still filling when screens are compared

    readonly World? drawn;
    readonly float frame;
    readonly SignedInStage stage;
    readonly string account;
    readonly Ledger ledger;
    readonly PoorLine line;

    /// <summary>Makes it with a world of its own, or in one that is drawn.</summary>
    public WanderedGame(Walk walk, Random random, World? drawn = null)
    {
        (Random, this.drawn, frame) = (random, drawn, 1f / walk.Frames);
        Tidying.IsOn = drawn is not null; // then the memory is looked at, too
        bool isTester = walk.Beginning == Beginning.Everything;
        account = isTester ? "tester" : "Wukong";
        SDKManager.Device = new ComputerWithoutBrowser();
        using var travels = new Travels();
        if (walk.Day > 0) Clock.Time = SavedGame.NextMorning(walk.Day);
        stage = new(isTester ? Account.Tester : Account.New, drawn, Clock, walk.Seed, walk.Day > 0 ? SavedGame.Unpack(walk.Day) : null);
        try
        {
            line = new(walk);
            using var sound = line.Mend();
            WebSocketPack.Ins.ReconnectInterval = 0.05f;
            if (walk.Beginning == Beginning.Grown) Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, RandomPlay.RiseTo);
            Settle();
            SignOut();
            Arrive();
            ledger = new(this, [.. RandomFeature.Kinds.Select(static kind => (RandomFeature)Activator.CreateInstance(kind)!)]);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public Random Random { get; }
    public TestClock Clock { get; } = new() { Time = new(2026, 3, 4, 12, 0, 0) };

    /// <summary>Whether the player stands in the city and nothing is open.</summary>
    public static bool IsHome => Client.IsInited && MainUI.IsBare && Client.Scene.IsMainScene();

    /// <summary>Whether somebody has to sign in before anything else can be done.</summary>
    public static bool IsSignedOut => !Client.IsInited && UI.Load.CurrentLoad == UIType.Load_Login;

    /// <summary>Hears which request is refused.</summary>
    public Action<string>? OnRefused { set => line.OnRefused = value; }

    /// <summary>Lets some time pass, and stays while a scene is loaded.</summary>
    public void Run(float seconds)
    {
        for (int frames = Math.Max((int)MathF.Round(seconds / frame), 1); frames > 0; frames--) Step();
        for (int frames = 0; UI.Load.CurrentLoad == UIType.Load_LoadingBar && frames < MostFrames; frames++) Step();
    }

    public void Settle()
    {
        Client.DataPack.AddAllWait();
        Until("the answers", static () => !WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null);
    }

    public void NoticeTime() => Run(4);

    /// <summary>Clicks, or holds the button down for a while.</summary>
    public void Press(Vector2 place, float seconds = 0) => Drag(place, place, seconds);

    public void Drag(Vector2 from, Vector2 to, float seconds = 0.1f)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(from);
        Run(0);
        input.Feed(PointerButton.Left, true);
        Run(0);
        input.FeedPointer(Vector2.Lerp(from, to, 0.5f));
        Run(seconds);
        input.FeedPointer(to);
        Run(0);
        input.Feed(PointerButton.Left, false);
        Run(0.3f);
        if (frame > LongestForLists) return;
        using (line.Mend()) StaleScreens.Check(Run);
    }

    public void Strike(Key key)
    {
        var input = World.Current.Get<Input>();
        input.Feed(key, true);
        Run(0);
        input.Feed(key, false);
        Run(0.5f);
    }

    /// <summary>Cuts the line, and stays until it is mended.</summary>
    public void CutTheLine()
    {
        using (line.Mend())
        {
            stage.CutTheLine();
            for (var watch = Stopwatch.StartNew(); Client.IsInited && !WebSocketPack.Ins.IsAlive; World.Current.Step(0), Thread.Sleep(1))
                if (watch.Elapsed.TotalSeconds > Patience) throw new TimeoutException("The line isn't mended");
        }
        Run(1);
    }

    /// <summary>Leaves for the login screen, as when another window signs in.</summary>
    public void SignOut()
    {
        using var sound = line.Mend();
        Client.Login.Logout();
        Until("the login screen", static () => IsSignedOut);
    }

    /// <summary>Goes from the login screen to the city.</summary>
    public void SignIn()
    {
        using var sound = line.Mend();
        Arrive();
    }

    /// <summary>Signs out and in again. Says where game and realm differed, and hears how large everything is while nobody plays.</summary>
    public string Compare(Action<Size> measure)
    {
        using var sound = line.Mend();
        string[] before = ledger.Finish();
        SignOut();
        measure(Size.Now());
        Arrive();
        Settle();
        return ledger.Differences(before);
    }

    public void Dispose()
    {
        stage.Dispose();
        SDKManager.Device = new DesktopDevice();
    }

    void Arrive()
    {
        Client.Login.IsLogout = false;
        Client.Login.Login(account, "sesame1");
        Until("the servers", static () => Client.Network.NowServer is not null);
        EnterServer.DoEnter();
        // Something that the player has earned before may be presented there.
        Until("the city", static () => Client.IsInited && Client.Scene.IsMainScene() && UI.Load.CurrentLoad == UIType.None);
        Run(1);
    }

    void Step()
    {
        line?.OnFrame();
        World.Current.Step(frame);
        if (drawn is not null) Draw(drawn);
    }

    // Each frame, as for a player: between two pictures nothing is given back of what the game no longer uses.
    static void Draw(World world)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.EndFrame();
    }

    void Until(string what, Func<bool> isThere)
    {
        for (int frames = 0; !isThere(); frames++, Step())
            if (frames > MostFrames)
                throw new TimeoutException($"The way to {what} is barred by {UI.Load.CurrentLoad} over {UI.Dialog.CurrentStack}");
    }

    sealed class ComputerWithoutBrowser : IDevice
    {
        readonly DesktopDevice computer = new();

        public object? Call(DeviceFunction function, params object?[] arguments) =>
            function == DeviceFunction.OpenWebView ? true : computer.Call(function, arguments);
    }
}

/// <summary>How much there is of what could grow without end.</summary>
/// <param name="Managed">The managed memory in MB.</param>
/// <param name="Memory">The program's own memory in MB, the realm's included.</param>
/// <param name="Graphics">Null without a window.</param>
sealed record Size(int Nodes, int Listeners, double Managed, double Memory, GraphicsContents? Graphics)
{
    public static Size Now()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        return new(Count(World.Current.Scene) + Count(World.Current.Kept), Client.EventMgr.ListenerCount, GC.GetTotalMemory(true) / 1e6,
            OwnMemory.Now / 1e6, Window.CanDraw ? GraphicsContents.Now() : null);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }

    public override string ToString() =>
        $"{Nodes} nodes, {Listeners} listeners, {Managed:0} MB; {Memory:0} MB in all{(Graphics is null ? "" : $"; drawn with {Graphics}")}";
}
