namespace GameUI;

/// <summary>
/// A column of an activity's tasks and exchanges, in a window that it scrolls. Rows that aren't needed wait for the next activity.
/// </summary>
public sealed class ActivityRows : Component
{
    readonly List<TaskSlip> slips = [];

    [NotASetting] public ActivityInfo? Activity { get; private set; }

    /// <summary>Begins at the first reward that waits; the activity that is there already stays where the player has scrolled to.</summary>
    public void Show(ActivityInfo? activity, IReadOnlyList<TaskInfo> tasks)
    {
        foreach (var slip in slips) slip.SetShown(false);
        Node.Active = tasks.Count > 0; // an empty column would keep its height
        foreach (var (place, task) in tasks.Index())
        {
            var slip = task.TaskChecker is ExchangeChecker ? Take<ExchangeTaskItem>() : (TaskSlip)Take<AnnouncementTaskItem>();
            slip.Node.Active = true;
            slip.Node.SiblingIndex = place;
            slip.OnSetItemData(place, task);
        }
        if (activity == Activity) return;
        Activity = activity;
        Begin();
    }

    public void RefreshData()
    {
        foreach (var slip in slips) if (slip.Node.Active) slip.RefreshData();
    }

    void Begin()
    {
        var window = Node.GetAbove<ScrollView>()!;
        window.Offset = default;
        var waiting = slips.Where(static slip => slip.Node.Active && slip.Info.NotifyMark).MinBy(static slip => slip.Node.SiblingIndex);
        if (waiting != null) window.Show(waiting.Node.Rect!);
    }

    T Take<T>() where T : TaskSlip
    {
        if (slips.OfType<T>().FirstOrDefault(static slip => !slip.Node.Active) is { } spare) return spare;
        slips.Add(UI.LoadMenuAsSceneObject(Node, typeof(T).Name)!.Get<T>()!);
        return (T)slips[^1];
    }
}

/// <summary>A task of an activity. A press anywhere on it claims, or says why not.</summary>
public sealed class AnnouncementTaskItem : TaskSlip, IClickable
{
    public override void RefreshData()
    {
        base.RefreshData();
        labName.Text = CommonUtil.GetText(Info.Data.Name);
        if (Info.State == TaskState.Fail) labProgress.Text = "未完成";
    }

    public void OnClick(Pointer pointer) => Receive();

    public override void Receive()
    {
        var task = Info;
        switch (task.State)
        {
            case TaskState.Locked: TextTip.Show("任务尚未开启"); break;
            case TaskState.Rewarded: TextTip.Show("奖励已领取"); break;
            case TaskState.Completed:
                task.GetReward((isDone, rewards) => { if (isDone) GetItemDialog.Show(task.Data.Name, rewards!); });
                break;
            case TaskState.Doing when task.TaskChecker is AllVIPChecker:
                if (task.Progress < task.Goal) TextTip.Show("尚未达到指定VIP等级人数");
                else GameUIInterface.OfferVip("VIP特权等级不足！");
                break;
            default: TextTip.Show("任务尚未完成"); break;
        }
    }
}

/// <summary>Items for other items.</summary>
public sealed class ExchangeTaskItem : TaskSlip
{
    public List<RewardListItem> costList = [];

    protected override UiRect? EndOfWords => costList[0].Node.Parent!.Rect;

    ExchangeChecker checker => (ExchangeChecker)Info.TaskChecker;

    public override void RefreshData()
    {
        base.RefreshData();
        costList.ShowEach(checker.CostList, static (slot, cost) => slot.OnSetItemData(0, cost));
        txtDescription.Text = string.Join("  ", checker.CostList.Select(static cost =>
            $"现有{cost.Data.Name} {CommonUtil.GetAbbreviatedNumber(cost.Data.NowAmount)}"));
        if (Info.State == TaskState.Rewarded) labProgress.Text = Info.ProgressStr;
        receiveButton.Active = Info.State == TaskState.Doing;
        receiveButton.SetGrey(checker.GetExchangeState() != ExchangeState.CanExchange);
    }

    public override void Receive()
    {
        var exchange = checker; // the row may show another by the time that the player agrees
        switch (exchange.GetExchangeState())
        {
            case ExchangeState.Limited: TextTip.Show("已达兑换次数上限"); break;
            case ExchangeState.IsOwned: TextTip.Show($"您已拥有{Info.Data.RewardList[0].Data.Name}"); break;
            case ExchangeState.NoItem: TextTip.Show("所需物品不足"); break;
            default: NoticeTip.Show(NoticeTipData.Price("是否确定兑换？", () => exchange.Exchange(ShowGoods), "兑换")); break;
        }
    }

    static void ShowGoods(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (isDone) GetItemDialog.Show("成功兑换", rewards!);
    }
}
