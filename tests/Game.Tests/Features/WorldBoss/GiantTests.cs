/*
 * Checks that a fainting boss keeps its head well above the ground. The head's height while
 * standing is the measure, and the lowest of four moments of the faint must stay above a fixed
 * share of it.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

public sealed class GiantTests
{
    const float Least = 0.65f; // of the height at which the head usually is

    [Theory, InlineData(9901), InlineData(9902), InlineData(9903)]
    public void AReelingBossBuriesNobodyUnderItsHead(int boss)
    {
        using var world = new FightWorld();
        using var scene = new World();
        var figure = GameUtils.LoadHeroTemplate(boss)!.Build();
        var animator = figure.GetBelow<Animator>()!;
        // Taken before "faint" is set. A usual height of 10 m would demand more than 6.5 m
        // throughout.
        float usual = HeadAt("stand", 0);
        animator.SetBool("faint", true);
        float lowest = new[] { 0, 0.25f, 0.5f, 0.75f }.Min(moment => HeadAt("faint", moment));
        Assert.True(lowest > usual * Least, $"{lowest:0.0} m instead of {usual:0.0}");

        float HeadAt(string state, float moment)
        {
            animator.Play(state, moment);
            animator.Step(0);
            return figure.Find("Head")!.WorldPosition.Y;
        }
    }
}
