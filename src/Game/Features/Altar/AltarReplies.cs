namespace GameClient;

/// <param name="LastFree">The time of the last free call.</param>
/// <param name="Singles">The single calls in the present round of ten, whose last is sure.</param>
public sealed record AltarStateReply(long LastFree, int FreeToday, int Singles, bool IsFirst_1 = false, bool IsFirst_10 = false)
    : ServerReply;

/// <param name="Drawn">[item, amount].</param>
public sealed record FreeCallReply(long Time, int FreeToday, JArray Drawn, JArray Rows, int? Singles) : ServerReply;

/// <param name="Currency">What is left of it.</param>
public sealed record SingleCallReply(int Currency, JArray Drawn, JArray Rows, int? Singles, int? Score) : ServerReply;

/// <param name="Drawn">[[item, amount], ...].</param>
public sealed record TenCallsReply(int Currency, JArray Drawn, JArray Rows, int? Score) : ServerReply;

/// <summary>After a summons of the limited-time hero.</summary>
/// <param name="Singles">The single summons that count for the event; each tenth is sure.</param>
public sealed record LimitHeroCallReply(int Gem, JArray Drawn, JArray Rows, int? Score, int? Singles) : ServerReply;
