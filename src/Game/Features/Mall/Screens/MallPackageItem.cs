/*
 * Draws one package of the mall's list, with PackagePrice as the part that writes its cost; the
 * package dialog uses that part too. RefreshData draws everything from Info, and a tick each
 * second then rewrites only the time label, until the package's started state flips and the whole
 * item is drawn again.
 */
namespace GameUI;

/// <summary>A package on the mall's wall, with its price, its limit and how long it stays.</summary>
public sealed class MallPackageItem : ListItem<MallPackageItemInfo>
{
    const string CountColor = "0B9506";

    public Picture imgIcon = null!, imgFrame = null!;
    public Label txtName = null!, txtTip = null!, txtLimitType = null!, txtLimitTime = null!;
    public Node goLimitType = null!, goLimitTime = null!, goSoldOut = null!;
    public PackagePrice price = null!;
    public OfferBadge badge = null!;
    public CommonRedPoint newPoint = null!, redPoint = null!;

    /// <summary>
    /// The started state last drawn. Price, badge and limit depend on it, so a change calls for
    /// more than a new time.
    /// </summary>
    bool wasStarted;

    public override void RefreshData()
    {
        wasStarted = Info.IsStart;
        // Of the two points just one gets the mark, the other null, so they don't both light up
        // for the same package.
        newPoint.SetData(Info.IsNew ? Info.NotifyMark : null);
        redPoint.SetData(Info.IsNew ? null : Info.NotifyMark);
        imgIcon.Show(Info.Icon);
        imgFrame.SetShown(Client.Hero[Info.Icon.ID] is not null); // a portrait has straight edges
        txtName.Text = Info.Name;
        goSoldOut.Active = Info.IsSoldOut;
        price.SetData(Info, Info is { IsFree: true, IsSoldOut: true } ? "已领取" : "免费");
        if (!Info.IsStart) badge.Hide();
        else if (Info.Status == MallPackageStatus.HotSale) badge.Show(ActivityShopItemState.HotSale);
        else badge.ShowVip(Info.NeedVip);
        SetLimit();
        SetLimitTime();
    }

    public void ShowPackageInfo() => MallPackageInfoDialog.Show(Info);

    protected override void OnCreate()
    {
        base.OnCreate();
        this.EachSecond(() =>
        {
            // Without Info the comparison is null against a bool, thus false, and the next test
            // keeps RefreshData from running.
            if (Info?.IsStart == wasStarted) SetLimitTime();
            else if (Info is not null) RefreshData();
        });
    }

    void SetLimit()
    {
        txtLimitType.Text = Info.LimitType switch
        {
            MallPackageType.Weekly => "本周限购",
            MallPackageType.Server => "全服限购",
            MallPackageType.Daily => Info.IsFree ? "今日领取" : "今日限购",
            _ => "限购",
        };
        goLimitType.Active = Info.IsStart && Info.LimitType != MallPackageType.Normal;
        string count = UIData.ColorText($"（ {Info.HasBuyTimes}/{Info.TotalBuyTimes}）", CountColor);
        // The order decides: a package not yet started shows nothing, even if it is unlimited. The
        // last case reuses the text of txtLimitType, which must be written first.
        txtTip.Text = Info switch
        {
            { IsStart: false } => "",
            { IsNotLimited: true } => Info.Desc,
            { IsSoldOut: true, LimitType: MallPackageType.Daily } => Info.IsFree ? "明日可再次领取" : "明日可再次购买",
            _ => $"{txtLimitType.Text}{UIData.ColorText($"{Info.TotalBuyTimes}", CountColor)}次 {count}",
        };
    }

    void SetLimitTime()
    {
        const int Day = ModSystem.OneDayTimeSeconds;
        goLimitTime.Active = !Info.IsForever || !Info.IsStart;
        // Time until the start goes before time until the end. Exactly one day still reads as a
        // time. Days to the start are cut off, so 2.6 reads 2, while days to the end are rounded,
        // so 2.6 reads 3.
        txtLimitTime.Text = Info switch
        {
            { Interval: > Day } => $"{Info.Interval / Day}天后上架",
            { Interval: > 0 } => $"{CommonUtil.GetFullFormatTime(Info.Interval)}后上架",
            { RemainTime: > Day } => $"{(double)Info.RemainTime / Day:####}天后下架",
            { RemainTime: > 0 } => $"{CommonUtil.GetFullFormatTime(Info.RemainTime)}后下架",
            _ => "已下架",
        };
    }
}

/// <summary>What a package costs; with a discount, also what it would cost otherwise.</summary>
public sealed class PackagePrice : Component
{
    public Picture imgCurrencyIcon = null!, imgButton = null!;
    public Label txtBuy = null!, txtFullPrice = null!, txtDiscount = null!;
    public Node goDiscount = null!;

    public static string TextOf(ItemAmount price) =>
        price.Data.ItemType == ItemType.RMB ? PriceText.OfPackage(price.Amount).Replace('\n', ' ') : $"{price.Amount}";

    /// <param name="free">What it reads when it costs nothing.</param>
    public void SetData(MallPackageItemInfo info, string free = "免费")
    {
        bool isPriced = info.IsStart && !info.IsFree;
        // A night package's Discount is a percentage given back, as its own dialog writes it, and
        // not tenths of the price.
        bool isCheaper = isPriced && info.Discount > 0 && info.PackageType != GiftPackageType.NightPackage;
        imgCurrencyIcon.SetShown(isPriced && !info.IsRMB);
        imgCurrencyIcon.Show(info.Currency.Data.Icon.Content);
        txtBuy.Text = isPriced ? TextOf(info.Currency) : info.IsStart ? free : "???";
        imgButton.Wear(ButtonColors.ForOffer(info is { IsStart: true, IsFree: true }, info.IsSoldOut));
        txtFullPrice.Node.Active = isCheaper;
        goDiscount.Active = isCheaper && !info.IsSoldOut; // the two seals would overlap
        if (!isCheaper) return;
        txtDiscount.Text = $"{CommonUtil.GetChineseNum(info.Discount)}折";
        // Discount is in tenths of the full price: 60 at 8 was 75, and 50 at 7 is 71.4, rounded up
        // to 72. The return above keeps a Discount of 0 from being divided by.
        txtFullPrice.Text = TextOf(new(info.Currency.Data, (int)Math.Ceiling(info.Currency.Amount * 10m / info.Discount)));
    }
}
