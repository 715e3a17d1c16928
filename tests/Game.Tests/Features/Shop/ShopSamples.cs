/*
 * Brings the shop and payment screens into a state worth a picture. Methods with SampleOf open one
 * dialog each with fixed data, while those with Sheet sign in, lead through several states and
 * call Shoot for each picture, after a run that lets the screen settle.
 */
namespace Game.Tests.Features;

/// <summary>The screens of shops and payments with something to show.</summary>
static class ShopSamples
{
    [SampleOf(typeof(StoreBuyDialog))] static void BuyEgg() => StoreBuyDialog.Show(Entry(1, 8, 9021001));
    [SampleOf(typeof(StoreBuyEquipDialog))] static void BuyRing() => StoreBuyEquipDialog.Show(Entry(1, 6, 1002013));
    [SampleOf(typeof(VIPPackageDialog))] static void Present() => VIPPackageDialog.Show(Client.VIP.VIPPackage[15]);
    [SampleOf(typeof(VIPUpDialog))] static void Rise() => VIPUpDialog.Show(12);
    [SampleOf(typeof(GoldContinueDialog))] static void AskForBatch() => GoldContinueDialog.Show(null);

    [Sheet]
    static void Shops(Studio studio)
    {
        studio.SignIn();
        foreach (var type in Enum.GetValues<ShopType>())
        {
            StoreBoard.Show(type, false);
            studio.Run(1.5f);
            // Buys the third good, so that the picture also shows a shelf after a sale.
            Client.Shop.GetShop(type).OnSaleItems![2].Buy(null);
            studio.Run(0.1f);
            studio.Shoot();
        }
    }

    [Sheet]
    static void Recharging(Studio studio)
    {
        studio.SignIn(Account.New);
        foreach (var show in new Action[] { DiamondDialog.Show, DiamondDialog.ShowJade, static () => DiamondDialog.ShowVIP(3) })
        {
            show();
            studio.Run(1.5f);
            studio.Shoot();
        }
    }

    [Sheet]
    static void GoldFromGems(Studio studio)
    {
        var stage = studio.SignIn();
        MoneyTreeBoard.Show();
        studio.Run(1);
        // Moves the last collection back, so that time seems to have passed since then.
        Client.MoneyTree.Info.LastGetCoinTime -= 20_000;
        stage.Press("祈福");
        Client.MoneyTree.Shake(6);
        studio.Run(1.4f);
        studio.Shoot();
        stage.Escape();
        GoldDialog.Show();
        studio.Run(1);
        for (int batch = 0; batch < 2; batch++)
        {
            studio.Run(1);
            stage.Press("连续炼");
            stage.Press("确定");
        }
        studio.Shoot();
    }

    /// <summary>
    /// Builds the entry's ID from its parts: shop 1, shelf 8 and item 9021001 give 189021001. The
    /// shelf must be a single digit and the item below 10,000,000, or the parts run into each
    /// other.
    /// </summary>
    public static ShopItemInfo Entry(int shop, int shelf, int item) =>
        new(Client.Shop[shop]!, Client.Shop.GetShopItem(100_000_000 * shop + 10_000_000 * shelf + item)!, 0);
}
