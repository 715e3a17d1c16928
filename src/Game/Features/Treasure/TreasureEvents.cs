namespace GameClient;

/// <summary>The hour of the chests is near, or runs.</summary>
[Tells(EventEnum.BoxEventBeforeStart, EventEnum.BoxEventProcessing)]
public sealed record TreasureHourTold(long SecondsLeft) : Happening;
