namespace GameUI;

/// <summary>A level in which something is found, as the lists of sources tell of it.</summary>
/// <param name="PlaysLeft">What is left of today's tries; null where they aren't counted.</param>
/// <param name="IsOfOtherDay">Whether it is a trial's that isn't held today.</param>
public sealed record DropLevel(MapInfo Info, string Chapter, string Name, bool Unlocked, bool IsElite, int? PlaysLeft, int PlayLimit,
    bool IsOfOtherDay = false)
{
    const string Closed = $"{UIData.StrColorLightRed}（未开启）{UIData.StrColorEnd}";

    public SpriteData? Icon => IsRaid ? Raids.Icon : Info.Data.GetBossInfo()?.Icon.Content;
    public string Remark => (IsElite ? $"{UIData.StrColorGold} 精英{UIData.StrColorEnd}" : "")
        + (!Unlocked ? Closed : IsOfOtherDay ? "（今日不开启）" : PlaysLeft is { } left ? $" （{left}/{PlayLimit}）" : "");

    /// <summary>Whether the player can go there now.</summary>
    public bool IsOpen => Unlocked && PlaysLeft != 0 && !IsOfOtherDay;

    bool IsWon => !IsRaid && Info is SweepableInfo { ClearRank: > 0 };
    bool IsRaid => Info is GuildCampaignInfo;
    static SystemFunc Raids => Client.Campaign.GetFunc(CampaignType.Guild)!;
    static string? WhyNoRaid => !Raids.Unlocked ? Raids.Description : Client.Me.Guild is null ? "请先加入帮会" : null;

    /// <summary>
    /// Those of the levels that can be played again and again: first those to which the player can go now, and among equals those that have
    /// been won, beginning with what brings the most of the item. The guild's raids are one place: only the one at which it stands can be
    /// fought.
    /// </summary>
    public static List<DropLevel> Among(IEnumerable<MapData> levels, ItemData? item = null) =>
        [.. levels.Select(Of).OfType<DropLevel>().DistinctBy(static level => level.IsRaid ? null : level.Info)
            .OrderByDescending(static level => level.IsOpen)
            .ThenByDescending(level => item is not null && level.IsWon ? level.Info.Data.AverageOf(item) : 0)];

    /// <summary>Opens the level's dialog, or the map with the guild's raid, or says why the player can't go there yet.</summary>
    public void Open()
    {
        if (!Unlocked) TextTip.Show((IsRaid ? WhyNoRaid : null) ?? "关卡尚未开启");
        else if (IsRaid) AdventureLevelBoard.Show(CampaignType.Guild, false);
        else GameLevelInfoDialog.Show(Info, false, -1, isFromItem: true);
    }

    static DropLevel? Of(MapData level) => level switch
    {
        CampaignData { MyInfo: GuildCampaignInfo raid } => new(raid, WhyNoRaid ?? "帮会", Raids.DisplayName, WhyNoRaid is null, false,
            Client.Campaign.TeamCampaignRemainPlayTimes, Client.Campaign.TeamCampaignPlayLimit),
        CampaignData { IsRepeat: true, Chapter: { } chapter, MyInfo: { } info } data => new(info, chapter.Name, data.MapName,
            info.Unlocked && Client.Me.Level >= chapter.EnterLevel, info.IsElite, data.PlayLimit > 0 ? info.RemainPlayTimes : null,
            data.PlayLimit),
        TrialData { Chapter: var chapter, MyInfo: var info } data => new(info, chapter.Name, data.MapName,
            info.Unlocked && Client.Me.Level >= data.EnterLevel, false, info.RemainPlayTimes, chapter.PlayLimit, !chapter.TodayCanEnter),
        _ => null,
    };
}
