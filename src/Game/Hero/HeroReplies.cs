namespace GameClient;

/// <param name="RestoreStart">Since when the points come back.</param>
public sealed record SkillReply(int Level, int Gold, int SkillPoints, long RestoreStart) : ServerReply;

/// <param name="Drawn">[[talent, quality], ...].</param>
public sealed record TalentsReply(int Locks, int SoulMaterial, JArray Drawn) : ServerReply;

/// <param name="OwnStones">The hero's soul stones that are left. Some servers don't say it.</param>
public sealed record RankReply(int Rank, int Gold, int? OwnStones, int? CommonStones) : ServerReply;

/// <param name="Stones">In the next point.</param>
/// <param name="OwnStones">What is left.</param>
public sealed record MeridianReply(int Level, int Stones, int OwnStones, int CommonStones) : ServerReply;

public sealed record MantraReply(int Exp, int Gem, JArray? Rows) : ServerReply;
public sealed record MantraSkillReply(int Level, int OwnStones, int CommonStones) : ServerReply;
public sealed record SoulBadgeReply(int Level, int Gold, JArray? Rows) : ServerReply;
