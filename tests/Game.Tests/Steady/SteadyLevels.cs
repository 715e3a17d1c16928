using Game.Tests.Battle;
using Game.Tests.Tables;

namespace Game.Tests.Steady;

/// <summary>
/// Finds out how strong the foes of the campaign's levels may be until a team that keeps the table "Pace" no longer wins: the column Might
/// of CampaignPlace. <c>./steady --levels 9 12</c> measures four chapters.
/// </summary>
static class SteadyLevels
{
    const double LifeShare = 0.7, AttackShare = 1.3; // as foeLife and foeAttack in curves.Campaign.lua have it
    const double Least = 0.5, Most = 6;
    const int Fights = 6; // each halves what is left of that range

    public static void Measure(int first, int last, TextWriter results)
    {
        using var stage = new SignedInStage();
        Log.InfoEnabled = false;
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Normal).SelectMany(static chapter => chapter.Campaigns.Values))
        {
            if (level.Data.MapID / 1000 is var chapter && (chapter < first || chapter > last)) continue;
            results.WriteLine($"{level.Data.MapID} {Math.Sqrt(Limit(level, 1) * Limit(level, 2)):0.0}");
            results.Flush();
        }
    }

    /// <summary>The level of those who wait there.</summary>
    public static int LevelOf(CampaignInfo level) => level.LevelData.Enemies.Max(static enemy => enemy.Level);

    /// <summary>The chiefs of the road who are nearest to a player's level.</summary>
    public static List<CampaignInfo> ChiefsAround(int playerLevel, int count) =>
    [
        .. Client.Campaign.GetAllChapters(CampaignType.Normal).SelectMany(static chapter => chapter.Campaigns.Values)
            .Where(static level => level.Data.IsRepeat).OrderBy(level => Math.Abs(LevelOf(level) - playerLevel)).Take(count),
    ];

    /// <param name="team">Who fights; without one a team at the pace of the level.</param>
    public static double Limit(CampaignInfo level, int seed, TeamInfo? team = null)
    {
        double low = Least, high = Most;
        for (int fight = 1; fight <= Fights; fight++)
        {
            double middle = Math.Sqrt(low * high);
            if (Wins(level, middle, 100 * seed + fight, team)) low = middle;
            else high = middle;
        }
        return Math.Sqrt(low * high);
    }

    public static bool Wins(CampaignInfo level, double might, int seed, TeamInfo? team)
    {
        var usual = level.Data.AttrFactor;
        double more = might / ShippedTables.All.Number("Campaign", "Might", ("ID", level.Data.MapID));
        var (life, attack) = ((float)Math.Pow(more, LifeShare), (float)Math.Pow(more, AttackShare));
        level.Data.AttrFactor = usual with { Life = usual.Life * life, PAttack = usual.PAttack * attack, MAttack = usual.MAttack * attack };
        if (team is null) PlayedLevel.TakeArtifactAtPace(LevelOf(level));
        PlayedLevel.Rehearse(new HelpMapInfo(level.Data), team ?? PlayedLevel.TeamAtPace(LevelOf(level)));
        bool isWon = PlayedLevel.FightsOut(seed);
        level.Data.AttrFactor = usual;
        return isWon;
    }
}
