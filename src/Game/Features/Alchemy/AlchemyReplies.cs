namespace GameClient;

/// <param name="Logs">[gems, gold, how many times over or 0] for each use.</param>
public sealed record AlchemyReply(int UsedToday, int Gem, int Gold, JArray Logs) : ServerReply;
