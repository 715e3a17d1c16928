namespace GameUI;

/// <summary>
/// Whoever opens a screen while the avatar walks has changed their mind, so it stops there, and nothing opens by itself later. The map and
/// descriptions only show something, and what opens without being asked for is waited for.
/// </summary>
public sealed class TurningAway : UIListener
{
    static readonly UIType[] gains = [UIType.Dialog_GetItem, UIType.Dialog_GetHeroBoard, UIType.Dialog_GetMount];

    public override void Register() => WhenShown(static now =>
    {
        if (UnaskedDialogs.AreOpening || now.Top == UIType.Dialog_MapBoard || gains.Contains(now.Top)) return;
        if (UI.Dialog.CurrentScreen is HeldTipDialog) return;
        Client.Scene.StandStill();
    });
}
