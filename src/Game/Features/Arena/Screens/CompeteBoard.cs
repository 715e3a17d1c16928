/*
 * Leads from one board to the contests between players. Each CompeteGate finds its SystemFunc by
 * the feature string, shows itself open or locked when enabled, and runs the action it is given
 * only if FeatureDoor lets the player through. The board hands the gates the Show methods of the
 * contests and renews the season text and glory's dot each second.
 */
using Game;

namespace GameUI;

/// <summary>The way into all contests against other players.</summary>
public sealed class CompeteBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Compete, [BackGroundNoClick, "UI/Dialog/Glory/CompeteBoard"]);

    public Label labTitle = null!;

    /// <summary>The season of the pinnacle arena.</summary>
    public Label txtTime = null!;

    public CompeteGate arena = null!, pinnacleArena = null!, glory = null!, conquest = null!;

    public static SystemFunc GetFunc() => Client.FuncMgr.GetFunc("PVP")!;

    public static void Show() => UI.Dialog.ShowUI<CompeteBoard>(ThisInfo);

    public override void SetData()
    {
        labTitle.Text = GetFunc().DisplayName;
        // No callback is passed, as the timer in OnCreate writes the season from the module each
        // second.
        if (Client.PinnacleArena.GetFunc().Unlocked) Client.PinnacleArena.GetState(null);
    }

    public void ShowArena() => arena.Enter(ArenaBoard.Show);
    public void ShowGlory() => glory.Enter(GloryBoard.Show);
    public void ShowPinnacleArena() => pinnacleArena.Enter(PinnacleArenaBoard.Show);
    public void ShowConquest() => conquest.Enter(ConquestBoard.Show);

    protected override void OnCreate() => this.EachSecond(() =>
    {
        // Blank unless the season's number is above 0 and the feature is unlocked.
        txtTime.Text = Client.PinnacleArena is { SeasonID: > 0 } pinnacle && pinnacle.GetFunc() is { Unlocked: true } feature
            ? $"{feature.DisplayName}：{PinnacleArenaBoard.SeasonText}" : "";
        glory.dot.Active = Client.Glory.IsChestWaiting;
    });
}

/// <summary>One contest on that board: grey and dark until it opens.</summary>
public sealed class CompeteGate : Component
{
    /// <summary>Its row in "SystemFunc".</summary>
    public string feature = "";

    public Picture painting = null!;
    public Label labName = null!, labLocked = null!;
    public Node effect = null!, dot = null!;

    /// <summary>
    /// Looked up on each use, so the unlock state is current; the feature string must name an
    /// existing row.
    /// </summary>
    SystemFunc Func => Client.FuncMgr.GetFunc(feature)!;

    public void Enter(Action open)
    {
        if (FeatureDoor.IsOpen(Func)) open();
    }

    protected override void OnEnable()
    {
        // The look is taken only on enabling: a feature that unlocks while the gate is shown
        // brightens it at the next one, though Enter checks anew.
        labName.Text = Func.DisplayName;
        labLocked.Text = Func.Description;
        effect.Active = Func.Unlocked;
        labLocked.Node.Parent!.Active = !Func.Unlocked;
        painting.SetGrey(!Func.Unlocked);
    }
}

/// <summary>Walks the player to the keeper of the contests.</summary>
public sealed class PVPName : WatchedEntry
{
    protected override bool IsWaiting => Client.Glory.IsChestWaiting;

    public override SystemFunc? GetSystemFunc() => CompeteBoard.GetFunc();
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.PVP);
}
