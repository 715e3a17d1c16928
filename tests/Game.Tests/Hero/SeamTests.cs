/*
 * Looks for jumps in the fighters' animations by comparing the first and last moment of each blow
 * and skill with the start of the "stand" clip. Pose reads the rotations of the parts, Degrees
 * measures each pair, and Distance keeps the largest angle.
 */
using System.Numerics;
using Game.Tests.Battle;

namespace Game.Tests.Hero;

public sealed class SeamTests
{
    const float MostLag = 30; // degrees by which hair and sleeves may still be on their way

    [Fact]
    public void EveryBlowAndSkillComesOutOfTheFightersOwnStanceAndGoesBackToIt()
    {
        using var world = new FightWorld();
        using var scene = new World();
        var seams = from id in FightWorld.Fighters
                    let figure = GameUtils.LoadHeroTemplate(id)!.Build()
                    from move in (string[])["attack0", "attack1", "skill0", "skill1", "skill2"]
                    from moment in (float[])[0, 1]
                    let off = Distance(figure.GetBelow<Animator>()!, move, moment)
                    where off > MostLag
                    select $"{id} {move} {(moment == 0 ? "begins" : "ends")} {off:0}° from its stance";
        // Compared as text, so that a failure lists every bad seam at once.
        Assert.Equal("", string.Join('\n', seams));
    }

    /// <summary>How far the part that departs most from the stance is turned away from it.</summary>
    static float Distance(Animator animator, string move, float moment)
    {
        // A move that the fighter doesn't have counts as no distance.
        if (animator.ClipOf(move) is null) return 0;
        var stance = Pose(animator, "stand", 0);
        return stance.Zip(Pose(animator, move, moment), Degrees).Max();
    }

    static List<Quaternion> Pose(Animator animator, string move, float moment)
    {
        string value = move.StartsWith("attack") ? "attack" : move;
        animator.SetBool(value, true);
        animator.Play(move, moment);
        // A step of no time applies the pose without moving on from the moment.
        animator.Step(0);
        animator.SetBool(value, false);
        // The parts come from "stand" for every move, so that Zip pairs the same parts.
        return [.. animator.ClipOf("stand")!.Parts.Select(part => animator.Node.Find(part)?.Rotation ?? Quaternion.Identity)];
    }

    static float Degrees(Quaternion one, Quaternion other) =>
        2 * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(one, other)), 1)) * 180 / MathF.PI;
}
