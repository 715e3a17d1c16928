namespace Game.Tests.State;

sealed class RandomShops : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gold, 500_000);
        Give(ItemType.Jade, 2000);
        foreach (var shop in Shops) Give(shop.Data.RefreshCurrency.ID, 20_000);
    }

    public override ClientModule[] Synced => [Client.Shop];

    public override Action[] Requests => [Look, Buy, Buy, Buy, Refresh, AskForTimes, Wait, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        .. Shops.Select(shop => $"{shop.Data.Name}: {shop.Data.RefreshCurrency.NowAmount} coins, refreshed {shop.TodayManualRefresh}"),
        $"gold {Client.Me.Gold.Amount}, jade {Client.Me.Jade.Amount}",
    ];

    static List<ShopInfo> Shops => Client.Shop.GetAllShops(unlockedOnly: false);
    ShopInfo? AnyOpenShop => Any(Client.Shop.GetAllShops(unlockedOnly: true));

    void Look() => AnyOpenShop?.GetShopItem(null);
    void Refresh() => AnyOpenShop?.RefreshShopItem(null);
    void AskForTimes() => Client.Shop.Sync();
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(9000));

    void Buy()
    {
        if (Any(AnyOpenShop?.OnSaleItems ?? []) is not { } goods) return;
        if (goods.CanBuy) goods.Buy(null);
        else Refused("Shop", "Buy", goods.Shop.Data.ID, goods.Index);
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Shop", "GetShopItem", 8),
        () => Refused("Shop", "Buy", 1, -1),
        () => Refused("Shop", "Buy", 2, 6),
        () => Refused("Shop", "Buy", 1, 0, 210048015), // what the player saw is no longer there
    ])!();
}

/// <summary>The money tree and alchemy.</summary>
sealed class RandomGoldTrades : RandomFeature
{
    public override void Prepare() => Give(ItemType.Gem, 50_000);

    public override Action[] Requests => [Visit, Pray, Shake, Collect, Melt, Wait, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        $"tree: luck {Tree.Info.LuckLevel}, {Tree.Info.AlreadyPrayCount} prayers, {Tree.RemainFreeShakeCount} free shakes, "
            + $"{Tree.RemainPayShakeCount} others, {Tree.Info.AccumulatedGold} gold",
        $"alchemy {Client.Alchemy.TodayUsedTimes}, gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount}",
    ];

    static ModMoneyTree Tree => Client.MoneyTree;

    void Visit() => Tree.QueryMoneyTreeInfo(null);
    void Pray() => Tree.Pray(null);
    void Shake() => Tree.Shake(Random.Next(1, 6));
    void Collect() => Tree.GetMoney(null);
    void Melt() => Client.Alchemy.UseAlchemy(AnyAmount(), null);
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(20_000));

    void AskWrongly()
    {
        var (module, action) = Any([("MoneyTree", "Shake_Free"), ("MoneyTree", "Shake_Pay"), ("Alchemy", "UseAlchemy")]);
        Refused(module, action, Any([0, -1, 100, int.MaxValue]));
    }
}

/// <summary>Recharges with cash tickets, and the rewards of videos.</summary>
sealed class RandomPayments : RandomFeature
{
    public override void Prepare() => Give(ItemType.CashTicket, 3000);

    public override ClientModule[] Synced => [Client.IAP];

    public override Action[] Requests => [Order, Pay, Claim, Watch, CountVips, AskWrongly];

    public override void Finish()
    {
        Client.IAP.Sync();
        Play.Settle();
    }

    public override IEnumerable<string> Describe() =>
    [
        .. Products.Select(static product => $"product {product.Data.ID}: bought {product.PaiedTimes}"),
        $"paid {Client.Me.CashConsume}, tickets {Client.Item.FindItemByType(ItemType.CashTicket)!.NowAmount}, "
            + $"gems {Client.Me.Gem.Amount}, jade {Client.Me.Jade.Amount}, card {Client.Me.MonthCard.deadLine}, "
            + $"videos {Client.Ad.TodayWatchedTimes}",
    ];

    static IEnumerable<PayOrderInfo> Products => Client.IAP.GetOrderList().Concat(Client.IAP.GetJadeOrderList());

    void Order() => Any(Products)!.RequestOrder(static _ => { });
    void Claim() => Client.IAP.Recharge.Claim(null);
    void CountVips() => Client.Activity.GetAllVipStatInfo();

    void Pay() => Any(Products)!.RequestOrder(static order =>
    {
        if (order is not null) Client.IAP.ConsumeCashTicket(order.CpOrderID, null);
    });

    void Watch()
    {
        if (Client.Ad.CanGetReward) Client.Ad.GetReward(null);
        else Refused("Social", "GetAdVideoReward");
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Pay", "RequestOrder", 106, 1), // only its feature sells it
        () => Refused("Pay", "RequestOrder", 41, 2),
        () => Refused("Pay", "RequestOrder", 31, -1),
        () => Refused("Pay", "ConsumeCashTicket", "10001-0"),
    ])!();
}
