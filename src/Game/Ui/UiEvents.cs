namespace GameClient;

[Tells(EventEnum.UI_EnterMenu, EventEnum.UI_EnterDialog)]
public sealed record ScreenEntered(UIType Screen) : Happening;

/// <summary>The way back from a battle is open.</summary>
[Tells(EventEnum.UI_BackMain)]
public sealed record WayBackShown(UIType Screen) : Happening;

/// <summary>By its name in the table "SystemFunc".</summary>
[Tells(EventEnum.UI_EnterFeature)]
public sealed record FeatureEntered(string Feature) : Happening;
