using static Realm.Modules.ResidentRows;

namespace Realm.Modules;

/// <summary>
/// One resident on one day. All of it follows from its row, the day and the level to which players took it along, so nothing has to run for
/// it in between.
/// </summary>
sealed partial class Resident
{
    readonly ResidentRows.Resident row;
    readonly GameTables tables;

    public Resident(ResidentRows.Resident row, int day, GameTables tables, int least)
    {
        this.row = row;
        this.tables = tables;
        var pace = tables.All<Pace>();
        int reached = row.Level;
        for (double days = day * row.Zeal; (days -= pace[Math.Min(reached, pace.Length) - 1].Days) >= 0;) reached++;
        reached = Math.Max(reached, least);
        Level = Math.Min(reached, pace.Length);
        AdvancedLevel = reached - Level;
    }

    public int ID => row.ID;
    public string Nickname => row.Nickname;
    public int Role => row.Role;
    public int Level { get; }
    public int AdvancedLevel { get; }
    public int VipLevel => (int)(Math.Pow(Luck("VIP"), 2) * Level / 100 * (tables.All<PlayerRows.VIP>().Length - 1));

    /// <summary>From 0 to below 1, and always the same for one matter: what makes residents of one level differ in a ranking.</summary>
    public double Luck(string matter, int turn = 0)
    {
        ulong mix = (ulong)ID * 1_000_003 + (ulong)turn;
        foreach (char letter in matter) mix = (mix ^ letter) * 0x100000001B3;
        mix = (mix ^ mix >> 31) * 0x9E3779B97F4A7C15;
        mix = (mix ^ mix >> 29) * 0xBF58476D1CE4E5B9;
        return (mix >> 11) / (double)(1UL << 53);
    }

    /// <summary>Whether it has the level for a row of "SystemFunc", or is only so many levels short of it.</summary>
    public bool HasOpened(string feature, int orAlmost = 0) =>
        Level + orAlmost >= (tables.Find<ResidentRows.SystemFunc>(feature)!.RequireGoal_1 ?? 0);

    T Pick<T>(IReadOnlyList<T> choices, string matter, int turn = 0) => choices[(int)(Luck(matter, turn) * choices.Count)];

    /// <summary>How far it has come since a feature opened, from 0 to 1; the lucky are further.</summary>
    double ProgressIn(string feature)
    {
        int first = tables.Find<ResidentRows.SystemFunc>(feature)!.RequireGoal_1 ?? 0;
        double way = (double)(Level + AdvancedLevel - first) / (tables.All<Pace>().Length - first);
        return Math.Clamp(way * (0.5 + 0.25 * Luck(feature)), 0, 1);
    }
}
