using Engine;

namespace Game.Tests.Hero;

/// <summary>All enemies and chiefs beside each other. Their shadows have to say what they will do; giants are drawn smaller.</summary>
static class FoeLineups
{
    [Sheet] static void FoeShadows(Studio studio) => Draw(studio, "stand", 0.1f, black: true);
    [Sheet] static void FoeStances(Studio studio) => Draw(studio, "stand", 0.1f);
    [Sheet] static void FoeBlows(Studio studio) => Draw(studio, "attack0", 0.5f, turn: 120);

    static void Draw(Studio studio, string move, float seconds, float turn = 145, bool black = false)
    {
        const float Giant = 1.5f; // the height of its hips
        var foes = Resources.All<Template>().Where(static path => path.StartsWith("hero/90") || path.StartsWith("hero/91")).Order()
            .Select(path => Lineup.Pose(Resources.Load<Template>(path)!.Build(), move, seconds, turn)).ToList();
        foreach (var foe in foes)
        {
            if ((foe.Find("Hips") ?? foe.Find("Body"))!.WorldPosition.Y > Giant) foe.Scale *= 0.62f;
            if (black) Lineup.Blacken(foe);
        }
        Lineup.Draw(studio, foes, inRow: 8, apart: 3, scale: 1.05f);
    }
}
