/*
 * Holds two read-only views of advanced levels: a rank built from a database row, and a player's
 * place on the board, filled from JSON by InitInfo and sorted by CompareTo.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A rank that players reach by their advanced level.</summary>
public sealed class AdvancedLevelRankData(SqlReader row)
{
    public const string StarIconAtlasName = "UI_Atlas_AdvancedLevel";

    public int Level { get; } = row.GetValue<int>("Level");
    public SpriteData RankIcon { get; } = row.Sprite("RankIcon");
    public int Rank { get; } = row.GetValue<int>("Rank");
    public int RankIndex { get; } = row.GetValue<int>("RankIndex");
    public int Star { get; } = row.GetValue<int>("Star");
    /// <summary>
    /// The zero is fixed text, so Star 3 gives Icon_Advanced_Star_03.
    /// </summary>
    public string StarIconSpriteName => $"Icon_Advanced_Star_0{Star}";
}

/// <summary>A player on the board of advanced levels.</summary>
public sealed partial class AdvancedLevelLeaderInfo : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; private set; }
    public int AdvancedLevel { get; private set; }
    public int AdvancedExp { get; private set; }

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public string RankingText => $"等级: {AdvancedLevel}";
    public NotifyMark? TitleRobNotify => null;

    /// <summary>
    /// The base reads the player's own fields from the same object first. AdvancedExp may be absent
    /// and then counts as 0.
    /// </summary>
    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        (Ranking, AdvancedLevel, AdvancedExp) = (json["Ranking"].AsInt(), json["AdvancedLevel"].AsInt(), json["AdvancedExp"].OptInt(0));
    }

    /// <summary>
    /// Smaller rankings come first; a null entry counts as int.MaxValue and so goes behind.
    /// </summary>
    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}
