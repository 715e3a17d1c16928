using OrvPlugin.Pack;

namespace GameClient;

/// <summary>The player's current main task. Once its condition is met it tells the server, whose reply names the next one.</summary>
public sealed class MainTaskInfo
{
    readonly MainTaskStat stat = new();
    bool wasRefused;

    /// <summary>What the game data say of it; null behind the last one.</summary>
    public MainTaskData? mTaskData { get; set; }

    /// <summary>Completed while its report is still to be sent, Rewarded while the reply is awaited.</summary>
    public TaskState State { get; private set; }

    /// <summary>Null while no task runs.</summary>
    public TaskChecker? TaskChecker { get; private set; }

    public int Progress => TaskChecker?.TaskProgress ?? 0;
    public int Goal => TaskChecker?.TaskGoal ?? 0;
    public string ProgressStr => TaskChecker?.ProgressStr ?? "";
    public bool IsCompleted => State == TaskState.Completed;
    public bool HasReward => mTaskData is { HasReward: true };

    public bool IsTalkTask => mTaskData is { IsTalk: true };
    public bool IsCollectionTask => mTaskData is { IsCollection: true };
    public bool IsPlayerLevelTask => mTaskData?.GoalType == "PlayerLevel";
    public bool IsTravelDayTask => mTaskData?.GoalType == "TravelDay";

    /// <summary>Whether it asks for a level of the campaign, or for a battle of its own after a talk.</summary>
    public bool IsCamPaignTask => mTaskData is { IsCampaignTask: true };
    public bool IsCampaignTalkTask => mTaskData?.GoalType == "TaskCampaignTalk";

    /// <summary>The next task that keeps levels closed, and its level or -1.</summary>
    public MainTaskData? NextCampaignTask =>
        mTaskData?.Following().FirstOrDefault(static task => task is { IsCampaignTask: true, TaskType: "1" });
    public int NextCampaignId => int.TryParse(NextCampaignTask?.GoalParam, out int level) ? level : -1;

    /// <summary>Whether the player has won the next of them ahead of the story, as long ago it let them.</summary>
    public bool IsNextCampaignWon => Client.Campaign[NextCampaignId] is { ClearRank: > 0 };

    /// <summary>What a level says that the story hasn't come to yet.</summary>
    public string WhyWaits(string level) => IsTravelDayTask ? mTaskData!.Description : $"{level}为任务关卡，请接取任务后进行";

    /// <summary>Whether it can't be done without such an item, and the player has none.</summary>
    public bool Lacks(ItemData item) => mTaskData is { } task && task.Needs.Contains(item.ItemType)
        && (item is RewardEquip ? !Client.Equip.allEquipList.Exists(piece => piece.Rating >= item.Rating) : item.NowAmount == 0);

    public void InitInfo(MainTaskData? task, JObject counters)
    {
        ResetInfo();
        mTaskData = task;
        stat.Counters = counters;
    }

    public void ResetInfo()
    {
        StopListening();
        TaskChecker = null;
        State = TaskState.Locked;
        wasRefused = false;
    }

    /// <summary>Lets the task follow the game; it may be done at once.</summary>
    public void CreateChecker()
    {
        if (mTaskData is not { } task) return;
        TaskChecker = TaskChecker.CreateChecker(task.GoalType, task.GoalParam, task.GoalNum, stat);
        TaskChecker.OnTaskComplete += OnMet;
        State = TaskState.Doing;
        if (TaskChecker is CountingChecker { IsDoneAhead: true } counter) counter.CountAsDone();
        TaskChecker.Enabled = State == TaskState.Doing;
    }

    /// <summary>Tells the server of a completed task. One with rewards waits for the main screen, where they are shown.</summary>
    public void Report()
    {
        if (!IsCompleted || HasReward && UI.Dialog.CurrentMenu != UIType.Dialog_MainMenu_Main) return;
        if (wasRefused) stat.ReportAgain();
        TaskChecker!.BeforeClaim();
        Client.DataPack.AddAllWait(); // such as the potion that has met the condition
        var task = mTaskData!;
        var asking = TaskChecker;
        State = TaskState.Rewarded;
        if (HasReward)
            Client.DataPack.Ask("NewMainTask", "GetTaskReward", [task.ID], OnDone, (MainTaskReply reply) => TakeReward(task, reply));
        else Client.DataPack.Ask("NewMainTask", "UploadTaskProcess", [task.ID], OnDone, reply => FinishTask(reply[0].GetString(), null));

        void OnDone(bool isDone)
        {
            if (TaskChecker != asking) return; // the next task has begun
            State = TaskState.Completed;
            wasRefused = true;
            if (!asking!.Check()) CreateChecker(); // what had met it was taken back
        }
    }

    /// <summary>Goes on to the task that the server has named.</summary>
    public void FinishTask(string? nextTaskID, List<RewardItemInfo>? rewards)
    {
        string finished = mTaskData!.ID;
        if (nextTaskID is null)
        {
            Log.Error($"No main task was named to follow {finished}");
            return;
        }
        InitInfo(Client.MainTask[nextTaskID], new());
        Client.MainTask.CurTalkManager.ResetInfo();
        Client.EventMgr.Send(new MainTaskCompleted(true, rewards!, finished));
        Client.EventMgr.Send(new MainTaskFollowed(UI.Dialog.CurrentStack.Top));
        CreateChecker();
    }

    void OnMet()
    {
        StopListening();
        State = TaskState.Completed;
        Client.EventMgr.Send(new MainTaskMet(mTaskData!));
        Client.MainTask.After(0, Report); // the deed may not have made its own request yet
    }

    void StopListening()
    {
        TaskChecker?.OnTaskComplete -= OnMet;
        TaskChecker?.Enabled = false;
    }

    void TakeReward(MainTaskData task, MainTaskReply reply)
    {
        var rewards = task.RewardList.ConvertAll(static item => new RewardItemInfo(item));
        Client.Me.Level.setAdvancedValue(reply.AdvancedLevel, reply.AdvancedExp);
        Client.Bag.ApplyItemAmount(reply.Rows, rewards);
        FinishTask(reply.Next, rewards);
    }
}

/// <summary>The counters of the current main task.</summary>
public sealed class MainTaskStat : ReportedTaskStat
{
    public JObject Counters { private get; set; } = new();
    public override JObject Root => Counters;

    /// <summary>For when the server may have missed one.</summary>
    public void ReportAgain()
    {
        foreach (string key in Root.Keys.ToArray()) SetStat(key, GetStat(key)!);
    }

    protected override PackItem Report(string key, JToken value) => new() { M = "NewMainTask", A = "SetTaskStat", P = [key, value] };
}
