namespace GameClient;

// What levels of the guild's campaign hold besides.
public partial class CampaignInfo
{
    /// <summary>The share of its life that each boss has left, by its number.</summary>
    public OrderedDictionary<int, float> BossLife { get; } = [];

    /// <summary>What the last battle did to them: in points, and as a share of all their life.</summary>
    public float BossDamage { get; set; }
    public float BossDamagePercent { get; set => field = Math.Min(value, 1); }

    float GuildProgress => Client.Campaign.NowTeamCampIndex switch
    {
        -1 => 1,
        var current when current == Data.MapID => Client.Campaign.NowTeamCampProgress,
        var current => Data.MapID < current ? 1 : 0,
    };

    /// <summary>Gives all bosses their whole life.</summary>
    public void InitBossLife()
    {
        BossLife.Clear();
        foreach (var enemy in LevelData.Enemies)
            if (enemy.IsBoss) BossLife[enemy.ID] = 1;
    }

    public void SetBossLife(int bossID, float share)
    {
        if (BossLife.Count == 0) InitBossLife();
        if (LevelData.Enemies.Any(enemy => enemy.IsBoss && enemy.ID == bossID)) BossLife[bossID] = share;
    }

    CampaignEnterState GetGuildEnterState() => Progress >= 1 ? CampaignEnterState.Finish
        : Client.Campaign.TeamCampaignRemainPlayTimes < 1 ? CampaignEnterState.Limited : CampaignEnterState.CanEnter;
}
