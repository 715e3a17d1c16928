namespace GameClient;

/// <summary>A player on the board of stars.</summary>
public sealed class CampaignLeaderInfo : LeaderInfo
{
    /// <summary>Their stars.</summary>
    public int CampaignRank { get; private set; }

    public override string RankingText => $"冒险之星：{CampaignRank}";
    public override TitleRobType? RobType => TitleRobType.Campaign;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        CampaignRank = json["CampaignRank"].AsInt();
    }
}

/// <summary>A member of the guild on the board of damage in its campaign.</summary>
public sealed class TeamCampaignLeaderInfo : LeaderInfo
{
    public long Damage { get; private set; }

    /// <summary>With whom they fought, if that is known.</summary>
    public TeamInfo? Team { get; private set; }

    public override string RankingText => $"造成伤害：{Damage:#,0}";

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Damage = json["Damage"].OptLong(0);
        if (json["Team"] is JArray heroes)
        {
            Team = new();
            Team.LoadHero(heroes, true);
        }
    }
}

/// <summary>The fastest win of a level.</summary>
/// <param name="Time">In milliseconds.</param>
public sealed record CampaignRecordInfo(string Nickname, int Time)
{
    public string GetTimeDesc() => $"{Time / 60_000 % 60:00}:{Time / 1000 % 60:00}:{Time % 1000:00}";
}
