/*
 * Announces a finished call; Count is how many finds were received.
 */
namespace GameClient;

[Tells(EventEnum.Altar_FreeCall, EventEnum.Altar_Call_1, EventEnum.Altar_Call_10)]
public sealed record AltarCalled(int Altar, int Count) : Happening;
