namespace GameClient;

/// <param name="Field">All damage, or what else this kind of boss says of its field.</param>
/// <param name="LeaderMark">Changes with the leaders.</param>
/// <param name="Mine">The player's own part.</param>
public sealed record BossFieldReply(JToken Field, long LeaderMark, JObject? Mine) : ServerReply;

/// <summary>After an attempt.</summary>
/// <param name="FellAt">When the team fell.</param>
public sealed record AttemptReply(long TotalDamage, long MyDamage, long FellAt, int Attempts) : ServerReply;

/// <summary>Of the field that is open or was last.</summary>
/// <param name="Place">The player's.</param>
public sealed record BossBoardReply(int Field, long OpenTime, long TotalDamage, long MyDamage, int Place, JArray Leaders) : ServerReply;

/// <param name="Records">[[boss, the guild's most damage], ...].</param>
/// <param name="NextOpen">When the next may be called.</param>
/// <param name="Boss">The last one; null when there was none.</param>
public sealed record GuildBossStateReply(JArray Records, long NextOpen, int? Boss, long CloseTime = 0) : ServerReply;

/// <param name="Renown">What the guild has left.</param>
public sealed record GuildBossCallReply(long OpenTime, long CloseTime, int Renown, long? NextOpen) : ServerReply;
