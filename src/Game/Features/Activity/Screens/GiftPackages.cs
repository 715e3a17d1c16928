/*
 * Sells the packages of activities, from cards on the page or from a dialog with one package's
 * contents. Every Buy here ends in GiftPackagePayStateMsg.Buy, which explains a refusal or starts
 * the payment and shows the goods once it has succeeded. The cards take price and state from the
 * task's checker at each refresh, so they are only as fresh as their last redraw.
 */
namespace GameUI;

/// <summary>What players read when they buy from an activity.</summary>
public static class GiftPackagePayStateMsg
{
    /// <summary>Says why something can't be bought, and whether it can.</summary>
    public static bool ShowState(GiftPackageState state)
    {
        // IsPaying has no line of its own below and falls to the last one.
        if (state == GiftPackageState.CanBuy) return true;
        TextTip.Show(state switch
        {
            GiftPackageState.Limited => "已到达购买次数上限",
            GiftPackageState.Locked => "活动礼包未开启，暂不可购买",
            GiftPackageState.NoOrder => "该价格无可用的订单",
            GiftPackageState.PayNotEnable => "支付功能未开启",
            _ => "正在支付中...",
        });
        return false;
    }

    /// <summary>The words on the button that buys: the task's own, or else its price.</summary>
    public static string CaptionOf(TaskInfo offer) =>
        offer.Data.GotoBtnText != "" ? offer.Data.GotoBtnText : PriceText.OfPackage(((PaidOfferChecker)offer.TaskChecker).NowPrice);

    /// <param name="onCredited">Runs before the goods are shown.</param>
    public static void Buy(GiftPackageChecker package, Action? onCredited = null)
    {
        // Pay checks the state as well but only reports failure, so the reason is told here. The
        // added delegates run in order, onCredited first; a null one adds nothing.
        if (ShowState(package.GetGiftPackageState()))
            package.Pay(PayStateMsg.Ending(Client.Activity.PackageRoad, onCredited + ShowGoods, "购买活动礼包失败"));
    }

    public static void ShowGoods() => GetItemDialog.ShowBought("成功购买", Client.Activity.LastRewards);
}

/// <summary>What the cards of packages share: name, box, goods, and a button that is grey while it can't be bought.</summary>
public abstract class PackageCard : ListItem<TaskInfo>
{
    public Label txtName = null!;
    public Picture imgIcon = null!;
    public List<RewardListItem> rewards = [];
    public Button button = null!;

    /// <summary>
    /// The cast holds because AnnouncementContent fills the list with tasks of this checker only.
    /// </summary>
    protected GiftPackageChecker checker => (GiftPackageChecker)Info.TaskChecker;

    protected override string KnownAs => LayoutParts.TextOf(Info.Data.ID);

    public override void RefreshData()
    {
        txtName.Text = Info.Data.Name;
        imgIcon.Show(Info.Data.Icon);
        rewards.ShowEach(Info.Data.RewardList, static (slot, reward) => slot.OnSetItemData(0, reward));
        // The other obstacles, such as a payment under way, leave the button as it is; a press
        // then says what is wrong.
        button.SetGrey(checker.GetGiftPackageState() is GiftPackageState.Limited or GiftPackageState.Locked);
    }

    public void Buy() => GiftPackagePayStateMsg.Buy(checker);
}

public sealed class GiftPackageItem : PackageCard
{
    public Label txtLimitTimes = null!, txtBtnText = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        txtLimitTimes.Text = $"限购 {Info.ProgressStr}";
        txtBtnText.Text = GiftPackagePayStateMsg.CaptionOf(Info);
    }

    public void ShowContent() => GiftPackageInfoDialog.Show(Info);
}

/// <summary>A package that opens at a level, with the hours that are left of its discount.</summary>
public sealed class LevelDiscountListItem : PackageCard
{
    const float RedrawEvery = 0.5f;

    public Label txtPrice = null!, txtState = null!, txtDiscount = null!, txtDiscountTime = null!;
    public Node goDiscount = null!, goStruckOut = null!;

    /// <summary>
    /// The one redraw that is pending. Each refresh cancels it before it plans another, or
    /// refreshes from elsewhere would start chains of their own.
    /// </summary>
    DelayedCall? redrawing;

    public override void RefreshData()
    {
        base.RefreshData();
        var package = (LevelGiftPackageChecker)checker;
        bool isBought = Info.State == TaskState.Rewarded;
        txtPrice.Text = PriceText.OfPackage(package.Price, unitFirst: true);
        txtState.Text = isBought ? "已购买" : package.CanBuy ? "购 买" : $"{package.Level}级开启";
        // Asking for the discount can also start it, as DiscountLeftTime notes the time when the
        // level is first seen. With 2 hours it holds while 7200 to 1 seconds are left, and ends at
        // 0.
        goDiscount.Active = goStruckOut.Active = txtDiscount.Node.Active = !isBought && package.IsInDiscount;
        txtDiscount.Text = $"折上折：{PriceText.OfPackage(package.DiscountPrice, unitFirst: true)}";
        // The time left falls below 0 once the discount is over.
        txtDiscountTime.Text = CommonUtil.GetFullFormatTime(Math.Max(0, package.DiscountLeftTime));
        redrawing?.Cancel();
        // The redraw that finds the discount over hides its marks and plans no further one.
        if (goDiscount.Active) redrawing = After(RedrawEvery, RefreshData);
    }

    public void ShowContent() => GetItemPreviewDialog.Show("你将获得", Info.Data.RewardList);
}

/// <summary>All that a package holds.</summary>
public sealed class GiftPackageInfoDialog : DialogUI
{
    const int MostInARow = 5;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GiftPackageInfo, [BackGround, "UI/Dialog/Activity/GiftPackageInfoDialog"]);

    public Label txtName = null!, txtBtnText = null!;
    public Picture imgIcon = null!;
    public LoopListContent loopListGo = null!;

    static TaskInfo Package => UI.Dialog.Remember<Memory>().Package;

    public static void Show(TaskInfo package)
    {
        // Must be set before ShowUI, as SetData reads the package from this memory.
        UI.Dialog.Remember<Memory>().Package = package;
        UI.Dialog.ShowUI<GiftPackageInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        txtName.Text = Package.Data.Name;
        txtBtnText.Text = GiftPackagePayStateMsg.CaptionOf(Package);
        imgIcon.Show(Package.Data.Icon);
        loopListGo.ShowCentered(Package.Data.RewardList, MostInARow);
    }

    /// <summary>
    /// Closes the dialog before the goods appear. The payment may end after the player has closed
    /// it, hence the check.
    /// </summary>
    public void Buy() => GiftPackagePayStateMsg.Buy((GiftPackageChecker)Package.TaskChecker, () => { if (!IsDestroyed) CloseScreen(); });

    sealed class Memory
    {
        public TaskInfo Package = null!;
    }
}
