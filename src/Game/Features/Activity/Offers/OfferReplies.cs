namespace GameClient;

/// <summary>Hands out the packages that are paid.</summary>
/// <param name="Counts">{activity: {task: [times bought, whether that is all]}}.</param>
/// <param name="LocalCounts">The same for newcomers' activities.</param>
/// <param name="Goods">[[item, amount], ...]. Some servers don't say it.</param>
public sealed record PaidOffersReply(JObject Counts, JArray? Rows, JObject LocalCounts, JArray? Goods) : ServerReply;

/// <param name="Count">How often it has been done, and whether that is all.</param>
/// <param name="Taken">The item rows of the cost, and then those of the reward.</param>
public sealed record ExchangeReply(int Count, bool IsAll, JArray Taken, JArray Given) : ServerReply;
