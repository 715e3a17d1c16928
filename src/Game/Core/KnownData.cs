namespace GameClient;

/// <summary>
/// Players may own what the game data no longer know. It is left out with a line in the log, so that they still get in:
/// <c>if (KnownData.Has(Client.Equip[id], "Equip", id))</c>.
/// </summary>
static class KnownData
{
    public static bool Has(object? data, string kind, int id)
    {
        if (data is null) Log.Error($"{kind} {id} not exist !");
        return data is not null;
    }

    /// <summary>What a level brings; above the last one that the game data know, as after a later version, the same as there.</summary>
    public static T Reached<T>(this IReadOnlyDictionary<int, T> levels, int level) =>
        levels.TryGetValue(level, out var data) ? data : levels.Values.Last();
}
