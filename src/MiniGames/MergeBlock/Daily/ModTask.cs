/*
 * Picks up to three tasks a day from the table, counts what the player does towards them and turns
 * finished ones into activity that opens boxes. Events reach CompletedTask through Announce, which
 * also shows the banner if one is due. Counting raises EndProgress only; the task list later
 * raises Progress to match, and just the scores of tasks seen that way open boxes. Tasks, opened
 * boxes and the day's stamp live in the save, and ResetDailyTask renews them.
 */
using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>The day's three tasks, and the boxes that their activity opens.</summary>
public sealed class ModTask : ClientModule
{
    /// <summary>A day has one task of each of these groups.</summary>
    static readonly TaskType[][] Groups =
        [[TaskType.UseProp], [TaskType.MergeBlock, TaskType.PlayGameTime, TaskType.StopSpin], [TaskType.WatchAd]];

    public OrderedDictionary<int, TaskData> Tasks { get; } = [];
    public List<TaskData> BoxTaskInfos { get; } = [];
    public List<MergeBlockTaskInfo> GetAllTaskInfos { get; } = [];

    /// <summary>The last task that was completed and not yet announced, or 0.</summary>
    public int DoneID { get; set; }

    /// <summary>The activity of the tasks that the player has seen complete; only that opens boxes.</summary>
    public int TaskCompleteScore => GetAllTaskInfos.Where(static task => task.IsComplete).Sum(static task => task.Data.Score);

    /// <summary>The activity of those that are yet to be seen complete.</summary>
    public int TaskNoCalculateScore =>
        GetAllTaskInfos.Where(static task => task.IsNews).Sum(static task => task.Data.Score);

    /// <summary>A bit for each box that was opened today.</summary>
    static int TaskActiveNum { get => Host.Save["TaskStatus"].OptInt(0); set => Host.Save["TaskStatus"] = value; }

    static GameType Playing => ClientData.Game.Mode == GameMode.Endless ? GameType.Endless : GameType.Normal;

    public override void Init(DbAccess db)
    {
        db.ReadTable("MergeBlockTask", "ID", Tasks, static row => new(row));
        BoxTaskInfos.AddRange(Tasks.Values.Where(static task => task.Type == TaskType.Box));
    }

    public override void LoadData()
    {
        // Loading must come first. The other way round, a reset would save its fresh tasks and
        // LoadTask would then add the same ones a second time.
        LoadTask();
        NewDay();
        EventManager.BlockMerged.Register((_, args) => Announce(TaskType.MergeBlock, (int)args[0]!, Playing));
        EventManager.PropUsed.Register((_, args) => Announce(TaskType.UseProp, (int)(ItemType)args[0]!));
        AdsModule.VideoWatched.Register((_, _) => Announce(TaskType.WatchAd));
    }

    public override void NewDay()
    {
        if (TimeUtil.IsOver(Host.Save["FlushTaskTime"].OptLong(0))) ResetDailyTask();
    }

    /// <summary>Counts something that the player has done.</summary>
    public void CompletedTask(TaskType type, int targetType = 0, GameType game = GameType.All)
    {
        foreach (var task in GetAllTaskInfos)
        {
            // A finished task is skipped, so progress stops at the goal: with a goal of 3, the
            // third matching act sets DoneID and the fourth changes nothing.
            if (task.EndProgress >= task.Target || task.Data.Type != type || !Counts(task.Data, targetType, game)) continue;
            if (++task.EndProgress == task.Target) DoneID = task.Data.Id;
            SaveData();
        }
    }

    public MergeBlockTaskInfo GetTaskInfoByID(int taskId) => GetAllTaskInfos.Single(task => task.Data.Id == taskId);

    /// <summary>Whether a task is done that the player hasn't seen done.</summary>
    public bool IsCompleted() => GetAllTaskInfos.Exists(static task => task.IsNews);

    /// <summary>
    /// Counts unseen scores too, so the dot can show for a box that is still locked: with 20 seen,
    /// 30 unseen and a goal of 50 it shows, and the box unlocks once the list has shown the
    /// progress.
    /// </summary>
    public bool ShowRedPoint() => BoxTaskInfos.Exists(box => !IsOpened(box) && box.Goal <= TaskCompleteScore + TaskNoCalculateScore);

    public BoxStatus GetBoxStatus(TaskData box) =>
        TaskCompleteScore < box.Goal ? BoxStatus.Locked : IsOpened(box) ? BoxStatus.Opened : BoxStatus.UnLocked;

    /// <summary>Opens a box and gives what it holds, if it may be opened.</summary>
    public bool AddAchievementBoxTask(TaskData box)
    {
        if (GetBoxStatus(box) != BoxStatus.UnLocked) return false;
        TaskActiveNum |= BitOf(box);
        if (box.Reward is { } reward) ClientData.GameData.AcquireReward(reward);
        return true;
    }

    /// <summary>
    /// A merge task must first fit the mode, unless it is for all modes. Then InvaildNum takes
    /// every merge, while a certain number has to match and doesn't count while the blocks read
    /// letters. Videos and stops need no match.
    /// </summary>
    static bool Counts(TaskData task, int targetType, GameType game) => task.Type switch
    {
        TaskType.UseProp => task.TargetType == targetType,
        TaskType.PlayGameTime => task.GameType == game && task.TargetType == targetType,
        TaskType.MergeBlock when task.GameType != GameType.All && task.GameType != game => false,
        TaskType.MergeBlock => task.TargetType == TaskData.InvaildNum
            || (task.TargetType == targetType && !ClientData.Game.ReadsLetters),
        _ => true,
    };

    void Announce(TaskType type, int targetType = 0, GameType game = GameType.All)
    {
        CompletedTask(type, targetType, game);
        CompleteTaskDialog.ShowIfDue();
    }

    /// <summary>
    /// The bit follows the box's place in the list, and so the table's order: the third box has
    /// index 2 and the bit 1 &lt;&lt; 2 = 4.
    /// </summary>
    int BitOf(TaskData box) => 1 << BoxTaskInfos.IndexOf(box);

    bool IsOpened(TaskData box) => (TaskActiveNum & BitOf(box)) != 0;

    void ResetDailyTask()
    {
        TaskActiveNum = 0;
        DoneID = 0;
        Host.Save["FlushTaskTime"] = TimeUtil.TodayStamp;
        GetAllTaskInfos.Clear();
        foreach (var group in Groups)
        {
            var rows = Tasks.Values.Where(task => group.Contains(task.Type) && CanBeDone(task)).ToList();
            if (rows.Count > 0) GetAllTaskInfos.Add(new(rows[Random.Shared.Next(rows.Count)], 0));
        }
        SaveData();
    }

    /// <summary>
    /// Keeps out endless tasks before that mode is open, and merges to a certain number unless the
    /// numeral theme is chosen, as Counts refuses those while letters are read. Endless rows skip
    /// the theme test, since ReadsLetters is false in that mode.
    /// </summary>
    static bool CanBeDone(TaskData task)
    {
        if (task.GameType == GameType.Endless) return ClientData.GameData.EndlessOpen;
        bool asksForNumber = task is { Type: TaskType.MergeBlock, TargetType: not TaskData.InvaildNum };
        return !asksForNumber || ClientData.Package.SelectThemeBag == EThemeBagType.numeral;
    }

    /// <summary>
    /// Unknown ids are logged and skipped, and progress is held between 0 and the row's goal. The
    /// one saved figure fills both Progress and EndProgress, so a task finished but unseen in the
    /// last visit loads as seen.
    /// </summary>
    void LoadTask()
    {
        var saved = Host.Save["DailyTaskInfo"].OptObject();
        foreach (string id in saved.Keys)
            if (int.TryParse(id, out int number) && Tasks.TryGetValue(number, out var row))
                GetAllTaskInfos.Add(new(row, Math.Clamp(saved[id].OptObject()["Progress"].OptInt(0), 0, row.Goal)));
            else Log.Error("Quill: LoadData DailyTaskInfo error");
    }

    void SaveData()
    {
        var saved = new JObject();
        foreach (var task in GetAllTaskInfos) saved[$"{task.Data.Id}"] = new JObject { ["Progress"] = task.EndProgress };
        Host.Save["DailyTaskInfo"] = saved;
    }
}
