/*
 * Describes a guild's boss and one calling of it, on top of the shared boss classes. ModGuildBoss
 * creates a GuildBossInfo with only its closing time; the opening time follows from a purchase
 * reply or from ReadField, and until then it is 0.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of "GuildBoss".</summary>
public sealed class GuildBossData : BossData
{
    public GuildBossData(SqlReader row) : base(row) => MapID = Boss.ID;

    public long HistoryDamage => Client.GuildBoss.GetBossHistoryDamage(MapID);
}

public sealed class GuildBossLeaderInfo : BossLeaderPlayer;

/// <summary>One calling of a guild's boss. When it opened is known only once it has been entered or bought.</summary>
public sealed class GuildBossInfo(GuildBossData data) : BossInfo(data)
{
    static readonly BossEvents events = new(EventEnum.Game_GuildBoss_OnDamageChange, EventEnum.Game_GuildBoss_OnRankingChange,
        EventEnum.Game_GuildBoss_OnLeaderChange, EventEnum.Game_GuildBoss_Update, EventEnum.Game_GuildBoss_GemRevive);

    public new GuildBossData Data => (GuildBossData)base.Data;

    public override ModBoss Mod => Client.GuildBoss;
    public override BossEvents Events => events;

    /// <summary>
    /// Compares objects, not IDs: a field still being fought in after leaving the guild is no
    /// longer the module's current one.
    /// </summary>
    public override bool IsOurs => Client.GuildBoss.GetCurrentField() == this;
    /// <summary>
    /// Without this check, an unknown opening time of 0 would be counted from as if it were real.
    /// </summary>
    public override int TimeSinceOpen => OpenTime == 0 ? 0 : base.TimeSinceOpen;
    public override int TeamReviveCD => IsOpening ? base.TeamReviveCD : 0;

    protected override GameMode Mode => GameMode.GuildBoss;

    protected override void ReadField(JToken field)
    {
        OpenTime = field["StartTime"].AsLong();
        CloseTime = field["EndTime"].AsLong();
        TotalDamage = field["TotalDamage"].AsLong();
    }

    protected override void OnStarted() => Client.EventMgr.SendEvent(EventEnum.Game_GuildBoss_Start, []);
}
