namespace GameClient;

/// <summary>A player on the board of stars.</summary>
public sealed class CampaignLeaderInfo : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; private set; }

    /// <summary>Their stars.</summary>
    public int CampaignRank { get; private set; }

    /// <summary>Lit when this is the player, who hasn't taken the title of the place yet.</summary>
    public NotifyMark RobNotify { get; } = new();

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public string RankingText => $"冒险之星：{CampaignRank}";
    public NotifyMark? TitleRobNotify => RobNotify;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        (Ranking, CampaignRank) = (json["Ranking"].AsInt(), json["CampaignRank"].AsInt());
        CheckNotify();
    }

    public void CheckNotify() => RobNotify.ChangeNotify(IsMe
        && int.TryParse(Client.System.GetMiscValue($"Player.AdventureTitleRob_{Ranking}"), out int title)
        && Client.Item[title] is { NowAmount: < 1 });

    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}

/// <summary>A member of the guild on the board of damage in its campaign.</summary>
public sealed class TeamCampaignLeaderInfo : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; private set; }
    public long Damage { get; private set; }

    /// <summary>With whom they fought, if that is known.</summary>
    public TeamInfo? Team { get; private set; }

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public string RankingText => $"造成伤害：{Damage:#,0}";
    public NotifyMark? TitleRobNotify => null;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        (Ranking, Damage) = (json["Ranking"].AsInt(), json["Damage"].OptLong(0));
        if (json["Team"] is JArray heroes) (Team = new()).LoadHero(heroes, true);
    }

    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}

/// <summary>The fastest win of a level.</summary>
/// <param name="Time">In milliseconds.</param>
public sealed record CampaignRecordInfo(string Nickname, int Time)
{
    public string GetTimeDesc() => $"{Time / 60_000 % 60:00}:{Time / 1000 % 60:00}:{Time % 1000:00}";
}
