namespace Realm.Players;

/// <summary>For how long a family of tasks counts.</summary>
enum Period { Ever, Day, Week }

/// <summary>
/// What the realm has seen a player do, under the keys of the table "Condition": <c>Me.Deeds.Add("PlayArena")</c>. Where that table says
/// IsSeen, no task believes the game's count beyond this one.
/// </summary>
sealed class Deeds(Player player)
{
    public int this[Period period, string key] => Of(period)[key].OptInt(0);

    public void Add(string key, int times = 1)
    {
        foreach (var period in Enum.GetValues<Period>()) Add(period, key, times);
    }

    public void Add(Period period, string key, int times) => Of(period)[key] = (int)Math.Min((long)this[period, key] + times, int.MaxValue);

    /// <summary>Begins a new day or week.</summary>
    public void Forget(Period period) => Of(period).Clear();

    JObject Of(Period period) => player["_Deeds"].OpenObject($"{period}");
}
