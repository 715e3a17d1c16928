namespace GameClient;

/// <param name="PickedUp">When its coins were last picked up.</param>
public sealed record MoneyTreeReply(int Level, int Exp, long PickedUp, JArray Logs) : ServerReply;

/// <param name="Luck">The day's luck, by its number.</param>
public sealed record PrayerReply(int Exp, int Luck, int Prayers, int Level) : ServerReply;

/// <param name="Gold">What the player owns.</param>
/// <param name="GoldToday">What the tree has given today.</param>
public sealed record CoinsReply(int Gold, int GoldToday, long PickedUp) : ServerReply;

/// <param name="Shakes">Today's, of the same kind.</param>
/// <param name="Gem">What is left after paid ones.</param>
public sealed record ShakeReply(JArray Logs, int Gold, int GoldToday, int Shakes, int Level, int Exp, int? Gem = null) : ServerReply;
