/*
 * Shows a task as a row and lets the player claim it or exchange it. The row's button opens
 * GodOrderRefreshTaskDialog, which asks the module for another task and has GodOrderDialog put it
 * in the same place.
 */
namespace GameUI;

public sealed class GodOrderTaskListItem : TaskSlip
{
    public Label txtAmount = null!;
    public Node RefrehButton = null!;

    protected override UiRect? EndOfWords => null; // the button for another task lies there

    public override void RefreshData()
    {
        base.RefreshData();
        // Set after the base has filled the row, so that this wording stays.
        if (Info.State == TaskState.Fail) labProgress.Text = "未达成";
        txtAmount.Text = $"封神令经验值+{Info.Data.RewardList[0].Amount}";
        // A weekly task can be exchanged until it is completed; daily ones can't.
        RefrehButton.Active = Info is GodOrderTaskInfo { TaskMode: GodOrderTaskMode.WEEKLY, State: TaskState.Locked or TaskState.Doing };
    }

    public override void Receive()
    {
        string name = Info.Data.Name; // the entry shows another task once the list is sorted anew
        Info.GetReward((isDone, rewards) =>
        {
            // Runs after a failure too, so the list shows the true state either way.
            GodOrderDialog.instance?.RefreshShowInfo();
            if (isDone) GetItemDialog.Show(name, rewards!);
        });
    }

    public void RefreshTaskInfo() => GodOrderRefreshTaskDialog.Show(Info.Data.ID);
}

/// <summary>Asks before a weekly task is exchanged for gems.</summary>
public sealed class GodOrderRefreshTaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_GodOrderRefreshTask, [BackGround, "UI/Dialog/GodOrder/GodOrderRefreshTaskDialog"]);

    public Label txtRefreshTaskCost = null!, txtTask = null!;

    int id = -1;

    public static void Show(int id) => UI.Dialog.ShowUI<GodOrderRefreshTaskDialog>(ThisInfo, dialog => dialog.id = id);

    public override void SetData()
    {
        txtRefreshTaskCost.Text = $"x{Client.GodOrder.RefreshTaskCost}";
        // An id that the table lacks leaves the text empty.
        txtTask.Text = Client.GodOrder[id]?.Data.Description ?? "";
    }

    public void RefreshTask()
    {
        // Spares a request that the gems can't pay for; the balance itself is set from the
        // server's reply.
        if (Client.Me.Gem.Amount < Client.GodOrder.RefreshTaskCost) GameUIInterface.ShowNoGemTip();
        else Client.GodOrder.RefreshWeeklyTask(id, (isDone, newID) =>
        {
            if (!isDone) return;
            // The player may have closed this already; the row in the list is replaced regardless.
            if (!IsDestroyed) CloseScreen();
            GodOrderDialog.instance?.RefreshTaskInfo(id, newID);
        });
    }
}
