namespace GameClient;

// Who stands in for heroes who are away on a journey while a team is put together.
public partial class TeamInfo
{
    readonly Dictionary<HeroInfo, HeroInfo?> standIns = []; // by those who are away; null where nobody else could come

    /// <summary>Whoever is away leaves the team.</summary>
    /// <param name="takeIn">Has somebody else join it in their place, and gives them; null when there is nobody.</param>
    public void LetOthersStandIn(Func<HeroInfo?> takeIn)
    {
        foreach (var absent in Heros.FindAll(static hero => hero is { IsWorking: true }))
        {
            RemoveHero(Heros.IndexOf(absent));
            standIns[absent!] = takeIn();
        }
    }

    /// <summary>
    /// A copy of the team as it is once all are back: they find their places again, unless the player has sent away who stood in for them.
    /// </summary>
    /// <param name="others">Whoever has joined one of these meanwhile stays there.</param>
    public TeamInfo OnceAllAreBack(params IEnumerable<TeamInfo> others)
    {
        var team = new TeamInfo { AutoArrange = AutoArrange };
        ApplyTo(team);
        foreach (var (absent, standIn) in standIns)
        {
            bool hasJoined = others.Append(this).Any(other => other.Heros.Contains(absent));
            if (!hasJoined && (standIn is null || team.RemoveHero(team.Heros.IndexOf(standIn)))) team.SetHero(absent, -1);
        }
        return team;
    }
}
