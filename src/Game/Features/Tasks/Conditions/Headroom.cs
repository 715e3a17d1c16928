namespace GameClient;

/// <summary>Whether a player has anything left to do what a condition counts. Those that aren't here never run out.</summary>
static class Headroom
{
    static readonly Dictionary<string, Func<bool>> rules = new()
    {
        ["UpgradeHero"] = static () => Heroes.Any(static hero => !hero.Level.IsMaxLevel),
        ["UpgradeSkill"] = static () => Heroes.Any(static hero => hero.Skills.Exists(static skill => !skill.IsMaxLevel)),
        ["IntensifyEquip"] = static () => Client.Equip.allEquipList.Exists(static piece =>
            !piece.IsPlain && (piece.IntensifyState == EquipIntensifyState.OK || piece.Rating < piece.Data.MaxRating)),
        ["FinishRingTask"] = static () => !Client.RingTask.IsWeekUsedUp,
        ["PlayPinnacleArena"] = static () => Client.PinnacleArena is not { IsSeasonEnd: true, NewSeasonStartTime: > 0 },
        ["PlayGlory"] = static () => Client.Glory.TimeBeforeOpen == 0,
        ["GuildPray"] = MayJoinGuild,
        ["GetGuildDailyReward"] = MayJoinGuild,
        ["FinishGuildTask"] = MayJoinGuild,
        ["PlayGuildAcross"] = static () => Client.Me.Guild?.GuildAcrossFight is not { } fight
            || !fight.IsObsolete && fight.GetTimeState() != GuildAcrossFightTimeState.RestTime,
    };

    /// <summary>What has its hours, its tickets or its price in money.</summary>
    static readonly Dictionary<string, Func<bool>> doors = new()
    {
        ["DailyTime"] = static () => false, // a meal that can be had is done already
        ["MonthCard"] = static () => false,
        ["ExtremeCard"] = static () => false,
        ["StaminaCard"] = static () => false,
        ["PlayWorldBoss"] = static () => Client.WorldBoss.GetCurrentField() is { IsOpening: true },
        ["PlayArena"] = static () => Client.Arena.RemainPlayTimes > 0,
        ["OpenTreasureBox"] = static () => Client.Treasure.IsOpening,
        ["GuildPray"] = HasGuild,
        ["GetGuildDailyReward"] = HasGuild,
        ["FinishGuildTask"] = HasGuild,
        ["PlayGuildAcross"] = HasGuild,
    };

    static bool MayJoinGuild() => Client.FuncMgr.GetFunc("Guild") is not { Unlocked: false };
    static bool HasGuild() => Client.Me.Guild is not null;

    static IEnumerable<HeroInfo> Heroes => Client.Me.GetHeroEnumerator();

    public static bool IsLeftFor(string condition) => !rules.TryGetValue(condition, out var isLeft) || isLeft();

    /// <summary>Whether the player can do it at this moment, as far as the game knows.</summary>
    public static bool IsOpenNow(string condition) => !doors.TryGetValue(condition, out var isOpen) || isOpen();
}
