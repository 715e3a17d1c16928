/*
 * Draws one offer and turns a press of its button into a purchase or the reason why there is none.
 * RefreshData copies the offer's state into the widgets, while Buy asks GetBuyState afresh, since
 * coins, VIP level or count may have changed after the drawing. A purchase ends in the board's
 * ShowGoods, so the item must sit below an ActivityShopBoard.
 */
namespace GameUI;

/// <summary>Something on an activity shop's counter; its button buys it.</summary>
public sealed class ActivityShopItem : ListItem<ActivityShopItemInfo>
{
    public CommonItemIcon Icon = null!;
    public Picture imgCurrencyIcon = null!, imgButton = null!;
    public Label txtBuy = null!, txtLimitCount = null!, txtDiscount = null!;
    public OfferBadge recommend = null!, vip = null!;
    public Node goDiscount = null!, goSaleOut = null!;

    public override void RefreshData()
    {
        Icon.SetItemIconData(Info.Item.Data, Info.Item.Amount);
        // Free is tested before real money, so an amount of 0 reads as free whatever the currency.
        txtBuy.Text = Info.IsFree ? "免费" : Info.IsRMB ? PriceText.Of(Info.Currency.Amount) : $"{Info.Currency.Amount}";
        imgCurrencyIcon.Show(Info.Currency.Data.Icon.Content);
        imgCurrencyIcon.SetShown(!Info.IsFree && !Info.IsRMB);
        txtLimitCount.Text = Info.IsNotLimited ? "" : $"（限购{Info.HasBuyTimes}/{Info.TotalBuyTimes}）";
        goDiscount.Active = Info.Discount > 0 && !Info.IsSoldOut; // the two seals would overlap
        // The number is what remains to pay: 8 means eight tenths of the price, or 20% off.
        txtDiscount.Text = $"{CommonUtil.GetChineseNum(Info.Discount)}折";
        recommend.Show(Info.State);
        vip.ShowVip(Info.NeedVip);
        goSaleOut.Active = Info.IsSoldOut;
        imgButton.Wear(ButtonColors.ForOffer(Info.IsFree, Info.IsSoldOut));
    }

    public void Buy()
    {
        switch (Info.GetBuyState())
        {
            case ActivityShopBuyState.SoldOut: TextTip.Show("该物品已售罄"); break;
            case ActivityShopBuyState.NoCurrency: GameUIInterface.ShowShortage(Info.Currency.Data, "当前所需的货币不足"); break;
            case ActivityShopBuyState.PayNotEnabled: PayStateMsg.ShowState(PayState.NotEnabled); break;
            case ActivityShopBuyState.IsPaying: PayStateMsg.ShowState(PayState.IsPaying); break;
            case ActivityShopBuyState.NeedVipLevel: GameUIInterface.OfferVip($"该物品VIP{Info.NeedVip}尊享，VIP特权等级不足！"); break;
            case ActivityShopBuyState.CanBuy:
                Info.Buy(PayStateMsg.Ending(Client.ActivityShop.Road, Node.GetAbove<ActivityShopBoard>()!.ShowGoods, "购买物品失败"));
                break;
        }
    }
}
