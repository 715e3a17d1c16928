using System.Globalization;

namespace GameClient;

/// <summary>A player among those who have hurt a boss most.</summary>
public class BossLeaderPlayer : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; set; }
    public long TotalDamage { get; set; }

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public virtual string RankingText => $"总伤害：{TotalDamage}";
    public NotifyMark? TitleRobNotify { get; set; }

    /// <summary>Reads a whole list of them.</summary>
    public static List<T> ReadAll<T>(JToken rows) where T : BossLeaderPlayer, new() =>
    [
        .. rows.AsArray().Select(static row =>
        {
            var leader = new T();
            leader.InitInfo(row.AsObject());
            return leader;
        }),
    ];

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        (Ranking, TotalDamage) = (json["Ranking"].AsInt(), json["TotalDamage"].AsLong());
    }

    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}

/// <summary>The same on the world boss's ranking board.</summary>
public sealed class WorldBossLeaderInfo : BossLeaderPlayer
{
    public override string RankingText => "总伤害：" + TotalDamage.ToString("#,0", CultureInfo.InvariantCulture);
}
