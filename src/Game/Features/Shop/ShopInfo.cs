namespace GameClient;

public enum ShopRefreshState { NoCurrency, CanRefresh }

public enum ShopItemBuyState { SoldOut, NoCurrency, CanBuy }

/// <summary>A shop with its present stock.</summary>
public sealed class ShopInfo(ShopData data)
{
    public const float CheckInterval = 2;
    const int SecondsAfterFailure = 30;

    long lastTime, nextTry;
    bool isFetching;

    /// <summary>The hour has brought a new stock. It is only fetched while somebody listens.</summary>
    public event Action? OnAutoRefresh;

    public ShopData Data => data;

    /// <summary>Lit while new goods wait.</summary>
    public NotifyMark NotifyMark { get; } = new();

    /// <summary>Null until it has been fetched.</summary>
    public List<ShopItemInfo>? OnSaleItems { get; private set; }

    public int TodayManualRefresh
    {
        get => Client.System.DailyValue[RefreshKey(data.ID)].OptInt(0);
        private set => Client.System.DailyValue[RefreshKey(data.ID)] = value;
    }

    public int RefreshCost => ShopData.PriceOfRefresh(TodayManualRefresh, data.RefreshCost_a, data.RefreshCost_b, data.RefreshCost_max);
    public bool CanRefresh => GetRefreshState() == ShopRefreshState.CanRefresh;

    public static string RefreshKey(int shopID) => $"Shop_{shopID}_ManualRefresh";

    public SystemFunc GetFunc() => Client.Shop.GetFunc(data.ShopType);

    public ShopRefreshState GetRefreshState() =>
        data.RefreshCurrency.NowAmount >= RefreshCost ? ShopRefreshState.CanRefresh : ShopRefreshState.NoCurrency;

    /// <summary>Whether one of its hours has come since the stock was made.</summary>
    public bool IsAutoRefresh() => lastTime < ShopData.LastRenewal(data.RefreshTime, Client.System.NowTimeStamp);

    /// <summary>The hour of the next stock, counted from last midnight: 29 is five tomorrow.</summary>
    public int GetNextAutoRefreshTime() =>
        data.RefreshTime.FirstOrDefault(static hour => hour > Client.System.NowTime.Hour, data.RefreshTime[0] + 24);

    public void GetLastRefreshTime() => Client.DataPack.AskQuietly("Shop", "GetLastRefreshTime", [data.ID], null, reply =>
    {
        if (OnSaleItems is null) lastTime = reply[0].AsLong(); // a stock that is held keeps its own time, or it would pass for new
        Update();
    });

    /// <summary>Fetches the stock unless the one that is held is current; says whether there is one now, and whether it is new.</summary>
    public void GetShopItem(Action<bool, bool>? onDone, bool isQuiet = false)
    {
        if (OnSaleItems is not null && !IsAutoRefresh())
        {
            onDone?.Invoke(true, false);
            return;
        }
        long before = lastTime;
        isFetching = true;
        Client.DataPack.AddPack(new()
        {
            M = "Shop", A = "GetShopItem", P = [data.ID], NotShowWating = isQuiet,
            CallBack = pack => Fetched(pack.Success ? pack.Msg : null),
            OnDone = isDone => onDone?.Invoke(isDone, lastTime != before),
        });
    }

    /// <summary>Pays for a new stock.</summary>
    public void RefreshShopItem(Action<bool>? onDone)
    {
        if (!CanRefresh) onDone?.Invoke(false);
        else Client.DataPack.Ask("Shop", "RefreshShopItem", [data.ID], onDone, reply =>
        {
            data.RefreshCurrency.SetAmount(reply[0].AsInt());
            ReadStock(reply[1].AsArray(), reply[2].AsInt());
            Client.EventMgr.SendEvent(EventEnum.Shop_RefreshItem, [data.ID]);
        });
    }

    /// <summary>Looks whether new goods are due.</summary>
    public void Update()
    {
        bool isDue = GetFunc().Unlocked && IsAutoRefresh();
        NotifyMark.ChangeNotify(isDue);
        if (!isDue || OnAutoRefresh is null || isFetching || Client.System.NowTimeStamp < nextTry) return;
        GetShopItem((_, isNew) => { if (isNew) OnAutoRefresh?.Invoke(); }, isQuiet: true);
    }

    void Fetched(JArray? reply)
    {
        if (reply is null) nextTry = Client.System.NowTimeStamp + SecondsAfterFailure;
        else
        {
            ReadStock(reply[0].AsArray(), reply[1].AsInt());
            lastTime = reply[2].AsLong();
            Update();
        }
        isFetching = false;
    }

    // An entry that the game doesn't know is left out, but keeps its place in the count.
    void ReadStock(JArray stock, int refreshes)
    {
        (OnSaleItems, TodayManualRefresh) = ([], refreshes);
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

    public ShopItemBuyState GetBuyState() => IsSoldOut ? ShopItemBuyState.SoldOut
        : data.Currency.NowAmount < data.CurrencyAmount ? ShopItemBuyState.NoCurrency : ShopItemBuyState.CanBuy;

    public void Buy(Action<bool>? onDone)
    {
        if (!CanBuy) onDone?.Invoke(false);
        else Client.DataPack.Ask("Shop", "Buy", [shop.Data.ID, index, data.ID], onDone, reply =>
        {
            data.Currency.SetAmount(reply[0].AsInt());
            Client.Bag.ApplyItemAmount(reply[1].AsArray(), null);
            IsSoldOut = true;
            Client.EventMgr.SendEvent(EventEnum.Shop_BuyItem, [shop.Data.ID, data.ID]);
        });
    }
}
