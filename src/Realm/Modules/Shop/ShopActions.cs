namespace Realm.Modules;

/// <summary>The fixed shops. Every player has a stock of their own in each: [[entry, sold out], ...].</summary>
sealed class ShopActions : ModuleActions
{
    /// <summary>Gives when the stock was made; 0 before the first visit.</summary>
    public JArray GetLastRefreshTime(int shopID) => [StockOf(Find(shopID)).Time];

    /// <summary>Gives the stock, a new one if its hour has come.</summary>
    public StockReply GetShopItem(int shopID)
    {
        var shop = Open(shopID);
        var stock = StockOf(shop);
        if (stock.Time < ShopData.LastRenewal(shop.AutoRefresh.Numbers<int>(), Now)) Restock(shop, []);
        return new(stock.Entries.Copy().AsArray(), Me.Today[ShopInfo.RefreshKey(shopID)].OptInt(0), stock.Time);
    }

    public NewStockReply RefreshShopItem(int shopID)
    {
        var shop = Open(shopID);
        int times = CountToday(ShopInfo.RefreshKey(shopID), int.MaxValue);
        int price = ShopData.PriceOfRefresh(times - 1, shop.RefreshCost_a, shop.RefreshCost_b, shop.RefreshCost_max);
        var left = Bag.Take(shop.RefreshCurrency, price);
        Restock(shop, turnedDown: StockOf(shop).Entries.ToArray(static place => place[0].AsInt()));
        Me.Deeds.Add("ShopRefresh");
        return new(left[1].AsInt(), StockOf(shop).Entries.Copy().AsArray(), times);
    }

    /// <summary>Gives what is left of the price's coin, and item rows.</summary>
    /// <param name="entryID">What the player saw at that place; the stock may have been renewed since.</param>
    public JArray Buy(int shopID, int index, int entryID = 0)
    {
        var shop = Open(shopID);
        var entries = StockOf(shop).Entries;
        Check(index >= 0 && index < entries.Count, "商品不存在");
        var place = entries[index].AsArray();
        var entry = Tables.Find<ShopItem>(place[0].AsInt());
        Check(entry is not null && (entryID == 0 || entryID == entry.ID), "货物已经换了一批");
        Check(!place[1].AsBool(), "该物品已售罄");
        Check(Bag.HasRoomFor(entry.ItemID, entry.ItemAmount), "超过持有上限");
        var left = Bag.Take(entry.CurrencyID, entry.CurrencyAmount);
        Bag.Give(entry.ItemID, entry.ItemAmount);
        place[1] = true;
        Me.Deeds.Add("BuyItem");
        Me.Deeds.Add(SpecifyShopChecker.KeyOf(shop.ShopType));
        return [left[1], Bag.Rows];
    }

    // One thing from each shelf, of those that suit the player's level. At the hours nothing is turned down, or the weights wouldn't say
    // how often each comes.
    void Restock(Shop shop, int[] turnedDown)
    {
        var stock = StockOf(shop);
        int level = Me.Profile.Level;
        var shelves = Tables.All<ShopItem>().Where(entry => entry.ShopID == shop.ID && entry.FromLevel <= level && level <= entry.ToLevel)
            .GroupBy(static entry => entry.Shelf).OrderBy(static shelf => shelf.Key);
        stock.Json["Entries"] = JArray.From(shelves.ToArray(), shelf => new JArray
        {
            DrawAnother([.. shelf], static entry => entry.Weight, entry => turnedDown.Contains(entry.ID)).ID, false,
        });
        stock.Time = Now;
    }

    Shop Find(int shopID) => Tables.Find<Shop>(shopID) ?? throw Refusal.Because("商店不存在");

    Shop Open(int shopID)
    {
        CheckFeature($"Shop.{Find(shopID).ShopType}");
        return Find(shopID);
    }

    Stock StockOf(Shop shop) => new(Me["_Shop"].OpenObject(shop.ID));

    sealed class Stock(JObject json) : Record(json)
    {
        public long Time { get => Get(0L); set => Set(value); }
        public JArray Entries => List();
    }

    sealed record Shop(int ID, ShopType ShopType, string AutoRefresh, int RefreshCurrency, int RefreshCost_a, int RefreshCost_b,
        int RefreshCost_max);

    sealed record ShopItem(int ID, int ShopID, int Shelf, int Weight, int FromLevel, int ToLevel, int ItemID, int ItemAmount,
        int CurrencyID, int CurrencyAmount);
}
