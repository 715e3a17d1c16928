using System.Numerics;
using Engine;
using Game.Tests.Ui;
using Game.Tests.State;
using GameClient;
using GameUI;

namespace Game.Tests.Wander;

/// <summary>Presses whatever can be pressed, at random, as a player who is curious and has no plan.</summary>
sealed class Wanderer : IPlay, IDisposable
{
    readonly SignedInStage stage;
    readonly string account;
    readonly Random random;
    readonly Core.TestClock clock = new() { Time = new(2026, 3, 4, 12, 0, 0) };
    readonly Dictionary<string, int> visits = [];
    readonly SortedDictionary<string, int> kinds = [];
    readonly List<string> presses = [], log = [];
    readonly Dictionary<string, int> faults = [];

    readonly Ledger ledger;

    double start;
    public Random Random => random;
    public Core.TestClock Clock => clock;

    public void Settle()
    {
        Client.DataPack.AddAllWait();
        Until("answers", static () => !OrvPlugin.Pack.Socket.WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null);
    }

    public void NoticeTime() => Run(3);

    /// <summary>Signs out and in again, and says where game and realm differ.</summary>
    public void Compare()
    {
        GoHome();
        var before = ledger.Finish();
        Client.Login.Logout();
        Run(1);
        SignIn();
        Settle();
        if (ledger.Differences(before) is { Length: > 0 } differences) Note("DISAGREE " + differences);
    }

    public Wanderer(Beginning beginning, int seed)
    {
        random = new(seed);
        Luck.Begin(seed);
        var account = beginning == Beginning.Everything ? Account.Tester : Account.New;
        this.account = account == Account.Tester ? "tester" : "Wukong";
        ledger = new(this, [.. typeof(RandomFeature).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(RandomFeature)))
            .Select(static type => (RandomFeature)Activator.CreateInstance(type)!)]);
        Log.Written += Hear;
        SDKManager.Device = new Unconnected();
        stage = new(account, clock: clock);
        OrvPlugin.Pack.Socket.WebSocketPack.Ins.ReconnectInterval = 0.05f;
        if (beginning == Beginning.Grown) Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, RandomPlay.RiseTo);
        Settle();
        Client.Ins.MillisecondsPerFrame = 0; // as much as there is time for would be more at one time than at another
        Client.Login.Logout();
        SignIn();
    }

    public string Tally => string.Join(", ", kinds.Select(static kind => $"{kind.Key} {kind.Value}"));
    public IReadOnlyDictionary<string, int> Faults => faults;
    public int Places => visits.Count;

    static string GameUIInterfaceScene => UI.Interface.CurrentScene;
    readonly Dictionary<string, int> seen = [];
    readonly HashSet<string> opened = [];
    readonly Dictionary<string, int> refused = [];
    public string Refused => string.Join("\n", refused.OrderBy(static s => -s.Value).Select(static s => $"{s.Value} {s.Key}"));
    public string Busiest => string.Join("\n", visits.OrderBy(static v => -v.Value).Take(25).Select(static v => $"{v.Value} {v.Key}"))
        + $"\nnever: {string.Join("\n", ways.Keys.Where(name => !visits.ContainsKey(name)).Take(40))}";
    public string Coverage => string.Join(" ", seen.OrderBy(static s => -s.Value).Select(static s => $"{s.Key}={s.Value}"))
        + $"\n{opened.Count} of {Screens.All.Count()} screens; not: {string.Join(" ", Screens.All.Select(static s => s.Class.Name).Except(opened).Order())}";

    public void Wander(int times)
    {
        for (int i = 0; i < times; i++)
        {
            seen[$"{GameUIInterfaceScene}"] = seen.GetValueOrDefault(GameUIInterfaceScene) + 1;
            foreach (var screen in Screens.All) if (screen.Layer.GetBaseUI(screen.Info.Type) is { } open && open.Node.IsActive) opened.Add(screen.Class.Name);
            if (!Client.IsInited && UI.Load.CurrentLoad is UIType.Load_Login or UIType.Load_EnterServer) SignIn();
            int lot = random.Next(1000);
            if (lot < 2) Do("cut the line", CutLine);
            else if (lot < 4) Do("sleep", () => clock.Time += TimeSpan.FromHours(random.Next(1, 30)));
            else if (lot < 5) Do("sign out", () => { Client.Login.Logout(); SignIn(); }); // as when another window signs in
            else if (lot < 30) Do("escape", Escape);
            else if (lot < 70) Do("tap", () => Press(AnyPlace(), "", 0));
            else PressSomething();
            if (random.Next(20) == 0) Run(random.Next(1, 5));
            if (Game.GameManager.ins is not null && random.Next(4) == 0) Do("watch", () => Run(random.Next(1, 10)));
            if (Game.GameManager.ins is not null && i % 15 == 14 && random.Next(3) > 0) Do("fight on", () => Run(40));
            else if (i % 15 == 14)
            {
                GoHome(); if (i % 1000 == 999) Compare(); way = null; Luck.Begin(random.Next());
                SeekSomethingNew();
            }
            if (i % 500 == 499) Console.Error.WriteLine($"### {i + 1}; {CountNodes(World.Current.Kept) + CountNodes(World.Current.Scene)} nodes, {Client.EventMgr.ListenerCount} listeners, {GC.GetTotalMemory(true) / 1e6:0} MB, {Environment.WorkingSet / 1e6:0} MB; places {visits.Count}");
        }
    }

    /// <summary>How the player came to a place: what was pressed last, and the way to there.</summary>
    sealed record Way(Way? Before, string Last) { public int Length { get; } = 1 + (Before?.Length ?? 0); }

    readonly Dictionary<string, Way?> ways = [];
    readonly Dictionary<string, Way?> spots = [];
    Way? way;

    // What many screens share, such as the way back and the chips above, is one place.
    static string NameOf(Node node)
    {
        string path = System.Text.RegularExpressions.Regex.Replace(node.Path, @"\d+", "#");
        foreach (string shared in new[] { "Frame/", "/Chips/", "CloseButton", "DialogBackGround", "RuleWindow/" })
            if (path.IndexOf(shared, StringComparison.Ordinal) is >= 0 and var at) return path[at..];
        return path;
    }

    static int CountNodes(Node node) => 1 + node.Children.Sum(CountNodes);

    void PressSomething()
    {
        var all = Candidates();
        if (all.Count == 0) { Do("wait", () => { Run(0.5f); }); return; }
        var names = all.ConvertAll(NameOf);
        string here = $"{UI.Interface.CurrentScene} {UI.Dialog.CurrentStack}";
        if (!spots.TryGetValue(here, out var shortest) || shortest?.Length > (way?.Length ?? 0)) spots[here] = way;
        else way = shortest;
        foreach (string place in names)
            if (!ways.TryGetValue(place, out var known) || known?.Length > (way?.Length ?? 0)) ways[place] = way;
        var weights = names.ConvertAll(name => Weight(visits.GetValueOrDefault(name)));
        for (int i = 0; i < all.Count; i++) if (fights.Contains(Words(all[i]))) weights[i] = Math.Max(weights[i], weights.Sum() / 3);
        double draw = random.NextDouble() * weights.Sum();
        int chosen = all.Count - 1;
        for (int i = 0; i < all.Count; i++) if ((draw -= weights[i]) <= 0) { chosen = i; break; }
        Press(all[chosen]);
    }

    void SeekSomethingNew()
    {
        if (ways.Count == 0) return;
        var names = ways.Keys.Where(name => !visits.ContainsKey(name)).ToList();
        if (names.Count == 0 || random.Next(4) == 0) names = [.. ways.Keys];
        var weights = names.ConvertAll(name => Math.Pow(Weight(visits.GetValueOrDefault(name)), 3));
        double draw = random.NextDouble() * weights.Sum();
        int chosen = names.Count - 1;
        for (int i = 0; i < names.Count; i++) if ((draw -= weights[i]) <= 0) { chosen = i; break; }
        var steps = new List<string> { names[chosen] };
        for (var step = ways[names[chosen]]; step is not null; step = step.Before) steps.Add(step.Last);
        steps.Reverse();
        foreach (string step in steps)
        {
            Node? next = null;
            for (int patience = 0; patience < 3 && next is null; patience++)
            {
                var there = Candidates().Where(node => NameOf(node) == step).ToArray();
                if (there.Length > 0) next = there[random.Next(there.Length)];
                else Run(0.5f);
            }
            if (next is not null) Press(next);
        }
    }

    void Press(Node chosen)
    {
        string place = NameOf(chosen), name = $"{chosen.Path} {Words(chosen)}";
        visits[place] = visits.GetValueOrDefault(place) + 1;
        way = new(way, place);
        var at = chosen.Rect!.OnScreen.Center;
        int lot = random.Next(100);
        if (chosen.Get<TextField>() is not null && lot < 60)
            Do("write", () => { Press(at, name, 0); World.Current.Get<Input>().FeedText(Any(["1", "99999", "西行", "<b>x", " "])); Run(0.1f); }, name);
        else if (lot < 4) Do("hold", () => Press(at, name, 0.8f), name);
        else if (lot < 8) Do("drag", () => Drag(at, AnyPlace()), name);
        else Do("click", () => Press(at, name, 0), name);
    }

    static double Weight(int times) => 1.0 / (1 + times);

    static string Words(Node node) => node.GetBelow<Label>(false)?.Text.Split('\n')[0] ?? "";

    T Any<T>(T[] all) => all[random.Next(all.Length)];

    Vector2 AnyPlace() => new Vector2(random.NextSingle(), random.NextSingle()) * World.Current.Get<UiSystem>().WindowSize;

    void Do(string kind, Action action, string detail = "")
    {
        kinds[kind] = kinds.GetValueOrDefault(kind) + 1;
        presses.Add($"{kind} {detail} {World.Current.Time.Now - start:0.00} [{UI.Dialog.CurrentMenu}/{UI.Dialog.CurrentDialog}]");
        if (Environment.GetEnvironmentVariable("WANDER_LOG") is not null) Console.Error.WriteLine($"... {presses[^1]}");
        try { action(); }
        catch (Exception fault) { Note($"THROWN {fault}"); }
    }

    List<Node> Candidates()
    {
        var ui = World.Current.Get<UiSystem>();
        var all = new List<Component>();
        World.Current.Kept.GetAllBelow(all, false);
        World.Current.Scene.GetAllBelow(all, false);
        return [.. all.Where(static part => part.IsWorking && part is IClickable or IPressable && part.Node.Rect is not null).Select(static part => part.Node)
            .Distinct().Where(node =>
            {
                var over = ui.VisualAt(node.Rect!.OnScreen.Center)?.Node;
                while (over is not null && !over.Components.Any(static part => part.IsWorking && part is IClickable or IPressable)) over = over.Parent;
                return over == node;
            })];
    }

    void Press(Vector2 place, string name, float hold)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(place);
        Run(0);
        input.Feed(PointerButton.Left, true);
        Run(hold);
        input.Feed(PointerButton.Left, false);
        Run(0.3f);
    }

    void Escape()
    {
        World.Current.Get<Input>().Feed(Key.Escape, true);
        Run(0);
        World.Current.Get<Input>().Feed(Key.Escape, false);
        Run(0.5f);
    }

    void Drag(Vector2 from, Vector2 to)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(from);
        Run(0);
        input.Feed(PointerButton.Left, true);
        for (int i = 1; i <= 4; i++)
        {
            input.FeedPointer(Vector2.Lerp(from, to, i / 4f));
            Run(0);
        }
        input.Feed(PointerButton.Left, false);
        Run(0.3f);
    }

    public void Cut() { stage.CutTheLine(); Run(1); }
    public void Again() { Client.Login.Logout(); Run(1); SignIn(); }

    // Something is pressed right before, so that a request may be on its way.
    void CutLine()
    {
        var all = Candidates();
        var input = World.Current.Get<Input>();
        if (all.Count > 0) input.FeedPointer(all[random.Next(all.Count)].Rect!.OnScreen.Center);
        World.Current.Step(1 / 30f);
        input.Feed(PointerButton.Left, true);
        World.Current.Step(1 / 30f);
        input.Feed(PointerButton.Left, false);
        World.Current.Step(1 / 30f);
        stage.CutTheLine();
        for (int i = 0; i < 5000 && !OrvPlugin.Pack.Socket.WebSocketPack.Ins.IsAlive && Client.IsInited; i++)
        {
            World.Current.Step(0);
            Thread.Sleep(1);
        }
        Run(1);
    }

    void Run(float seconds)
    {
        for (int frames = Math.Max((int)MathF.Round(seconds * 30), 1); frames > 0; frames--) Step();
        for (int patience = 0; UI.Load.CurrentLoad == UIType.Load_LoadingBar && patience < 3000; patience++) Step();
    }

    // Other threads have all the time they need, so that each frame finds what it found the last time.
    static void Step()
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew();
            Resources.IsUnderWay || Client.Ins.IsOpeningTables || OrvPlugin.Http.HttpManager.IsUnderWay || OrvPlugin.Pack.Socket.WebSocketPack.Ins.IsUnderWay; Thread.Yield())
            if (watch.Elapsed.TotalSeconds > 20) throw new TimeoutException("no answer");
        World.Current.Step(1 / 30f);
    }

    // Each of them leads to something new, however often it was pressed.
    static readonly string[] fights = ["开始战斗", "挑战", "出战", "开战", "战斗", "进入", "开始游戏", "开始", "再来一局", "下一关", "迎战", "匹配"];

    static readonly string[] exits = ["退出", "返回", "离开", "确定", "确认", "放弃", "放弃战斗", "结束本局", "返回主城", "认输", "退出战斗", "撤退", "投降", "结束", "返回大厅", "回主页", "回到大厅", "退出游戏", "知道了"];

    bool IsHome => MainUI.IsBare && Client.IsInited && Client.Scene.IsMainScene();

    void GoHome()
    {
        var way = new List<string>();
        for (int i = 0; i < 90 && !IsHome; i++)
        {
            if (!Client.IsInited) { if (UI.Load.CurrentLoad is UIType.Load_Login or UIType.Load_EnterServer) SignIn(); else Run(1); continue; }
            string here = $"{World.Current.Scene.Children.FirstOrDefault()?.Name}:{UI.Dialog.CurrentMenu}/{UI.Dialog.CurrentDialog}";
            bool wasHere = way.Contains(here);
            way.Add(here);
            if (wasHere && i % 4 > 0 && Candidates().Find(static node => exits.Contains(Words(node)) || node.Path.EndsWith("NoticeTip/Board/Buttons/Ok")) is { } exit) Press(exit);
            else if (i > 40 && i % 4 == 0) PressSomething();
            else Do("way home: escape", Escape);
            if (i % 10 == 9) Run(3);
        }
        if (IsHome) return;
        Note($"STUCK {string.Join(" ", way.TakeLast(6))} | {string.Join(" | ", stage.Texts())}");
        Client.Login.Logout();
        Run(1);
        SignIn();
    }

    void SignIn()
    {
        try
        {
            Until("login", static () => UI.Load.CurrentLoad == UIType.Load_Login && !Client.IsInited);
            Client.Login.IsLogout = false;
            Client.Login.Login(account, "sesame1");
            Until("servers", static () => Client.Network.NowServer is not null);
            EnterServer.DoEnter();
            Until("city", () => IsHome);
            Luck.Begin(random.Next());
            start = World.Current.Time.Now;
            Run(1);
        }
        catch (TimeoutException fault) { Note($"NO WAY IN {fault.Message}"); }
    }

    void Until(string what, Func<bool> isSo)
    {
        for (int i = 0; !isSo(); i++)
        {
            if (i > 6000) throw new TimeoutException($"{what}: {UI.Load.CurrentLoad} {UI.Dialog.CurrentMenu} {UI.Dialog.CurrentDialog} {string.Join(" | ", stage.Texts())}");
            Step();
        }
    }

    void Hear(LogLevel level, string line)
    {
        if (line.Contains(" Error! 2000:"))
        {
            string request = System.Text.RegularExpressions.Regex.Replace(line, @"\d+", "#");
            lock (refused) refused[request] = refused.GetValueOrDefault(request) + 1;
            return;
        }
        if (level == LogLevel.Info || line.Contains("no xdg-open")) return;
        Note(line);
    }

    void Note(string fault)
    {
        string[] lines = fault.Split('\n');
        string[] trace = [.. lines.Where(static line => line.Contains("/src/") && !line.Contains("/Engine/"))];
        if (fault.StartsWith("DISAGREE")) lines[0] = fault;
        string key = trace.Length > 0 ? trace[0] : System.Text.RegularExpressions.Regex.Replace(lines[0], @"\d+", "#");
        lock (faults)
        {
            faults[key] = faults.GetValueOrDefault(key) + 1;
            if (faults[key] > 1) return;
        }
        File.AppendAllText(Environment.GetEnvironmentVariable("WANDER_FAULTS") ?? "/tmp/wander.txt",
            $"==== {DateTime.Now:HH:mm:ss} {lines[0]}\n{string.Join('\n', trace.Take(7).Select(static line => line.Replace("/work/wt/wanderer/src/", "")))}\n  after {presses.Count}:\n    {string.Join("\n    ", presses.Where(static (press, i) => i == 0 || !press.StartsWith("wait")).TakeLast(fault.StartsWith("STUCK") ? 40 : 10))}\n");
    }

    /// <summary>A computer whose browser stays closed.</summary>
    sealed class Unconnected : IDevice
    {
        readonly DesktopDevice computer = new();

        public object? Call(DeviceFunction function, params object?[] arguments) =>
            function == DeviceFunction.OpenWebView ? true : computer.Call(function, arguments);
    }

    public void Dispose()
    {
        SDKManager.Device = new DesktopDevice();
        Log.Written -= Hear;
        stage.Dispose();
    }
}
