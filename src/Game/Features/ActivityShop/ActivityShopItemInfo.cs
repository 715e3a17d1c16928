using OrvPlugin.Pack;

namespace GameClient;

public enum ActivityShopItemState { Normal, HotSale, Recommend, Rare }

public enum ActivityShopBuyState { SoldOut, NoCurrency, NeedVipLevel, CanBuy, PayNotEnabled, IsPaying }

/// <summary>Something on sale in an activity shop, for a coin, for real money, or for nothing.</summary>
public sealed class ActivityShopItemInfo(ActivityShopInfo shop, JArray entry, int slot)
{
    public ActivityShopInfo Shop => shop;

    /// <summary>Its place in the server's stock.</summary>
    public int Slot => slot;

    public ItemAmount Item { get; } = new(entry[0].AsInt(), entry[1].AsInt());
    public ActivityShopItemState State { get; } = entry[2].AsEnum<ActivityShopItemState>();

    /// <summary>How many tenths of the full price it costs; 0 for all of it.</summary>
    public int Discount { get; } = entry[3].AsInt();

    public int TotalBuyTimes { get; } = entry[4].AsInt();
    public ItemAmount Currency { get; } = new(entry[5].AsInt(), entry[6].AsInt());
    public int HasBuyTimes { get; private set; } = entry[7].AsInt();
    public int NeedVip { get; } = entry.Count > 8 ? entry[8].AsInt() : 0;

    public bool IsRMB => Currency.Data.ItemType == ItemType.RMB;
    public bool IsFree => Currency.Amount == 0;
    public bool IsNotLimited => TotalBuyTimes == 0;
    public bool IsSoldOut => !IsNotLimited && HasBuyTimes >= TotalBuyTimes;
    public bool CanBuy => GetBuyState() == ActivityShopBuyState.CanBuy;

    public ActivityShopBuyState GetBuyState() => IsSoldOut ? ActivityShopBuyState.SoldOut : Client.IAP.GetPayState(Currency) switch
    {
        PayState.NotEnabled => ActivityShopBuyState.PayNotEnabled,
        PayState.IsPaying => ActivityShopBuyState.IsPaying,
        PayState.NotAvaliable => ActivityShopBuyState.NoCurrency,
        _ => Client.Me.VIPLevel.Level >= NeedVip ? ActivityShopBuyState.CanBuy : ActivityShopBuyState.NeedVipLevel,
    };

    /// <summary>
    /// What it has brought is in <see cref="ModActivityShop.LastRewards"/> afterwards. When the server refuses to take the coins, the
    /// player has been told why by then: nobody is called back, and the shops come anew.
    /// </summary>
    public void Buy(PayCallback? onDone)
    {
        if (!CanBuy) onDone?.Invoke(false, false);
        else if (IsRMB)
        {
            Client.ActivityShop.Ordered = this;
            Client.ActivityShop.Road.Buy(new PackItem { M = "ActivityShop", A = "RequestOrder", P = [shop.ID, slot] }, onDone);
        }
        else Client.DataPack.Ask("ActivityShop", "Buy", [shop.ID, slot, Item.Data.ID], isDone =>
        {
            if (isDone) onDone?.Invoke(true, true);
            else Client.ActivityShop.Sync();
        }, (BoughtReply reply) =>
        {
            Currency.Data.SetAmount(reply.Currency);
            Client.Bag.ApplyItemAmount(reply.Rows, Client.ActivityShop.LastRewards = [new(Item)]);
            HasBuyTimes = reply.Bought;
            Client.EventMgr.Send(new GoodsBought(shop.ID, Item.Data.ID) { What = EventEnum.ActivityShop_BuyItem });
        });
    }

    /// <summary>Brings the count up to date after a payment.</summary>
    internal void SetBuyTimes() =>
        Client.DataPack.AskQuietly("ActivityShop", "SetBuyTimes", [shop.ID, slot], null, reply => HasBuyTimes = reply[0].AsInt());
}
