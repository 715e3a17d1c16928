using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a ring may ask for: a row of the table "RingTask".</summary>
public sealed class RingTaskData(SqlReader row, ILookup<string, TaskTalkData> talks)
{
    public string ID { get; } = row.GetValue<string>("ID");
    public string Name { get; } = row.GetValue<string>("Name");

    /// <summary>For a drawn level, {0} stands for its name.</summary>
    public string Description { get; } = row.GetValue<string>("Description");

    public int TaskNPC { get; } = row.GetNullable<int>("TaskNPC") ?? ModScene.DefaultNpcId;

    /// <summary>The condition: its name, its parameter and its goal.</summary>
    public string TaskType { get; } = row.GetValue<string>("TaskType");
    public string TaskParam { get; } = row.GetValue<string>("TaskParam");
    public int TaskGoal { get; } = row.GetValue<int>("TaskGoal");

    /// <summary>What it costs to have it done at once, in gold or in gems.</summary>
    public int Coin { get; } = row.OptValue<int>("Coin");
    public int Gem { get; } = row.OptValue<int>("Gem");

    public List<TaskTalkData> TalkItems { get; } = [.. talks[row.GetValue<string>("ID")]];

    /// <summary>Whether it asks for one drawn level, or for any.</summary>
    public bool IsSpecificCampaignTask => TaskType == "RandomCampaign";
    public bool IsCampaignTask => TaskType == "PlayCampaign";

    public bool IsTalkTask => TaskType == "RingTaskTalk";
    public bool IsCollectionTask => TaskType == "Collection";

    /// <summary>What is to be handed over; null when it asks for something else.</summary>
    public ItemAmount? DevoteItem => TaskType == "DevoteItem" ? new(int.Parse(TaskParam), TaskGoal) : null;
}
