/*
 * Fills a menu of five doors, each with a feature, a note and the action that opens its screen.
 * TrialBoard hands these to TrialDoor.SetData, again on each Renew, so the notes follow the
 * current counts. The door keeps the feature and the action until Enter, which checks the lock
 * before it calls the action. A separate main screen entry leads straight to the equipment trials.
 */
namespace GameUI;

/// <summary>The ways to the three kinds of trials, the tower and the world boss, side by side.</summary>
public sealed class TrialBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Trial, [BackGroundNoClick, "UI/Dialog/Trial/TrialBoard"]);

    public TrialDoor supply = null!, equipment = null!, weapon = null!, tower = null!, worldBoss = null!;

    public static void Show() => UI.Dialog.ShowUI<TrialBoard>(ThisInfo);

    public override void SetData()
    {
        ShowTrial(supply, TrialType.Supply, TrialsSupplyBoard.Show);
        ShowTrial(equipment, TrialType.Equipment, TrialsEquipmentBoard.Show);
        ShowTrial(weapon, TrialType.Weapon, TrialsWeaponBoard.Show);
        tower.SetData(Client.ExpTower.GetFunc()!, $"已登上{Client.ExpTower.CurrentTower}层", ExpTowerMainBoard.Show);
        worldBoss.SetData(Client.WorldBoss.GetFunc()!, "人多了才压得住", WorldBossBoard.Show);
    }

    public override void Renew() => SetData();

    static void ShowTrial(TrialDoor door, TrialType type, Action open)
    {
        // Chapters closed today add nothing: with 2 and 3 wins left in two open ones and 4 in a
        // closed one, the note says 5. An open chapter without a limit adds 1.
        int left = Client.Trial.GetAllChapters(type).Sum(static chapter => chapter.TodayCanEnter ? chapter.RemainPlayTimes : 0);
        door.SetData(Client.Trial.GetFunc(type)!, $"今日还可挑战{left}次", open);
    }
}

/// <summary>One of those ways; grey while its feature is locked.</summary>
public sealed class TrialDoor : Component
{
    /// <summary>
    /// Both are null until SetData has run, so Enter must not come before it.
    /// </summary>
    SystemFunc func = null!;
    Action open = null!;

    public Label txtName = null!, txtNote = null!;
    public Picture imgPainting = null!;
    public Node goLocked = null!;

    public void SetData(SystemFunc feature, string note, Action onOpen)
    {
        func = feature;
        open = onOpen;
        txtName.Text = func.DisplayName;
        // The reason for the lock takes the place of the note whenever there is one.
        txtNote.Text = func.WhyLocked ?? note;
        imgPainting.Grey = !func.Unlocked;
        goLocked.Active = !func.Unlocked;
    }

    public void Enter()
    {
        if (FeatureDoor.IsOpen(func)) open();
    }
}

/// <summary>The main screen's short way to the trials of equipment.</summary>
public sealed class TrialEquipmentName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Trial.GetFunc(TrialType.Equipment);

    /// <summary>
    /// Needs no lock check here, since the board's own Show asks FeatureDoor first.
    /// </summary>
    public override void Show() => TrialsEquipmentBoard.Show();

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowAs(GetSystemFunc()!.DisplayName, "icons/item/helmet");
    }
}
