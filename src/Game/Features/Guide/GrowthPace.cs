using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>How far a steady player has come in each kind of growth at each level, by the table "Pace".</summary>
public sealed class GrowthPace
{
    static readonly string[] kinds = ["Level", "Rank", "Rating", "EquipStep", "Intensify", "Talent", "Mantra", "Badge"];

    readonly Dictionary<string, List<int>> levels = kinds.ToDictionary(static kind => kind, static _ => new List<int>());

    public void Read(DbAccess db)
    {
        for (var row = db.ReadFullTable("Pace"); row.Read();)
            foreach (string kind in kinds) levels[kind].Add(row.GetValue<int>(kind));
    }

    public void Clear()
    {
        foreach (var kind in levels.Values) kind.Clear();
    }

    /// <summary>For how many levels, up to this one, a steady player has had more than that.</summary>
    public int Behind(string kind, int level, int reached) =>
        levels[kind].Take(level).Reverse().TakeWhile(usual => usual > reached).Count();
}
