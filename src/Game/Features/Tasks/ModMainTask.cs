namespace GameClient;

public sealed partial class Client
{
    public static ModMainTask MainTask => Find<ModMainTask>();
}

/// <summary>The chain of main tasks that leads the player through the game.</summary>
public sealed partial class ModMainTask : ClientModule
{
    public const string FirstTask = "0-1";

    /// <summary>Where the player is in the chain.</summary>
    public MainTaskInfo CurTaskInfo { get; } = new();

    public bool IsAtFirstTask => CurTaskInfo.mTaskData?.ID == FirstTask;

    public override void InitInfo(JObject json) =>
        CurTaskInfo.mTaskData = new() { ID = json["MainTask"].OptObject()["TaskId"].OptString(FirstTask)! };
}

/// <summary>The player's current main task.</summary>
public sealed partial class MainTaskInfo
{
    /// <summary>What the game data say of it; null behind the last one.</summary>
    public MainTaskData? mTaskData { get; set; }

    /// <summary>Whether it asks for a level of the campaign, or for a battle of its own.</summary>
    public bool IsCamPaignTask { get; set; }
    public bool IsCampaignTalkTask { get; set; }

    /// <summary>The level that the next task of the campaign asks for, or -1.</summary>
    public int NextCampaignId { get; set; } = -1;

    /// <summary>That task, if there is one.</summary>
    public MainTaskData? NextCampaignTask { get; set; }
}

/// <summary>A main task: its chapter and step, such as "3-12".</summary>
public sealed partial class MainTaskData
{
    public string ID { get; init; } = "";
    public string TaskType { get; init; } = "";

    /// <summary>What it asks for, such as the number of a level.</summary>
    public string GoalParam { get; init; } = "";
}
