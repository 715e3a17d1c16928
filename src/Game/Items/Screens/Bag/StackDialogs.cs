/*
 * Lets the player pick a number of one item and then sell or open that many. StackDialog holds the
 * item and the chooser; each dialog's static Show calls SetData with its own upper bound, and its
 * button reads chooser.Amount. Selling waits for the answer before it closes, while opening boxes
 * closes first and leaves the answer to PackageBoard.Refresh.
 */
namespace GameUI;

/// <summary>Does something with a chosen number of one item from the bag. Its layout is the part StackWindow.</summary>
public abstract class StackDialog : DialogUI
{
    public CommonItemIcon itemIcon = null!;
    public Label labNowAmount = null!, labIntro = null!;
    public AmountChooser chooser = null!;

    protected ItemData Item { get; private set; } = null!;

    protected void SetData(ItemData data, int maxCount)
    {
        Item = data;
        itemIcon.SetItemIconData(data);
        (labNowAmount.Text, labIntro.Text) = (GoodsText.Owned(data.NowAmount), data.GetDescription());
        // The lower bound never exceeds the upper: a maximum of 5 gives 1 to 5, a maximum of 0
        // gives 0 to 0.
        chooser.SetRange(Math.Min(1, maxCount), maxCount);
    }
}

/// <summary>Sells some of an item for gold.</summary>
public sealed class SellDialog : StackDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Sell, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Package/SellDialog"]);

    public Label labUnitPrice = null!, labTotalPrice = null!;

    public static void Show(ItemData data) => UI.Dialog.ShowUI<SellDialog>(ThisInfo, dialog => dialog.SetData(data, data.NowAmount));

    public void ShowPrices()
    {
        labUnitPrice.Text = GoodsText.Price(Item.SellingPrice);
        // The cast comes before the product, which could otherwise overflow an int.
        labTotalPrice.Text = GoodsText.Price((long)Item.SellingPrice * chooser.Amount);
    }

    public void SellButton()
    {
        // An item whose MyInfo is null has no stack to sell and gets the same refusal as an
        // unsellable one.
        if (Item is { CanSell: true, MyInfo: { } stack }) stack.Sell(chooser.Amount, Answer);
        else TextTip.Show("该物品不可出售");
    }

    void Answer(bool isDone)
    {
        TextTip.Show(isDone ? "出售成功" : "出售失败");
        // After a failure the dialog stays open, with the chosen amount in place for another try.
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Sale_Buy);
        CloseScreen();
    }
}

/// <summary>Opens several boxes at once.</summary>
public sealed class UsePackageItemDialog : StackDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_UsePackageItem, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Package/UsePackageItemDialog"]);

    public static void Show(ItemData data, int maxCount) =>
        UI.Dialog.ShowUI<UsePackageItemDialog>(ThisInfo, dialog => dialog.SetData(data, maxCount));

    public void UseButton()
    {
        CloseScreen();
        // With MyInfo null the press does no more than close the dialog.
        Item.MyInfo?.Use(chooser.Amount, [], PackageBoard.Refresh);
    }
}
