namespace GameClient;

/// <summary>A module that keeps teams for fights of its own. Whoever sends heroes away asks all of them who is needed.</summary>
public interface ITeamKeeper
{
    /// <summary>Where they fight.</summary>
    SystemFunc? GetFunc();

    /// <summary>The teams that can still fight today; null for one that has yet to be fetched.</summary>
    IEnumerable<TeamInfo?> TeamsOfToday { get; }

    /// <summary>Fetches them.</summary>
    void FetchTeams() { }
}
