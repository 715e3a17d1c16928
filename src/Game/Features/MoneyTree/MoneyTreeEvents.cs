/*
 * Typed forms of two money tree events, each tied to its EventEnum value by Tells.
 */
namespace GameClient;

[Tells(EventEnum.MoneyTree_GetMoney)]
public sealed record MoneyPickedUp(int Gold) : Happening;

[Tells(EventEnum.MoneyTree_Shake)]
public sealed record MoneyTreeShaken(int Times, MoneyTreeLogType Kind) : Happening;
