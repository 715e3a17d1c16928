using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum CampaignType { Normal, Elite, Guild }

public enum ChapterClearState { NotClear, Cleared, Perfect }

/// <summary>A chapter of the campaign with its levels.</summary>
public sealed class ChapterData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");

    /// <summary>Its place among the chapters of its kind, from 0.</summary>
    public int Index { get; } = row.GetValue<int>("ChapterIndex");

    public string Name { get; } = row.GetValue<string>("Name");
    public CampaignType CampaignType { get; } = row.GetValue<CampaignType>("ChapterType");

    /// <summary>The player's level that its levels ask for.</summary>
    public int EnterLevel { get; } = row.GetValue<int>("EnterLevel");

    /// <summary>The pictures of its map and of the way across it.</summary>
    public int BgIndex { get; } = row.GetValue<int>("BgIndex");
    public int PathIndex { get; } = row.GetValue<int>("PathIndex");

    /// <summary>The stops of that way, measured from the middle of the map.</summary>
    public List<Vector2> Path { get; } = JToken.Parse(row.GetValue<string>("Path"))!.AsArray().ToList(ReadPoint);

    /// <summary>Who leads into it in the city; 0 for nobody.</summary>
    public int NpcId { get; } = row.OptValue<int>("NPCID");

    /// <summary>Its levels by their places, from 0.</summary>
    public SortedList<int, CampaignInfo> Campaigns { get; } = [];

    public int CampaignsCount => Campaigns.Count;
    public CampaignInfo? FirstCampaign => Campaigns.GetValueOrDefault(0);
    public CampaignInfo? LastCampaign => Campaigns.GetValueOrDefault(Campaigns.Count - 1);
    public ChapterData? PrevChapter => Client.Campaign.GetChapter(CampaignType, Index - 1);
    public ChapterData? NextChapter => Client.Campaign.GetChapter(CampaignType, Index + 1);

    public ChapterClearState ChapterClearState =>
        Campaigns.Values.Select(static level => level.ClearRank).Append(CampaignInfo.AllStars).Min() switch
        {
            0 => ChapterClearState.NotClear,
            CampaignInfo.AllStars => ChapterClearState.Perfect,
            _ => ChapterClearState.Cleared,
        };

    /// <summary>The chapter before it has been fought through, and so has the normal twin of an elite one.</summary>
    public bool Unlocked => Campaigns.Count > 0 && !WaitsForTwin && PrevChapter is null or { LastCampaign.ClearRank: > 0 };

    bool WaitsForTwin => CampaignType == CampaignType.Elite
        && Client.Campaign.GetChapter(CampaignType.Normal, Index)?.ChapterClearState == ChapterClearState.NotClear;

    /// <summary>Whether any of its levels can be fought, now or as soon as there is stamina and another day.</summary>
    public bool HasFight => Unlocked && Client.Me.Level >= EnterLevel && Campaigns.Values.Any(static level =>
        level is { Unlocked: true, WaitsForStory: false } and ({ Data.IsRepeat: true } or { ClearRank: 0 }));

    /// <summary>The place of the level that comes next, or -1.</summary>
    public int GetNewLevelIndex() => GetNowCampaign()?.Index ?? -1;
    public CampaignData? GetNowCampaign() => Campaigns.Values.FirstOrDefault(static level => level.IsNewLevel)?.Data;

    static Vector2 ReadPoint(JToken point) => new(point.AsString().Numbers<float>(','));
}
