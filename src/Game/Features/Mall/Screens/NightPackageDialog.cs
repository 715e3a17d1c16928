/*
 * Sells the evening's package and leads the player to it by a button and a popup. Both end in
 * Show, which stores the package in the Memory kept by UI.Dialog before the screen opens; SetData
 * takes it from there. From then on a clock rewrites price and time each second. Whether there is
 * an offer is asked of GetNightPackage, where null means none.
 */
namespace GameUI;

/// <summary>The evening's package, offered by the hero whose portrait is its icon.</summary>
public sealed class NightPackageDialog : DialogUI
{
    public const string Title = "晚间礼包";
    const int MostInARow = 4;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_NightPackage, [BackGround, "UI/Dialog/NightPackage/NightPackageDialog"]);

    public Label txtTitle = null!, txtDesc = null!, txtTime = null!, txtPrice = null!;
    public Picture imgCurrency = null!, imgButton = null!;
    public CharacterRotate figure = null!;
    public LoopListContent scrollContent = null!;

    MallPackageItemInfo packageInfo = null!;

    bool IsOver => packageInfo.RemainTime < 1;

    public static void Show()
    {
        if (Client.Mall.MallPackage.GetNightPackage() is { } package) Show(package);
        else TextTip.Show("活动时间未到，请耐心等待");
    }

    public static void Show(MallPackageItemInfo package)
    {
        // Must come before ShowUI, since SetData reads the package from here and uses it without a
        // null check.
        UI.Dialog.Remember<Memory>().Package = package;
        UI.Dialog.ShowUI<NightPackageDialog>(ThisInfo);
    }

    public override void SetData()
    {
        packageInfo = UI.Dialog.Remember<Memory>().Package;
        packageInfo.Read();
        txtTitle.Text = packageInfo.Name;
        txtDesc.Text = packageInfo.Desc;
        // The icon's ID doubles as the hero's ID. An icon that matches no hero leaves the figure
        // as it was and is logged; the rest is still drawn.
        if (Client.Hero[packageInfo.Icon.ID] is { } hero) figure.ShowSingleHero(hero);
        else Log.Error("Night Package Style is Null!");
        scrollContent.ShowCentered(packageInfo.Items, MostInARow);
        FollowClock();
    }

    public void BtnBuyPackage()
    {
        if (!packageInfo.CanBuy) packageInfo.GetBuyStateDesc();
        else packageInfo.Buy(PayStateMsg.Ending(Client.Mall.MallPackage.Road, ShowGoods, "购买商城礼包失败"));
    }

    /// <summary>
    /// Each tick reads packageInfo, so SetData must have run before the first one.
    /// </summary>
    protected override void OnStart() => this.EachSecond(FollowClock);

    void ShowGoods()
    {
        GetItemDialog.ShowBought(Title, Client.Mall.MallPackage.LastRewards);
        // The dialog stays open after a purchase, so the price turns to sold at once instead of at
        // the next tick.
        if (!IsDestroyed) WritePrice();
    }

    void FollowClock()
    {
        WritePrice();
        WriteTime();
    }

    void WritePrice()
    {
        // An offer that runs out while the dialog is open gets the same button as one sold out,
        // though its price stays readable.
        imgButton.Wear(ButtonColors.ForOffer(packageInfo.IsFree, packageInfo.IsSoldOut || IsOver));
        txtPrice.Text = packageInfo.IsSoldOut ? "已购买" : PackagePrice.TextOf(packageInfo.Currency);
        imgCurrency.Show(packageInfo.Currency.Data.Icon.Content);
        imgCurrency.SetShown(packageInfo is { IsRMB: false, IsSoldOut: false });
    }

    void WriteTime()
    {
        string left = IsOver ? "已结束"
            : $"倒计时:{UIData.StrColorDarkGreen}{CommonUtil.GetDayOrTime(packageInfo.RemainTime)}{UIData.StrColorEnd}";
        txtTime.Text = $"晚间限时福利：\n{UIData.StrColorOrange}<size=50>{packageInfo.Discount}%</size></color>返利\n{left}";
    }

    sealed class Memory
    {
        public MallPackageItemInfo Package = null!;
    }
}

/// <summary>On the main screen while the evening's package can be had.</summary>
public sealed class NightPackageButton : CountdownEntry
{
    protected override long EndTime => Client.Mall.MallPackage.GetNightPackage()?.EndTime ?? 0;
    protected override NotifyMark Notify => Client.Mall.MallPackage.NightPackageMark;
    protected override (string Name, ImagePath Icon) Look => (NightPackageDialog.Title, "icons/feature/night-gift");

    public override void Show() => NightPackageDialog.Show();
}

/// <summary>Offers the evening's package by itself, once a day.</summary>
public sealed class NightPackagePopup : MainPopup
{
    public override PopupTurn Turn => PopupTurn.NightPackage;
    public override UIType Dialog => UIType.Dialog_NightPackage;
    public override bool IsDue => Client.Mall.MallPackage.GetNightPackage() is not null;

    public override void Show()
    {
        // Being due isn't enough: past the first entry to the main board nothing opens, even while
        // the package is on offer.
        if (UIInfo.IsFirstEnterMainBoard) NightPackageDialog.Show();
    }
}
