/*
 * Offers the two packages of the paid track. SetData fills both columns from the season's PayData
 * and runs again on GodOrderRefresh and after a purchase. A click goes through Buy to BuyGodOrder
 * of the module, and PayCallBack shows the result.
 */
namespace GameUI;

/// <summary>Sells the paid track in one of two packages.</summary>
public sealed class GodOrderPayDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GodOrderPay, [BackGround, "UI/Dialog/GodOrder/GodOrderPayDialog"]);

    public GodOrderPayContent CommomContent = null!, AdvanceContent = null!;
    public CommonItemIcon RewardIcon = null!;
    public Label promise = null!;

    static ModGodOrder Order => Client.GodOrder;

    public static void Show() => UI.Dialog.ShowUI<GodOrderPayDialog>(ThisInfo);

    public override void SetData()
    {
        var offer = Order.Season.PayData;
        RewardIcon.SetItemIconData(Order.Showcase?.Data, Order.Showcase?.Amount);
        // KnownShowcase is set while the player has the hero but hasn't taken that paid reward;
        // the promise then names the soul stones that come instead.
        string prize = Order.KnownShowcase is { } known ? $"{known.Name}已在队里，换成精魄x{known.SoulStoneConvert}" : "本季神将入队";
        promise.Text = $"金令20级，{prize}";
        // Both packages share AdvanceRewardList; the empty list says that this one adds nothing.
        CommomContent.SetData(offer.AdvanceRewardList, [], offer.CommonPrice);
        AdvanceContent.SetData(offer.AdvanceRewardList, offer.AdvanceTxtRewadList, offer.AdvancePrice);
    }

    public void OnCommonClick() => Buy(GodOrderPayState.COMMONPAY, Order.Season.PayData.CommonPrice);
    public void OnAdvanceClick() => Buy(GodOrderPayState.ADVANCEPAY, Order.Season.PayData.AdvancePrice);

    protected override void OnCreate() => this.Hear(SetData, EventEnum.GodOrderRefresh);

    void Buy(GodOrderPayState package, int price)
    {
        // Either package sets IsBought and so rules out the other. The module would refuse too,
        // but without telling the player why.
        if (Order.IsBought) TextTip.Show("每个赛季只能购买一个礼包");
        else Order.BuyGodOrder(package, price, PayCallBack);
    }

    void PayCallBack(bool isDone, List<RewardItemInfo> rewards)
    {
        if (!isDone) return;
        TextTip.ShowBought("购买成功！");
        // The dialog may have been closed while the answer was under way; the rewards are shown
        // even then.
        if (!IsDestroyed) SetData();
        if (rewards.Count > 0) GetItemDialog.ShowBought("封神令", rewards);
    }
}

/// <summary>A package: what both give, what this one adds, and its price.</summary>
public sealed class GodOrderPayContent : Component
{
    public List<RewardListItem> commonRewardList = [], advanceRewardList = [];
    public Label txtPrice = null!;
    public Button button = null!;

    public void SetData(List<ItemAmount> common, List<ItemAmount> extra, int price)
    {
        commonRewardList.ShowEach(common, static (slot, reward) => slot.OnSetItemData(0, reward));
        advanceRewardList.ShowEach(extra, static (slot, reward) => slot.OnSetItemData(0, reward));
        txtPrice.Write(price);
        // Grey on both packages once either is bought.
        button.SetGrey(Client.GodOrder.IsBought);
    }
}
