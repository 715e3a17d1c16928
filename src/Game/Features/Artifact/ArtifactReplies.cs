namespace GameClient;

/// <param name="Pending">The draw that waits to be saved.</param>
/// <param name="Kept">Those before it, the oldest first.</param>
public sealed record ArtifactDrawReply(JArray Pending, int Gold, int Locks, JArray Kept) : ServerReply;

public sealed record ArtifactRecycleReply(int Gold, JArray Pending, JArray Kept) : ServerReply;

/// <param name="Discarded">Talents that others have replaced.</param>
public sealed record ArtifactExchangeReply(JArray Talents, JArray Discarded, int Gem) : ServerReply;

public sealed record ArtifactLevelReply(int Level, int Exp, int Gold) : ServerReply;

/// <param name="Rows">Of the tickets that were used.</param>
public sealed record BreachReply(bool IsBreached, int Level, int Exp, int MaterialLeft, JArray Rows) : ServerReply;
