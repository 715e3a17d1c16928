using System.Numerics;
using Engine;
using Engine.Tests;
using GameClient;
using GameUI;

namespace Game.Tests.Ui;

/// <summary>The whole interface over an empty scene, with a host that has a few modules.</summary>
public sealed class Stage : IDisposable
{
    readonly World world;

    /// <summary>Makes it in a world of its own, or in one that is drawn.</summary>
    public Stage(World? drawn = null)
    {
        OpenContent();
        world = drawn ?? new();
        Host = new Node("Host", world.Kept).Add<Client>(c => c.ModuleNames = ["ModEventManager"]);
        Host.Enabled = false; // no update, no login
        Template.Build("ui/UI");
    }

    public Client Host { get; }

    /// <summary>Looks at the repository's content, once.</summary>
    public static void OpenContent() => _ = opened.Value;

    static readonly Lazy<bool> opened = new(static () =>
    {
        ComponentKinds.Add(typeof(OrvPlugin.Http.HttpManager).Assembly);
        ComponentKinds.Add(typeof(Client).Assembly);
        ComponentKinds.Add(typeof(Stage).Assembly);
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "tests/Game.Tests/Ui/content"));
        return true;
    });

    /// <summary>Opens something in a window of this size and writes the picture to artifacts/sheets.</summary>
    public static void Draw(int width, int height, string file, Action open, float seconds = 0.5f) => DrawnFrames.Run(() =>
    {
        OpenContent();
        string folder = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets");
        Directory.CreateDirectory(folder);
        Window.Resize(width, height);
        for (int frame = 0; frame < 2; frame++) // the new size comes into force with the second one
        {
            Window.BeginFrame();
            Window.EndFrame();
        }
        using var world = new World();
        _ = new Stage(world);
        new Node("Eye").Add<Camera>(); // clears the window
        open();
        int frames = Math.Max((int)(seconds * 60), 1);
        for (int frame = 1; frame <= frames; frame++)
        {
            world.Step(1 / 60f);
            if (frame < frames - 3) continue; // drawing takes longer than playing
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
            if (frame == frames) Window.SavePicture(Path.Combine(folder, file));
            Window.EndFrame();
        }
        return true;
    });

    public void Resize(int width, int height)
    {
        world.Get<UiSystem>().WindowSize = new Vector2(width, height);
        Run();
    }

    /// <summary>Lets some time pass, so that whatever moves has come to rest.</summary>
    public void Run(float seconds = 0.1f) => world.Run(seconds);

    public void Dispose() => world.Dispose();
}
