using System.Numerics;
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Hero;

public sealed class FallenTests
{
    const float Grass = 0.03f, Most = 0.5f;

    /// <summary>Those who slide down beside a staff. All others in long robes sink down upright.</summary>
    static readonly int[] robed = [8010, 8011, 8021, 8024, 8027, 8029, 8030];

    /// <summary>A robe in the ground would leave boots without anybody, and a low beast's head would lie apart from its shell.</summary>
    [Fact]
    public void NobodyWhoHasFallenLosesARobeOrAShellInTheGround()
    {
        using var world = new FightWorld();
        using var scene = new World();
        var lost = from figure in robed.Select(static id => Client.Hero[id]!).Concat(Client.Pet.PetDatas.Values)
                   let sunk = SunkBelowGround(Fallen(figure.Model))
                   where sunk > Most
                   select $"{figure.Name} {sunk:P0}";
        Assert.Empty(lost);
    }

    static Node Fallen(string model)
    {
        var figure = Template.Build(model)!;
        var animator = figure.GetBelow<Animator>()!;
        animator.SetBool("death", true);
        animator.Play("death", 1);
        animator.Step(0);
        return figure.Find("Skirt") ?? figure.Find("Body")!;
    }

    /// <summary>The share of a body's surface.</summary>
    static float SunkBelowGround(Node body)
    {
        float sunk = 0, all = 0;
        foreach (var corners in body.AllBelow<Part>().SelectMany(Solids.TrianglesOf))
        {
            var (one, two, three) = (corners[0], corners[1], corners[2]);
            float area = Vector3.Cross(two - one, three - one).Length();
            all += area;
            if ((one + two + three).Y / 3 < -Grass) sunk += area;
        }
        return sunk / all;
    }
}
