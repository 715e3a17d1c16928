namespace Realm.Modules;

/// <summary>The shops that come and go. Every player has a stock of their own in each: [[entry, times bought], ...].</summary>
sealed class ActivityShopActions : ModuleActions
{
    const string Feature = "Activity.Shop";

    /// <summary>Gives what has changed in the catalogue.</summary>
    public JArray QueryShop(JArray held) =>
        [Versions.Changes(held, Tables.All<ActivityShop>().Where(shop => shop.When.At(Now) is not null).Select(Describe))];

    /// <summary>Gives when the stock was made; 0 before the first visit.</summary>
    public JArray GetLastRefreshTime(int shopID) => [StockOf(shopID).Time];

    /// <summary>Gives the stock, a new one if its hour has come, and when it was made.</summary>
    [Feature(Feature)]
    public JArray GetShopItem(int shopID)
    {
        var shop = Open(shopID);
        var stock = StockOf(shopID);
        if (stock.Time < ShopData.LastRenewal(shop.RefreshTime.Numbers<int>(), Now)) Restock(shop, StayedOn(stock));
        return [Write(stock), stock.Time];
    }

    /// <summary>Gives what is left of the fee's coin, and the new stock.</summary>
    [Feature(Feature)]
    public JArray RefreshShopItem(int shopID)
    {
        var shop = Open(shopID);
        var left = Bag.Take(shop.CurrencyID, shop.CurrencyAmount);
        Me.Deeds.Add("ShopRefresh");
        return [left[1], Write(Restock(shop, StockOf(shopID).EntryIDs))];
    }

    /// <param name="itemID">What the player saw there; the stock may have been renewed since.</param>
    [Feature(Feature)]
    public BoughtReply Buy(int shopID, int slot, int itemID = 0)
    {
        var entry = OnSale(shopID, slot, forMoney: false);
        Check(itemID == 0 || entry.ItemID == itemID, "货物已经换了一批");
        Check(Bag.HasRoomFor(entry.ItemID, entry.ItemAmount), "超过持有上限");
        int left = Bag.Take(entry.CurrencyID, entry.CurrencyAmount)[1].AsInt();
        Bag.Give(entry.ItemID, entry.ItemAmount);
        Me.Deeds.Add("BuyItem");
        return new(left, Bag.Rows, CountAsBought(shopID, slot));
    }

    [Feature(Feature)]
    public JArray RequestOrder(int shopID, int slot)
    {
        var entry = OnSale(shopID, slot, forMoney: true);
        string name = $"{Tables.Find<Item>(entry.ItemID)!.Name}x{entry.ItemAmount}";
        return My<PayActions>().Open(new(PayRoadID.ActivityShop, OrderType.ActivityShop, SubjectOf(shopID, slot), entry.CurrencyAmount,
            [new(entry.ItemID, entry.ItemAmount)], name));
    }

    /// <summary>Hands out what is paid, with the places that it came from as [[shop, slot], ...].</summary>
    public PaidGoodsReply GetReward()
    {
        var orders = My<PayActions>().Deliver(PayRoadID.ActivityShop);
        JArray places = [];
        foreach (var order in orders)
        {
            if (order.SubjectNumbers is not [var shopID, var slot, ..]) continue;
            if (Tables.Find<ActivityShop>(shopID) is null || order.Subject != SubjectOf(shopID, slot)) continue;
            CountAsBought(shopID, slot);
            places.Add(new JArray { shopID, slot });
        }
        return new(Goods.Write(orders.SelectMany(static order => order.Goods)), Bag.Rows, places);
    }

    /// <summary>Gives how often an entry has been bought. It was counted when it was handed out, so a lost request loses nothing.</summary>
    public JArray SetBuyTimes(int shopID, int slot) => [PlaceOf(shopID, slot)[1].AsInt()];

    JObject Describe(ActivityShop shop) => new()
    {
        ["ID"] = shop.ID, ["Sort"] = shop.Sort, ["Name"] = shop.Name, ["Description"] = shop.Description, ["Url"] = shop.Url,
        ["CurrencyID"] = shop.CurrencyID, ["CurrencyAmount"] = shop.CurrencyAmount, ["RefreshTime"] = shop.RefreshTime,
        ["EndTime"] = shop.When.Latest(Now).End, ["Round"] = shop.When.Latest(Now).Round, // makes it news again when it comes back
    };

    ActivityShop Open(int shopID) =>
        Tables.Find<ActivityShop>(shopID) is { } shop && shop.When.At(Now) is not null ? shop : throw Refusal.Because("活动已结束");

    ActivityShopItem OnSale(int shopID, int slot, bool forMoney)
    {
        var shop = Open(shopID);
        var place = PlaceOf(shopID, slot);
        var entry = Tables.Find<ActivityShopItem>(place[0].AsInt());
        Check(entry is not null && forMoney == (entry.CurrencyID == Bag.First(ItemType.RMB)), "商品不存在");
        Check(StockOf(shopID).Time >= shop.When.Latest(Now).Start, "货物已经换了一批");
        int underWay = My<PayActions>().Undelivered(PayRoadID.ActivityShop, SubjectOf(shopID, slot));
        Check(entry.Limit == 0 || place[1].AsInt() + underWay < entry.Limit, "该物品已售罄");
        Check(Me.Profile.VipLevel >= entry.NeedVip, "VIP特权等级不足");
        return entry;
    }

    int CountAsBought(int shopID, int slot) => (PlaceOf(shopID, slot)[1] = PlaceOf(shopID, slot)[1].AsInt() + 1).AsInt();

    JArray PlaceOf(int shopID, int slot)
    {
        var entries = StockOf(shopID).Entries;
        Check(slot >= 0 && slot < entries.Count, "商品不存在");
        return entries[slot].AsArray();
    }

    // The stock's number keeps what was paid for in an earlier one from counting against this one.
    string SubjectOf(int shopID, int slot) => $"{shopID}:{slot}:{StockOf(shopID).Number}";

    // No good stands there for a third stock running. Strict turns would show whoever comes at the same hour each day the same goods.
    static int[] StayedOn(Stock stock) => [.. stock.EntryIDs.Intersect(stock.Former.Select(static id => id.AsInt()))];

    Stock Restock(ActivityShop shop, int[] turnedDown)
    {
        var stock = StockOf(shop.ID);
        stock.Json["Former"] = new JArray(stock.EntryIDs);
        int level = Me.Profile.Level;
        var shelves = Tables.All<ActivityShopItem>()
            .Where(entry => entry.ShopID == shop.ID && entry.FromLevel <= level && level <= entry.ToLevel)
            .GroupBy(static entry => entry.Shelf);
        stock.Json["Entries"] = JArray.From(shelves, shelf => new JArray
        {
            DrawAnother([.. shelf], static _ => 1, entry => turnedDown.Contains(entry.ID)).ID, 0,
        });
        stock.Number++;
        stock.Time = Now;
        return stock;
    }

    // An entry that an update has taken out of the table leaves its slot empty.
    JArray Write(Stock stock) => JArray.From(stock.Entries, place => Tables.Find<ActivityShopItem>(place[0].AsInt()) is { } entry
        ? new JArray
        {
            entry.ItemID, entry.ItemAmount, (int)entry.State, entry.Discount, entry.Limit, entry.CurrencyID, entry.CurrencyAmount,
            place[1].AsInt(), entry.NeedVip,
        }
        : null);

    Stock StockOf(int shopID) =>
        Tables.Find<ActivityShop>(shopID) is null ? throw Refusal.Because("商店不存在") : new(Me["_ActivityShop"].OpenObject(shopID));

    sealed class Stock(JObject json) : Record(json)
    {
        public long Time { get => Get(0L); set => Set(value); }
        public int Number { get => Get(0); set => Set(value); }
        public JArray Entries => List();
        public int[] EntryIDs => Entries.ToArray(static place => place[0].AsInt());

        /// <summary>What the stock before this one had.</summary>
        public JArray Former => List();
    }

    sealed record ActivityShop(int ID, int Sort, string Name, string Description, string Url, Schedule When, string RefreshTime,
        int CurrencyID, int CurrencyAmount);

    sealed record ActivityShopItem(int ID, int ShopID, int Shelf, int ItemID, int ItemAmount, ActivityShopItemState State, int Discount,
        int Limit, int NeedVip, int CurrencyID, int CurrencyAmount, int FromLevel, int ToLevel);

    sealed record Item(int ID, string Name);
}
