namespace GameClient;

/// <param name="Pass">The player's, with the season unless the game holds it.</param>
/// <param name="Counters">Those of the tasks.</param>
/// <param name="Dealt">The numbers of the tasks.</param>
public sealed record GodOrderReply(JObject? Pass, JObject? Counters, JArray? Dealt) : ServerReply;

/// <param name="Goods">[[item, amount], ...].</param>
public sealed record GodOrderBoughtReply(int Type, JArray? Goods, JArray? Rows) : ServerReply;
