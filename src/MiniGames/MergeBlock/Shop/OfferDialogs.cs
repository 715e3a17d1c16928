/*
 * Gathers the pages that each promote one thing: coins for a video, the special offer, membership,
 * and freedom from adverts. What costs money goes through ModShop's Buy, which ignores a missing
 * product and calls back only after payment. Pages that show products draw them at once and again
 * on ProductsArrived, since the store may answer after they open.
 */
namespace MergeBlock;

/// <summary>Coins for a video. It closes when they have arrived.</summary>
public sealed class FreeCoinsDialog : UIBehaviour
{
    public Label amount = null!;

    public static string RewardText => ItemShopCoins.TextOf(Reward);

    static int Reward => ClientData.GameData.specialValues["WatchAdReward"];

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/FreeCoinsDialog");

    /// <summary>The place is reported with the video.</summary>
    public static void Watch(string place, Action? onEnd) =>
        Video.Show(Stats.Ad_Reward_GetCoin_Click, Stats.Ad_Reward_GetCoin_Finish, () => CoinsFlyPanel.Give(Reward, onEnd),
            ("local", place));

    public override void OnUIShow() => amount.Text = RewardText;

    public void OnGetClick() => Watch("FreeCoin", Close);
}

/// <summary>The special offer by itself. It closes when that is bought or over.</summary>
public sealed class GiftDialog : UIBehaviour
{
    public ItemShopBag offer = null!;
    public Label more = null!;
    public Node restore = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/GiftDialog");

    public void RecoverBuyRemoveAds() => ClientData.Shop.RecoverBuyRemoveAds();

    public override void OnUIShow()
    {
        more.Text = "250% " + "MORE".ToLocalized();
        // ModShop triggers this both when the offer is bought and when it moves on, so one
        // subscription covers both endings.
        this.Hear(EventManager.LimitGoodRefresh, Close);
        this.Hear(EventManager.ProductsArrived, InitUi);
        InitUi();
    }

    void InitUi()
    {
        // Sets the product that the next line asks about.
        offer.Init();
        restore.Active = ModShop.RemovesAds(offer.Product);
    }
}

/// <summary>Membership for a week, a month or a year.</summary>
public sealed class VIPDialog : UIBehaviour
{
    /// <summary>
    /// The buttons send a place in this array: 0 for a week, 1 for a month, 2 for a year.
    /// </summary>
    static readonly ProductEnum[] Terms = [ProductEnum.WeekVip, ProductEnum.MonthVip, ProductEnum.YearVip];

    public Label weekPrice = null!, monthPrice = null!, yearPrice = null!;
    public Node noAdverts = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/VipDialog");

    public void OnClickVip(int vip) => ClientData.Shop.Buy(ProductOf(vip), () =>
    {
        CommonTip.Show("VIP_WELCOME".ToLocalized());
        // The store may answer after the player has left the page.
        if (!IsDestroyed) Close();
    });

    public override void OnUIShow()
    {
        noAdverts.Active = Host.Ads.HasAdverts;
        this.Hear(EventManager.ProductsArrived, ShowPrices);
        ShowPrices();
    }

    /// <summary>
    /// Null until the store's products are known; Buy then does nothing and the price stays empty.
    /// </summary>
    static IAPProduct? ProductOf(int vip) => ClientData.Purchase.GetProduct(Terms[vip]);

    void ShowPrices()
    {
        // The labels must stand in the order of Terms, because the index picks the product.
        foreach (var (vip, price) in new[] { weekPrice, monthPrice, yearPrice }.Index()) price.Text = ProductOf(vip)?.LocalPrice ?? "";
    }
}

/// <summary>Sells freedom from adverts, alone or in a bundle, or restores it. It closes at once; the store answers later.</summary>
public sealed class RemoveAdsBuyDialog : UIBehaviour
{
    public Label price = null!, des = null!;

    /// <summary>
    /// Stays null when the page is opened without a product, and then the plain removal of adverts
    /// is sold.
    /// </summary>
    IAPProduct? bundle;

    /// <summary>
    /// Looked up at each use, so a product that arrives late is still found.
    /// </summary>
    IAPProduct? Product => bundle ?? ClientData.Purchase.GetProduct(ProductEnum.RemoveAds);

    public static void Show() => Host.Tip.Overlay("UI/AlphaBGBlock", "UI/RemoveAdsBuyDialog");

    public static void Show(IAPProduct data) =>
        Host.Tip.Overlay<RemoveAdsBuyDialog>(["UI/AlphaBGBlock", "UI/RemoveAdsBuyDialog"], page => page.bundle = data);

    public void BuyGood()
    {
        // The callback touches nothing of this page, which is closed by the time the store
        // answers.
        ClientData.Shop.Buy(Product, static () => CommonTip.Show("ADS_REMOVED".ToLocalized()));
        Close();
    }

    public void RecoverBuyRemoveAds()
    {
        ClientData.Shop.RecoverBuyRemoveAds();
        Close();
    }

    public override void OnUIShow()
    {
        this.Hear(EventManager.ProductsArrived, ShowProduct);
        ShowProduct();
    }

    void ShowProduct() => (price.Text, des.Text) = (Product?.LocalPrice ?? "", Product?.Desc ?? "");
}
