namespace GameClient;

/// <param name="PrayedToday">The prayers for gold and for gems together.</param>
/// <param name="Currency">What is left of it.</param>
/// <param name="Rewards">[[item, amount], ...]: the guild may have risen since the game last looked.</param>
public sealed record PrayReply(int PrayedToday, int Currency, JArray Rows, JArray Rewards) : ServerReply;

/// <param name="Guild">The guild's ladder of tasks, and the player's own.</param>
/// <param name="Activity">All that the guild has ever had.</param>
public sealed record GuildActivityReply(JObject? Guild, JObject? Personal, int Activity = 0) : ServerReply;

/// <summary>After drawing other random tasks.</summary>
/// <param name="Refreshes">How often that was done today.</param>
public sealed record GuildTasksReply(JObject? Tasks, int Refreshes, JArray Rows) : ServerReply;

/// <param name="Own">The player's own standing.</param>
/// <param name="Guilds">Those that take part.</param>
/// <param name="Joined">The members who have signed up today.</param>
/// <param name="IsIn">Whether the guild is still in.</param>
public sealed record GuildAcrossReply(JObject? Own, JArray Guilds, JArray Joined, bool IsIn, GuildAcrossFightStage Stage) : ServerReply;
