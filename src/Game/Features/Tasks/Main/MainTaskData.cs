using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A task of the main story, as the table "NewMainTask" has it.</summary>
public sealed class MainTaskData
{
    /// <summary>Its stretch and step, such as "7-4".</summary>
    public required string ID { get; init; }

    /// <summary>What players see of it: the steps of a stretch counted one after the other, whatever their IDs.</summary>
    public string Number { get; internal set; } = "";

    public string Name { get; init; } = "";

    /// <summary>What it asks for in one line, and its longer text.</summary>
    public string Description { get; init; } = "";
    public string Detail { get; init; } = "";

    /// <summary>The character to visit, or else the screen in which it is done.</summary>
    public int NpcID { get; init; } = ModScene.DefaultNpcId;
    public string GotoViewName { get; init; } = "";

    /// <summary>False for a talk that begins where the player stands.</summary>
    public bool IsMove { get; init; }

    /// <summary>"1" for a level that keeps those behind it closed until it is the task.</summary>
    public string TaskType { get; init; } = "";

    /// <summary>The condition: its name, its parameter and its goal.</summary>
    public string GoalType { get; init; } = "";
    public string GoalParam { get; init; } = "";
    public int GoalNum { get; init; }

    /// <summary>The kinds of items without which it can't be done.</summary>
    public IReadOnlyList<ItemType> Needs { get; init; } = [];

    /// <summary>Whether it ends its stretch, and so pays its rewards.</summary>
    public bool IsFinal { get; init; }

    public List<ItemAmount> RewardList { get; init; } = [];
    public List<TaskTalkData> TalkItems { get; init; } = [];

    /// <summary>Null for the last row, which marks the end of the story.</summary>
    public MainTaskData? NextData { get; internal set; }

    public bool IsCampaignTask => GoalType == "TaskCampaign";
    public bool IsTalk => GoalType == "TaskTalk";
    public bool IsCollection => GoalType == "TaskCollection";

    /// <summary>Whether only days or other battles bring it on.</summary>
    public bool TakesTime => GoalType is "PlayerLevel" or "TravelDay";

    /// <summary>Whether the player has to do something other than to talk and to fight.</summary>
    public bool IsLesson => !IsTalk && !IsCampaignTask && !TakesTime && GoalType != "TaskCampaignTalk";

    public string Stretch => ID.Split('-')[0];

    /// <summary>Whether it pays by itself.</summary>
    public bool HasReward => IsFinal && RewardList.Count > 0;

    /// <summary>Its own rewards, or those of the next task that has any.</summary>
    public List<ItemAmount> StretchReward =>
        IsFinal || RewardList.Count > 0
            ? RewardList
            : Following().FirstOrDefault(static task => task.RewardList.Count > 0)?.RewardList ?? [];

    public IEnumerable<MainTaskData> Following()
    {
        for (var task = NextData; task is not null; task = task.NextData) yield return task;
    }

    public static MainTaskData Read(SqlReader row, ILookup<string, TaskTalkData> talks) => new()
    {
        ID = row.GetValue<string>("ID"), Name = row.GetValue<string>("Name"),
        Description = row.GetValue<string>("Description"), Detail = row.GetValue<string>("Detail"),
        NpcID = row.GetNullable<int>("DoTaskNPC") ?? ModScene.DefaultNpcId, GotoViewName = row.GetValue<string>("GotoViewName"),
        IsMove = row.GetValue<bool>("IsMove"), TaskType = row.GetValue<string>("DoTaskType"),
        GoalType = row.GetValue<string>("TaskType"), GoalParam = row.GetValue<string>("TaskParam"), GoalNum = row.GetValue<int>("TaskGoal"),
        Needs = [.. row.Integers("Needs").Cast<ItemType>()],
        IsFinal = row.GetValue<bool>("IsFinal"), RewardList = row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 4),
        TalkItems = [.. talks[row.GetValue<string>("ID")]],
    };
}
