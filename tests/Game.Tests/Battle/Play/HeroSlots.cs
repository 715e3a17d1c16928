namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>
/// In every fight that a test plays: each slot of the board speaks of the hero who stands in its place now, also when that one has come
/// back or taken the place of another.
/// </summary>
static class HeroSlots
{
    const float Patience = 1; // seconds, in which one goes and the next comes

    static float wrongFor;

    public static void Check(float seconds)
    {
        string[] faults = GameModeBase.gameUIInterface is PlayBoard board ? [.. FaultsOf(board)] : [];
        wrongFor = faults.Length > 0 ? wrongFor + seconds : 0;
        if (wrongFor < Patience) return;
        wrongFor = 0;
        Log.Error($"[Tests] {GameModeBase.gameUIInterface!.GetType().Name}: {string.Join(", ", faults)}");
    }

    static IEnumerable<string> FaultsOf(PlayBoard board)
    {
        foreach (var (place, slot) in board.heroInfos.Index())
        {
            if (Hero.HeroList[place] is not { } hero || !slot.Node.IsActive) continue;
            var skill = slot.skill;
            if (slot.life.characterHealth != hero.characterHealth) yield return $"slot {place} shows another's life";
            if (slot.Get<Fade>() is { Grey: var isGrey } && isGrey == hero.IsAlive) yield return $"slot {place} has the wrong color";
            if (skill.isDied == hero.IsAlive || skill.Get<Button>()!.Usable != hero.IsAlive)
                yield return $"slot {place} has {(hero.IsAlive ? "a dead button" : "a button for the dead")}";
            if (skill.skillInfo is { } cast && !hero.characterSkill.skillSlots.Contains(cast))
                yield return $"slot {place} casts for another";
        }
    }
}
