/*
 * Puts the stamina price of another attempt before the player: SetData reads it from the level
 * just fought, OK leaves the battle with Retry, and cancel only closes the dialog.
 */
namespace GameUI;

/// <summary>Says what another attempt will cost before the battle is left for it.</summary>
public sealed class BackToLevelTipDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Adventure/BackToLevelTipDialog";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_BackToLevelTip, [BackGroundNoClick, ITEM_NAME]);

    public Label txtStamina = null!;

    public static void Show() => UI.Dialog.ShowUI<BackToLevelTipDialog>(ThisInfo);

    public override void SetData()
    {
        if (LevelOffer.Of(Client.Game.MapInfo) is { } level) txtStamina.Text = $"× {level.Stamina.AtStart}";
    }

    public void OnClickOk()
    {
        CloseScreen();
        // Set on each OK, so that a true left from a defeat doesn't outlive a retry from another
        // menu.
        GameLevelInfoDialog.LeadsOn = UI.Dialog.CurrentMenu == UIType.Menu_Defeat;
        UI.Interface.ExitGame(UIBackType.Retry);
    }

    public void OnClickCancel() => CloseScreen();
}
