using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMainTask MainTask => Find<ModMainTask>();
}

/// <summary>The chain of main tasks that leads the player through the story, one at a time.</summary>
public sealed class ModMainTask : ClientModule
{
    // What the code knows of the table: the beginning, the end, the task that reminds of equipment, those whose character closes dialogs.
    public const string FirstTask = "0-1", VeteransTask = "117-1", WearingTask = "7-4";
    public const int Guide = 8030;
    public static readonly string[] TasksThatCloseDialogs = ["5-2", "1-4"];

    readonly OrderedDictionary<string, MainTaskData> TaskDataItems = [];
    bool isToBegin;

    /// <summary>Where the player is in the chain.</summary>
    public MainTaskInfo CurTaskInfo { get; } = new();

    public TaskTalkManager CurTalkManager { get; } = new(EventEnum.Task_Talk, EventEnum.Task_EndTalk);

    public bool IsAtFirstTask => CurTaskInfo.mTaskData?.ID == FirstTask;

    public MainTaskData? this[string id] => TaskDataItems.GetValueOrDefault(id);

    /// <summary>All tasks in their order, without the mark of the end.</summary>
    public List<MainTaskData> GetAllTaskData() => [.. TaskDataItems.Values.SkipLast(1)];

    public override void InitData(DbAccess db)
    {
        var talks = TaskTalkData.ReadAll(db, "NewMainTaskTalk", "ID");
        MainTaskData? last = null;
        int step = 0;
        for (var row = db.ReadFullTable("NewMainTask"); row.Read();)
        {
            var task = MainTaskData.Read(row, talks);
            TaskDataItems.Add(task.ID, task);
            step = task.Stretch == last?.Stretch ? step + 1 : 1;
            task.Number = $"{task.Stretch}-{step}";
            last?.NextData = task;
            last = task;
        }
    }

    public override void InitInfo(JObject json)
    {
        var kept = json["MainTask"].OptObject();
        CurTaskInfo.InitInfo(this[MainTaskRules.Resume(kept["TaskId"].GetString(), Client.Me.Level, TaskDataItems.ContainsKey)],
            kept["Stat"].OptObject());
        Hear<ScreenEntered>(OnScreenChange);
        Hear<DropsRolled>(DropWhatIsLacking);
        isToBegin = true;
    }

    public override void Sync() => CurTaskInfo.Report();

    public override void ResetInfo()
    {
        CurTaskInfo.ResetInfo();
        CurTalkManager.ResetInfo();
    }

    public override void ResetData() => TaskDataItems.Clear();

    // The task waits for the modules behind this one, which its condition may read.
    protected override void OnFrame()
    {
        if (!isToBegin || !Client.IsInited) return;
        isToBegin = false;
        CurTaskInfo.CreateChecker();
    }

    // Whoever has sold or used up what the story asks for needn't wait for luck.
    void DropWhatIsLacking(DropsRolled rolled)
    {
        var (level, drops) = rolled;
        if (level is CampaignInfo)
            drops.AddRange([.. level.Data.DropItems.Select(static drop => drop.Item).Where(CurTaskInfo.Lacks).Except(drops)]);
    }

    void OnScreenChange(ScreenEntered entered)
    {
        if (entered.Screen == UIType.Dialog_MainMenu_Main) CurTaskInfo.Report();
    }
}
