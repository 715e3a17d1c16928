/*
 * Declares what listeners learn of boss fights. World and guild bosses share the first three
 * records: Tells lists the event values of both, and the BossInfo inside says which boss is meant.
 */
namespace GameClient;

[Tells(EventEnum.Game_WorldBoss_OnDamageChange, EventEnum.Game_GuildBoss_OnDamageChange)]
public sealed record BossDamaged(BossInfo Boss, long Damage) : Happening;

[Tells(EventEnum.Game_WorldBoss_OnRankingChange, EventEnum.Game_GuildBoss_OnRankingChange)]
public sealed record BossRankingChanged(BossInfo Boss, int Place) : Happening;

/// <summary>Its leaders, the player's revival, or whatever else the player sees of it.</summary>
[Tells(
    EventEnum.Game_WorldBoss_OnLeaderChange, EventEnum.Game_WorldBoss_GemRevive, EventEnum.Game_WorldBoss_Update,
    EventEnum.Game_GuildBoss_OnLeaderChange, EventEnum.Game_GuildBoss_GemRevive, EventEnum.Game_GuildBoss_Update)]
public sealed record BossChanged(BossInfo Boss) : Happening;

/// <summary>
/// Carries a number instead of a BossInfo, and has no guild counterpart here.
/// </summary>
[Tells(EventEnum.Game_WorldBoss_Enter)]
public sealed record WorldBossEntered(int Boss) : Happening;
