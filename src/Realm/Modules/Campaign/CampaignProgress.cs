namespace Realm.Modules;

/// <summary>How far a player has come in the campaign, as the game reads it at its login.</summary>
sealed class CampaignProgress(Player player, GameTables tables) : Record(player["Campaign"])
{
    public JArray Team { get => List(); set => Set(value); }
    public JToken Pet { get => Json["Pet"]; set => Set(value); }

    /// <summary>The stars of all levels that can be played again.</summary>
    public int TotalRank { get => Get(0); private set => Set(value); }

    JObject Info => Group();

    public int StarsOf(int level) => Json.Get($"Info.{level}.ClearRank").OptInt(0);

    public int StarsOfChapter(int chapter) => LevelsOf(chapter).Where(static level => level.IsRepeat).Sum(level => StarsOf(level.ID));

    /// <summary>As <see cref="CampaignInfo.Unlocked"/> reckons it for normal and elite levels.</summary>
    public bool IsOpen(CampaignRows.Campaign level)
    {
        if (level.IndexInChapter > 0)
            return StarsOf(LevelsOf(level.ChapterID).First(before => before.IndexInChapter == level.IndexInChapter - 1).ID) > 0;
        return IsOpen(level.ChapterID);
    }

    public bool IsOpen(int chapterID) => tables.Find<CampaignRows.Chapter>(chapterID) is { } chapter
        && IsThrough(chapter.ChapterType, chapter.ChapterIndex - 1)
        && (chapter.ChapterType != CampaignType.Elite || IsThrough(CampaignType.Normal, chapter.ChapterIndex));

    /// <summary>Counts a battle that has ended, a lost one with no stars, and gives how many there have been.</summary>
    public int Count(CampaignRows.Campaign level, int stars)
    {
        int before = StarsOf(level.ID), best = Math.Max(before, stars);
        if (level.IsRepeat) TotalRank += best - before;
        var info = Info.OpenObject(level.ID);
        info["ClearRank"] = best;
        info["PlayTime"] = info["PlayTime"].OptInt(0) + 1;
        return info["PlayTime"].AsInt();
    }

    // A chapter that doesn't exist stands in nobody's way.
    bool IsThrough(CampaignType type, int index) => tables.All<CampaignRows.Chapter>()
        .Where(chapter => chapter.ChapterType == type && chapter.ChapterIndex == index)
        .SelectMany(chapter => LevelsOf(chapter.ID)).All(level => StarsOf(level.ID) > 0);

    IEnumerable<CampaignRows.Campaign> LevelsOf(int chapter) =>
        tables.All<CampaignRows.Campaign>().Where(level => level.ChapterID == chapter);
}
