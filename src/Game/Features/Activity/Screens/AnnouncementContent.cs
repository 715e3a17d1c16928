/*
 * Shows one activity at a time and is used again for the next. ShowContent sorts the tasks by
 * their checkers into package cards, a growth fund behind detailGoto, and rows, then asks the
 * server for purchases that are still to be handed out. UpdateInfo redraws from info and fund;
 * events, the clock and the take-all button lead to it. Disabling the page clears info, by which
 * late calls and AnnouncementDialog.Renew know that it shows nothing.
 */
namespace GameUI;

/// <summary>The page of an activity: banner, words, and its tasks as rows, as packages, or as the button of a fund.</summary>
public sealed class AnnouncementContent : Component
{
    static readonly EventEnum[] changes =
        [EventEnum.System_OrderPaied, EventEnum.System_ActivityPaied, EventEnum.System_OverDay, EventEnum.Item_AmountChange];

    public Label txtTitle = null!, txtTime = null!, txtDetail = null!;
    public Picture imgDetailPic = null!, imgIcon = null!;
    public TaskGoToButton taskGoto = null!, detailGoto = null!;
    public ActivityRows rows = null!;
    public LoopListContent lopGiftPackages = null!;
    public Node goGiftPackages = null!, goDetail = null!;
    public TakeAllButton takeAll = null!;
    /// <summary>
    /// Hex digits alone; ShowHead writes the # in front of them.
    /// </summary>
    public string TimeColorStr = "";

    /// <summary>Without tasks the banner takes their room.</summary>
    public UiRect banner = null!;
    public float bannerHeight, bannerHeightAlone;

    ActivityTaskInfo? fund;
    /// <summary>
    /// What the last tick saw, perhaps of another activity. ShowContent doesn't set it, so the
    /// first tick after a switch may refresh once more.
    /// </summary>
    ActivityState state;

    [NotASetting] public ActivityInfo? info { get; private set; }

    public void ShowContent(ActivityInfo notice)
    {
        info = notice;
        notice.Read();
        ShowHead(notice);
        var tasks = notice.GetTaskList();
        var packages = tasks.FindAll(static task => task.TaskChecker is GiftPackageChecker);
        fund = tasks.Find(static task => task.TaskChecker is GrowthFundChecker);
        goGiftPackages.Active = packages.Count > 0;
        // Has to come before rows.Show, which makes rows.Activity the new one. The same activity
        // shown again keeps its cards.
        if (notice != rows.Activity) lopGiftPackages.ClearData();
        lopGiftPackages.Refill(packages);
        banner.Size = banner.Size with { Y = tasks.Count > 0 ? bannerHeight : bannerHeightAlone };
        UpdateInfo();
        rows.Show(notice, tasks.FindAll(IsRow));
        if (packages.Count > 0) Client.Activity.GetGiftPackageReward(ShowLatePackages);
        if (IsFundOnSale) Client.Activity.GetGrowthFundReward(static (_, hasCome) => { if (hasCome) TextTip.Show("成长基金恢复购买成功"); });
    }

    public void UpdateInfo()
    {
        if (info is null) return;
        goDetail.Active = info.Detail != "";
        txtDetail.Text = info.Detail;
        taskGoto.SetData(info.GotoViewName, info.GotoViewArgs, info.GotoBtnText);
        taskGoto.SetShown(info.GotoBtnText != "");
        rows.RefreshData();
        lopGiftPackages.RefreshItemData();
        // The lambda below may run when info is already cleared or another, so it holds on to this
        // activity itself.
        var shown = info;
        takeAll.Show(() => shown.TaskList.Values.Where(IsRow), UpdateInfo);
        detailGoto.SetShown(IsFundOnSale);
        if (fund is null) return;
        detailGoto.SetData(fund.Data.GotoViewName, fund.Data.GotoViewArgs, GiftPackagePayStateMsg.CaptionOf(fund));
        detailGoto.SetChecker(fund.TaskChecker);
    }

    protected override void OnCreate()
    {
        this.EachSecond(FollowClock);
        this.Hear(UpdateInfo, changes);
    }

    protected override void OnDisable() => info = null;

    /// <summary>What is sold has cards of its own.</summary>
    static bool IsRow(TaskInfo task) => task.TaskChecker is not PaidOfferChecker;

    bool IsFundOnSale => fund is not null && fund.Progress < fund.Goal;

    /// <summary>
    /// Static, so it needs no page: the reply may come after the player has left.
    /// </summary>
    static void ShowLatePackages(bool isDone, bool hasCome)
    {
        if (hasCome) GiftPackagePayStateMsg.ShowGoods();
    }

    void ShowHead(ActivityInfo notice)
    {
        txtTitle.Text = notice.Title;
        txtTime.SetShown(!notice.IsForever);
        txtTime.Text = $"活动时间：<color=#{TimeColorStr}>{notice.GetTimeDesc(ActivityTimeType.Normal)}</color>";
        imgIcon.Show(notice.Icon);
        imgDetailPic.Enabled = false;
        notice.DetailPic.LoadAsync(() =>
        {
            // Loading may end after another activity was chosen or the page was disabled; info
            // differs then, and the picture is dropped.
            if (info == notice && notice.DetailPic.Pic is { } picture)
            {
                imgDetailPic.Image = picture;
                imgDetailPic.Enabled = true;
            }
        });
    }

    // It may begin or end while it is looked at.
    void FollowClock()
    {
        if (info is null || info.GetState() == state) return;
        state = info.GetState();
        info.CheckAllTask();
        UpdateInfo();
    }
}
