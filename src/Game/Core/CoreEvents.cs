/*
 * Gives listeners in ClientModule.Hear a feature's unlocking as a typed object.
 */
namespace GameClient;

/// <summary>
/// The parameter mirrors the SystemFunc that comes with this event.
/// </summary>
[Tells(EventEnum.System_NewFuncUnlocked)]
public sealed record FeatureOpened(SystemFunc Feature) : Happening;
