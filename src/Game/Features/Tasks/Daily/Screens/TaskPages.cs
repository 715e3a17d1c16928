namespace GameUI;

/// <summary>A page of the daily screen: a list above a bar with boxes.</summary>
public abstract class TaskPage : Component
{
    public LoopListContent scrollContent = null!;
    public ScoreReward RewardScript = null!;

    /// <summary>All whose rewards can be claimed here, the boxes on the bar included.</summary>
    public abstract IEnumerable<TaskInfo> Tasks { get; }

    public abstract void RefreshData();

    /// <summary>
    /// What can be claimed stands first, then what can be done at this hour, and what has been claimed last; what nobody could do today is
    /// left out.
    /// </summary>
    protected void List(IEnumerable<TaskInfo> tasks) => DailyTaskDialog.Fill(scrollContent,
        tasks.Where(static task => task.IsPossible).OrderBy(static task => PlaceOf(task)).ToList());

    static int PlaceOf(TaskInfo task) => task.State switch
    {
        TaskState.Completed => 0,
        TaskState.Doing => task.IsOpenNow ? 1 : 2,
        TaskState.Locked => 3,
        _ => 4,
    };
}

public sealed class DailyAndGoldAndExp : TaskPage
{
    [NotASetting] public DailyTaskType Type { get; set; }

    public override IEnumerable<TaskInfo> Tasks => [.. Client.DailyTask.GetTask(Type), .. Client.DailyTask.GetLivenessTask()];

    public override void RefreshData()
    {
        List(Client.DailyTask.GetTask(Type));
        RewardScript.Show(Client.DailyTask.GetLivenessTask(), Client.DailyTask.DailyScoreGet);
    }
}

public sealed class WeeklyTask : TaskPage
{
    public override IEnumerable<TaskInfo> Tasks => [.. Client.WeekTask.GetTask(), .. Client.WeekTask.GetLivenessTask()];

    public override void RefreshData()
    {
        List(Client.WeekTask.GetTask());
        RewardScript.Show(Client.WeekTask.GetLivenessTask(), Client.WeekTask.WeekScoreGet);
    }
}

/// <summary>What was left undone yesterday, at the full price or at half of it.</summary>
public sealed class FindBackReward : TaskPage
{
    bool isFinding; // the next task moves up below the pointer, and its goods would hide those of the first

    public Label TxtFindBackAll = null!;

    /// <summary>The list with its prices, and what stands in its place.</summary>
    public Node goFindable = null!, goNothing = null!;

    /// <summary>Stands in the bar's place when yesterday has left no box, as on the first day.</summary>
    public Node goFirstDay = null!;

    [NotASetting] public bool IsHalf { get; private set; }

    /// <summary>The boxes; a task is paid for and needs no claim.</summary>
    public override IEnumerable<TaskInfo> Tasks => Client.DailyTask.GetUnFinishTaskList(false);

    public override void RefreshData()
    {
        var daily = Client.DailyTask;
        daily.RefreshFindProcessTask();
        var tasks = daily.GetFindableTasks();
        goFindable.Active = tasks.Count > 0;
        goNothing.Active = tasks.Count == 0;
        DailyTaskDialog.Fill(scrollContent, tasks);
        TxtFindBackAll.Write(PriceOf(tasks));
        var boxes = daily.GetUnFinishTaskList(false);
        RewardScript.Show(boxes, daily.FindProgress);
        goFirstDay.Active = boxes.Count == 0;
    }

    public void OnValueChanged_50Percent(bool isOn)
    {
        IsHalf = isOn;
        RefreshData();
    }

    public void FindBackAllTask()
    {
        if (!isFinding && CanPay(Client.DailyTask.GetFindableTasks())) Client.DailyTask.FindAllTask(IsHalf, ShowFound);
    }

    public void FindBack(UnFinishTaskInfo task, Node entry)
    {
        if (isFinding || !task.CanFind || !CanPay([task])) return;
        isFinding = true;
        var stars = DailyTaskDialog.instance!.DoMultiEffectOn(entry);
        Client.DailyTask.FindTask(task, IsHalf, (isDone, granted) =>
        {
            if (isDone) DailyTaskDialog.instance?.UpdateTaskInfo();
            stars.Then(() =>
            {
                isFinding = false;
                if (granted.Count > 0) TaskGetRewardDialog.Show(granted);
            });
        });
    }

    int PriceOf(List<UnFinishTaskInfo> tasks) =>
        UnFinishTaskInfo.PartOf(tasks.Sum(static task => task.dailyTask.FindCost * task.PaidUnits), IsHalf);

    bool CanPay(List<UnFinishTaskInfo> tasks)
    {
        if (Client.Me.Gem.Amount >= PriceOf(tasks)) return true;
        GameUIInterface.ShowNoGemTip();
        return false;
    }

    static void ShowFound(bool isDone, List<ItemAmount> granted)
    {
        if (granted.Count > 0) TaskGetRewardDialog.Show(granted);
        else if (isDone) DailyTaskDialog.instance?.UpdateTaskInfo();
    }
}
