namespace GameClient;

/// <param name="Changed">The carnival, unless it is unchanged.</param>
/// <param name="IsOn">Whether there is one at all.</param>
public sealed record CarnivalReply(JObject? Changed, JObject? Progress, bool IsOn) : ServerReply;
