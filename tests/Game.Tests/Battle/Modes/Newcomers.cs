using Game.Tests.Features;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>The teams of the first evening: the lead, whoever has answered at the altar, and those who join on the way.</summary>
static class Newcomers
{
    const int Healer = 8010, Latecomer = 8009;
    const int FirstRating = 1009; // before it the story asks for one
    const int FirstDefeat = 3003; // or one soon after it, which leads all of them to their next ratings

    public static readonly int[] Leads = [8001, 8002];

    /// <summary>Whoever may answer first at the altar.</summary>
    public static readonly int[] Companions = [8008, 8011, 8012, 8013, 8014];

    /// <summary>
    /// The levels with which somebody comes to each chief who follows the finger and feeds when told to, and those of somebody who has used
    /// each potion that there is by then, as a defeat leads them to. Heroes don't grow beyond level 10 before their player.
    /// </summary>
    public static readonly Dictionary<int, (int[] Led, int[] Fed)> Evening = new()
    {
        [1003] = ([3, 1], [7, 7]),
        [1006] = ([3, 2], [7, 7]),
        [1009] = ([6, 6], [8, 8]),
        [2003] = ([6, 6, 1], [8, 8, 3]),
        [2006] = ([6, 7, 2, 1], [9, 9, 4, 4]),
        [2009] = ([7, 7, 3, 3], [10, 10, 5, 5]),
        [3003] = ([7, 7, 3, 3], [9, 9, 9, 8]),
        [3006] = ([9, 9, 9, 9], [11, 11, 11, 11]),
        [3009] = ([10, 10, 9, 9, 1], [12, 12, 12, 12, 10]),
        [4003] = ([11, 11, 11, 11, 2], [13, 13, 13, 13, 12]),
        [4006] = ([12, 12, 12, 12, 3], [14, 14, 14, 14, 13]),
        [4009] = ([12, 12, 12, 12, 4], [16, 16, 16, 16, 16]),
        [5003] = ([16, 16, 16, 16, 16], [18, 18, 18, 18, 18]),
        [5006] = ([17, 17, 17, 16, 17], [19, 19, 19, 19, 19]),
        [5009] = ([17, 17, 17, 17, 17], [20, 20, 20, 20, 20]),
    };

    /// <summary>The same for any level: on the way from one chief to the next they are as they were before the first.</summary>
    public static (int[] Led, int[] Fed) LevelsAt(int map) => Evening[Evening.Keys.Last(chief => chief <= map)];

    /// <param name="levels">Of the lead, the companion, the healer, the other lead and who comes last.</param>
    /// <param name="casts">Whether anybody presses the lead's skills.</param>
    /// <param name="presses">What the player does in each frame.</param>
    /// <param name="attempt">Each has its own luck.</param>
    public static bool Win(int map, int lead, int companion, int[] levels, bool casts = true, Action? presses = null, int attempt = 0) =>
        Win(map, lead, companion, levels, map < FirstRating ? 1 : map > FirstDefeat ? 3 : 2, casts, presses, attempt);

    public static bool Win(int map, int lead, int companion, int[] levels, int rating, bool casts = true, Action? presses = null,
        int attempt = 0)
    {
        int[] heroes = [lead, companion, Healer, Leads.Single(other => other != lead), Latecomer];
        var team = new TeamInfo();
        foreach (var (hero, level) in heroes.Zip(levels))
            team.SetHero(Dressed(hero, level, hero == lead || map > FirstDefeat ? rating : 1), -1);
        Rehearse(new HelpMapInfo(Client.Campaign[map]!.Data), team);
        return FightsOut(map + companion + attempt * 100_000, presses, casts);
    }

    static HeroInfo Dressed(int id, int level, int rating)
    {
        int ring = Client.Hero[id]!.Career!.ID is 1 or 4 ? 100001 : 100011;
        var worn = new[] { ring, ring + 1 }.Select(static piece => new JObject { ["ID"] = piece, ["Rating"] = 1, ["Level"] = 0 });
        return new(new JObject { ["ID"] = id, ["Rank"] = 1, ["Rating"] = rating, ["Level"] = level, ["Equip"] = new JArray(worn) }, true);
    }
}
