/*
 * Defines campaign happenings as records for Client.EventMgr to send, each tied by Tells to one
 * EventEnum value.
 */
namespace GameClient;

[Tells(EventEnum.Game_Campgign_ResetElite)]
public sealed record EliteReset(int Level) : Happening;

[Tells(EventEnum.Game_Chapter_Enter)]
public sealed record ChapterEntered(ChapterData Chapter) : Happening;

/// <summary>Won, never swept.</summary>
[Tells(EventEnum.Task_Campaign)]
public sealed record CampaignFought(int Level, int Stars) : Happening;
