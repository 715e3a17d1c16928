/*
 * Shows the one-time tasks beside a hero. SetData fills title and figure, then the list; Renew and
 * the take-all button rerun only UpdateTaskInfo, which keeps button, empty sign and rows in step.
 * TaskName is the entry that opens the dialog.
 */
namespace GameUI;

/// <summary>The tasks that are done once: the milestones of the road.</summary>
public sealed class TaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Task, [BackGround, "UI/Dialog/Misc/TaskDialog"]);

    public Label txtTitle = null!;
    public LoopListContent scrollContent = null!;
    public CharacterRotate figure = null!;
    public Node goNothing = null!;
    public TakeAllButton takeAll = null!;

    /// <summary>The hero who stands beside the list.</summary>
    public int keeper;

    public static void Show() => UI.Dialog.ShowUI<TaskDialog>(ThisInfo);

    public override void SetData()
    {
        // GetFunc must find the normal tasks' function, since a null would throw here.
        txtTitle.Text = Client.Task.GetFunc(TaskMode.NormalTask)!.DisplayName;
        figure.ShowSingleHero(Client.Hero[keeper]!);
        UpdateTaskInfo();
    }

    public override void Renew() => UpdateTaskInfo();

    void UpdateTaskInfo()
    {
        // Handed over as a function because the button asks again after each claim, and one reward
        // may complete another task.
        takeAll.Show(static () => Client.Task.GetDisplayTask(TaskMode.NormalTask), UpdateTaskInfo);
        var tasks = Client.Task.GetDisplayTask(TaskMode.NormalTask);
        goNothing.Active = tasks.Count == 0;
        scrollContent.Refill(tasks, popsUp: true);
    }
}

public sealed class NormalTaskListItem : TaskSlip
{
    public override void Receive() => Claim(Info);
}

public sealed class TaskName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Task.GetFunc(TaskMode.NormalTask);
    protected override NotifyMark? Notify => Client.Task.TaskNotifyMark;
    public override void Show() => TaskDialog.Show();
}
