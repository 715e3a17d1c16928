/*
 * Declares the happenings that tell of changes to a player's levels, cards, name, looks and
 * stamina. Tells ties each record to its EventEnum values; MeInfo sends some through
 * Client.EventMgr once the server has agreed, and listeners such as ModPlayer hear them by type.
 */
namespace GameClient;

[Tells(EventEnum.Player_LevelUp)]
public sealed record LevelUp(int Old, int Now) : Happening;

/// <summary>
/// ModPlayer looks for ranks above Old and up to Now, so 9 to 10 finds a rank at 10.
/// </summary>
[Tells(EventEnum.Player_AdvancedLevelUp)]
public sealed record AdvancedLevelUp(int Old, int Now) : Happening;

[Tells(EventEnum.Player_VIPLevelUp)]
public sealed record VipLevelUp(int Old, int Now) : Happening;

/// <summary>The days that a card still runs.</summary>
[Tells(EventEnum.Player_GetMonthCard, EventEnum.Player_GetExtremeCard, EventEnum.Player_GetStaminaCard)]
public sealed record CardChanged(int Old, int Now) : Happening;

/// <summary>Null when only the guild beside the name has changed.</summary>
[Tells(EventEnum.Player_ChangeName)]
public sealed record NameChanged(bool? HasPaid = null) : Happening;

[Tells(EventEnum.Player_ChangeAvatar)]
public sealed record AvatarChanged(int Avatar) : Happening;

[Tells(EventEnum.Player_ChangeFrame)]
public sealed record FrameChanged(int Frame) : Happening;

/// <summary>
/// Item is 0 when the title was taken off.
/// </summary>
[Tells(EventEnum.Player_ChangeTitle)]
public sealed record TitleChanged(int Item) : Happening;

/// <summary>Somebody else has it now.</summary>
[Tells(EventEnum.Player_TitleRobed)]
public sealed record TitleLost(int Item, string Info) : Happening;

[Tells(EventEnum.Player_StaminaChange)]
public sealed record StaminaChanged(int Old, int Now) : Happening;
