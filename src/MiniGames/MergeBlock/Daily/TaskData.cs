using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>A box is no task: its goal is the activity at which it can be opened.</summary>
public enum TaskType { Box, UseProp, MergeBlock, PlayGameTime, WatchAd, StopSpin }

/// <summary>The mode in which a task counts.</summary>
public enum GameType { All, Normal, Endless }

/// <summary>A row of MergeBlockTask.</summary>
public sealed class TaskData(SqlReader row)
{
    /// <summary>The <see cref="TargetType"/> of a task that counts every merge.</summary>
    public const int InvaildNum = -1;

    public int Id { get; } = row.GetValue<int>("ID");
    public TaskType Type { get; } = row.GetValue<TaskType>("Type");
    public GameType GameType { get; } = row.GetValue<GameType>("GameType");

    /// <summary>The key of its words, in which {0} is the goal and {1} the target.</summary>
    public string Des { get; } = row.GetValue<string>("Des");

    /// <summary>The number that a merge has to make, or the prop.</summary>
    public int TargetType { get; } = row.GetValue<int>("TargetType");

    public int Goal { get; } = row.GetValue<int>("Goal");

    /// <summary>The activity that a task brings.</summary>
    public int Score { get; } = row.GetValue<int>("Score");

    /// <summary>What a box holds.</summary>
    public ItemAmount? Reward { get; } =
        row.GetNullable<int>("ItemID_1") is { } item ? new(item, row.GetValue<int>("ItemAmount_1")) : null;
}

/// <summary>One of today's tasks.</summary>
public sealed class MergeBlockTaskInfo(TaskData data, int progress)
{
    public TaskData Data => data;
    public int Target => data.Goal;

    /// <summary>How far it has come.</summary>
    public int EndProgress { get; set; } = progress;

    /// <summary>How far the player has seen it come.</summary>
    public int Progress { get; set; } = progress;

    public bool IsComplete => Progress >= Target;
    public bool IsNews => !IsComplete && EndProgress >= Target;
    public float StarRatio => (float)Progress / Target;
    public float EndRatio => (float)EndProgress / Target;
}
