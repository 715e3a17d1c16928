/*
 * Carries a broadcast to its listeners, which have to allow for a null message.
 */
namespace GameClient;

[Tells(EventEnum.BroadCast_OnMsg)]
public sealed record BroadcastHeard(BroadCastMsg? Message = null) : Happening;
