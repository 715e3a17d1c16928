namespace GameClient;

/// <param name="Best">The highest score of any season.</param>
/// <param name="Chests">Their states by their slots.</param>
/// <param name="Place">0 for none.</param>
public sealed record GloryStateReply(int Season, long EndTime, int Score, int Best, JArray Chests, JArray Leaders, int Place = 0)
    : ServerReply;

/// <summary>As much of that as the game wants to know before the board is opened.</summary>
public sealed record GloryScoreReply(int Season, long EndTime, int Score) : ServerReply;
