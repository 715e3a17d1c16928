namespace GameClient;

/// <param name="Mines">By their numbers.</param>
/// <param name="Own">The player's own, or nothing in it.</param>
/// <param name="Power">Of those who defend it.</param>
public sealed record MinePageReply(JObject Mines, JObject? Own, int Power = 0) : ServerReply;

/// <param name="Since">From when the mine counts now.</param>
public sealed record HarvestReply(int Coins, long Since, int RobCount, int Collected, int Loss) : ServerReply;

/// <param name="Used">In this occupation.</param>
public sealed record ProtectionReply(int SignsLeft, int Used, long Until) : ServerReply;
