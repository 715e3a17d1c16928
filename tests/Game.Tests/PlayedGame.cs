using System.Numerics;
using App;
using Engine.Tests;
using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>
/// The whole game as it is started by players, with its own services, in the tests' window. Somebody plays it who sees what is
/// written on the screen, clicks there and types. Use it on the window's thread, inside <see cref="DrawnFrames.Run"/>.
/// </summary>
sealed class PlayedGame : IDisposable
{
    static readonly float Frame = FrameLength.Of(1 / 60f);
    const int Patience = 40_000; // frames

    readonly World world = new();
    readonly LocalGame game;
    readonly List<string> mistakes = [], logged = [];

    /// <param name="settings">What the device remembers from an earlier run.</param>
    /// <param name="content">The folder that the game is made of; without one, the shipped content.</param>
    public PlayedGame(ISettingsStore settings, string? testFight = null, string? content = null)
    {
        Log.Written += Note;
        Tidying.IsOn = true; // as players have it
        PackedTables.CopyTo(Path.Combine(DataFolder.Cache, "packed"));
        game = new(content ?? DataFolder.Content, TestServices.Adapt) { TestFight = testFight };
        if (!KeepsPictures) world.Get<Drawing>().Quality = Quality.Low;
        SameFrames.Hold(world, Luck.Of(), () => game.Services);
        game.Open(world);
        SettingsAES.Use(settings, new byte[32]);
        MainMenuPlayerManager.MaxShowCount = 0; // or somebody might stroll under a click
        TopMidButton.StaysOut = true; // so that every entry is within reach
        world.Get<UiSystem>().WindowSize = Window.Size;
    }

    /// <summary>Plays on a new computer, from the moment when somebody has signed in and arrived.</summary>
    public static void Play(Account account, Action<PlayedGame> play) => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play();
        game.Enter(account);
        play(game);
        return true;
    });

    /// <summary>Signs somebody in and stays until they have arrived.</summary>
    public void Enter(Account account)
    {
        Read("注册账号");
        Client.Login.Register(account == Account.Tester ? "tester" : "Wukong", "sesame1");
        Click("进入游戏");
        Until(static () => Client.IsInited && !LoadingBar.IsShowing);
        Run(0.1f);
        HearTheNews();
    }

    // Whatever has begun before a login is told within its first second. In the frame of a press it would take the place of the answer.
    void HearTheNews()
    {
        bool isTold = false;
        Client.Timer.AddTimer(0, () => isTold = true); // they all have their turn in one frame
        Until(() => isTold);
    }

    static bool KeepsPictures => Environment.GetEnvironmentVariable("TEST_PICTURES") is { Length: > 0 };

    /// <summary>What was logged as a mistake so far.</summary>
    public string[] Mistakes { get { lock (mistakes) return [.. mistakes]; } }

    /// <summary>All that was logged so far.</summary>
    public string[] Logged { get { lock (mistakes) return [.. logged]; } }

    /// <summary>All that can be read on the screen.</summary>
    public IEnumerable<string> Texts => Labels().Select(static label => label.Text);

    /// <summary>Whether the player holds a game pad: what others press on the keyboard, they press there.</summary>
    public bool HasPad { get; set; }

    /// <summary>How often the player has clicked.</summary>
    public int Clicks { get; private set; }

    /// <summary>Plays on until a text is there.</summary>
    public void Read(string text) => Await($"Nowhere reads \"{text}\"", () => Labels().Any(label => label.Text == text));

    /// <summary>Plays on until a text that begins like this is there.</summary>
    public void ReadBeginning(string text) =>
        Await($"Nothing begins with \"{text}\"", () => Labels().Any(label => label.Text.StartsWith(text, StringComparison.Ordinal)));

    /// <summary>Plays on until something is so.</summary>
    public void Until(Func<bool> isSo) => Await("Waited in vain", isSo);

    /// <summary>Lets time pass; it stands still while a request is under way.</summary>
    public void Run(float seconds)
    {
        for (float time = 0; time < seconds; time += Frame)
        {
            world.Step(Frame);
            SignedInStage.AwaitReplies();
        }
    }

    /// <summary>Presses a key, such as Escape, and lets it go.</summary>
    public void Press(Key key)
    {
        StaleScreens.Check(Run);
        Hold(key, true);
        Run(0.1f);
        Hold(key, false);
        Run(0.5f);
    }

    void Hold(Key key, bool down)
    {
        if (!HasPad) world.Get<Input>().Feed(key, down);
        else world.Get<Input>().Feed(key switch
        {
            Key.Enter => PadButton.FaceDown, Key.Escape => PadButton.FaceRight, _ => Enum.Parse<PadButton>($"{key}"),
        }, down);
    }

    /// <summary>Clicks where a text stands, once it has come to rest and nothing lies over it.</summary>
    public void Click(string text)
    {
        StaleScreens.Check(Run);
        ClickAt(AwaitReach($"Nowhere reads \"{text}\"", () =>
            Labels().Where(label => label.Text == text).Reverse().Select(static label => label.Node)));
    }

    /// <summary>
    /// Clicks on what has no text, by its name in the layout or the end of its path: "Rewards/Chest". In a list it is scrolled to.
    /// </summary>
    public void ClickOn(string name)
    {
        StaleScreens.Check(Run);
        ClickAt(AwaitReach($"Nothing is named \"{name}\"", () =>
        {
            var named = Working<UiRect>().Where(rect => rect.Node.Path.EndsWith($"/{name}", StringComparison.Ordinal)).ToList();
            if (named is [var first, ..]) first.Node.GetAbove<ScrollView>()?.Show(first);
            return named.Select(static rect => rect.Node);
        }));
    }

    /// <summary>Clicks at a place of the window.</summary>
    public void ClickAt(Vector2 place)
    {
        var input = world.Get<Input>();
        input.FeedPointer(place);
        Play();
        input.Feed(PointerButton.Left, true);
        Play();
        input.Feed(PointerButton.Left, false);
        Play();
        Clicks++;
    }

    /// <summary>Clicks so quickly, or on so slow a computer, that it all falls into one frame.</summary>
    public void TapAt(Vector2 place)
    {
        var input = world.Get<Input>();
        input.FeedPointer(place);
        Play();
        input.Feed(PointerButton.Left, true);
        input.Feed(PointerButton.Left, false);
        Play();
        Clicks++;
    }

    /// <summary>Clicks into the field with this hint and types.</summary>
    public void Write(string hint, string text)
    {
        Click(hint);
        world.Get<Input>().FeedText(text);
        Play();
    }

    /// <summary>Draws what can be seen now; with ./test --draw, in windows of three shapes to artifacts/sheets.</summary>
    public void Draw(string name)
    {
        if (!KeepsPictures)
        {
            Draw(static () => { });
            return;
        }
        for (int i = 0; i < 40; i++) Play(); // whatever moves has come to rest
        string folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets")).FullName;
        foreach (var (width, height) in new[] { (2400, 1080), (1024, 768), (1280, 720) })
        {
            DrawnFrames.Resize(new(width, height));
            for (int frame = 0; frame < 14; frame++, Play()) Draw(static () => { }); // until all is painted anew for this size
            Draw(() => Window.SavePicture(Path.Combine(folder, $"road-{name}-{width}.png")));
        }
    }

    /// <summary>Keeps a picture of the window as it is, with ./test --draw; else it takes no time.</summary>
    public void DrawOnce(string name)
    {
        if (!KeepsPictures) return;
        Run(1.2f);
        for (int frame = 0; frame < 8; frame++, Play()) Draw(static () => { });
        string folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets")).FullName;
        Draw(() => Window.SavePicture(Path.Combine(folder, $"{name}.png")));
    }

    public void Dispose()
    {
        StaleScreens.Check(Run);
        LocalGame.Close(world);
        world.Dispose();
        game.Dispose();
        Log.Written -= Note;
    }

    void Play()
    {
        world.Step(Frame);
        if (RealThreads.AreHeld) Thread.Sleep(1); // or thousands of frames would pass before the services are there
    }

    void Await(string failure, Func<bool> isSo)
    {
        for (int frames = 0; !isSo(); frames++, Play())
            if (frames > Patience)
                Assert.Fail($"{failure}; there is: {string.Join(" | ", Texts)}");
    }

    /// <summary>The middle of the first of these that nothing lies over, once it has come to rest.</summary>
    Vector2 AwaitReach(string failure, Func<IEnumerable<Node>> candidates)
    {
        Vector2? place = null;
        Await($"{failure}, or something lies over it", () =>
        {
            var before = place;
            place = candidates().FirstOrDefault(IsOnTop)?.Rect!.OnScreen.Center;
            return place is not null && place == before;
        });
        return place!.Value;
    }

    bool IsOnTop(Node node)
    {
        var uppermost = node.Rect is { } rect ? world.Get<UiSystem>().VisualAt(rect.OnScreen.Center)?.Node : null;
        return uppermost is not null && (uppermost.Path.StartsWith(node.Path) || node.Path.StartsWith(uppermost.Path));
    }

    void Draw(Action whileDrawn)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        whileDrawn();
        Window.EndFrame();
    }

    IEnumerable<Label> Labels() => Working<Label>();

    IEnumerable<T> Working<T>() where T : Component
    {
        var all = new List<T>();
        world.Scene.GetAllBelow(all);
        world.Kept.GetAllBelow(all);
        return all.Where(static component => component.IsWorking);
    }

    void Note(LogLevel level, string line)
    {
        lock (mistakes)
        {
            logged.Add(line);
            if (level != LogLevel.Info) mistakes.Add(line);
        }
    }
}
