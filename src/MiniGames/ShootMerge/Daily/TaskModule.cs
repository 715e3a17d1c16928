using OrvPlugin.Data.SQLite;

namespace ShootMerge;

public enum TaskState { locked = 1, open, achieve, close }

/// <summary>A row of ShootMergeTask.</summary>
public sealed class TaskData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public TaskType Type { get; } = row.GetValue<TaskType>("Type");

    /// <summary>A day has one task of each grid; that of grid 0 counts the others.</summary>
    public int Grid { get; } = row.GetValue<int>("Grid");

    /// <summary>In it {0} is the count, or the block to make.</summary>
    public string Des { get; } = row.GetValue<string>("Des");

    /// <summary>The prop to use.</summary>
    public int Target { get; } = row.GetValue<int>("TargetType");

    public int TargetNum { get; } = row.GetValue<int>("TargetNum");
    public string Icon { get; } = row.GetValue<string>("Img");
    public List<int> Rewards { get; } = ItemModule.ReadRewardIds(row);
}

/// <summary>Today's task of one grid. The target is the number of the block to make.</summary>
public sealed class TaskInfo(TaskData data, int target, int param, TaskState state)
{
    public TaskData Data => data;
    public int Target => target;

    /// <summary>How far it has come, and how far the player has seen it come.</summary>
    public int Param { get; set; } = param;
    public int TempParam { get; set; } = param;

    public TaskState State { get; set; } = state;

    /// <summary>Whether there is something to show or to claim.</summary>
    public bool HasChanged => State == TaskState.achieve || (State == TaskState.open && TempParam != Param);
}

/// <summary>The day's tasks.</summary>
public sealed class TaskModule() : SavedModule("Task")
{
    /// <summary>How far above the lowest number in play the block lies that a task asks for.</summary>
    const int LeastAbove = 9, MostAbove = 10;

    public OrderedDictionary<int, TaskData> TaskDatas { get; } = [];

    /// <summary>By their grids.</summary>
    public SortedDictionary<int, TaskInfo> taskInfos { get; } = [];

    public bool CheckRedPoint() => taskInfos.Values.Any(static task => task.State == TaskState.achieve);

    /// <summary>Notes a task's progress as seen. One that is finished gives its rewards, and tells what they came to.</summary>
    public Dictionary<ItemType, int>? ReceiveTaskReward(int grid)
    {
        var task = taskInfos[grid];
        task.TempParam = task.Param;
        if (task.State != TaskState.achieve) return null;
        task.State = TaskState.close;
        if (task.Data.Type != TaskType.Unknown) TaskTrigger(TaskType.Unknown, 0);
        Save();
        return ModMenu.Bag.GetRewards(task.Data.Rewards);
    }

    public override void Init(Action cb)
    {
        Client.Tables.ReadTable("ShootMergeTask", "ID", TaskDatas, static row => new(row));
        Load();
        CheckTaskData();
        BagModule.EventOnTomorrow.Register((_, _) => CheckTaskData());
        EventManager.TaskCounted.Register((_, args) => TaskTrigger((TaskType)args[0]!, (int)args[1]!));
        AdsModule.VideoWatched.Register((_, _) => TaskTrigger(TaskType.WatchedAD, 0));
        cb();
    }

    void TaskTrigger(TaskType type, int target)
    {
        foreach (var task in taskInfos.Values)
        {
            if (task.State != TaskState.open || task.Data.Type != type) continue;
            if (type == TaskType.MergeBlock ? target != task.Target : type == TaskType.UseProp && target != task.Data.Target) continue;
            if (++task.Param >= task.Data.TargetNum) task.State = TaskState.achieve;
            Save();
        }
    }

    /// <summary>Draws a task for each grid on a new day; else only for those whose task was lost from the save.</summary>
    void CheckTaskData()
    {
        if (TimeUtil.IsOver(this["Stamp"].OptLong(0)))
        {
            taskInfos.Clear();
            this["Stamp"] = TimeUtil.TodayStamp;
        }
        foreach (var rows in TaskDatas.Values.GroupBy(static row => row.Grid))
            taskInfos.TryAdd(rows.Key, new(rows.ElementAt(Random.Shared.Next(rows.Count())), RandomTarget(), 0, TaskState.open));
        Save();
    }

    static int RandomTarget() => ModMenu.Progress.BlockNum + Random.Shared.Next(LeastAbove, MostAbove + 1);

    void Load()
    {
        foreach (var saved in this["TaskInfo"].OptObject().OfType<JObject>())
        {
            if (!TaskDatas.TryGetValue(saved["ID"].OptInt(0), out var row)) continue;
            var state = (TaskState)saved["State"].OptInt(0);
            if (state is not (TaskState.achieve or TaskState.close)) state = TaskState.open;
            taskInfos[row.Grid] = new(row, saved["Target"].OptInt(RandomTarget()), saved["Param"].OptInt(0), state);
        }
    }

    void Save()
    {
        var saved = new JObject();
        foreach (var (grid, task) in taskInfos)
            saved[grid] = new JObject
            {
                ["ID"] = task.Data.ID, ["Target"] = task.Target, ["Param"] = task.Param, ["State"] = (int)task.State,
            };
        this["TaskInfo"] = saved;
        EventManager.MainPointChange.Trigger();
    }
}
