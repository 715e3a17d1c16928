namespace MergeBlock;

/// <summary>The wardrobe: backgrounds, trails, skins and collections, each on a page of its own.</summary>
public sealed class PackageDialog : UIBehaviour
{
    const int ThemeTab = 0, BlockTab = 2;

    public TabBar tabs = null!;

    /// <summary>Its children are the pages, in the order of the tabs.</summary>
    public Node pages = null!;

    public Node themeDot = null!, effectDot = null!, blockDot = null!;

    /// <summary>With a key it opens where that is spent.</summary>
    public static void Show() => Host.Menu.Overlay<PackageDialog>(["UI/AlphaBGBlock", "UI/PackageDialog"], static page =>
        page.OnTabBtnClick(ClientData.Game.GetKey ? BlockTab : ThemeTab));

    public void OnTabBtnClick(int tab)
    {
        tabs.Current = tab;
        foreach (var (place, page) in pages.Children.Index()) page.Active = place == tab;
    }

    public override void OnUIShow()
    {
        this.Hear(EventManager.CoinChanged, RefreshDots);
        this.Hear(EventManager.CheckRedPointChange, RefreshDots);
        RefreshDots();
    }

    public override void OnUIClose() => ClientData.Game.GetKey = false;

    void RefreshDots()
    {
        var package = ClientData.Package;
        themeDot.Active = package.Themes.CanBuyNext;
        effectDot.Active = package.Effects.CanBuyNext;
        blockDot.Active = package.CheckBlockPackagePoint();
    }
}

/// <summary>A page of the wardrobe. It shows itself anew whenever its tab is chosen.</summary>
public abstract class BasePackagePage : Component
{
    protected static ModPackage Package => ClientData.Package;

    protected abstract void RefreshUi();

    protected override void OnEnable()
    {
        if (Host.IsInited) RefreshUi();
    }

    /// <summary>Takes the price, or else opens the shop.</summary>
    protected static bool Pay(int price)
    {
        if (ClientData.GameData.CostCoin(price)) return true;
        ShopDialog.Show();
        return false;
    }

    /// <summary>Saves and reports what was just bought.</summary>
    protected static void Keep(StatEvent report, params (string Name, object? Value)[] pairs)
    {
        Host.Save.Flush();
        report.Trigger(pairs);
        EventManager.CheckRedPointChange.Trigger();
    }
}
