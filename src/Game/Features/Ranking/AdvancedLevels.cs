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
    public string StarIconSpriteName => $"Icon_Advanced_Star_0{Star}";
}

/// <summary>A player on the board of advanced levels.</summary>
public sealed class AdvancedLevelLeaderInfo : LeaderInfo
{
    public int AdvancedLevel => Level.advancedLevel;
    public int AdvancedExp => Level.advancedExp;
    public override string RankingText => $"等级: {AdvancedLevel}";
}
