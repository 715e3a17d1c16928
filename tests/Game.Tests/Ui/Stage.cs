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
