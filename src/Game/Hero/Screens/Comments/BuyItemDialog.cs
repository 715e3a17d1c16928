namespace GameUI;

/// <summary>Buys cards for votes.</summary>
public sealed class BuyItemDialog : BuyAmountDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_BugItem, [BackGround, "UI/Dialog/Common/BuyItemDialog"]) { IsOnCloseClear = true };

    BagItemInfo info = null!;
    Action? onComfirm;

    protected override ItemData Item => info.Data;
    protected override ItemAmount Price => info.Data.ConsumeData!;

    /// <summary>Calls back when a purchase was answered, whatever the answer, and the dialog has closed.</summary>
    public static void Show(BagItemInfo info, Action? onDone) =>
        UI.Dialog.ShowUI<BuyItemDialog>(ThisInfo, dialog =>
        {
            dialog.info = info;
            dialog.onComfirm = onDone;
        });

    protected override void Buy(int amount) => Client.HeroComment.BuyCard(amount, info, _ =>
    {
        CloseScreen();
        onComfirm?.Invoke();
    });
}
