namespace GameClient;

/// <param name="Days">The days and the boxes that are done, by their numbers.</param>
/// <param name="MadeUp">How many of the total were missed first.</param>
public sealed record SignInStateReply(
    int Month, int Count, int Total, int Remedies, bool IsSigned, bool IsDoubled, bool IsRemedied, JObject Days, JObject Boxes,
    int MadeUp = 0) : ServerReply;

/// <summary>After a sign of any kind.</summary>
public abstract record SignedReply(int Count, int Total, JArray Rows) : ServerReply;

public sealed record SignInReply(int Count, int Total, bool IsSigned, bool IsDoubled, JArray Rows) : SignedReply(Count, Total, Rows);

/// <param name="Gem">Before the reward.</param>
public sealed record RemedyReply(int Count, int Total, int Remedies, int Gem, JArray Rows) : SignedReply(Count, Total, Rows);
