namespace GameUI;

/// <summary>A package on the mall's wall, with its price, its limit and how long it stays.</summary>
public sealed class MallPackageItem : BaseLoopListItem
{
    const string CountColor = "0B9506";

    public Picture imgIcon = null!, imgFrame = null!;
    public Label txtName = null!, txtTip = null!, txtLimitType = null!, txtLimitTime = null!;
    public Node goLimitType = null!, goLimitTime = null!, goSoldOut = null!;
    public PackagePrice price = null!;
    public OfferBadge badge = null!;
    public CommonRedPoint newPoint = null!, redPoint = null!;

    bool wasStarted;
    long writtenAt;

    [NotASetting] public MallPackageItemInfo info { get; private set; } = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (MallPackageItemInfo)data;
        RefreshData();
    }

    public override void RefreshData()
    {
        wasStarted = info.IsStart;
        newPoint.SetData(info.IsNew ? info.NotifyMark : null);
        redPoint.SetData(info.IsNew ? null : info.NotifyMark);
        imgIcon.Show(info.Icon);
        imgFrame.SetShown(Client.Hero[info.Icon.ID] is not null); // a portrait has straight edges
        (txtName.Text, goSoldOut.Active) = (info.Name, info.IsSoldOut);
        price.SetData(info, info is { IsFree: true, IsSoldOut: true } ? "已领取" : "免费");
        if (!info.IsStart) badge.Hide();
        else if (info.Status == MallPackageStatus.HotSale) badge.Show(ActivityShopItemState.HotSale);
        else badge.ShowVip(info.NeedVip);
        SetLimit();
        SetLimitTime();
    }

    public void ShowPackageInfo() => MallPackageInfoDialog.Show(info);

    protected override void OnFrame()
    {
        if (info is null || writtenAt == Client.System.NowTimeStamp) return;
        if (info.IsStart == wasStarted) SetLimitTime();
        else RefreshData();
    }

    void SetLimit()
    {
        txtLimitType.Text = info.LimitType switch
        {
            MallPackageType.Weekly => "本周限购",
            MallPackageType.Server => "全服限购",
            MallPackageType.Daily => info.IsFree ? "今日领取" : "今日限购",
            _ => "限购",
        };
        goLimitType.Active = info.IsStart && info.LimitType != MallPackageType.Normal;
        string count = UIData.ColorText($"（ {info.HasBuyTimes}/{info.TotalBuyTimes}）", CountColor);
        txtTip.Text = info switch
        {
            { IsStart: false } => "",
            { IsNotLimited: true } => info.Desc,
            { IsSoldOut: true, LimitType: MallPackageType.Daily } => info.IsFree ? "明日可再次领取" : "明日可再次购买",
            _ => $"{txtLimitType.Text}{UIData.ColorText($"{info.TotalBuyTimes}", CountColor)}次 {count}",
        };
    }

    void SetLimitTime()
    {
        const int Day = ModSystem.OneDayTimeSeconds;
        writtenAt = Client.System.NowTimeStamp;
        goLimitTime.Active = !info.IsForever || !info.IsStart;
        txtLimitTime.Text = info switch
        {
            { Interval: > Day } => $"{info.Interval / Day}天后上架",
            { Interval: > 0 } => $"{CommonUtil.GetFullFormatTime(info.Interval)}后上架",
            { RemainTime: > Day } => $"{(double)info.RemainTime / Day:####}天后下架",
            { RemainTime: > 0 } => $"{CommonUtil.GetFullFormatTime(info.RemainTime)}后下架",
            _ => "已下架",
        };
    }
}

/// <summary>What a package costs; with a discount, also what it would cost otherwise.</summary>
public sealed class PackagePrice : Component
{
    public Picture imgCurrencyIcon = null!;
    public Label txtBuy = null!, txtFullPrice = null!, txtDiscount = null!;
    public Node goDiscount = null!;

    public static string TextOf(ItemAmount price) =>
        price.Data.ItemType == ItemType.RMB ? PriceText.OfPackage(price.Amount).Replace('\n', ' ') : $"{price.Amount}";

    /// <param name="free">What it reads when it costs nothing.</param>
    public void SetData(MallPackageItemInfo info, string free = "免费")
    {
        bool isPriced = info.IsStart && !info.IsFree;
        bool isCheaper = isPriced && info.Discount > 0 && info.PackageType != GiftPackageType.NightPackage;
        imgCurrencyIcon.SetShown(isPriced && !info.IsRMB);
        imgCurrencyIcon.Show(info.Currency.Data.Icon.Content);
        txtBuy.Text = isPriced ? TextOf(info.Currency) : info.IsStart ? free : "???";
        txtFullPrice.Node.Active = isCheaper;
        goDiscount.Active = isCheaper && !info.IsSoldOut; // the two seals would overlap
        if (!isCheaper) return;
        txtDiscount.Text = $"{CommonUtil.GetChineseNum(info.Discount)}折";
        txtFullPrice.Text = TextOf(new(info.Currency.Data, (int)Math.Ceiling(info.Currency.Amount * 10m / info.Discount)));
    }
}
