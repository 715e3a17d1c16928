namespace GameClient;

/// <summary>What the server tells of stamina that a friend has sent.</summary>
/// <param name="Waiting">All that waits now from that friend.</param>
public sealed record StaminaNews(string Friend, int Waiting) : ServerReply;

/// <param name="Number">By which the gift is fetched.</param>
public sealed record GiftNews(string Friend, int Number, JObject Gift) : ServerReply;
