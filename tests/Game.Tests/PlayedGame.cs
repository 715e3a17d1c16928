using System.Diagnostics;
using System.Numerics;
using App;
using Engine;
using Engine.Tests;
using GameClient;
using GameUI;
using OrvPlugin.Security;
using OrvPlugin.UI;

namespace Game.Tests;

/// <summary>
/// The whole game as it is started by players, with its own services, in the tests' window. Somebody plays it who sees what is
/// written on the screen, clicks there and types. Use it on the window's thread, inside <see cref="DrawnFrames.Run"/>.
/// </summary>
sealed class PlayedGame : IDisposable
{
    const float Frame = 1 / 60f;
    const int Patience = 30;

    readonly World world = new();
    readonly LocalGame game;
    readonly List<string> mistakes = [], logged = [];

    /// <param name="settings">What the device remembers from an earlier run.</param>
    public PlayedGame(ISettingsStore settings)
    {
        Log.Written += Note;
        PackedTables.CopyTo(Path.Combine(DataFolder.Cache, "packed"));
        game = new(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        if (!KeepsPictures) world.Get<Drawing>().Quality = Quality.Low;
        game.Open(world);
        SettingsAES.Use(settings, new byte[32]);
        Draw(static () => { });
    }

    static bool KeepsPictures => Environment.GetEnvironmentVariable("TEST_PICTURES") is { Length: > 0 };

    /// <summary>What was logged as a mistake so far.</summary>
    public string[] Mistakes { get { lock (mistakes) return [.. mistakes]; } }

    /// <summary>All that was logged so far.</summary>
    public string[] Logged { get { lock (mistakes) return [.. logged]; } }

    /// <summary>How often the player has clicked.</summary>
    public int Clicks { get; private set; }

    /// <summary>Plays on until a text is there.</summary>
    public void Read(string text) => Await(text, static _ => true);

    /// <summary>Plays on until a text that begins like this is there.</summary>
    public void ReadBeginning(string text) => Await(text, static _ => true, isWhole: false);

    /// <summary>Plays on until something is so.</summary>
    public void Until(Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); Play()) Assert.True(watch.Elapsed.TotalSeconds < Patience, "Waited in vain");
    }

    /// <summary>Clicks where a text stands, once it has come to rest and nothing lies over it.</summary>
    public void Click(string text)
    {
        var input = world.Get<Input>();
        var place = Vector2.Zero;
        input.FeedPointer(Await(text, label => place == (place = label.Node.Rect!.OnScreen.Center) && IsOnTop(label)).Node.Rect!.OnScreen.Center);
        Play();
        input.Feed(PointerButton.Left, true);
        Play();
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
            Window.Resize(width, height);
            for (int frame = 0; frame < 3; frame++, Play()) Draw(static () => { });
            Draw(() => Window.SavePicture(Path.Combine(folder, $"road-{name}-{width}.png")));
        }
    }

    public void Dispose()
    {
        world.Dispose();
        game.Dispose();
        Log.Written -= Note;
    }

    void Play()
    {
        world.Step(Frame);
        Thread.Sleep(1); // the services need their time as well
    }

    Label Await(string text, Func<Label, bool> isReady, bool isWhole = true)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < Patience; Play())
            if (Find(text, isWhole) is { } found && isReady(found)) return found;
        Assert.Fail($"Nowhere reads \"{text}\", but: {string.Join(" | ", Labels().Select(static l => l.Text))}\n{string.Join("\n", Mistakes)}");
        return null;
    }

    Label? Find(string text, bool isWhole) => Labels().LastOrDefault(label => isWhole ? label.Text == text : label.Text.StartsWith(text, StringComparison.Ordinal));

    bool IsOnTop(Label label)
    {
        var uppermost = world.Get<UiSystem>().VisualAt(label.Node.Rect!.OnScreen.Center)?.Node;
        return uppermost is not null && (uppermost.Path.StartsWith(label.Node.Path) || label.Node.Path.StartsWith(uppermost.Path));
    }

    void Draw(Action whileDrawn)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        whileDrawn();
        Window.EndFrame();
    }

    IEnumerable<Label> Labels()
    {
        var all = new List<Label>();
        world.Scene.GetAllBelow(all);
        world.Kept.GetAllBelow(all);
        return all.Where(static label => label.IsWorking);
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
