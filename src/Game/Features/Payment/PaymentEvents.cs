namespace GameClient;

[Tells(EventEnum.System_OrderPaied)]
public sealed record OrderPaid(int Order) : Happening;

/// <summary>An offer of the mall or of an activity.</summary>
[Tells(EventEnum.System_ActivityPaied)]
public sealed record OfferPaid(int Order, int Times) : Happening;
