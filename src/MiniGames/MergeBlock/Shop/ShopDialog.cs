/*
 * Fills the shop's slots from ModShop, the store's products and the player's stock. ShopDialog
 * gives goods to ItemShopProp and coin products to ItemShopCoins, while an ItemShopBag finds its
 * own product. Events then redraw only what they concern, either the counts or the products.
 * Purchases for money run through ModShop's Buy; props, whether for coins or a video, end in
 * ItemShopProp's BuySuccess.
 */
namespace MergeBlock;

/// <summary>The shop: the special offer and the bundles, a shelf each of clocks and saws, and coins.</summary>
public sealed class ShopDialog : UIBehaviour
{
    /// <summary>
    /// These must match the Gird values in the rows of MergeBlockShop.
    /// </summary>
    const int ClockShelf = 0, SawShelf = 1;

    public Node clocks = null!, raws = null!;
    public Label clockAmount = null!, rawAmount = null!, freeAmount = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ShopDialog");

    /// <summary>
    /// Passes no action for the end, so the shop stays open.
    /// </summary>
    public void AdBuy() => FreeCoinsDialog.Watch("Shop", null);

    public override void OnUIShow()
    {
        clocks.Widgets<ItemShopProp>().ShowEach(ClientData.Shop.GetGoods(ClockShelf), static (slot, good) => slot.Init(good));
        raws.Widgets<ItemShopProp>().ShowEach(ClientData.Shop.GetGoods(SawShelf), static (slot, good) => slot.Init(good));
        freeAmount.Text = FreeCoinsDialog.RewardText;
        this.Hear(EventManager.RefreshPropCount, RefreshPropCount);
        this.Hear(EventManager.LimitGoodRefresh, RefreshProducts);
        this.Hear(EventManager.ProductsArrived, RefreshProducts);
        // The events tell only of later changes, so the first drawing is done here.
        RefreshPropCount();
        RefreshProducts();
    }

    void RefreshPropCount()
    {
        clockAmount.Text = $"x{ClientData.GameData.TotalRestTime}";
        rawAmount.Text = $"x{ClientData.GameData.TotalSaw}";
    }

    void RefreshProducts()
    {
        // Runs again whenever the offer changes, which is how a bought offer disappears and the
        // next one appears.
        foreach (var bag in Node.Widgets<ItemShopBag>()) bag.Init();
        var coinGoods = ClientData.Purchase.GetProductList(ProductEnum.Coin);
        Node.Widgets<ItemShopCoins>().ShowEach(coinGoods, static (slot, product) => slot.Init(product));
    }
}

/// <summary>A bundle or the special offer, in the shop or on a page of its own. Without a product it isn't there.</summary>
public sealed class ItemShopBag : Component
{
    public ProductEnum productType;
    public Picture image = null!;
    public Label title = null!, price = null!;

    /// <summary>Only the special offer has one.</summary>
    public CountDown? down;

    [NotASetting] public IAPProduct? Product { get; private set; }

    public void Init()
    {
        // The special offer depends on the day and on what was bought, so ModShop picks it; other
        // types are looked up directly.
        Product = productType == ProductEnum.SpecialOffer ? ClientData.Shop.Offer : ClientData.Purchase.GetProduct(productType);
        Node.Active = Product is not null;
        // The old picture and texts may stay, since the node is hidden by now.
        if (Product is null) return;
        image.Path = Product.ImgName;
        title.Text = Product.Name;
        price.Text = Product.LocalPrice;
        Node.Widgets<ItemBagReward>().ShowEach(ModShop.RewardsOf(Product), static (line, reward) => line.Init(reward));
        // Set at each Init, because the end moves along with the offer.
        down?.SetEndTime(ClientData.Shop.NextLimitTimeStamp);
    }

    public void OnClickBuy()
    {
        // What removes adverts goes to the page that can also restore an earlier purchase. Product
        // can't be null there, as RemovesAds finds no rewards without one.
        if (ModShop.RemovesAds(Product)) RemoveAdsBuyDialog.Show(Product!);
        else ClientData.Shop.Buy(Product, () => CommonTip.Show("BOUGHT".ToLocalized(title.Text)));
    }
}

/// <summary>One kind of the things in a bundle.</summary>
public sealed class ItemBagReward : Component
{
    public Picture icon = null!;
    public Label text = null!;

    public void Init(ItemAmount reward)
    {
        icon.Path = reward.Data.Icon;
        // A count says nothing about the removal of adverts, so its name stands there; three saws
        // would read x3.
        text.Text = reward.Data.Type == ItemType.RemoveAd ? reward.Data.Name : $"x{reward.Amount}";
    }
}

/// <summary>Coins for money.</summary>
public sealed class ItemShopCoins : Component
{
    public Picture image = null!;
    public Label good = null!, priceAmount = null!;

    IAPProduct product = null!;

    public static string TextOf(int coins) => $"{coins} {"coins".ToLocalized()}";

    public void Init(IAPProduct data)
    {
        product = data;
        image.Path = data.ImgName;
        // Adds up only the rewards that are coins: 100 and 20 with a saw beside them make 120.
        good.Text = TextOf(ModShop.CoinsOf(data));
        priceAmount.Text = data.LocalPrice;
    }

    /// <summary>
    /// Needs no callback, since Buy itself lets the coins fly.
    /// </summary>
    public void OnClickBuy() => ClientData.Shop.Buy(product);
}

/// <summary>Clocks or saws, for coins or for a video.</summary>
public sealed class ItemShopProp : Component
{
    /// <summary>The one is there for a price, the other for none.</summary>
    public Button buy = null!, watch = null!;

    public Picture good = null!;
    public Label amount = null!, priceAmount = null!;

    /// <summary>
    /// Init has to set this before a click or a change of coins is handled.
    /// </summary>
    GoodsData info = null!;

    bool IsSaw => info.Reward.Data.Type == ItemType.Saw;

    public void Init(GoodsData data)
    {
        info = data;
        good.Path = data.Reward.Data.Icon;
        amount.Text = $"x{data.Reward.Amount}";
        priceAmount.Write(data.Price);
        // A price of 50 shows the buy button, a price of 0 the one for the video.
        buy.Node.Active = data.Price > 0;
        watch.Node.Active = data.Price == 0;
        this.Hear(EventManager.CoinChanged, CoinChanged);
        // Sets the button for the coins the player has now; the event follows later changes.
        CoinChanged();
    }

    public void OnClickSelf()
    {
        // Only the reported events differ between saw and clock. A free good that isn't a saw
        // counts as a clock.
        if (info.Price == 0 && IsSaw) Video.Show(Stats.Ad_Reward_Saw_Click, Stats.Ad_Reward_Saw_Finish, BuySuccess);
        else if (info.Price == 0) Video.Show(Stats.Ad_Reward_Clock_Click, Stats.Ad_Reward_Clock_Finish, BuySuccess);
        else if (ClientData.GameData.CostCoin(info.Price))
        {
            World.Get<UiSystem>().ForgetPress(); // the second press of two would pay again
            // Comes after the payment, so that the save it makes holds both the coins spent and
            // the props gained.
            BuySuccess();
            (IsSaw ? Stats.Buy_Saw_Rune : Stats.Buy_Clock_Rune).Trigger();
        }
    }

    /// <summary>
    /// Having just the price is enough: 50 coins buy a good for 50.
    /// </summary>
    void CoinChanged() => buy.Usable = ClientData.GameData.TotalCoin >= info.Price;

    void BuySuccess()
    {
        // Handed out and saved before the page is considered, because the shop may be gone when a
        // video ends; only the bounce needs it.
        ClientData.GameData.AcquireReward(info.Reward);
        Host.Save.Flush();
        if (!IsDestroyed) good.Node.Bounce(1.4f);
    }
}
