/*
 * Ties the clock toggle to BattleHour.IsWanted, which is read when the dialog is filled and
 * written when the toggle reports a change, and opens the dialogs for reminders and crowd.
 */
namespace GameUI;

/// <summary>How loud the game is, and how much it shows.</summary>
public sealed class SettingsDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Settings, [BackGround, "UI/Dialog/Player/SettingsDialog"]);

    public Toggle clock = null!;

    public static void Show() => UI.Dialog.ShowUI<SettingsDialog>(ThisInfo);

    public override void SetData() => clock.On = BattleHour.IsWanted;

    public void ShowClock(bool isOn) => BattleHour.IsWanted = isOn;
    public void ShowReminders() => NotificationDialog.Show();
    public void ShowCrowd() => SameScreenTip.Show(true);
}
