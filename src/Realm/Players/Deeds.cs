namespace Realm.Players;

/// <summary>For how long a family of tasks counts.</summary>
enum Period { Ever, Day, Week }

/// <summary>
/// What the realm has seen a player do, under the keys of the table "Condition": <c>Me.Deeds.Add("PlayArena")</c>. Where that table says
/// IsSeen, no task believes the game's count beyond this one.
/// </summary>
sealed class Deeds(Player player)
{
    /// <summary>The counts by their keys.</summary>
    public JObject Of(Period period) => player["_Deeds"].OpenObject($"{period}");

    public void Add(string key, int times = 1)
    {
        foreach (var period in Enum.GetValues<Period>()) Add(period, key, times);
    }

    public void Add(Period period, string key, int times) =>
        Of(period)[key] = (int)Math.Min((long)Of(period)[key].OptInt(0) + times, int.MaxValue);
}
