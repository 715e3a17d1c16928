/*
 * Sells the bundle that Show was given or else the plain removal of adverts; price, text and
 * purchase all go through Product, so they agree. Buying and restoring are left to ModShop, and
 * the page closes without waiting. The outcome is told by a tip.
 */
namespace MergeBlock;

/// <summary>Sells freedom from adverts, alone or in a bundle, or restores it. It closes at once; the store answers later.</summary>
public sealed class RemoveAdsBuyDialog : UIBehaviour
{
    public Label price = null!, des = null!;

    IAPProduct? bundle;

    /// <summary>
    /// Asked anew each time, so that ProductsArrived can fill in a price that was missing at first.
    /// </summary>
    IAPProduct? Product => bundle ?? ClientData.Purchase.GetProduct(ProductEnum.RemoveAds);

    public static void Show() => Host.Tip.Overlay("UI/AlphaBGBlock", "UI/RemoveAdsBuyDialog");

    public static void Show(IAPProduct data) =>
        Host.Tip.Overlay<RemoveAdsBuyDialog>(["UI/AlphaBGBlock", "UI/RemoveAdsBuyDialog"], page => page.bundle = data);

    public void BuyGood()
    {
        // Static, as it may run long after this page has closed.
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

    void ShowProduct()
    {
        price.Text = Product?.LocalPrice ?? "";
        des.Text = Product?.Desc ?? "";
    }
}
