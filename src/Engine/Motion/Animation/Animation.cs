namespace Engine;

/// <summary>Steps all animators of a world, after the components' frame and the tweens.</summary>
public sealed class Animation : WorldService
{
    readonly List<Animator?> animators = []; // those that leave make a hole, for they may leave while this walks
    int holes;

    public override int Order => 10;

    protected internal override void Frame()
    {
        int count = animators.Count;
        for (int i = 0; i < count; i++)
            if (animators[i] is { } animator) animator.Step(animator.RealTime ? World.Time.RealDelta : World.Time.Delta);
        if (holes == 0) return;
        animators.RemoveAll(static a => a is null);
        holes = 0;
    }

    internal void Add(Animator animator) => animators.Add(animator);

    internal void Remove(Animator animator)
    {
        int at = animators.IndexOf(animator);
        if (at < 0) return;
        animators[at] = null;
        holes++;
    }
}
