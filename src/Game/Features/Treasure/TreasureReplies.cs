namespace GameClient;

/// <param name="Found">[[item, amount], ...].</param>
public sealed record TreasureReply(JArray Found, JArray Rows, int MapsLeft) : ServerReply;

/// <param name="Found">Nothing in an empty chest.</param>
/// <param name="Reward">Its number.</param>
public sealed record ChestReply(JArray Found, JArray Rows, int Reward) : ServerReply;
