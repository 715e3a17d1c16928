namespace Realm.Modules;

/// <summary>Who stands as a statue in the city.</summary>
sealed class ArenaRankingActions : ModuleActions
{
    /// <summary>Gives {"Player"} under "ArenaFirst", "PinnacleArenaFirst" and "GloryFirst".</summary>
    public JArray GetArenaRanking()
    {
        var champions = new JObject();
        string[] arenas = ["ArenaFirst", "PinnacleArenaFirst", "GloryFirst"];

        // Where an arena has crowned nobody, one of the residents who have come furthest stands there.
        foreach (var (arena, resident) in arenas.Zip(Residents.All.Reverse()))
            champions[arena] = new JObject { ["Player"] = ProfileOf(Crowned[arena].OptInt(resident.ID)) };
        return [champions];
    }

    /// <summary>Makes this module's player the statue of an arena: <c>Of&lt;ArenaRankingActions&gt;(id).Crown("GloryFirst")</c>.</summary>
    internal void Crown(string arena) => Crowned[arena] = Me.ID;

    JObject Crowned => World["Champions"];
}
