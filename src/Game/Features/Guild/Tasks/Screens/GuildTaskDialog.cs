/*
 * Shows the day's guild errands on two tabs, fixed and random, where the player can redraw the
 * random ones, send heroes and collect rewards. Show fetches the state before the dialog opens;
 * SetData then fills the marks and the price and hands the page to RefreshContent, which also
 * serves Renew, the random redraw and the two batch buttons. The open tab is kept in
 * UIInfo.GuildTaskPageIndex, so a refresh that comes with a late reply stays on the tab the player
 * is looking at.
 */
namespace GameUI;

/// <summary>The guild's notice board, with a note for each of the day's errands.</summary>
public sealed class GuildTaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildTask, [BackGroundNoClick, "UI/Dialog/Guild/GuildTaskDialog"]);

    /// <summary>The fixed tasks, then the random ones.</summary>
    public TabBar taskTags = null!;
    public CommonRedPoint fixedRedPoint = null!, randomRedPoint = null!;

    public List<GuildTaskItem> taskItemList = [];
    public Node goEmpty = null!, goRefresh = null!;
    public CostRow refreshCost = null!;
    public CharacterRotate figure = null!;
    public Label labSaying = null!;
    public TakeAllButton takeAll = null!;
    public SendAllButton sendAll = null!;

    static ModGuildTask Tasks => Client.GuildTask;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Tasks.GetFunc())) return;
        UIInfo.GuildTaskPageIndex = 0;
        // A player without a guild gets the guild board instead. With one, the dialog opens only
        // once the state has been had, because SetData draws straight from the module.
        if (Client.Me.Guild is null) GuildBoard.Show();
        else Tasks.GetState(static isDone => { if (isDone) UI.Dialog.ShowUI<GuildTaskDialog>(ThisInfo); });
    }

    public override void SetData()
    {
        // SetData runs again on each GuildTask_Refresh, so the figure is placed only if none
        // stands there yet.
        if (figure.Figure == null) figure.ShowSingleHero(Client.Scene.GetNpcByEntrance(EntranceType.Guild)!.hero!);
        fixedRedPoint.SetData(Tasks.FixedNotifyMark);
        randomRedPoint.SetData(Tasks.RandomNotifyMark);
        refreshCost.SetData(Tasks.RefreshCost.Data, Tasks.RefreshCost.Amount);
        Tasks.Read();
        RefreshContent(UIInfo.GuildTaskPageIndex);
    }

    public override void Renew() => RefreshContent(UIInfo.GuildTaskPageIndex);

    public void RefreshContent(int index)
    {
        taskTags.Current = UIInfo.GuildTaskPageIndex = index;
        var tasks = index == 0 ? Tasks.GetFixedTaskList() : Tasks.GetRandomTaskList();
        // Rewarded errands are left out of both lists, so a tab whose errands have all paid counts
        // as empty.
        goEmpty.Active = tasks.Count == 0;
        goRefresh.Active = index != 0;
        labSaying.Text = index == 0 ? "院子里的活天天有。干完了不算本事，不干可有人记着。" : "外头托来的差事。看不上的，拿换令来，我给你翻翻箱底。";
        ShowOffers();
        taskItemList.ShowEach(tasks, static (item, task) => item.SetItemData(task));
    }

    /// <summary>
    /// Checks for something to redraw before it checks the price, so a player with no random
    /// errands left isn't sent looking for the item. Owning exactly the price is enough.
    /// </summary>
    public void BtnRefreshRandomTask()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would change what nobody has read
        var cost = Tasks.RefreshCost;
        if (Tasks.GetRandomTaskList().Count == 0) TextTip.Show("随机任务已完成，请明天再来");
        else if (cost.Data.NowAmount < cost.Amount) refreshCost.ShowSources();
        else Tasks.UpdateInfo(isDone => { if (isDone && !IsDestroyed) RefreshContent(UIInfo.GuildTaskPageIndex); });
    }

    public void BtnShowRule() => GuildTaskRuleDialog.Show();

    protected override void OnCreate()
    {
        this.Hear(SetData, EventEnum.GuildTask_Refresh);
        this.EachSecond(ShowOffers); // errands end while the player looks at them
    }

    void ShowOffers()
    {
        takeAll.Show(All, Redraw);
        sendAll.Show(All, Redraw);

        // Joins both tabs, so the two buttons also cover errands on the tab that isn't shown; each
        // call builds the lists anew.
        static IEnumerable<GuildTaskInfo> All() => [.. Tasks.GetFixedTaskList(), .. Tasks.GetRandomTaskList()];
        void Redraw() => RefreshContent(UIInfo.GuildTaskPageIndex);
    }
}

/// <summary>An errand's note, stamped with its kind.</summary>
public sealed class GuildTaskItem : DispatchItem
{
    public Label txtKind = null!;

    protected override FightPrepareClass Class => FightPrepareClass.GuildTask;

    public override void SetItemData(DispatchInfo task)
    {
        base.SetItemData(task);
        // The cast holds because RefreshContent hands over only guild tasks. The three prayers
        // share the label of the default case.
        txtKind.Text = ((GuildTaskInfo)task).GuildTaskType switch
        {
            GuildTaskType.Physic => "力气", GuildTaskType.Magic => "术法", GuildTaskType.Armor => "守卫", GuildTaskType.Shopping => "采买",
            GuildTaskType.Adventure => "外差", _ => "香火",
        };
    }
}

public sealed class GuildTaskRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildTaskRule, [BackGround, "UI/Dialog/Guild/GuildTaskRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<GuildTaskRuleDialog>(ThisInfo);
}
