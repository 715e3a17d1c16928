using System.Diagnostics;
using System.Numerics;

namespace Game.Tests.Wander;

/// <summary>
/// Presses whatever can be pressed, at random: in the city, on all screens, in battles and in casual games. Now and then the line is cut,
/// another window signs in, or days pass. With the same seed it does the same things again.
/// </summary>
sealed class Wanderer : IDisposable
{
    const int PressesOfAWalk = 15, WalksBetweenComparisons = 70, EscapesHome = 90;

    static readonly TimeSpan pause = TimeSpan.FromSeconds(1);
    static readonly string[] writings = ["1", "99999", "西行", "<b>x", " "];
    static readonly Key[] keys = [Key.Enter, Key.Space, Key.Tab, Key.Backspace, Key.Left, Key.Right, Key.Up, Key.Down, Key.Q, Key.W, Key.E];

    // Where Escape only asks or pauses, these lead out.
    static readonly string[] exits =
        ["退出", "返回", "离开", "认输", "放弃战斗", "收手下塔", "返回主城", "结束本局", "暂回大厅", "返回大厅", "跳过", "确定", "确认", "知道了"];

    readonly Random random;
    readonly Diary diary = new();
    readonly WanderedGame game;
    readonly Places places;
    readonly List<Size> sizes = [];
    readonly MemoryCurve? memory;
    long lastPress;

    public Wanderer(Walk walk, World? drawn = null)
    {
        random = new(walk.Seed);
        places = new(random);
        try { game = new(walk, random, drawn) { OnRefused = request => diary.Note("refused", request) }; }
        catch
        {
            diary.Dispose();
            throw;
        }
        if (drawn is not null) memory = new(diary);
    }

    /// <summary>What has gone wrong, each fault with the last presses before it; empty if all is well.</summary>
    public string Faults => diary.Faults;

    public string Report => $"{diary.Tally}; {places.Visited} of {places.Count} places\n{string.Join('\n', sizes)}";

    /// <summary>Does so many things, goes home, and compares the game with the realm.</summary>
    public void Wander(int presses)
    {
        for (int i = 1; i <= presses; i++)
        {
            if (WanderedGame.IsSignedOut) Do("sign in", game.SignIn);
            DoSomething();
            if (i % PressesOfAWalk != 0) continue;
            if (GameManager.ins is not null && random.Next(3) > 0) Do("fight on", () => game.Run(40));
            else BeginWalk();
            if (i % (PressesOfAWalk * WalksBetweenComparisons) == 0) Compare();
        }
        Compare();
        CheckGrowth();
    }

    public void Dispose()
    {
        memory?.Dispose();
        game.Dispose();
        diary.Dispose();
    }

    void DoSomething()
    {
        switch (random.Next(1000))
        {
            case < 2: Do("cut the line", CutTheLine); break;
            case < 4: Do("sleep", Sleep); break;
            case < 5: Do("sign out", game.SignOut); break;
            case < 15: Do("key", () => game.Strike(Any(keys))); break;
            case < 40: Do("escape", () => game.Strike(Key.Escape)); break;
            case < 80: Do("tap", () => game.Press(AnyPlace())); break;
            case < 130: Do("watch", () => game.Run(random.Next(1, 5))); break;
            default: PressSomething(); break;
        }
    }

    void PressSomething()
    {
        if (places.Choose(Places.InReach()) is { } node) Press(node);
        else Do("wait", () => game.Run(0.5f));
    }

    void Press(Node node)
    {
        places.Visit(node);
        var place = node.Rect!.OnScreen.Center;
        string what = $"{node.Path} {Places.WordsOn(node)}";
        switch (random.Next(100))
        {
            case < 60 when node.Get<TextField>() is not null: Do("write", () => Write(place, Any(writings)), what); break;
            case < 4: Do("hold", () => game.Press(place, 0.8f), what); break;
            case < 8: Do("drag", () => game.Drag(place, AnyPlace()), what); break;
            case < 10: Do("turn the wheel", () => Turn(place), what); break;
            default: Do("click", () => game.Press(place), what); break;
        }
    }

    /// <summary>Goes home, and from there to where the wanderer has hardly been.</summary>
    void BeginWalk()
    {
        GoHome();
        places.BeginAnew();
        foreach (string name in places.WayToSomethingNew())
        {
            if (places.Find(name) is null) game.Run(0.5f);
            if (places.Find(name) is { } next) Press(next);
        }
    }

    /// <summary>Escape leads back from everywhere, but for a question or a battle's end that wants its answer.</summary>
    void GoHome()
    {
        for (int i = 0; i < EscapesHome && !WanderedGame.IsHome; i++)
        {
            if (WanderedGame.IsSignedOut) Do("sign in", game.SignIn);
            else if (i % 5 > 2 && Places.InReach().Find(IsExit) is { } exit)
                Do("leave", () => game.Press(exit.Rect!.OnScreen.Center), exit.Path);
            else Do("escape", () => game.Strike(Key.Escape));
            if (i % 10 == 9) game.Run(3);
        }
        if (WanderedGame.IsHome) return;
        string inReach = string.Join(" | ", Places.InReach().Select(static node => $"{node.Path} {Places.WordsOn(node)}"));
        diary.NoteFault($"There is no way home from {UI.Interface.CurrentScene}, {UI.Dialog.CurrentStack}; in reach are {inReach}");
        Do("sign out", game.SignOut);
        Do("sign in", game.SignIn);
    }

    void Compare()
    {
        GoHome();
        Do("compare", () =>
        {
            if (game.Compare(Note) is { Length: > 0 } differences) diary.NoteFault(differences);
        });
    }

    void Note(Size size)
    {
        sizes.Add(size);
        Console.Error.WriteLine($"[Wanderer] login {sizes.Count}: {size}");
    }

    // Caches fill up in the first half of a long walk; whatever goes on growing does so without end.
    void CheckGrowth()
    {
        var (first, middle, last) = (sizes[0], sizes[sizes.Count / 2], sizes[^1]);
        if (last.Listeners > first.Listeners || last.Managed > middle.Managed * 1.3 + 20)
            diary.NoteFault($"It grows: {first} / {middle} / {last}");
    }

    void Do(string kind, Action action, string what = "")
    {
        if (memory is not null) AwaitPlayer();
        diary.Note(kind, $"{what} [{UI.Dialog.CurrentStack}]");
        try { action(); }
        catch (Exception fault) { diary.NoteFault($"{fault}"); }
    }

    // No player presses more than once a second. The game keeps for some minutes what may be wanted again, which would otherwise be many
    // times as much.
    void AwaitPlayer()
    {
        var rest = pause - Stopwatch.GetElapsedTime(lastPress);
        if (rest > TimeSpan.Zero) Thread.Sleep(rest);
        lastPress = Stopwatch.GetTimestamp();
    }

    // Nobody presses anything in the very second in which a day turns.
    void Sleep()
    {
        game.Clock.Time += TimeSpan.FromHours(random.Next(1, 30));
        game.NoticeTime();
    }

    // Something is pressed right before, so that a request may be under way.
    void CutTheLine()
    {
        if (places.Choose(Places.InReach()) is { } node)
        {
            var input = World.Current.Get<Input>();
            input.FeedPointer(node.Rect!.OnScreen.Center);
            input.Feed(PointerButton.Left, true);
            World.Current.Step(0);
            input.Feed(PointerButton.Left, false);
            World.Current.Step(0);
        }
        game.CutTheLine();
    }

    void Write(Vector2 place, string text)
    {
        game.Press(place);
        World.Current.Get<Input>().FeedText(text);
        game.Run(0);
    }

    void Turn(Vector2 place)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(place);
        input.FeedWheel(new(0, random.Next(-5, 6)));
        game.Run(0.2f);
    }

    static bool IsExit(Node node) =>
        exits.Contains(Places.WordsOn(node)) || node.Path.EndsWith("NoticeTip/Board/Buttons/Ok", StringComparison.Ordinal);

    T Any<T>(T[] all) => all[random.Next(all.Length)];
    Vector2 AnyPlace() => new Vector2(random.NextSingle(), random.NextSingle()) * World.Current.Get<UiSystem>().WindowSize;
}
