/*
 * Shows the season pass: its entry in the main menu, the dialog with a page of rewards and a page
 * of tasks, and the rules. Show opens the dialog once the server's state is known. SetData, the
 * GodOrderRefresh event, a change of tab and most returns from other dialogs lead to
 * RefreshShowInfo, which redraws the head and fills the page in view. RefreshRewardInfo and
 * RefreshTaskInfo change less, so that a list keeps its order and place.
 */
namespace GameUI;

public sealed class GodOrderName : MainEntry
{
    public override bool IsShow => Client.GodOrder.CanShow;
    public override SystemFunc? GetSystemFunc() => Client.GodOrder.GetFunc();
    protected override NotifyMark? Notify => Client.GodOrder.NotifyMark;
    public override void Show() => GodOrderDialog.Show();
}

public enum GodOrderTagType { NONE, REWARD, TASK }

/// <summary>The season's banner and hero, and beside them the rewards or the tasks.</summary>
public sealed class GodOrderDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GodOrder, [MenuBackground, "UI/Dialog/GodOrder/GodOrderDialog"]);

    public Label txtLevel = null!, txtProgress = null!, txtTime = null!, txtTitle = null!, txtSeasonEnd = null!;
    public ProgressBar levelProgress = null!;
    public Picture imgAdvance = null!;
    public Node objLock = null!, RewardPage = null!, TaskPage = null!;
    public GodOrderPullGift pullGift = null!;
    public LoopListContent scrollContentCommon = null!, scrollContentTask = null!;
    public CommonItemIcon RewardItem = null!;
    public CharacterRotate figure = null!;
    public TabBar tabs = null!, taskTags = null!;
    public CommonRedPoint RewardRedPoint = null!, TaskRedPoint = null!, dailyRedPoint = null!, weeklyRedPoint = null!;

    List<GodOrderTaskInfo> tasks = [];
    /// <summary>
    /// The season for which banner and figure were last drawn; null at first, so the first
    /// SetShowInfo draws them.
    /// </summary>
    GodOrderSeason? shownSeason;

    public static GodOrderDialog? instance => UI.Dialog.GetBaseUI<GodOrderDialog>(ThisInfo.Type);

    /// <summary>
    /// Tabs count from 0 but NONE holds that value, so one is added: tab 0 is REWARD, tab 1 is
    /// TASK.
    /// </summary>
    public GodOrderTagType Type => (GodOrderTagType)(tabs.Current + 1);
    /// <summary>
    /// The same shift: tag 0 is DAILY, tag 1 is WEEKLY.
    /// </summary>
    public GodOrderTaskMode TaskMode => (GodOrderTaskMode)(taskTags.Current + 1);

    static ModGodOrder Order => Client.GodOrder;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Order.GetFunc(), true)) return;
        // Reading the answer sets IsKnown, so the second call to Show opens the dialog; after a
        // failure nothing opens.
        if (Order.IsKnown) UI.Dialog.ShowUI<GodOrderDialog>(ThisInfo);
        else Order.QueryGodOrder(static isDone => { if (isDone) Show(); });
    }

    /// <summary>What is left of the week.</summary>
    public static string GetTime()
    {
        var now = Client.System.GameDay;
        // Counts to the midnight that ends day 7. On day 3 at 10:00, five days are added to the
        // date, which leaves 4 days and 14 hours; on day 7 at 18:30, 5 hours are shown.
        var left = now.Date.AddDays(8 - now.GetDayOfWeek()) - now;
        return left.Days > 0 ? $"{left.Days}天{left.Hours}时" : $"{left.Hours}时";
    }

    public override void SetData() => RefreshShowInfo();

    public void RefreshShowInfo()
    {
        SetShowInfo();
        RewardPage.Active = Type == GodOrderTagType.REWARD;
        TaskPage.Active = Type == GodOrderTagType.TASK;
        RewardRedPoint.SetData(Order.RewardNotifyMark);
        TaskRedPoint.SetData(Order.TaskNotifyMark);
        // The hidden page isn't filled; ChooseTab comes back here when it is opened.
        if (TaskPage.Active) UpdateTaskInfo();
        else UpdateLevelReward();
    }

    /// <summary>After a level's reward was taken; the list stays where it is.</summary>
    public void RefreshRewardInfo()
    {
        SetShowInfo();
        scrollContentCommon.RefreshItemData();
    }

    /// <summary>Puts an exchanged task's successor in its place.</summary>
    public void RefreshTaskInfo(int oldID, int newID)
    {
        int place = tasks.FindIndex(task => task.Data.ID == oldID);
        // Nothing is replaced if the old task isn't in the list shown, or if newID is -1 because
        // no successor came.
        if (place < 0 || Order[newID] is not { } successor) return;
        tasks[place] = successor;
        // The row may have no item at the moment; the entry in tasks is replaced all the same.
        scrollContentTask.GetItem(place)?.OnSetItemData(place, successor);
    }

    public void ChooseTab(int place)
    {
        tabs.Current = place;
        RefreshShowInfo();
    }

    public void ChooseTaskTag(int place)
    {
        // Must be compared before Current is set, or the two would never differ.
        if (place != taskTags.Current) scrollContentTask.ClearData();
        taskTags.Current = place;
        UpdateTaskInfo();
    }

    public void ShowTip() => pullGift.Node.Active = !pullGift.Node.Active;
    public void ShowPayDialog() => GodOrderPayDialog.Show();
    public void OnShowRuleClick() => GodOrderRuleDialog.Show();

    protected override void OnCreate()
    {
        this.EachSecond(() => txtTime.Text = GetTime());
        // Sent after each answer to GetState, so an open dialog follows a new day or season.
        this.Hear(RefreshShowInfo, EventEnum.GodOrderRefresh);
    }

    /// <summary>
    /// Paired with OnDisable, so that a disabled dialog doesn't react and none is subscribed twice.
    /// </summary>
    protected override void OnEnable() => UI.Dialog.OnBack += OnBack;
    protected override void OnDisable() => UI.Dialog.OnBack -= OnBack;

    void SetShowInfo()
    {
        if (shownSeason != Order.Season) ShowSeason(Order.Season);
        txtLevel.Write(Order.Level);
        levelProgress.Value = Order.Info.Level.Progress;
        // Experience beyond the level's end is cut off: 1200 of 1000 reads 1000/1000. A level
        // without a row has a MaxExp of 0 and reads 0/0.
        txtProgress.Text = $"{Math.Min(Order.Exp, Order.MaxExp)}/{Order.MaxExp}";
        txtTime.Text = GetTime();
        objLock.Active = !Order.IsBought;
        imgAdvance.SetGrey(!Order.IsBought);
    }

    void ShowSeason(GodOrderSeason season)
    {
        shownSeason = season;
        txtTitle.Text = season.Title;
        txtSeasonEnd.Text = season.EndTime == 0 ? "" : $"本季至{season.EndTime.ToDateTime():M月d日H点}";
        // InitData builds the levels in rising order, so the last is the highest; without levels
        // the panel is left alone.
        if (Order.LevelRewards is [.., var top]) pullGift.SetData(top.Level, top.CommonReward, top.AdvanceReward);
        RewardItem.SetItemIconData(Order.Showcase?.Data);
        // A showcase that isn't a hero leaves the figure as it is.
        if (Order.Showcase?.Data is RewardHero { Hero: { } hero }) figure.ShowSingleHero(hero);
    }

    void UpdateLevelReward()
    {
        // Asked before Refill, which puts the data in. A list that already had data isn't moved.
        bool begins = scrollContentCommon.GetDataLength() == 0;
        scrollContentCommon.Refill(Order.LevelRewards);
        if (!begins) return;
        int waiting = Order.LevelRewards.FindIndex(static level => level.CanTakeCommon || level.CanTakeAdvance);
        // Starts one row above the first level with something to take, or above the player's own
        // level if nothing waits. With level 12 waiting, its place is 11 and Index becomes 10, the
        // row of level 11.
        scrollContentCommon.Index = (waiting < 0 ? Order.Level - 1 : waiting) - 1;
    }

    void UpdateTaskInfo()
    {
        dailyRedPoint.SetData(Order.Daily.NotifyMark);
        weeklyRedPoint.SetData(Order.Weekly.NotifyMark);
        tasks = Order.GetTasKInfo(TaskMode);
        scrollContentTask.Refill(tasks);
    }

    void OnBack(UIStack last, UIStack now)
    {
        // Returning from these needs no redraw here: an exchange has already replaced its own row,
        // and a full refresh would sort the tasks anew and move it.
        bool isUnchanged = last.Dialog
            is UIType.Dialog_ItemInfoTip or UIType.Dialog_GetItem or UIType.Dialog_GodOrderRefreshTask or UIType.Dialog_GodOrderRule;
        if (now.Dialog == UIType.Dialog_GodOrder && !isUnchanged) RefreshShowInfo();
    }
}

public sealed class GodOrderRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GodOrderRule, [BackGround, "UI/Dialog/GodOrder/GodOrderRuleDialog"]);

    protected override string FuncName => "GodOrder";

    public static void Show() => UI.Dialog.ShowUI<GodOrderRuleDialog>(ThisInfo);
}
