namespace GameClient;

/// <summary>A rival in glory, or a row of its ranking.</summary>
public sealed class GloryEnemy : RivalInfo
{
    public int Score { get; set; }
    public GloryData Grade => Client.Glory.GloryList[Client.Glory.GetGrade(Score) - 1];
    public override string RankingText => $"积分：{Score}　胜场：{WinCount}";

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Score = json["Score"].OptInt(0);
    }

    protected override TeamInfo NewTeam() => new() { HerosLimit = 0 };
}
