/*
 * Shows the two activity ladders on two tabs, with the task list, the bar of boxes, and a button
 * that takes all rewards. Show fetches the state before opening the dialog; SetData then picks the
 * tab through ShowActivityType, which ends in RefreshShowInfo. That method rebuilds the page from
 * the module's current data, and runs again on Renew, on the guild's activity event and after the
 * take-all button. The page index lives in UIInfo, so the static helpers can read it too.
 */
namespace GameUI;

/// <summary>What the guild has done this week and the player today, each above a bar with boxes.</summary>
public sealed class GuildActivityDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildActivity, [BackGroundNoClick, "UI/Dialog/Guild/GuildActivityDialog"]);

    /// <summary>The guild's page, then the player's.</summary>
    public TabBar tags = null!;
    public CommonRedPoint guildActivityRedPoint = null!, personalActivityRedPoint = null!;

    public LoopListContent scrollContent = null!;
    public ScoreReward RewardScript = null!;
    public Node goEmpty = null!;
    public CharacterRotate figure = null!;
    public Label labSaying = null!, labLevel = null!, labBonus = null!;
    public TakeAllButton takeAll = null!;

    /// <summary>The hero who keeps the count.</summary>
    public int keeper;

    static ModGuildActivity Activity => Client.GuildActivity;
    /// <summary>
    /// Page 0 is the guild's; any other index is treated as the player's.
    /// </summary>
    static bool IsGuildPage => UIInfo.GetGuildActivityPageIndex == 0;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Client.Task.GetFunc(TaskMode.DailyTask))) return;
        UIInfo.GetGuildActivityPageIndex = 0;
        // A player without a guild gets the guild board instead. Otherwise the dialog opens only
        // if the state arrives, so it never starts on data from a failed request.
        if (Client.Me.Guild is null) GuildBoard.Show();
        else Activity.GetState(static isDone => { if (isDone) UI.Dialog.ShowUI<GuildActivityDialog>(ThisInfo); });
    }

    public override void SetData()
    {
        // SetData can run again on the same dialog, so the hero is created only while there is
        // none.
        if (figure.Figure == null) figure.ShowSingleHero(Client.Hero[keeper]!);
        guildActivityRedPoint.SetData(Activity.GuildNotifyMark);
        personalActivityRedPoint.SetData(Activity.PersonalNotityMark);
        ShowActivityType(UIInfo.GetGuildActivityPageIndex);
    }

    public override void Renew() => RefreshShowInfo();

    public void ShowActivityType(int activityType)
    {
        // Compared before the tab is switched below, so the old list is cleared only on a real
        // change of page.
        if (activityType != tags.Current) scrollContent.ClearData();
        // The index must be set before the text is chosen, because IsGuildPage reads it.
        tags.Current = UIInfo.GetGuildActivityPageIndex = activityType;
        labSaying.Text = IsGuildPage ? "大伙儿干的活都记在一处，周一翻篇。箱子人人有份。" : "这一页只记你自己，每天翻篇。我敲锣，你干活。";
        RefreshShowInfo();
    }

    public void RefreshShowInfo()
    {
        // The guild's tasks aren't claimed: one that has just been met comes back as rewarded with the next state.
        var tasks = IsGuildPage
            ? Activity.GetGuildActivityTask().FindAll(static task => task.State != TaskState.Completed)
            : Activity.GetPersonalActivityTask().FindAll(static task => task.State != TaskState.Rewarded);
        // False sorts before true, so rewarded tasks sink to the end; within each group the one
        // nearest completion comes first. On the player's page rewarded tasks are already filtered
        // out, and only the ratio matters.
        tasks = [.. tasks.OrderBy(static task => task.State == TaskState.Rewarded).ThenByDescending(static task => task.Ratio)];
        scrollContent.Refill(tasks);
        goEmpty.Active = tasks.Count == 0;
        if (IsGuildPage) RewardScript.Show(Activity.GetGuildActivityTask_Box(), Activity.guildProgress);
        else RewardScript.Show(Activity.GetPersonalActivityTask_Box(), Activity.personalProgress);
        // The list is passed as a function, so it can be built from the page and tasks of the
        // moment it is called. The guild's page offers only boxes, since its tasks aren't claimed.
        takeAll.Show(static () => IsGuildPage ? Activity.GetGuildActivityTask_Box()
            : [.. Activity.GetPersonalActivityTask(), .. Activity.GetPersonalActivityTask_Box()], RefreshShowInfo);
        if (Client.Me.Guild is not { } guild) return;
        labLevel.Text = $"{guild.ActivityLevel.Level}级";
        // Shows the multiplier of the first box, place 1; the other boxes look up their own. With
        // 1.5 it reads ×1.5, with a point in every locale.
        labBonus.Text = IsGuildPage ? FormattableString.Invariant($"帮会宝箱里的东西 ×{guild.ActivityLevelData.GetMulti(1):0.0}") : "";
    }

    public void BtnActivityRule() => GuildActivityRuleDialog.Show();

    protected override void OnCreate() => this.Hear(RefreshShowInfo, EventEnum.GuildActivity_Guild);
}

/// <summary>
/// One row of the list: adds the task's points to the common slip and decides what a press does. A
/// task that gives no points shows no text for them.
/// </summary>
public sealed class GuildActivityTaskListItem : TaskSlip
{
    public Label txtActivity = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        txtActivity.Text = Info.Data.ScoreGet == 0 ? "" : $"{UIData.StrColorDarkGreen}活跃度+{Info.Data.ScoreGet}{UIData.StrColorEnd}";
    }

    /// <summary>A press on its button or its words.</summary>
    public override void Receive()
    {
        // A weekly task without a parameter has nothing to claim, so a press does nothing, not
        // even show a tip.
        if (Info is GuildLadderTask { AutoReward: true }) return;
        if (Info.State == TaskState.Completed) Info.GetReward(ShowRewards);
        else TextTip.Show(Info.State switch { TaskState.Locked => "任务尚未开启", TaskState.Doing => "任务尚未完成", _ => "奖励已领取" });
    }

    // The dialog fills itself anew when they are closed.
    static void ShowRewards(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (isDone) GetItemDialog.Show("任务完成", rewards!, GetItemDialog.strContentTips[1]);
    }
}

public sealed class GuildActivityRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildActivityRule, [BackGround, "UI/Dialog/Guild/GuildActivityRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<GuildActivityRuleDialog>(ThisInfo);
}
