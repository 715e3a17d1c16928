/*
 * Immutable records that tell of changes to items; where Tells names two events, the sender picks
 * one through What, as MonthCardTicket does.
 */
namespace GameClient;

[Tells(EventEnum.Item_AmountChange)]
public sealed record AmountChanged(int Item, int Old, int Now) : Happening;

[Tells(EventEnum.Item_StaPotion_Use, EventEnum.Item_MonthCardTicket_Use)]
public sealed record ItemUsed(int Item, int Amount) : Happening;

[Tells(EventEnum.Item_Sell)]
public sealed record ItemSold(int Item, int Amount, int Gold) : Happening;

[Tells(EventEnum.Item_Fuse)]
public sealed record ItemFused(int Item) : Happening;
