using Game;

namespace GameClient;

[Tells(EventEnum.UI_OpenTopRightButton)]
public sealed record TopRightButtonsMoved(TopRightButtonEffect Effect) : Happening;

[Tells(EventEnum.UnLockAnimEnd)]
public sealed record NewFeatureArrived(int Count) : Happening;

[Tells(EventEnum.SceneChanged)]
public sealed record SceneChanged(int Scene) : Happening;

/// <summary>The player has sent the avatar on its way, or it walks by itself.</summary>
[Tells(EventEnum.ManualMoving)]
public sealed record AvatarSteered(bool IsManual) : Happening;

[Tells(EventEnum.AutoPathingEnable)]
public sealed record AutoPathingSwitched(bool IsOn) : Happening;

[Tells(EventEnum.PlayerMoving)]
public sealed record AvatarMoving(CharacterCom Avatar) : Happening;
