namespace GameClient;

/// <summary>Hands out the recharges that are paid.</summary>
/// <param name="Bought">[[product, times bought], ...].</param>
/// <param name="CashSpent">All money that the player has ever spent.</param>
public sealed record RechargeReply(JArray Bought, int VipLevel, int VipExp, JArray Rows, int CashSpent) : ServerReply;
