/*
 * Provides small screens that record their life cycle, and a scene in which they replace the
 * game's own for the length of a test. RecordedScene writes their layouts to a temporary folder,
 * registers their infos and builds the stage; tests derived from it open screens and then read
 * RecordedScreen.Steps. Screens and the listener for entered screens add to that one static list,
 * so it holds their steps in the order in which they happened. Dispose has to run, or the replaced
 * infos would stay for later tests.
 */
namespace Game.Tests.Ui;

/// <summary>Screens that write down what happens to them.</summary>
public abstract class RecordedScreen : DialogUI
{
    /// <summary>
    /// Shared by all recorded screens and emptied by the constructor of RecordedScene. An entry
    /// reads like "Shop.Show".
    /// </summary>
    public static readonly List<string> Steps = [];

    void Note(string step) => Steps.Add($"{GetType().Name}.{step}");

    /// <summary>
    /// The step is noted before the base does its work, so steps that this work causes on other
    /// screens come later in the list.
    /// </summary>
    public override void ShowUI() { Note("Show"); base.ShowUI(); }
    public override void HideUI() { Note("Hide"); base.HideUI(); }
    public override void PauseUI() { Note("Pause"); base.PauseUI(); }
    public override void ResumeUI() { Note("Resume"); base.ResumeUI(); }
    /// <summary>
    /// Renew and SetData only take notes; the base isn't called.
    /// </summary>
    public override void Renew() => Note("Renew");
    public override void SetData() => Note("SetData");
}

public sealed class Home : RecordedScreen
{
    public static readonly BaseUIInfo Info1 = new(UIType.Dialog_MainMenu_Main, ["ui/test/Home"]) { SortIndex = 0 };
}

public sealed class Shop : RecordedScreen
{
    /// <summary>
    /// The last part of each path must match a .tree file that RecordedScene writes, so a new
    /// screen needs its name there and its info in the list.
    /// </summary>
    public static readonly BaseUIInfo Info1 = new(UIType.Menu_Store, ["ui/test/Back", "ui/test/Shop"]) { SortIndex = 0 };
}

public sealed class Goods : RecordedScreen
{
    public static readonly BaseUIInfo Info1 = new(UIType.Dialog_Sell, ["ui/test/Back", "ui/test/Goods"]);
}

public sealed class Rules : RecordedScreen
{
    /// <summary>
    /// Cleared on closing but without a SortIndex, whereas Hall sets both.
    /// </summary>
    public static readonly BaseUIInfo Info1 = new(UIType.Dialog_ArenaRule, ["ui/test/Back", "ui/test/Rules"]) { IsOnCloseClear = true };
}

public sealed class Hall : RecordedScreen
{
    public static readonly BaseUIInfo Info1 = new(UIType.Menu_Friend, ["ui/test/Back", "ui/test/Hall"])
    {
        SortIndex = 0, IsOnCloseClear = true,
    };
}

public sealed class Letter : RecordedScreen
{
    public static readonly BaseUIInfo Info1 = new(UIType.Dialog_Mail, ["ui/test/Letter"]);
}

public sealed class Chosen : RecordedScreen
{
    public static readonly BaseUIInfo Info1 = new(UIType.Dialog_Equipment, ["ui/test/Chosen"]) { IsChangeStack = true };
}

public sealed class Toast : TipUI
{
    public static readonly BaseUIInfo Info1 = new(UIType.Tip_Text, ["ui/test/Toast"]);
}

public sealed class Login : LoadUI
{
    public static readonly BaseUIInfo Info1 = new(UIType.Load_Login, ["ui/test/Back", "ui/test/Login"]);
}

public sealed class Register : LoadUI
{
    public static readonly BaseUIInfo Info1 = new(UIType.Load_Register, ["ui/test/Back", "ui/test/Register"]);
}

/// <summary>The interface with these screens, whose layouts hold next to nothing; events are written down as well.</summary>
public abstract class RecordedScene : IDisposable
{
    /// <summary>
    /// Both registering and removing go through this list.
    /// </summary>
    static readonly BaseUIInfo[] infos =
    [
        Home.Info1, Shop.Info1, Goods.Info1, Rules.Info1, Hall.Info1, Letter.Info1, Chosen.Info1, Toast.Info1, Login.Info1, Register.Info1,
    ];
    readonly string folder = Directory.CreateTempSubdirectory("screens").FullName;
    protected readonly Stage Stage;

    protected RecordedScene()
    {
        Stage.OpenContent();
        foreach (var info in infos)
            BaseUIInfo.BaseUIInfos[info.Type] = info; // for the time of the test they take the place of the game's own
        Directory.CreateDirectory($"{folder}/ui/test");
        foreach (string name in new[] { "Home", "Shop", "Goods", "Rules", "Hall", "Letter", "Chosen", "Toast", "Login", "Register" })
            File.WriteAllText($"{folder}/ui/test/{name}.tree", $"{name}\n  CloseButton");
        File.WriteAllText($"{folder}/ui/test/Back.tree", "Picture\n  + DialogCloseButton");
        Directory.CreateDirectory($"{folder}/scenes");
        foreach (string name in new[] { "Valley", UISceneName.SCENE_MENU3D_DAY })
            File.WriteAllText($"{folder}/scenes/{name}.tree", "Node Ground");
        // The folder is filled before it is added, and added before the stage is built.
        Resources.AddFolder(folder);
        Stage = new();
        // Drops the first three characters of the event's name, then adds the screen, separated by
        // a space.
        Client.EventMgr.AddListener((ScreenEntered entered) =>
            RecordedScreen.Steps.Add($"{entered.What.ToString()[3..]} {entered.Screen}"));
        // Comes last, so that steps from building the stage don't count for the test.
        RecordedScreen.Steps.Clear();
    }

    public void Dispose()
    {
        Stage.Dispose();
        // The test infos leave first, then the screens are registered again, which fills the
        // places they had taken.
        foreach (var info in infos) BaseUIInfo.BaseUIInfos.Remove(info.Type);
        Stage.RegisterScreens();
        Directory.Delete(folder, true);
        // The resources are refreshed only once the folder is gone, so that its files aren't found
        // again.
        Resources.Refresh();
        GC.SuppressFinalize(this);
    }
}
