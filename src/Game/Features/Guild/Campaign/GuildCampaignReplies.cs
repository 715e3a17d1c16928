namespace GameClient;

/// <param name="Level">-1 when all are beaten.</param>
/// <param name="Life">Of its bosses, [[boss, share of life], ...].</param>
/// <param name="Chests">Their states.</param>
public sealed record GuildProgressReply(int Chapter, int Level, JArray? Life, JArray Chests, bool CanReset = false) : ServerReply;

/// <summary>How a level stands for the player.</summary>
/// <param name="Holder">Nothing in it while nobody else has the level.</param>
/// <param name="Life">Of its bosses, as above.</param>
public sealed record LevelHoldReply(CampaignPrepareState? State, JObject? Holder, long? Since, JArray? Life = null) : ServerReply;

public sealed record GuildCampaignStartReply(int Stamina, long RestoreStart, JArray? Life) : ServerReply;
