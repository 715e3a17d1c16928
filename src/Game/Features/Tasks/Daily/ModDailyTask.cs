using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModDailyTask DailyTask => Find<ModDailyTask>();
}

/// <summary>The tasks of the game day with their score.</summary>
public sealed partial class ModDailyTask : RecurringTaskModule<DailyTaskInfo>
{
    const float MealCheckInterval = 30;

    readonly OrderedDictionary<int, DailyTaskData> dailyTaskDataList = [];

    /// <summary>The red dot of the whole screen, and those of its pages.</summary>
    public NotifyMark DailyTaskNotifyMark { get; } = new();
    public NotifyMark DailyNotifyMark { get; } = new();
    public NotifyMark GoldNotifyMark { get; } = new();
    public NotifyMark ExpNotifyMark { get; } = new();
    public NotifyMark FindBackNotifyMark { get; } = new();
    public NotifyMark WeekTaskNotifyMark { get; } = new();

    /// <summary>What the screen suggests doing today.</summary>
    public List<RecommendData> Recommended { get; } = [];

    public int DailyScoreGet => Score;
    public int FinishedDailyTask => Finished;

    /// <summary>The tasks of a page as they stand now; <see cref="DailyTaskType.None"/> gives all.</summary>
    public List<DailyTaskInfo> GetTask(DailyTaskType type) => Checked(task => !task.Data.IsScoreBox && task.dailyTask.IsOn(type));

    public override void InitData(DbAccess db)
    {
        DailyTaskNotifyMark.SetParentNotify(Client.System.NotifyMarkRightToolBar);
        foreach (var page in new[] { DailyNotifyMark, FindBackNotifyMark, WeekTaskNotifyMark }) page.SetParentNotify(DailyTaskNotifyMark);
        foreach (var page in new[] { GoldNotifyMark, ExpNotifyMark }) page.SetParentNotify(DailyNotifyMark);
        db.ReadTable("DailyTask", "ID", dailyTaskDataList, static row => new(row));
        for (var row = db.ReadFullTable("Recommend"); row.Read();) Recommended.Add(new(row));
    }

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        GetUnFinishTask();
        Client.Timer.AddUpdateTimer(MealCheckInterval, ClearColdMeals);
        Client.EventMgr.SendEvent(EventEnum.DailyTask_GetReward, []);
    }

    public override void OnNewDay()
    {
        BeginAnew();
        ForgetUnFinishTask();
        GetUnFinishTask();
    }

    public override void ResetInfo()
    {
        base.ResetInfo();
        ForgetUnFinishTask();
        Client.Timer.RemoveUpdateTimer(MealCheckInterval, ClearColdMeals);
    }

    public override void ResetData()
    {
        dailyTaskDataList.Clear();
        Recommended.Clear();
    }

    protected override JToken Rewarded => Client.System.DailyValue["DailyTask"]["Reward"];
    protected override IEnumerable<DailyTaskInfo> MakeTasks() => dailyTaskDataList.Values.Select(static data => new DailyTaskInfo(data));

    // A met condition listens no more, so nothing else would put out the red dot of a meal whose hours are over.
    void ClearColdMeals() => Checked(static task => task is { dailyTask.IsMeal: true, State: TaskState.Completed });
}

/// <summary>A row of the table "Recommend": a feature that is worth a visit every day.</summary>
public sealed class RecommendData(SqlReader row)
{
    public string FuncName { get; } = row.GetValue<string>("FuncName");
    public string Description { get; } = row.GetValue<string>("Description");
    public string GotoViewName { get; } = row.GetValue<string>("GotoViewName");
    public string GotoViewArgs { get; } = row.GetValue<string>("GotoViewArgs");

    /// <summary>Who leads into it in the city; without one its screen opens at once.</summary>
    public EntranceType Entrance { get; } = Enum.Parse<EntranceType>(row.GetNullableString("Entrance") ?? "None");

    public SystemFunc Function => Client.FuncMgr.GetFunc(FuncName)!;
}
