namespace GameUI;

/// <summary>A level in which something is found, as the lists of sources tell of it.</summary>
/// <param name="PlaysLeft">What is left of today's tries; null where they aren't counted.</param>
public sealed record DropLevel(MapInfo Info, string Chapter, string Name, bool Unlocked, bool IsElite, int? PlaysLeft, int PlayLimit)
{
    const string Closed = $"{UIData.StrColorLightRed}（未开启）{UIData.StrColorEnd}";

    public SpriteData? Boss => Info.Data.GetBossInfo()?.Icon.Content;
    public string Remark => (IsElite ? $"{UIData.StrColorGold} 精英{UIData.StrColorEnd}" : "")
        + (!Unlocked ? Closed : PlaysLeft is { } left ? $" （{left}/{PlayLimit}）" : "");

    /// <summary>Those of the levels that can be played again and again; first those to which the player can go now.</summary>
    public static List<DropLevel> Among(IEnumerable<MapData> levels) =>
        [.. levels.Select(Of).OfType<DropLevel>().OrderByDescending(static level => level is { Unlocked: true, PlaysLeft: not 0 })];

    /// <summary>Opens the level's dialog, or says that the player hasn't come so far.</summary>
    public void Open()
    {
        if (Unlocked) GameLevelInfoDialog.Show(Info, false, -1, isFromItem: true);
        else TextTip.Show("关卡尚未开启");
    }

    static DropLevel? Of(MapData level) => level switch
    {
        CampaignData { IsRepeat: true, Chapter: { } chapter, MyInfo: { } info } data => new(info, chapter.Name, data.MapName, info.Unlocked,
            info.IsElite, data.PlayLimit > 0 ? info.RemainPlayTimes : null, data.PlayLimit),
        TrialData { Chapter: var chapter, MyInfo: var info } data => new(info, chapter.Name, data.MapName,
            info.Unlocked && Client.Me.Level >= data.EnterLevel, false, info.RemainPlayTimes, chapter.PlayLimit),
        _ => null,
    };
}
