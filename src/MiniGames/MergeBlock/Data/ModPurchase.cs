namespace MergeBlock;

/// <summary>The groups of the shop. Those of the memberships have the numbers of their <see cref="ItemType"/>s.</summary>
public enum ProductEnum { None = -1, Coin, SpecialOffer, MasterBundle, SuperBundle, RemoveAds, PiggyBank, WeekVip, MonthVip, YearVip }

/// <summary>What money buys for longer: freedom from adverts, and a membership, which includes that.</summary>
public sealed class ModPurchase : ClientModule
{
    static readonly ProductEnum[] LongestFirst = [ProductEnum.YearVip, ProductEnum.MonthVip, ProductEnum.WeekVip];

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
        Host.IAP.ProductsChanged += () => FindMembership([.. LongestFirst.Select(GetProduct).OfType<IAPProduct>()], VIPType);
    }

    /// <summary>Null until the products have arrived, and for what this device has no use for.</summary>
    public IAPProduct? GetProduct(ProductEnum group) => GetProductList(group).FirstOrDefault();

    /// <summary>Where there are no adverts, nothing is sold that removes them.</summary>
    public List<IAPProduct> GetProductList(ProductEnum group) =>
        Host.IAP.GetProductList((int)group).FindAll(static product => Host.Ads.HasAdverts || !ModShop.RemovesAds(product));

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

    /// <summary>
    /// Takes the first of these cards that the store says holds. A store that can't be asked changes nothing, nor does an answer that
    /// comes after a purchase.
    /// </summary>
    void FindMembership(List<IAPProduct> cards, ProductEnum before)
    {
        if (cards is [var card, .. var shorter]) card.CheckSubscription(runs =>
        {
            if (runs is not { } holds || VIPType != before) return;
            if (!holds && shorter.Count > 0)
            {
                FindMembership(shorter, before);
                return;
            }
            var found = holds ? (ProductEnum)card.PType : ProductEnum.None;
            if (found != before) VIPType = found;
        });
    }

    void TellAdverts()
    {
        Host.Ads.IsRemoveAds = RemoveAds || IsVip;
        if (Host.Ads.IsRemoveAds) Host.Ads.HideBanner();
    }
}
