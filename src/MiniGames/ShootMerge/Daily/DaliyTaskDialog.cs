namespace ShootMerge;

/// <summary>Today's tasks. One after another their bars catch up, and those that are finished pay.</summary>
public sealed class DaliyTaskDialog : UIBehaviour
{
    const int VideoTimes = 3;
    const float OpenedAfter = 0.3f;

    /// <summary>By their grids. The row that counts the others is the first, so it moves up after each claim.</summary>
    public List<ItemTaskTime> items = [];

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/DailyTaskDialog");

    public override void OnUIShow()
    {
        SetData();
        this.Hear(BagModule.EventOnTomorrow, SetData);
        After(OpenedAfter, PlayNext);
    }

    void SetData()
    {
        foreach (var (grid, task) in ModMenu.Tasks.taskInfos) items[grid].SetData(task);
    }

    void PlayNext()
    {
        if (ModMenu.Tasks.taskInfos.Values.FirstOrDefault(static task => task.HasChanged) is not { Data.Grid: var grid }) return;
        items[grid].PlayBar(() =>
        {
            var rewards = ModMenu.Tasks.ReceiveTaskReward(grid);
            SetData();
            if (rewards is null) PlayNext();
            else RewardTip.Show(rewards, VideoTimes, PlayNext);
        });
    }
}

/// <summary>A task with its reward.</summary>
public sealed class ItemTaskTime : TaskLine
{
    public PrizeItem reward = null!;

    /// <summary>Takes the icon's place in a task that asks for a block.</summary>
    public BlockItem block = null!;

    public float barSeconds = 0.6f;

    public void SetData(TaskInfo task)
    {
        var data = task.Data;
        bool isBlock = task.Data.Type == TaskType.MergeBlock;
        block.Node.Active = isBlock;
        icon.Node.Active = !isBlock;
        if (isBlock) block.Init(task.Target);
        else icon.Path = data.Icon;
        titleLabel.Text = string.Format(data.Des, isBlock ? Tool.PowToString(task.Target) : data.TargetNum);
        reward.Show(ModMenu.Item.PrizeOf(data.Rewards[0]));
        ShowCount(task.TempParam, data.TargetNum, task.State == TaskState.close);
        bool isReplayed = task.State == TaskState.achieve && task.TempParam == task.Param;
        prosAni.SetData(isReplayed ? 0 : (float)task.TempParam / data.TargetNum, (float)task.Param / data.TargetNum, barSeconds);
    }
}
