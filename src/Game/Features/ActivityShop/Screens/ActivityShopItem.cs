namespace GameUI;

/// <summary>Something on an activity shop's counter; its button buys it.</summary>
public sealed class ActivityShopItem : BaseLoopListItem
{
    public CommonItemIcon Icon = null!;
    public Picture imgCurrencyIcon = null!;
    public Label txtBuy = null!, txtLimitCount = null!, txtDiscount = null!;
    public OfferBadge recommend = null!, vip = null!;
    public Node goDiscount = null!, goSaleOut = null!;

    [NotASetting] public ActivityShopItemInfo info { get; private set; } = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (ActivityShopItemInfo)data;
        RefreshData();
    }

    public override void RefreshData()
    {
        Icon.SetItemIconData(info.Item.Data, info.Item.Amount);
        txtBuy.Text = info.IsFree ? "免费" : info.IsRMB ? PriceText.Of(info.Currency.Amount) : $"{info.Currency.Amount}";
        imgCurrencyIcon.Show(info.Currency.Data.Icon.Content);
        imgCurrencyIcon.SetShown(!info.IsFree && !info.IsRMB);
        txtLimitCount.Text = info.IsNotLimited ? "" : $"（限购{info.HasBuyTimes}/{info.TotalBuyTimes}）";
        goDiscount.Active = info.Discount > 0 && !info.IsSoldOut; // the two seals would overlap
        txtDiscount.Text = $"{CommonUtil.GetChineseNum(info.Discount)}折";
        recommend.Show(info.State);
        vip.ShowVip(info.NeedVip);
        goSaleOut.Active = info.IsSoldOut;
    }

    public void Buy()
    {
        switch (info.GetBuyState())
        {
            case ActivityShopBuyState.SoldOut: TextTip.Show("该物品已售罄"); break;
            case ActivityShopBuyState.NoCurrency: GameUIInterface.ShowShortage(info.Currency.Data, "当前所需的货币不足"); break;
            case ActivityShopBuyState.PayNotEnabled: PayStateMsg.ShowState(PayState.NotEnabled); break;
            case ActivityShopBuyState.IsPaying: PayStateMsg.ShowState(PayState.IsPaying); break;
            case ActivityShopBuyState.NeedVipLevel:
                NoticeTip.Show(new($"该物品VIP{info.NeedVip}尊享，VIP特权等级不足！", 1, "查看VIP", DiamondDialog.Show));
                break;
            case ActivityShopBuyState.CanBuy:
                info.Buy(PayStateMsg.Ending(Client.ActivityShop.Road, Node.GetAbove<ActivityShopBoard>()!.ShowGoods, "购买物品失败"));
                break;
        }
    }
}
