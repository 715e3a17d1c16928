using System.Globalization;

namespace GameClient;

/// <summary>A player among those who have hurt a boss most.</summary>
public class BossLeaderPlayer : LeaderInfo
{
    public long TotalDamage { get; set; }

    public override string RankingText => $"总伤害：{TotalDamage}";

    /// <summary>Reads a whole list of them.</summary>
    public static List<T> ReadAll<T>(JToken rows) where T : BossLeaderPlayer, new() => rows.AsArray().ToList(static row =>
    {
        var leader = new T();
        leader.InitInfo(row.AsObject());
        return leader;
    });

    /// <summary>Gives the first of a field their places anew, after some have dealt more damage.</summary>
    public static void Rank(List<BossLeaderPlayer> leaders)
    {
        BossLeaderPlayer[] inOrder = [.. leaders.OrderByDescending(static leader => leader.TotalDamage)];
        leaders.Clear();
        leaders.AddRange(inOrder);
        for (int i = 0; i < leaders.Count; i++) leaders[i].Ranking = i + 1;
    }

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        TotalDamage = json["TotalDamage"].AsLong();
    }
}

/// <summary>The same on the world boss's ranking board.</summary>
public sealed class WorldBossLeaderInfo : BossLeaderPlayer
{
    public override string RankingText => "总伤害：" + TotalDamage.ToString("#,0", CultureInfo.InvariantCulture);
}
