namespace GameClient;

/// <summary>The record of the battle that is on: who fights, how far they were before it, and what they have won.</summary>
public sealed class GameInfo
{
    public TeamInfo? Team { get; set; }

    /// <summary>The teams by their bouts, where a battle has several.</summary>
    public Dictionary<int, TeamInfo>? TeamDic { get; set; }

    /// <summary>The player's level before the battle, and that of each place of the team.</summary>
    public ExpState MeOldExp { get; private set; }
    public List<ExpState>? HerosOldExp { get; private set; }

    public GameReward Reward { get; } = new();

    /// <summary>The stars of a win; 0 otherwise.</summary>
    public int ClearRank { get; set; }

    /// <summary>The seconds that the win took.</summary>
    public float timePassLevel { get; set; }

    /// <summary>Whether no hero fell.</summary>
    public bool NotHurt { get; set; }

    /// <summary>Whether the skills that wait for the player's press have all waited in vain.</summary>
    public bool HasUnusedSkills { get; set; }

    static ExpState Nobody => new() { Level = 1 };

    IEnumerable<TeamInfo> Teams => (TeamDic?.Values.AsEnumerable() ?? []).Prepend(Team).OfType<TeamInfo>();

    /// <summary>Forgets what the last battle brought.</summary>
    public void Reset()
    {
        MeOldExp = Nobody;
        HerosOldExp = null;
        ClearRank = 0;
        HasUnusedSkills = false;
        Reward.Reset();
    }

    /// <summary>Forgets the teams too, and takes back what they were lent.</summary>
    public void ResetAll()
    {
        Reset();
        foreach (var team in Teams) team.RemoveExtraEffect();
        Team = null;
        TeamDic = null;
    }

    /// <summary>Notes how far everybody is, so that the screens after the battle can show the gain.</summary>
    public void RecodeNowExp()
    {
        MeOldExp = Client.Me.Level.DumpState();
        if (Team is { ActualCount: > 0 }) HerosOldExp = Team.Heros.ConvertAll(static hero => hero?.Level.DumpState() ?? Nobody);
    }

    /// <summary>Takes [level, experience] for each place of the team, as the replies to wins carry them.</summary>
    public void TakeHeroLevels(JArray levels)
    {
        foreach (var (hero, told) in (Team?.Heros ?? []).Zip(levels))
            if (told is JArray) hero?.Level.SetValue(told[0].AsInt(), told[1].AsInt());
    }

    /// <summary>Lends the teams the player's artifact, bonuses, frame and titles.</summary>
    public void MakeExtraEffect()
    {
        var me = Client.Me;
        foreach (var team in Teams)
        {
            team.LoadArtifact(me.Artifact);
            team.LoadBuff(Client.Buff.MyBuffs);
            team.LoadDecorateBuff(me.FrameBuff, me.TitleBuff, new(me.TitleBuff, me.TitleCollectBuff));
            team.MakeExtraEffect();
        }
    }
}
