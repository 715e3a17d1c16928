using System.Globalization;

namespace GameClient;

/// <summary>A player on the board of artifacts.</summary>
public sealed class ArtifactBattlePowerLeaderInfo : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; private set; }
    public float BattlePower { get; private set; }

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public string RankingText => "战斗力：" + BattlePower.ToString("#,0", CultureInfo.InvariantCulture);
    public NotifyMark? TitleRobNotify => null;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Ranking = json["Ranking"].AsInt();
        BattlePower = json["Artifact"].OptObject()["BattlePower"].OptFloat(0);
    }

    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}
