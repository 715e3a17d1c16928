using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>Props for coins, or for a video where the price is 0: a row of MergeBlockShop.</summary>
public sealed class GoodsData(SqlReader row)
{
    /// <summary>Its shelf.</summary>
    public int Gird { get; } = row.GetValue<int>("Gird");

    public int Price { get; } = row.GetValue<int>("Price");
    public ItemAmount Reward { get; } = new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount"));
}

/// <summary>The shop's goods, the special offer that changes day by day, and all that is bought for money.</summary>
public sealed class ModShop : ClientModule
{
    const int DayTime = 86400, DaysAfterPurchase = 3;

    readonly List<GoodsData> Goods = [];

    /// <summary>The place of the present offer among all, when it changes, and whether it is bought.</summary>
    public int LimitGood { get => Host.Save["ShopLimitGood"].OptInt(0); private set => Host.Save["ShopLimitGood"] = value; }

    public long NextLimitTimeStamp
    {
        get => Host.Save["ShopLimitGoodStamp"].OptLong(0);
        private set => Host.Save["ShopLimitGoodStamp"] = value;
    }

    public bool BuyLimitGood { get => Host.Save["BuyShopLimitGood"].OptBool(false); private set => Host.Save["BuyShopLimitGood"] = value; }

    /// <summary>Null once it is bought, and until the products have arrived.</summary>
    public IAPProduct? Offer => BuyLimitGood ? null : Purchase.GetSpecialOffer(LimitGood);

    static ModPurchase Purchase => ClientData.Purchase;

    public static bool RemovesAds(IAPProduct? product) => RewardsOf(product).Exists(static reward => reward.Data.Type == ItemType.RemoveAd);

    public static List<ItemAmount> RewardsOf(IAPProduct? product) =>
    [
        .. (product?.Rewards ?? []).Where(static reward => ClientData.Item.Datas.ContainsKey(reward.Item))
            .Select(static reward => new ItemAmount(reward.Item, reward.Amount)),
    ];

    public override void Init(DbAccess db)
    {
        for (var row = db.ReadFullTable("MergeBlockShop"); row.Read();) Goods.Add(new(row));
    }

    public override void LoadData()
    {
        CheckRefreshTime();
        Host.IAP.ProductsChanged += () =>
        {
            CheckRefreshTime();
            if (Purchase.RemoveAds && RemovesAds(Offer)) RefreshLimitedGoods();
            EventManager.ProductsArrived.Trigger();
        };
    }

    public override void Update() => CheckRefreshTime();

    public List<GoodsData> GetGoods(int gird) => Goods.FindAll(good => good.Gird == gird);

    public static int CoinsOf(IAPProduct product) =>
        RewardsOf(product).Where(static reward => reward.Data.Type == ItemType.Coin).Sum(static reward => reward.Amount);

    /// <summary>Has the player pay; calls back only when they did. The goods are theirs by then, and the coins among them fly.</summary>
    public void Buy(IAPProduct? product, Action? onBought = null) => product?.Consumable(goods =>
    {
        if (goods is null) return;
        OnStateShopEvent(product);
        if (product.PType == (int)ProductEnum.SpecialOffer) BuyLimitedTimeGoods();
        else if (RemovesAds(product)) CheckLimitGift();
        Host.Save.Flush();
        int coins = CoinsOf(product);
        if (coins > 0) CoinsFlyPanel.Show(coins);
        onBought?.Invoke();
    });

    /// <summary>Takes the adverts away if the store knows that this was paid for, and says what came of it.</summary>
    public void RecoverBuyRemoveAds() => Purchase.CheckRestore(isRestored =>
    {
        if (isRestored) CheckLimitGift();
        CommonTip.Show((isRestored ? "RESTORED" : "NOTHING_TO_RESTORE").ToLocalized());
    });

    /// <summary>Hands out what was bought.</summary>
    public void GetItemReward(int itemId, int amount)
    {
        if (!ClientData.Item.Datas.TryGetValue(itemId, out var item)) return;
        if (item.Type == ItemType.RemoveAd) Purchase.RemoveAds = true;
        else if (item.Type is ItemType.WeekVip or ItemType.MonthVip or ItemType.YearVip) Purchase.VIPType = (ProductEnum)item.Type;
        else ClientData.GameData.AcquireReward(new(item, amount));
        if (item.Type == ItemType.Coin) EventManager.CoinChanged.Trigger();
    }

    /// <summary>Without the products nobody knows how many offers there are to go through, so the change waits for them.</summary>
    void CheckRefreshTime()
    {
        if (!TimeUtil.CanEndAt(NextLimitTimeStamp, DaysAfterPurchase * DayTime)) MoveOn(0, TimeUtil.Timestamp + DayTime);
        long elapsed = TimeUtil.Timestamp - NextLimitTimeStamp;
        if (elapsed < 0 || Host.IAP.Products.Count == 0) return;
        int changes = (int)(elapsed / DayTime) + 1;
        BuyLimitGood = false;
        MoveOn(changes, NextLimitTimeStamp + (long)changes * DayTime);
    }

    /// <summary>The adverts are gone: an offer of just that counts as bought, any other makes way for the next.</summary>
    void CheckLimitGift()
    {
        if (RemovesAds(Offer)) BuyLimitedTimeGoods();
        else RefreshLimitedGoods();
    }

    void BuyLimitedTimeGoods()
    {
        BuyLimitGood = true;
        NextLimitTimeStamp = TimeUtil.Timestamp + DaysAfterPurchase * DayTime;
        EventManager.LimitGoodRefresh.Trigger();
    }

    void RefreshLimitedGoods()
    {
        if (!BuyLimitGood) MoveOn(1, TimeUtil.Timestamp + DayTime);
    }

    void MoveOn(int steps, long until)
    {
        int offers = Purchase.GetProductList(ProductEnum.SpecialOffer).Count(static offer => !(Purchase.RemoveAds && RemovesAds(offer)));
        if (offers > 0) LimitGood = (LimitGood + steps) % offers;
        NextLimitTimeStamp = until;
        EventManager.LimitGoodRefresh.Trigger();
    }

    static void OnStateShopEvent(IAPProduct product) => ((ProductEnum)product.PType switch
    {
        ProductEnum.Coin => Stats.CoinsBuyFinish(product.Rewards[0].Amount),
        ProductEnum.SpecialOffer => Stats.SpecialOfferBuyFinish(Purchase.GetProductList(ProductEnum.SpecialOffer).IndexOf(product)),
        ProductEnum.MasterBundle => Stats.Master_Bundle_Buy_Finish,
        ProductEnum.SuperBundle => Stats.Super_Bundle_Buy_Finish,
        ProductEnum.RemoveAds => Stats.Remove_Ads_Buy_Finish,
        ProductEnum.WeekVip => Stats.VIP_Week_Buy_Finish,
        ProductEnum.MonthVip => Stats.VIP_Month_Buy_Finish,
        ProductEnum.YearVip => Stats.VIP_Year_Buy_Finish,
        _ => null,
    })?.Trigger();
}
