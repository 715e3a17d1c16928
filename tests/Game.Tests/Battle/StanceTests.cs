/*
 * Checks the positions fighters take up in a running fight and the turning of their legs when they
 * step aside. Each test builds its own Fight inside the shared FightWorld, lets time pass with Run
 * and then measures distances or rotations. The world is made before a test and disposed after it,
 * while the fights end with their using.
 */
using System.Numerics;

namespace Game.Tests.Battle;

/// <summary>Where fighters stand, on fast screens and slow ones.</summary>
public sealed class StanceTests : IDisposable
{
    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory, InlineData(1 / 60f), InlineData(1 / 10f)]
    public void ThoseWhoStrikeOneEnemyStandApartAndAllReachIt(float frame)
    {
        // Five heroes against one foe, with the length of a frame handed to the rules, so that
        // both frame rates must lead to the same spacing.
        using var fight = Against(9021, frame, 8001, 8002, 8007, 8015, 8020);
        fight.Run(8);
        foreach (var one in fight.Mine)
        {
            Assert.True(one.characterAttack.Reaches(fight.Theirs[0]),
                $"{one.c.heroInfo!.Data.Name} stands {one.DistanceTo(fight.Theirs[0])} away");
            Assert.All(fight.Mine, other => Assert.True(one.Is(other) || one.DistanceTo(other) > 1.4f, $"{one.DistanceTo(other)}"));
        }
    }

    [Theory, InlineData(8001, "LegL"), InlineData(9014, "HindlegL")]
    public void TheFeetStepWithWhoMovesAsideAndThenStandAgain(int who, string leg)
    {
        using var fight = new Fight(Fight.Plain(who), Fight.Plain(9021), new() { Calm = true });
        var mover = fight.Mine[0];
        var foot = mover.Node.Find(leg)!;
        fight.Run(0.5f);
        // Standing is measured first because a resting leg may move a little too; stepping has to
        // exceed that by half a radian.
        float standing = Way(steps: false);
        Assert.True(Way(steps: true) > standing + 0.5f);
        fight.Run(0.2f);
        Assert.Equal(standing, Way(steps: false), 0.1f);

        // How far the leg turns within half a second.
        float Way(bool steps)
        {
            float way = 0;
            for (int i = 0; i < 30; i++)
            {
                var before = foot.Rotation;
                if (steps) mover.characterRenderer.TakeSteps(mover.Node.Right);
                fight.Run(1 / 60f);
                // The angle between two rotations is twice the arc cosine of their dot product.
                // Abs is needed as q and -q are the same rotation, Min because rounding may lift
                // the product over 1, where Acos gives NaN.
                way += 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(before, foot.Rotation))));
            }
            return way;
        }
    }

    static Fight Against(int foe, float frame, params int[] heroes)
    {
        var fight = new Fight(Fight.Plain(heroes), Fight.Plain(foe), new() { Frame = frame });
        // So much life that nobody dies before the distances are taken.
        fight.Theirs[0].characterHealth.ResetLife(1e9f);
        foreach (var hero in fight.Mine) hero.characterHealth.ResetLife(1e9f);
        return fight;
    }
}
