/*
 * Exercises the shops: RandomMall buys packages, lucky cat rolls, snatch shares and timed gifts,
 * and RandomActivityShops buys from the activity shops. Both stock the player with gems and cash
 * tickets first and mostly leave results unchecked, since a limit or an empty purse may stop a
 * purchase. What was bought shows in the counts and balances that Describe writes.
 */
namespace Game.Tests.State;

/// <summary>Packages, the cat, the snatch and the gifts of levels; cash tickets pay.</summary>
sealed class RandomMall : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 50_000);
        Give(ItemType.CashTicket, 5000);
        Client.TimeLimitedGift.Sync();
        // The gifts must have arrived before BuyGift, which would otherwise find none and do
        // nothing.
        Play.Settle();
        BuyGift(); // before their time is over
    }

    public override ClientModule[] Synced => [Client.Mall, Client.TimeLimitedGift, Client.Activity];

    public override Action[] Requests => [Look, BuyPackage, BuyPackage, Roll, Snatch, BuyGift, Listen, Wait, AskWrongly];

    /// <summary>
    /// Gifts, activities and packages may have changed with the clock, so all three are asked for
    /// again.
    /// </summary>
    public override void Finish()
    {
        Client.TimeLimitedGift.Sync();
        Client.Activity.Sync();
        Look();
    }

    /// <summary>
    /// Packages limited by the whole server are left out, as are those never bought. The cat's
    /// rolls count as 0 while it is not shown.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Mall.MallPackage.PackageInfos.Where(static package => package.HasBuyTimes > 0 && package.LimitType != MallPackageType.Server)
            .Select(static package => $"package {package.ID}: {package.HasBuyTimes}").Order(),
        .. Client.TimeLimitedGift.TimeLimitedGiftInfos.Values.Select(static gift => $"gift {gift.Data.ID}: {gift.EndStamp} {gift.Bought}"),
        $"gems {Client.Me.Gem.Amount}, score {Client.Me.Score.Amount}, rolls {(Mall.MallLuckyCat.IsShow ? Mall.MallLuckyCat.NowIndex : 0)}",
    ];

    static ModMall Mall => Client.Mall;

    void Look() => Mall.MallPackage.GetPackageInfo(null);
    void BuyPackage() => Any(Mall.MallPackage.PackageInfos)?.Buy(null);
    void Roll() => Mall.MallLuckyCat.GetLuckyGem(null);
    /// <summary>
    /// The shares are bought only after the shop has been loaded, inside its callback.
    /// </summary>
    void Snatch() => Mall.MallLuckyOne.InitLuckyOneShop(_ => Mall.MallLuckyOne.BuyLuckyOne(AnyAmount(), null));
    void BuyGift() => Any(Client.TimeLimitedGift.TimeLimitedGiftInfos.Values)?.Pay(null);

    /// <summary>
    /// Moves the clock by up to about eleven hours and asks for the activities at once, as they
    /// depend on the time.
    /// </summary>
    void Wait()
    {
        Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(40_000));
        Client.Activity.Sync();
    }

    void Listen()
    {
        Mall.GetMallBroadcast(Any([MallType.LuckyCat, MallType.One]), 0, null);
        Mall.MallLuckyCat.GetLuckyCatRank(static (_, _) => { });
        Mall.MallLuckyOne.GetLuckyOneRank(static (_, _) => { });
    }

    /// <summary>
    /// Besides what costs money, this tries a negative roll, the snatch before the present one and
    /// an unknown kind of broadcast.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Mall", "BuyPackage", 105), // it costs money
        () => Refused("Mall", "RequestPackageOrder", 102),
        () => Refused("Mall", "GetLuckyGem", -1),
        () => Refused("Mall", "RequestLuckyOneOrder", Mall.MallLuckyOne.ID - 1, 1),
        () => Refused("Mall", "GetMallBroadcast", 4, 0, 0),
        () => Refused("Pay", "RequestOrder", 201, 2),
    ])!();
}

/// <summary>
/// Looks into activity shops, buys and refreshes their goods, and compares only the balances and
/// one kind of soul stone. Shops appear after Query and goods after Look, so earlier purchases find
/// nothing to buy.
/// </summary>
sealed class RandomActivityShops : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.Gold, 500_000);
        Give(ItemType.CashTicket, 2000);
    }

    public override ClientModule[] Synced => [Client.ActivityShop];

    public override Action[] Requests => [Query, Look, Buy, Buy, Buy, Refresh, Wait, AskWrongly];

    public override IEnumerable<string> Describe() =>
        [$"gems {Client.Me.Gem.Amount}, gold {Client.Me.Gold.Amount}, soul stones {Client.Item[40200]!.NowAmount}"];

    /// <summary>
    /// Draws a shop anew at each reading; null while the list is empty.
    /// </summary>
    ActivityShopInfo? AnyShop => Any(Client.ActivityShop.GetShopList());

    void Query() => Client.ActivityShop.Sync();
    void Look() => AnyShop?.GetShopItem(null);
    void Refresh() => AnyShop?.RefreshShopItem(null);
    /// <summary>
    /// No shop or no goods gives an empty list, and then nothing is sent.
    /// </summary>
    void Buy() => Any(AnyShop?.OnSaleItems ?? [])?.Buy(null);
    /// <summary>
    /// Up to five and a half hours pass. Unlike the mall's Wait it does not sync, so later requests
    /// may start from an outdated list.
    /// </summary>
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(20_000));

    /// <summary>
    /// Tries an unknown shop, a position of -1 and goods that cannot be had by these calls.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("ActivityShop", "GetShopItem", 99),
        () => Refused("ActivityShop", "Buy", 1, -1),
        () => Refused("ActivityShop", "Buy", 1, 7), // it costs money
        () => Refused("ActivityShop", "RequestOrder", 1, 0),
        () => Refused("ActivityShop", "SetBuyTimes", 1, 8),
    ])!();
}
