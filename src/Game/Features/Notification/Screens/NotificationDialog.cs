/*
 * Lets the player switch reminders: each button holds one kind, while ModNotification keeps the
 * choice and reschedules.
 */
namespace GameUI;

/// <summary>Which reminders the player wants.</summary>
public sealed class NotificationDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Option, [BackGround, "UI/Dialog/Notification/NotificationDialog"]);

    public static void Show() => UI.Dialog.ShowUI<NotificationDialog>(ThisInfo);
}

/// <summary>Switches one kind of reminder on and off.</summary>
public sealed class PushSwitchButton : Component
{
    public NotificationType type;
    public Label labSwitch = null!;
    public Node goLit = null!;

    public void Switch()
    {
        Client.Notification.ChangeStatus(type);
        // ChangeStatus returns nothing, so the button reads the stored choice again.
        OnEnable();
    }

    protected override void OnEnable()
    {
        // A kind without a reminder, such as Chat, reads as off whatever is stored.
        goLit.Active = Client.Notification.GetStatus(type);
        labSwitch.Text = goLit.Active ? "开" : "关";
    }
}
