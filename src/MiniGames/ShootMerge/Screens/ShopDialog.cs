/*
 * Sells packs of gems through the store. SetData spreads the products over the rows that the page
 * already has, once when it is shown and again whenever the store's products change. Each row
 * keeps its product, starts the purchase and shows the gems that came of it.
 */
namespace ShootMerge;

/// <summary>The groups of the game's products.</summary>
public enum ProductEnum { Gem, PiggyBank }

/// <summary>Gems for money, and a few for a video.</summary>
public sealed class ShopDialog : UIBehaviour
{
    public Node items = null!, soldOut = null!;
    public Label freeGood = null!;

    static IAPModule Store => Host.IAP;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ShopDialog");

    public override void OnUIShow()
    {
        freeGood.Text = $"x{ModMenu.Bag.SpecialValue(SpecialKey.WatchAdReward)}";
        SetData();
        // Must be paired with the removal in OnUIClose, or the store would go on calling a closed
        // page.
        Store.ProductsChanged += SetData;
    }

    public override void OnUIClose() => Store.ProductsChanged -= SetData;

    public void OnClickFreeGem() => VideoOffer.ForFreeGems("Shop", "ShopBoard", "Shop");

    void SetData()
    {
        var products = Store.GetProductList((int)ProductEnum.Gem).FindAll(static product => product.USPrice > 0);
        soldOut.Active = products.Count == 0;
        // The number of rows is fixed: with 4 products and 6 rows the last two are hidden, and
        // products beyond the last row are not shown.
        foreach (var (i, row) in items.Children.Index())
        {
            row.Active = i < products.Count;
            if (row.Active) row.Get<ItemShopTime>()!.Init(products[i]);
        }
    }
}

/// <summary>A pack of gems.</summary>
public sealed class ItemShopTime : Component
{
    public Picture image = null!;
    public Label title = null!, amount = null!, price = null!;

    IAPProduct data = null!;

    public void Init(IAPProduct product)
    {
        data = product;
        image.Path = product.ImgName;
        title.Text = product.Name;
        amount.Text = $"x{product.Rewards[0].Amount}";
        price.Text = product.LocalPrice;
    }

    public void OnClickSelf()
    {
        // Read before the purchase starts, so both reports give the same size even if SetData
        // hands this row another product meanwhile.
        int size = data.Rewards[0].Amount;
        Stats.DiamondsBuy(size, true);
        data.Consumable(goods =>
        {
            if (goods is null) return;
            Stats.DiamondsBuy(size, false);
            // Goods of other kinds count as 0, so 100 gems with a hammer show as 100, and a pack
            // without gems shows no tip.
            int gems = IAPProduct.Read(goods).Sum(static good => ModMenu.Item[good.Item].ItemType == ItemType.Gem ? good.Amount : 0);
            if (gems > 0) GemTip.Show(gems);
        });
    }
}
