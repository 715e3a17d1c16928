/*
 * Sells the membership: each showing fills in the three prices, again when products arrive, and a
 * click buys the term at the position it passes.
 */
namespace MergeBlock;

/// <summary>Membership for a week, a month or a year.</summary>
public sealed class VIPDialog : UIBehaviour
{
    /// <summary>
    /// A click's vip of 0, 1 or 2 picks from here, and ShowPrices pairs its labels with the same
    /// positions, so the orders must agree.
    /// </summary>
    static readonly ProductEnum[] Terms = [ProductEnum.WeekVip, ProductEnum.MonthVip, ProductEnum.YearVip];

    public Label weekPrice = null!, monthPrice = null!, yearPrice = null!;
    public Node noAdverts = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/VipDialog");

    public void OnClickVip(int vip) => ClientData.Shop.Buy(ProductOf(vip), () =>
    {
        CommonTip.Show("VIP_WELCOME".ToLocalized());
        if (!IsDestroyed) CloseByItself();
    });

    public override void OnUIShow()
    {
        noAdverts.Active = Host.Ads.HasAdverts;
        this.Hear(EventManager.ProductsArrived, ShowPrices);
        ShowPrices();
    }

    static IAPProduct? ProductOf(int vip) => ClientData.Purchase.GetProduct(Terms[vip]);

    void ShowPrices()
    {
        foreach (var (vip, price) in new[] { weekPrice, monthPrice, yearPrice }.Index()) price.Text = ProductOf(vip)?.LocalPrice ?? "";
    }
}
