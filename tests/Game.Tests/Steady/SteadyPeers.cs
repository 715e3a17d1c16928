using Game.Tests.Battle;

namespace Game.Tests.Steady;

/// <summary>
/// Tells how much each hero is worth to a team on the road: all take the same place beside the same four, equally grown, and meet the same
/// chiefs, who are stronger after each win and weaker after each defeat. <c>./steady --heroes 70</c> does so around level 70.
/// </summary>
static class SteadyPeers
{
    const int Levels = 4, Fights = 16, Approach = 4; // of each; the first fights only find out about where the team stands
    const double FirstMight = 1.5, WideStep = 1.2, Step = 1.07;

    // Two warriors, a guardian, a healer and a mage; the last one makes room, or takes the place of who is tried.
    static readonly int[] others = [8022, 8003, 8017, 8018, 8015];

    public static void Measure(int playerLevel, TextWriter results)
    {
        using var stage = new SignedInStage();
        Log.InfoEnabled = false;
        PlayedLevel.TakeArtifactAtPace(playerLevel);
        var road = SteadyLevels.ChiefsAround(playerLevel, Levels);
        var found = new List<(HeroData Hero, double Might)>();
        foreach (var hero in Client.Hero.GetAllHeros(0, true))
        {
            int[] team = [.. others.Where(id => id != hero.ID).Take(others.Length - 1), hero.ID];
            found.Add((hero, Math.Exp(road.Average(level => LogOfMight(level, playerLevel, team)))));
        }
        double usual = found.Select(static peer => peer.Might).Order().ElementAt(found.Count / 2);
        results.WriteLine($"How strong the foes may be with each of them, beside the usual {usual:0.00} times");
        foreach (var (hero, might) in found.OrderByDescending(static peer => peer.Might))
            results.WriteLine($"{hero.ID} {might / usual - 1,5:+0%;-0%;0%}  {hero.Name}, {hero.Career!.Name}");
    }

    static double LogOfMight(CampaignInfo level, int playerLevel, int[] heroes)
    {
        double might = FirstMight, sum = 0;
        for (int fight = 1; fight <= Fights; fight++)
        {
            double step = fight < Approach ? WideStep : Step;
            might *= SteadyLevels.Wins(level, might, fight, PlayedLevel.TeamAtPace(playerLevel, heroes: heroes)) ? step : 1 / step;
            if (fight >= Approach) sum += Math.Log(might);
        }
        return sum / (Fights - Approach + 1);
    }
}
