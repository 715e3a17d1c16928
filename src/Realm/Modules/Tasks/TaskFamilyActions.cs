namespace Realm.Modules;

/// <summary>What the rules need of any task's row.</summary>
abstract record TaskRow(int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal, int? TaskScore,
    Goods[] Reward, string? Name = null, int? VeteranLevel = null)
{
    /// <summary>Whether it is one of every day or week.</summary>
    public virtual bool ComesAgain => false;
}

/// <summary>A family of tasks as one player has it.</summary>
/// <param name="State">Its part of the document: "Stat" holds the counters, "Reward" what was claimed.</param>
/// <param name="Seen">The player's deeds in the time that it counts.</param>
sealed record TaskFamily(IEnumerable<TaskRow> Rows, JObject State, JObject Seen)
{
    public JObject Stat => State.OpenObject("Stat");
    public int Score => Rows.Where(task => IsRewarded(task.ID)).Sum(static task => task.TaskScore ?? 0);

    public TaskRow? Find(int id) => Rows.FirstOrDefault(task => task.ID == id);
    public bool IsRewarded(int id) => State.Get($"Reward.{id}").OptBool(false);
}

/// <summary>How every family of tasks pays: once, and only when the condition is met.</summary>
abstract class TaskFamilyActions : ModuleActions
{
    protected TaskFamily Normal => new(OfMode(TaskMode.NormalTask), Me["Task"], Me.Deeds.Of(Period.Ever));
    protected TaskFamily Achievements => new(OfMode(TaskMode.AchieveTask), Me["Achieve"], Me.Deeds.Of(Period.Ever));
    protected TaskFamily Daily => new(Tables.All<DailyTask>(), Me.Today.OpenObject("DailyTask"), Me.Deeds.Of(Period.Day));
    protected TaskFamily Weekly => new(Tables.All<WeekTask>(), Me.Week.OpenObject("WeekTask"), Me.Deeds.Of(Period.Week));
    protected Condition Conditions => new(Me, Tables, Now) { CountVips = My<ActivityActions>().CountVips };

    protected void Pay(TaskFamily family, int id)
    {
        var task = family.Find(id);
        Check(task is not null, "任务不存在");
        Check(!family.IsRewarded(id), "您已领取过该奖励");
        Check(IsComplete(family, task), "任务尚未完成");
        family.State.OpenObject("Reward")[id] = true;
        Bag.Give(task.ComesAgain ? AtLevel(task.Reward) : task.Reward);
    }

    /// <summary>What goods in the row of a task that comes again mean at the player's level.</summary>
    protected Goods[] AtLevel(Goods[] goods) => Array.ConvertAll(goods, some => some with
    {
        Amount = RecurringTaskData.PaidAt(Me.Profile.Level, Tables.Find<Item>(some.Item)!.ItemType, some.Amount, Tables.Real),
    });

    bool IsComplete(TaskFamily family, TaskRow task) => IsOpen(family, task) && ProgressOf(family, task) >= task.TaskGoal;

    protected bool IsOpen(TaskFamily family, TaskRow task) =>
        Me.Profile.Level >= LevelFor(task)
        && (task.RequireTask is not { } id || family.IsRewarded(id) || family.Find(id) is not { } before || IsComplete(family, before));

    /// <summary>Earlier for those who had its feature before that moved.</summary>
    protected int LevelFor(TaskRow task) =>
        Me.Profile.HasLateFeatures ? task.RequireLevel : task.VeteranLevel ?? task.RequireLevel;

    protected int ProgressOf(TaskFamily family, TaskRow task) => task.TaskType switch
    {
        DailyscoreGetChecker.Name or "NewDailyscoreGet" => Daily.Score,
        WeeklyScoreGetChecker.Name => Weekly.Score,
        _ => Conditions.Progress(task.TaskType, task.TaskParam, task.TaskGoal, new(family.Stat, family.Seen)),
    };

    IEnumerable<Task> OfMode(TaskMode mode) => Tables.All<Task>().Where(task => task.TaskMode == mode);

    sealed record Task(int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal, int? TaskScore,
        Goods[] Reward, TaskMode TaskMode) : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, TaskScore, Reward);

    protected sealed record DailyTask(int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal,
        int? TaskScore, Goods[] Reward, Goods[] FindReward, int? FindCost, int? VeteranLevel)
        : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, TaskScore, Reward, VeteranLevel: VeteranLevel)
    {
        public override bool ComesAgain => true;
    }

    protected sealed record WeekTask(int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal,
        int? TaskScore, Goods[] Reward, WeekTaskData.TaskUnit? Unit, int? VeteranLevel)
        : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, TaskScore, Reward, VeteranLevel: VeteranLevel)
    {
        public override bool ComesAgain => true;
    }
}
