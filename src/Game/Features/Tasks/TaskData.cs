using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The families of tasks.</summary>
public enum TaskMode
{
    NormalTask = 1, DailyTask, ActivityTask, ActivityDailyTask, CarnivalTask, AchieveTask, WeeklyTask, LocalActivityTask
}

/// <summary>The pages of achievements.</summary>
public enum ChildTaskMode { Adventure, Culture, Activity }

/// <summary>A task as the game data or an activity describe it.</summary>
public class TaskData
{
    /// <summary>Reads a row of the table "Task".</summary>
    public TaskData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        Description = row.GetValue<string>("Description");
        TaskMode = row.GetValue<TaskMode>("TaskMode");
        ChildMode = (ChildTaskMode)row.OptValue<int>("ChildTaskMode");
        RequireLevel = row.GetValue<int>("RequireLevel");
        RequireTaskID = row.GetNullable<int>("RequireTask");
        TaskType = row.GetValue<string>("TaskType");
        TaskParam = row.GetValue<string>("TaskParam");
        TaskGoal = row.GetValue<int>("TaskGoal");
        GotoBtnText = row.GetValue<string>("GotoBtnText");
        GotoViewName = row.GetValue<string>("GotoViewName");
        GotoViewArgs = row.GetValue<string>("GotoViewArgs");
        RewardList = row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 4);
        ScoreGet = row.OptValue<int>("TaskScore");
    }

    /// <summary>Reads a task of an activity.</summary>
    public TaskData(JObject json)
    {
        ID = json["ID"].AsInt();
        Name = json["Name"].AsString();
        Icon = Client.Icon[json["Icon"].OptInt(0)];
        Description = json["Description"].OptString();
        TaskMode = json["TaskMode"].AsEnum<TaskMode>();
        ChildMode = json["ChildTaskMode"].OptEnum(ChildTaskMode.Adventure);
        RequireLevel = json["RequireLevel"].OptInt(1);
        RequireTaskID = json["RequireTask"].GetInt();
        TaskType = json["TaskType"].AsString();
        TaskParam = json["TaskParam"].OptString();
        TaskGoal = json["TaskGoal"].AsInt();
        GotoBtnText = json["GotoBtnText"].OptString();
        GotoViewName = json["GotoViewName"].OptString();
        GotoViewArgs = json["GotoViewArgs"].OptString();
        RewardList = json["Reward"].OptArray().ToList(static item => new ItemAmount(item["ItemID"].AsInt(), item["Amount"].AsInt()));
    }

    public int ID { get; }
    public string Name { get; }
    public SpriteData Icon { get; }
    public string Description { get; }
    public TaskMode TaskMode { get; }
    public ChildTaskMode ChildMode { get; }

    /// <summary>The player's level, and the task to finish first, that it takes.</summary>
    public virtual int RequireLevel { get; }
    public int? RequireTaskID { get; }

    /// <summary>The condition: its name, its parameter and its goal.</summary>
    public string TaskType { get; }
    public string TaskParam { get; }
    public int TaskGoal { get; }

    /// <summary>The button that leads to where it is done.</summary>
    public string GotoBtnText { get; }
    public string GotoViewName { get; }
    public string GotoViewArgs { get; }

    public virtual List<ItemAmount> RewardList { get; }

    /// <summary>The score that it adds to its family's.</summary>
    public int ScoreGet { get; }

    /// <summary>The player's own, or null.</summary>
    public TaskInfo? MyInfo => Client.Task[ID];

    /// <summary>The task as activities carry it.</summary>
    public JObject ToJson() => new()
    {
        ["ID"] = ID, ["Name"] = Name, ["Icon"] = Icon.ID, ["Description"] = Description, ["TaskMode"] = (int)TaskMode,
        ["RequireLevel"] = RequireLevel, ["RequireTask"] = RequireTaskID, ["TaskType"] = TaskType, ["TaskParam"] = TaskParam,
        ["TaskGoal"] = TaskGoal, ["GotoBtnText"] = GotoBtnText, ["GotoViewName"] = GotoViewName, ["GotoViewArgs"] = GotoViewArgs,
        ["Reward"] = new JArray(RewardList.Select(static item => new JObject { ["ItemID"] = item.Data.ID, ["Amount"] = item.Amount })),
    };
}
