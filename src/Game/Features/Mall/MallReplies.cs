namespace GameClient;

/// <summary>Hands out what is paid.</summary>
/// <param name="Counts">[[package, times bought], ...].</param>
/// <param name="Goods">[[item, amount], ...]. Some servers don't say it.</param>
public sealed record PaidPackagesReply(JArray Counts, JArray? Rows, JArray? Goods) : ServerReply;

/// <param name="Mine">The player's shares.</param>
/// <param name="Sold">Everybody's.</param>
/// <param name="Refunded">Those that were paid, but gone: with nothing but zeros, a payment would seem not to have arrived.</param>
public sealed record LuckyOneReply(int Mine, int Sold, int Score, int Refunded) : ServerReply;

/// <param name="Won">The gems that the roll has brought.</param>
public sealed record LuckyCatReply(int Won, int Gem, int Used) : ServerReply;
