/*
 * Announces that alchemy was used; Times is that request's count, not the day's total.
 */
namespace GameClient;

[Tells(EventEnum.Player_UseAlchemy)]
public sealed record AlchemyUsed(int Times) : Happening;
