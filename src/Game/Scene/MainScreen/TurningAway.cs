namespace GameUI;

/// <summary>
/// Whoever opens a screen while the avatar walks has changed their mind, so nothing opens by itself later. The map only shows the way, and
/// what opens without being asked for is waited for.
/// </summary>
public sealed class TurningAway : UIListener
{
    public override void Register() => WhenShown(static now =>
    {
        if (!UnaskedDialogs.AreOpening && now.Top is not (UIType.Dialog_MapBoard or UIType.Dialog_GetItem)) Client.Scene.GiveUp();
    });
}
