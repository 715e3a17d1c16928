/*
 * Shows the shop's present offer through an ItemShopBag, closes when that offer changes and
 * redraws when products arrive.
 */
namespace MergeBlock;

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
        this.Hear(EventManager.LimitGoodRefresh, Close);
        this.Hear(EventManager.ProductsArrived, InitUi);
        InitUi();
    }

    void InitUi()
    {
        // Comes after Init, which sets the product. Without a product there are no rewards to
        // search, and the button hides.
        offer.Init();
        restore.Active = ModShop.RemovesAds(offer.Product);
    }
}
