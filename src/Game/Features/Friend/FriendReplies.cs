namespace GameClient;

/// <summary>After taking what a friend has sent.</summary>
/// <param name="RestoreStart">Since when the stamina comes back.</param>
/// <param name="TakenToday">From all friends.</param>
/// <param name="Waiting">What is beyond the day's limit, until tomorrow.</param>
public sealed record FriendStaminaReply(int Stamina, long RestoreStart, int TakenToday, int Waiting) : ServerReply;

/// <summary>Who is in the region.</summary>
/// <param name="Online">Profiles with their "Position".</param>
/// <param name="Offline">Profiles of those whom the game doesn't know yet.</param>
/// <param name="Known">The numbers of those whom it does.</param>
public sealed record TownReply(JArray Online, JArray Offline, JArray Known) : ServerReply;
