using System.Numerics;

namespace GameUI;

/// <summary>The smith at her anvil. She strikes now and then, and blow upon blow when there is work.</summary>
public sealed class Smithy : Component
{
    const float Leisure = 3.2f, Haste = 0.72f, UntilHit = 0.38f, Blend = 0.08f;
    const int BlowsOfWork = 3;

    float untilNext = Leisure / 2;
    int blowsLeft;

    public Animator smith = null!;

    /// <summary>Where the hammer lands.</summary>
    public Node anvil = null!;

    public void Work()
    {
        blowsLeft = BlowsOfWork;
        untilNext = 0;
    }

    protected override void OnFrame()
    {
        untilNext -= Time.Delta;
        if (untilNext > 0) return;
        blowsLeft = Math.Max(0, blowsLeft - 1);
        untilNext = blowsLeft > 0 ? Haste : Leisure;
        smith.CrossFade("strike", Blend);
        After(UntilHit, () => Effect.Show("effects/HitSpark", Vector3.Zero, parent: anvil));
    }
}
