namespace GameUI;

/// <summary>A level in which something is found, as the lists of sources tell of it.</summary>
/// <param name="PlaysLeft">What is left of today's tries; null where they aren't counted.</param>
/// <param name="IsOfOtherDay">Whether it is a trial's that isn't held today.</param>
public record DropLevel(MapInfo Info, string Chapter, string Name, bool Unlocked, bool IsElite, int? PlaysLeft, int PlayLimit,
    bool IsOfOtherDay = false)
{
    const string Closed = $"{UIData.StrColorLightRed}（未开启）{UIData.StrColorEnd}";

    public virtual SpriteData? Icon => Info.Data.GetBossInfo()?.Icon.Content;
    public string Remark => (IsElite ? $"{UIData.StrColorGold} 精英{UIData.StrColorEnd}" : "")
        + (!Unlocked ? Closed : IsOfOtherDay ? "（今日不开启）" : PlaysLeft is { } left ? $" （{left}/{PlayLimit}）" : "");

    /// <summary>Whether the player can go there now.</summary>
    public bool IsOpen => Unlocked && PlaysLeft != 0 && !IsOfOtherDay;

    protected virtual bool IsWon => Info is SweepableInfo { ClearRank: > 0 };

    /// <summary>
    /// Those of the levels that can be played again and again: first those to which the player can go now, then those that are only closed
    /// for today, and among equals those that have been won, beginning with what brings the most of the item.
    /// </summary>
    public static List<DropLevel> Among(IEnumerable<MapData> levels, ItemData? item = null) =>
        [.. levels.Select(Of).OfType<DropLevel>().DistinctBy(static level => level is GuildRaids ? null : level.Info)
            .OrderByDescending(static level => level.IsOpen)
            .ThenByDescending(static level => level.Unlocked)
            .ThenByDescending(level => item is not null && level.IsWon ? level.Info.Data.AverageOf(item) : 0)];

    /// <summary>Opens the level's dialog, or says that the player hasn't come so far.</summary>
    public virtual void Open()
    {
        if (Unlocked) GameLevelInfoDialog.Show(Info, false, -1, isFromItem: true);
        else TextTip.Show("关卡尚未开启");
    }

    static DropLevel? Of(MapData level) => level switch
    {
        CampaignData { MyInfo: GuildCampaignInfo raid } => new GuildRaids(raid),
        CampaignData { IsRepeat: true, Chapter: { } chapter, MyInfo: { } info } data => new DropLevel(info, chapter.Name, data.MapName,
            info.Unlocked && Client.Me.Level >= chapter.EnterLevel, info.IsElite, data.PlayLimit > 0 ? info.RemainPlayTimes : null,
            data.PlayLimit),
        TrialData { Chapter: var chapter, MyInfo: var info } data => new DropLevel(info, chapter.Name, data.MapName,
            info.Unlocked && Client.Me.Level >= data.EnterLevel, false, info.RemainPlayTimes, chapter.PlayLimit, !chapter.TodayCanEnter),
        _ => null,
    };
}
