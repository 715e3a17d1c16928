namespace GameClient;

/// <param name="Rows">What was paid.</param>
public sealed record PurchaseReply(int Item, int Amount, JArray? Rows) : ServerReply;

/// <param name="Found">[[item, amount], ...].</param>
public sealed record BoxReply(JArray Found, JArray Rows, int BoxesLeft) : ServerReply;

public sealed record CraftReply(int Rating, int Index, int Gold, JArray? Rows) : ServerReply;

/// <summary>After feeding equipment, or a skill that heroes have together.</summary>
/// <param name="Rows">Of what it was fed.</param>
public sealed record IntensifyReply(int Exp, int Gold, JArray? Rows) : ServerReply;

/// <summary>After feeding equipment for some levels and letting it grow to them.</summary>
public sealed record RaiseReply(int Level, int Exp, int Gold, JArray? Rows) : ServerReply;

public sealed record ExclusiveReply(int Level, int Exp, JArray? Rows) : ServerReply;

/// <summary>After buying several things at once.</summary>
public sealed record PurchasesReply(JArray Rows, int Gold, int Gem, int Jade) : ServerReply;
