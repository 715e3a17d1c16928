/*
 * Messages about guild life that game code sends to its listeners, each a record tied by its
 * attribute to one EventEnum value. GuildPrayInfo.Pray, for one, sends GuildPrayed through
 * Client.EventMgr. Many fields are plain strings told apart by position only: GuildHandedOver
 * starts with the new master, GuildTakenOver with the former one, and a swap would still compile.
 */
namespace GameClient;

[Tells(EventEnum.Guild_OnRequest)]
public sealed record GuildRequested(string Name) : Happening;

/// <summary>The player is in.</summary>
[Tells(EventEnum.Guild_OnAccept)]
public sealed record GuildJoined(string Guild, string Name, string By) : Happening;

/// <summary>
/// Guild is an int here, but a string in GuildJoined and GuildLost.
/// </summary>
[Tells(EventEnum.Guild_OnRefuse)]
public sealed record GuildRefused(int Guild, string Name, string By) : Happening;

[Tells(EventEnum.Guild_OnKickout)]
public sealed record GuildLost(string Guild, string Name, string By) : Happening;

[Tells(EventEnum.Guild_OnMemberAccept)]
public sealed record MemberAccepted(string Member, string By) : Happening;

[Tells(EventEnum.Guild_OnMemberEnter)]
public sealed record MemberEntered(string Member) : Happening;

[Tells(EventEnum.Guild_OnMemberLeave)]
public sealed record MemberLeft(string Member, string Name) : Happening;

[Tells(EventEnum.Guild_OnMemberKickout)]
public sealed record MemberSentAway(string Member, string Name, string By) : Happening;

/// <summary>The old master has handed the guild over.</summary>
[Tells(EventEnum.Guild_OnMasterChange)]
public sealed record GuildHandedOver(string Master, string Name, string Former, string FormerName) : Happening;

/// <summary>The old master was away for too long.</summary>
[Tells(EventEnum.Guild_OnApplyMaster)]
public sealed record GuildTakenOver(string Former, string FormerName, string Master, string Name) : Happening;

/// <summary>
/// With both posts given, a listener can tell a rise from a fall: Elder (5) to Member (1) is a
/// fall.
/// </summary>
[Tells(EventEnum.Guild_OnDutyChange)]
public sealed record DutyChanged(string Member, string Name, GuildDuty Former, GuildDuty Duty, string By) : Happening;

/// <summary>
/// Kind is 1 for gold, 2 for gems and 3 for the rest. It is sent after the count, currency and
/// rewards are booked.
/// </summary>
[Tells(EventEnum.Guild_Pray)]
public sealed record GuildPrayed(int Kind) : Happening;

[Tells(EventEnum.GuildActivity_Personal)]
public sealed record GuildPointsEarned(int Points) : Happening;

[Tells(EventEnum.GuildActivity_Refresh)]
public sealed record GuildActivityChanged(int Points, JObject Counters) : Happening;
