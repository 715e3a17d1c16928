namespace GameClient;

/// <summary>After a reward that may hold advanced experience.</summary>
public sealed record TaskRewardReply(JArray? Rows, int AdvancedLevel, int AdvancedExp) : ServerReply;

/// <param name="Next">The next task.</param>
public sealed record MainTaskReply(JArray? Rows, string? Next, int AdvancedLevel, int AdvancedExp) : ServerReply;

/// <summary>After a main task's battle.</summary>
/// <param name="Team">[level, experience] for each place, the pet's last.</param>
public sealed record MainTaskWinReply(
    JArray Team, int Level, int Exp, int AdvancedLevel, int AdvancedExp, int? Stamina, long? RestoreStart) : ServerReply;

/// <summary>After buying what was left undone yesterday.</summary>
/// <param name="Granted">[[item, amount], ...].</param>
public sealed record FoundTasksReply(JArray Granted, int Gem, JArray Rows) : ServerReply;

/// <summary>After sending heroes away on a task.</summary>
/// <param name="RestoreStart">Since when the stamina comes back.</param>
public sealed record DispatchReply(long StartTime, int Stamina, long RestoreStart) : ServerReply;
