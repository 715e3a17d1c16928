/*
 * Holds a shop's stock and sends the requests that change it. RenewingShop decides when to fetch
 * and hands the reply to TakeStock, while RefreshShopItem pays for a new stock; both end in
 * ReadStock, which replaces the list. Each ShopItemInfo then buys itself by its place in the
 * server's stock.
 */
namespace GameClient;

public enum ShopRefreshState { NoCurrency, CanRefresh }

public enum ShopItemBuyState { SoldOut, NoCurrency, CanBuy }

/// <summary>A shop with its present stock.</summary>
public sealed class ShopInfo(ShopData data) : RenewingShop("Shop")
{
    public ShopData Data => data;
    public override int ID => data.ID;
    public override int[] RefreshTime => data.RefreshTime;

    /// <summary>Null until it has been fetched.</summary>
    public List<ShopItemInfo>? OnSaleItems { get; private set; }

    /// <summary>
    /// Kept per shop among the day's values and overwritten by the count in each stock reply; 0
    /// when none is there.
    /// </summary>
    public int TodayManualRefresh
    {
        get => Client.System.DailyValue[RefreshKey(data.ID)].OptInt(0);
        private set => Client.System.DailyValue[RefreshKey(data.ID)] = value;
    }

    /// <summary>
    /// With a = 50, b = 2 and max = 300, the first two refreshes of a day cost 50 each, the next
    /// two 100, the next two 200, and later ones 300.
    /// </summary>
    public int RefreshCost => ShopData.PriceOfRefresh(TodayManualRefresh, data.RefreshCost_a, data.RefreshCost_b, data.RefreshCost_max);
    public override bool CanRefresh => GetRefreshState() == ShopRefreshState.CanRefresh;

    public static string RefreshKey(int shopID) => $"Shop_{shopID}_ManualRefresh";

    public override SystemFunc GetFunc() => Client.Shop.GetFunc(data.ShopType);

    public ShopRefreshState GetRefreshState() =>
        data.RefreshCurrency.NowAmount >= RefreshCost ? ShopRefreshState.CanRefresh : ShopRefreshState.NoCurrency;

    public override void RefreshShopItem(Action<bool>? onDone)
    {
        if (!CanRefresh) onDone?.Invoke(false);
        else Client.DataPack.Ask("Shop", "RefreshShopItem", [data.ID], onDone, (NewStockReply reply) =>
        {
            data.RefreshCurrency.SetAmount(reply.Currency);
            ReadStock(reply.Stock, reply.Refreshes);
            Client.EventMgr.Send(new ShopRenewed(data.ID) { What = EventEnum.Shop_RefreshItem });
        });
    }

    protected override long TakeStock(JArray values)
    {
        var reply = ServerReply.Read<StockReply>(values);
        ReadStock(reply.Stock, reply.Refreshes);
        return reply.Time;
    }

    // An entry that the game doesn't know is left out, but keeps its place in the count.
    void ReadStock(JArray stock, int refreshes)
    {
        OnSaleItems = [];
        TodayManualRefresh = refreshes;
        // If the entry at 1 is unknown, those at 0 and 2 keep the indexes 0 and 2, which Buy
        // sends. A missing third value gives a discount of 0.
        for (int i = 0; i < stock.Count; i++)
            if (stock[i] is JArray entry && Client.Shop.GetShopItem(entry[0].AsInt()) is { } row)
                OnSaleItems.Add(new(this, row, i) { IsSoldOut = entry[1].AsBool(), Discount = entry.Count > 2 ? entry[2].AsFloat() : 0 });
    }
}

/// <summary>Something on sale; it can be bought once.</summary>
public sealed class ShopItemInfo(ShopInfo shop, ShopItemData data, int index)
{
    public ShopInfo Shop => shop;
    public ShopItemData Data => data;

    /// <summary>Its place in the server's stock.</summary>
    public int Index => index;

    public bool IsSoldOut { get; set; }
    public float Discount { get; init; }
    public bool CanBuy => GetBuyState() == ShopItemBuyState.CanBuy;

    /// <summary>
    /// Sold out is tested before the coins; a balance equal to the price is enough.
    /// </summary>
    public ShopItemBuyState GetBuyState() => IsSoldOut ? ShopItemBuyState.SoldOut
        : data.Currency.NowAmount < data.CurrencyAmount ? ShopItemBuyState.NoCurrency : ShopItemBuyState.CanBuy;

    public void Buy(Action<bool>? onDone)
    {
        if (!CanBuy) onDone?.Invoke(false);
        else Client.DataPack.Ask("Shop", "Buy", [shop.Data.ID, index, data.ID], onDone, reply =>
        {
            // The reply gives the coins that are left, not the price. IsSoldOut is set before the
            // event goes out, so that StoreBoard.Thank redraws the shelf with the entry already
            // sold.
            data.Currency.SetAmount(reply[0].AsInt());
            Client.Bag.ApplyItemAmount(reply[1].AsArray(), null);
            IsSoldOut = true;
            Client.EventMgr.Send(new GoodsBought(shop.Data.ID, data.ID) { What = EventEnum.Shop_BuyItem });
        });
    }
}
