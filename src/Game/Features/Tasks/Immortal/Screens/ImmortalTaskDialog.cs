/*
 * Shows the tasks on offer, the player's honour and the hour of the next replacement. Show has the
 * module fetch tasks if needed and opens the screen only when that succeeds; SetData then fills it
 * from the module's sorted list. While the screen listens to OnAutoRefresh, the module asks for
 * new tasks as they fall due, and SetData redraws the list. The rule dialog and the entry that
 * leads to the wanderer stand beside it.
 */
using Game;

namespace GameUI;

/// <summary>The wanderer's journeys, one hanging scroll for each.</summary>
public sealed class ImmortalTaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ImmortalTask, [BackGroundNoClick, "UI/Dialog/ImmortalTask/ImmortalTaskDialog"]);

    public Label txtTitle = null!, txtHonour = null!, txtRefresh = null!;
    public Node goEmpty = null!;
    public CharacterRotate figure = null!;
    public TakeAllButton takeAll = null!;
    public SendAllButton sendAll = null!;
    public List<ImmortalTaskItem> taskItemList = [];

    static ModImmortalTask Tasks => Client.ImmortalTask;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Tasks.GetFunc())) return;
        Tasks.UpdateInfo(static isDone =>
        {
            if (isDone) UI.Dialog.ShowUI<ImmortalTaskDialog>(ThisInfo);
            else TextTip.Show("一大波任务正在袭来...");
        });
    }

    public override void SetData()
    {
        var tasks = Tasks.TaskInfoList;
        txtTitle.Text = Tasks.GetFunc()!.DisplayName;
        txtHonour.Text = $"{Client.Me.ImmortalHonour}";
        // NextRefresh looks strictly past the present and into tomorrow: with refresh hours 5 and
        // 12, a screen filled at 12:00 sharp names 5.
        int nextHour = Tasks.Rules.NextRefresh(Client.System.NowTimeStamp).ToDateTime().Hour;
        txtRefresh.Text = $"都是顺路的事，只是不顺我的路。仙魔榜{nextHour}点换一批。";
        goEmpty.Active = tasks.Count == 0;
        ShowOffers();
        taskItemList.ShowEach(tasks, static (item, task) => item.SetItemData(task));
        // SetData runs again on each refresh, so the figure is set up only while there is none.
        if (figure.Figure == null) figure.ShowSingleHero(Client.Scene.GetNpcByEntrance(EntranceType.Immortal)!.hero!);
        Listen(true);
    }

    // Tasks aren't replaced while a team is being chosen for one of them.
    public override void PauseUI()
    {
        base.PauseUI();
        Listen(false);
    }

    // Not left to SetData, which doesn't run after something was only looked at.
    public override void ResumeUI()
    {
        base.ResumeUI();
        Listen(true);
    }

    public override void Renew() => SetData();

    public void BtnShowRule() => ImmortalRuleDialog.Show();

    // Journeys end while the player looks at them.
    protected override void OnCreate() => this.EachSecond(ShowOffers);

    /// <summary>
    /// The module keeps its listeners, so a hidden screen that stayed on would still be redrawn and
    /// keep the module asking.
    /// </summary>
    protected override void OnDisable() => Listen(false);

    void ShowOffers()
    {
        takeAll.Show(static () => Tasks.TaskInfoList, SetData);
        sendAll.Show(static () => Tasks.TaskInfoList, SetData);
    }

    void Listen(bool isOn)
    {
        // Tasks is reached through the client, which may be gone by the time the screen is
        // disabled.
        if (Client.Ins == null) return;
        // Removing first keeps it to one subscription, however often SetData and ResumeUI turn it
        // on; removing an absent handler does nothing.
        Tasks.OnAutoRefresh -= SetData;
        if (isOn) Tasks.OnAutoRefresh += SetData;
    }
}

public sealed class ImmortalRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ImmortalRule, [BackGround, "UI/Dialog/ImmortalTask/ImmortalRuleDialog"]);

    protected override string FuncName => "ImmortalTask";

    public static void Show() => UI.Dialog.ShowUI<ImmortalRuleDialog>(ThisInfo);
}

/// <summary>Walks the player to the wanderer.</summary>
public sealed class ImmortalTaskName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.ImmortalTask.GetFunc();
    protected override NotifyMark? Notify => Client.ImmortalTask.NotifyMark;
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Immortal);
}
