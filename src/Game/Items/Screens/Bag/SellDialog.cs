/*
 * Sells a chosen number of one item, with everything the player holds as the upper bound.
 * SellButton first asks for consent if the item is in demand; both ways end in the local Sell, and
 * Answer closes the dialog only on success.
 */
namespace GameUI;

/// <summary>Sells some of an item for gold.</summary>
public sealed class SellDialog : StackDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Sell, [BackGround, "UI/Dialog/Package/SellDialog"]);

    public Label labUnitPrice = null!, labTotalPrice = null!;

    public static void Show(ItemData data) => UI.Dialog.ShowUI<SellDialog>(ThisInfo, dialog => dialog.SetData(data, data.NowAmount));

    public void ShowPrices()
    {
        labUnitPrice.Text = GoodsText.Price(Item.SellingPrice);
        // Widened before multiplying: 50,000 pieces at 50,000 make 2,500,000,000, more than an int
        // holds.
        labTotalPrice.Text = GoodsText.Price((long)Item.SellingPrice * chooser.Amount);
    }

    public void SellButton()
    {
        if (Item is not { CanSell: true, MyInfo: { } stack }) TextTip.Show("该物品不可出售");
        else if (Item.IsInDemand()) NoticeTip.Show(NoticeTipData.Loss("还有英雄的元神等着它，是否仍要出售？", Sell, "出售"));
        else Sell();

        // The amount is read when this runs, which is after the consent if one was asked for.
        void Sell() => stack.Sell(chooser.Amount, Answer);
    }

    void Answer(bool isDone)
    {
        if (!isDone)
        {
            TextTip.ShowFailed("出售失败");
            return;
        }
        TextTip.Show("出售成功");
        AudioController.Instance?.SetAudio(AudioName.Audio_Sale_Buy);
        CloseScreen();
    }
}
