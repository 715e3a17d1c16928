namespace GameUI;

/// <summary>Buys a chosen amount of one item for gold or gems. Its layout is the part BuyAmountWindow.</summary>
public abstract class BuyAmountDialog : DialogUI
{
    public CommonItemIcon itemIcon = null!;
    public Label txtHasAmount = null!, txtDescription = null!;
    public AmountChooser chooser = null!;
    public CostRow totalPrice = null!;

    protected abstract ItemData Item { get; }

    /// <summary>What one costs.</summary>
    protected abstract ItemAmount Price { get; }

    protected virtual string OverflowQuestion => "超出携带上限的物品将丢失，是否继续？";

    long Total => (long)chooser.Amount * Price.Amount;

    public override void SetData()
    {
        itemIcon.SetItemIconData(Item);
        txtHasAmount.Text = $"拥有 {UIData.StrColorDkGreen}{Item.NowAmount}{UIData.StrColorEnd} 件";
        txtDescription.Text = Item.GetDescription();
        chooser.SetRange(1, Item.MaxAmount, Math.Min(Item.MaxBuyAmount, Price.Payable));
    }

    // A recharge may have lain over it.
    public override void Renew() => SetData();

    public void ShowTotal() => totalPrice.SetData(Price.Data, Total);

    public void UseButton()
    {
        bool isShort = Price.Data.NowAmount < Total;
        if (isShort && Price.Data.ItemType == ItemType.Gold) GameUIInterface.ShowNoGoldTip();
        else if (isShort) GameUIInterface.ShowNoGemTip();
        else if (chooser.Amount > Item.MaxBuyAmount) NoticeTip.Show(NoticeTipData.Loss(OverflowQuestion, () => Buy(chooser.Amount)));
        else Buy(chooser.Amount);
    }

    /// <summary>Sends the purchase, and closes the dialog when it is answered.</summary>
    protected abstract void Buy(int amount);
}
