using Game.Tests.Battle;

namespace Game.Tests.Steady;

/// <summary>
/// Finds out whether the battle power that players see tells who wins. Teams that are ahead of the table "Pace" in some kinds of growth and
/// behind in others fight against ever stronger foes: <c>./steady --worth 60</c> takes them around level 60.
/// </summary>
static class SteadyWorth
{
    const int Teams = 60, Levels = 3; // so many of each

    // How far they are apart in each column.
    static readonly (string Column, int Spread)[] growth =
    [
        ("Level", 8), ("Rank", 1), ("Rating", 3), ("EquipStep", 1), ("EquipRating", 1), ("Intensify", 8), ("Skills", 20), ("Talent", 3),
        ("Mantra", 4), ("Badge", 5),
    ];

    public static void Measure(int playerLevel, TextWriter results)
    {
        using var stage = new SignedInStage();
        Log.InfoEnabled = false;
        PlayedLevel.TakeArtifactAtPace(playerLevel);
        var road = SteadyLevels.ChiefsAround(playerLevel, Levels);
        var random = new Random(1);
        var tried = new List<(double Strength, double Power)>();
        results.WriteLine($"strength    power   {string.Join(" ", growth.Select(static kind => kind.Column))}");
        for (int number = 1; number <= Teams; number++)
        {
            var ahead = growth.ToDictionary(static kind => kind.Column, kind => random.Next(-kind.Spread, kind.Spread + 1));
            ahead["Skills"] = Math.Min(0, ahead["Skills"]); // they are at their highest already
            var team = PlayedLevel.TeamAtPace(playerLevel, column => ahead.GetValueOrDefault(column));
            var heroes = team.Heros.Where(static hero => hero is not (null or PetInfo)).Select(static hero => hero!).ToList();
            foreach (var skill in heroes.SelectMany(static hero => hero.Skills))
                skill.Level = Math.Max(1, skill.Level + ahead["Skills"]);
            double strength = Math.Exp(road.Average(level => Math.Log(SteadyLevels.Limit(level, number, team))));
            tried.Add((strength, heroes.Sum(static hero => hero.CalcBattlePoint())));
            results.WriteLine($"{strength,8:0.00} {tried[^1].Power,8}   {string.Join(" ", ahead.Values)}");
            results.Flush();
        }
        var pairs = tried.SelectMany((one, place) => tried.Skip(place + 1), static (one, other) =>
            (one.Strength - other.Strength) * (one.Power - other.Power)).Where(static agreement => agreement != 0).ToList();
        double share = pairs.Count(static pair => pair > 0) / (double)pairs.Count;
        results.WriteLine($"Of two teams the one with more power is the stronger in {share:P0} of all pairs");
    }
}
