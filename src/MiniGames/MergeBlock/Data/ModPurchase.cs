namespace MergeBlock;

/// <summary>The groups of the shop. Those of the memberships have the numbers of their <see cref="ItemType"/>s.</summary>
public enum ProductEnum { None = -1, Coin, SpecialOffer, MasterBundle, SuperBundle, RemoveAds, PiggyBank, WeekVip, MonthVip, YearVip }

/// <summary>What money buys for longer: freedom from adverts, and a membership, which includes that.</summary>
public sealed class ModPurchase : ClientModule
{
    public bool RemoveAds
    {
        get => Host.Save["RemoveAds"].OptBool(false);
        set
        {
            Host.Save["RemoveAds"] = value;
            TellAdverts();
            EventManager.RemoveAdGoodBuy.Trigger();
        }
    }

    public ProductEnum VIPType
    {
        get => (ProductEnum)Host.Save["VIPType"].OptInt((int)ProductEnum.None);
        set
        {
            Host.Save["VIPType"] = (int)value;
            TellAdverts();
            EventManager.VipGoodRefresh.Trigger();
        }
    }

    public bool IsVip => VIPType is >= ProductEnum.WeekVip and <= ProductEnum.YearVip;

    public override void LoadData()
    {
        TellAdverts();
        Host.IAP.ProductsChanged += CheckVipActive;
    }

    /// <summary>Null until the products have arrived.</summary>
    public IAPProduct? GetProduct(ProductEnum group) => Host.IAP.GetProduct((int)group);

    public List<IAPProduct> GetProductList(ProductEnum group) => Host.IAP.GetProductList((int)group);

    public IAPProduct? GetSpecialOffer(int index) => GetProductList(ProductEnum.SpecialOffer).ElementAtOrDefault(index);

    /// <summary>Asks the store whether adverts were bought off before, and tells whether they are off now.</summary>
    public void CheckRestore(Action<bool> onDone)
    {
        if (RemoveAds || GetProduct(ProductEnum.RemoveAds) is not { } product) onDone(RemoveAds);
        else product.Restore(goods =>
        {
            if (goods is not null) RemoveAds = true;
            onDone(RemoveAds);
        });
    }

    void CheckVipActive() => GetProduct(VIPType)?.CheckSubscription(runs =>
    {
        if (runs == false) VIPType = ProductEnum.None;
    });

    void TellAdverts()
    {
        Host.Ads.IsRemoveAds = RemoveAds || IsVip;
        if (Host.Ads.IsRemoveAds) Host.Ads.HideBanner();
    }
}
