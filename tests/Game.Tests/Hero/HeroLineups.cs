/*
 * Puts the thirty heroes from 8001 to 8030 on one picture in the same pose. The sheets differ only
 * in the move, the moment within it, the turn and the blackening, and leave the rest to Draw.
 */
namespace Game.Tests.Hero;

/// <summary>All heroes beside each other. Whoever can't be named from the shadow alone needs another one.</summary>
static class HeroLineups
{
    const int First = 8001, Last = 8030;

    [Sheet] static void HeroShadows(Studio studio) => Draw(studio, "stand", 0.1f, black: true);
    [Sheet] static void HeroStances(Studio studio) => Draw(studio, "stand", 0.1f);
    [Sheet] static void HeroGreetings(Studio studio) => Draw(studio, "greet", 0.85f);
    [Sheet] static void HeroBlows(Studio studio) => Draw(studio, "attack0", 0.5f, turn: 120);

    static void Draw(Studio studio, string move, float seconds, float turn = 180, bool black = false)
    {
        studio.SignIn();
        // Range takes a count and not an end, hence the + 1: 8030 - 8001 + 1 = 30. ToList poses
        // each hero once, so those blackened below are the ones drawn.
        var heroes = Enumerable.Range(First, Last - First + 1)
            .Select(id => Lineup.Pose(GameUtils.LoadHeroTemplate(id)!.Build(), move, seconds, turn)).ToList();
        if (black) heroes.ForEach(static hero => Lineup.Blacken(hero));
        Lineup.Draw(studio, heroes, inRow: 6);
    }
}
