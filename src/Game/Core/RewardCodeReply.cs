namespace GameClient;

/// <param name="Rewards">[[item, amount], ...], only for a good code.</param>
public sealed record RewardCodeReply(RewardCodeState State, JArray? Rewards = null, JArray? Rows = null) : ServerReply;
