/*
 * Opens a chosen number of boxes of one kind, up to the maximum that the caller sets, and lets
 * PackageBoard.Refresh handle the answer.
 */
namespace GameUI;

/// <summary>Opens several boxes at once.</summary>
public sealed class UsePackageItemDialog : StackDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_UsePackageItem, [BackGround, "UI/Dialog/Package/UsePackageItemDialog"]);

    public static void Show(ItemData data, int maxCount) =>
        UI.Dialog.ShowUI<UsePackageItemDialog>(ThisInfo, dialog => dialog.SetData(data, maxCount));

    public void UseButton()
    {
        CloseScreen();
        // Without a stack nothing is used.
        Item.MyInfo?.Use(chooser.Amount, [], PackageBoard.Refresh);
    }
}
