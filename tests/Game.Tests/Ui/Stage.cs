using System.Numerics;
using Engine.Tests;
using Game.Tests.Core;

namespace Game.Tests.Ui;

/// <summary>
/// The whole interface over an empty scene. With the game, all modules have their data and a new player is logged in; without it, only
/// events are carried, and there is the time.
/// </summary>
public sealed class Stage : IDisposable
{
    readonly World world;
    readonly BaseUIInfo? mainScreen;

    /// <summary>Makes it in a world of its own, or in one that is drawn.</summary>
    public Stage(World? drawn = null, bool withGame = false)
    {
        OpenContent();
        world = drawn ?? new();
        Host = new Node("Host", world.Kept).Add<Client>(c =>
        {
            c.ShowProgress = static (_, _) => { };
            if (!withGame) c.ModuleClasses = [typeof(ModEventManager), typeof(ModSystem)];
        });
        Template.Build("ui/UI");
        if (withGame) StartGame();
        else Host.Enabled = false; // no update, no login
        // Without a player there is no main screen to come back to.
        if (!withGame && BaseUIInfo.Get(UIType.Dialog_MainMenu_Main)?.ItemNames[0] == MainUI.ITEM_NAME)
            BaseUIInfo.BaseUIInfos.Remove(UIType.Dialog_MainMenu_Main, out mainScreen);
    }

    public Client Host { get; }

    /// <summary>Looks at the repository's content, once.</summary>
    public static void OpenContent() => _ = opened.Value;

    static readonly Lazy<bool> opened = new(static () =>
    {
        ComponentKinds.Add(typeof(OrvPlugin.Http.HttpManager).Assembly);
        ComponentKinds.Add(typeof(Client).Assembly);
        ComponentKinds.Add(typeof(Stage).Assembly);
        Shell.CasualGames.Join();
        GameContent.Open(Path.Combine(DrawnFrames.RepositoryRoot(), "content"),
            Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "tests"));
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "tests/Game.Tests/Ui/content"));
        RegisterScreens();
        return true;
    });

    /// <summary>Makes all screens known, as a test needs that comes first or has put others in their place.</summary>
    public static void RegisterScreens()
    {
        foreach (var screen in Screens.All) BaseUIInfo.BaseUIInfos[screen.Info.Type] = screen.Info;
    }

    public void Resize(int width, int height)
    {
        world.Get<UiSystem>().WindowSize = new Vector2(width, height);
        Run();
    }

    /// <summary>Lets some time pass, so that whatever moves has come to rest.</summary>
    public void Run(float seconds = 0.1f) => world.Run(seconds);

    void StartGame()
    {
        using var replaced = new Replaced(); // no update, no login
        replaced.Method(typeof(ModSystem), nameof(ModSystem.DeviceActive), static _ => { });
        replaced.Method(typeof(ModUpdate), nameof(ModUpdate.DoUpdate), static _ => { });
        Mistakes.Expect("Incorrect URL"); // and no realm either
        Host.SetInfoJson(Documents.NewPlayer());
        if (Host.StartUp(world) is { } fault) throw new InvalidOperationException("The game can't start", fault);
    }

    public void Dispose()
    {
        world.Dispose();
        if (mainScreen is not null) BaseUIInfo.BaseUIInfos[mainScreen.Type] = mainScreen;
    }
}
