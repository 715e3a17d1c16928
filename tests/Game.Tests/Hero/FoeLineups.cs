/*
 * Draws sheets of the models whose paths begin with one of three prefixes, to be judged by eye.
 * The sheet methods only choose the move, the moment in it, the turn and whether the figures are
 * blackened; Draw builds, poses, shrinks and lays them out, nine in a row. Nothing is asserted
 * here.
 */
namespace Game.Tests.Hero;

/// <summary>All enemies and chiefs beside each other. Their shadows have to say what they will do; giants are drawn smaller.</summary>
static class FoeLineups
{
    const float GiantsHips = 1.5f, GiantsScale = 0.62f;

    static readonly string[] files = ["hero/90", "hero/91", "hero/92"];

    [Sheet] static void FoeShadows(Studio studio) => Draw(studio, "stand", 0.1f, black: true);
    [Sheet] static void FoeStances(Studio studio) => Draw(studio, "stand", 0.1f);
    [Sheet] static void FoeBlows(Studio studio) => Draw(studio, "attack0", 0.5f, turn: 120);

    static void Draw(Studio studio, string move, float seconds, float turn = 145, bool black = false)
    {
        // The list has to be made at once: the loop below changes the figures in place, and a
        // query run again for the drawing would build new ones without those changes.
        var foes = Resources.All<Template>().Where(static path => files.Any(path.StartsWith)).Order()
            .Select(path => Lineup.Pose(Resources.Load<Template>(path)!.Build(), move, seconds, turn)).ToList();
        foreach (var foe in foes)
        {
            var hips = foe.Find("Hips") ?? foe.Find("Body")!;
            if (hips.WorldPosition.Y > GiantsHips) foe.Scale *= GiantsScale;
            if (black) Lineup.Blacken(foe);
        }
        Lineup.Draw(studio, foes, inRow: 9, apart: 3.2f, scale: 1.1f);
    }
}
