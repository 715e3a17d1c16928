using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of tasks that come again every day or week.</summary>
public abstract class RecurringTaskData(SqlReader row) : TaskData(row)
{
    readonly int? veteranLevel = row.GetNullable<int>("VeteranLevel");

    /// <summary>The region and the character to whom its button walks; 0 when it opens a screen.</summary>
    public int GotoSceneID { get; } = row.OptValue<int>("GotoSceneID");
    public int GotoNPCID { get; } = row.OptValue<int>("GotoNPCID");

    /// <summary>Earlier for those who had its feature before that moved.</summary>
    public override int RequireLevel => Client.Me.IsVeteran && veteranLevel is { } early ? early : base.RequireLevel;

    /// <summary>What it pays at the player's level now.</summary>
    public override List<ItemAmount> RewardList => AtLevel(base.RewardList);

    /// <summary>A box stands on the bar instead of in the list, and its goal is a score.</summary>
    public bool IsScoreBox => TaskType is DailyscoreGetChecker.Name or WeeklyScoreGetChecker.Name;

    /// <summary>
    /// What an amount in a row means at a level: gold grows, as prices do, experience as levels do, and all else stays. The realm asks
    /// this too.
    /// </summary>
    /// <param name="setting">Reads a number from the table "Misc".</param>
    public static int PaidAt(int level, ItemType kind, int amount, Func<string, float> setting) => kind switch
    {
        ItemType.Gold => Grow(amount, level * setting("Task.GoldByLevel")),
        ItemType.RewardPlayerExp => Grow(amount, level * setting("Task.ExpByLevel")),
        _ => amount,
    };

    protected static List<ItemAmount> AtLevel(List<ItemAmount> goods) => goods.ConvertAll(static some =>
        new ItemAmount(some.Data, PaidAt(Client.Me.Level, some.Data.ItemType, some.Amount, Client.System.GetMiscValue<float>)));

    static int Grow(int amount, float times) => times <= 1 ? amount : 10 * (int)Math.Round(amount * times / 10);
}

public abstract class RecurringTaskInfo(RecurringTaskData data) : TaskInfo(data)
{
    public new RecurringTaskData Data => (RecurringTaskData)base.Data;

    protected override void OnRewarded(JArray reply)
    {
        if (!Data.IsScoreBox) return;
        var told = ServerReply.Read<TaskRewardReply>(reply);
        Client.Me.Level.setAdvancedValue(told.AdvancedLevel, told.AdvancedExp);
    }
}

/// <summary>What daily and weekly tasks share: rewarded ones add up to a score, which opens boxes, and at a turn all begin anew.</summary>
public abstract class RecurringTaskModule<T> : ClientModule where T : RecurringTaskInfo
{
    readonly OrderedDictionary<int, T> tasks = [];

    /// <summary>The player's task of this number, or null.</summary>
    public T? this[int taskID] => tasks.GetValueOrDefault(taskID);

    public SystemFunc? GetFunc(TaskMode mode) => Client.FuncMgr.GetFunc($"Task.{mode}");

    /// <summary>The score boxes, as they stand now.</summary>
    public List<T> GetLivenessTask() => Checked(static task => task.Data.IsScoreBox);

    /// <summary>Whether one of the tasks or boxes rewards with an item.</summary>
    public bool Brings(ItemData item) => All.Any(task => task.RewardList.Exists(some => some.Data == item));

    public override void InitInfo(JObject json)
    {
        foreach (var task in MakeTasks()) tasks.Add(task.Data.ID, task);
        foreach (var task in tasks.Values) if (Rewarded[task.Data.ID].OptBool(false)) task.SetState(TaskState.Rewarded);
        foreach (var task in tasks.Values) task.Enable();
        Hear(CheckTasks, EventEnum.Player_LevelUp);
    }

    public override void ResetInfo()
    {
        foreach (var task in tasks.Values) task.Disable();
        tasks.Clear();
    }

    protected IEnumerable<T> All => tasks.Values;
    protected int Score => All.Sum(static task => task.State == TaskState.Rewarded ? task.Data.ScoreGet : 0);
    protected int Finished => All.Count(static task => task.State == TaskState.Rewarded);

    /// <summary>What the player's document says was claimed: true by the tasks' numbers.</summary>
    protected abstract JToken Rewarded { get; }

    protected abstract IEnumerable<T> MakeTasks();

    protected List<T> Checked(Func<T, bool> isWanted)
    {
        var wanted = All.Where(isWanted).ToList();
        foreach (var task in wanted) task.TaskChecker.Check();
        return wanted;
    }

    // All have to be open again before any box looks at the score.
    protected void BeginAnew()
    {
        foreach (var task in tasks.Values) task.Disable();
        foreach (var task in tasks.Values) task.Enable();
    }

    void CheckTasks()
    {
        foreach (var task in tasks.Values) task.CheckState();
    }
}
