namespace Engine;

/// <summary>
/// Tweens one after another and together:
/// <c>Tween.Sequence(this).Next(a).With(b).Wait(0.5f).Call(Open).Loop()</c>. Add the steps first.
/// </summary>
public sealed class Sequence : Tween
{
    readonly List<(Tween Tween, int Stage)> steps = [];
    int stages, stage;

    internal Sequence(Component owner) : base(owner, Kind.Nothing, owner, default, 0) { }

    /// <summary>Adds a tween that starts when all before it are over.</summary>
    public Sequence Next(Tween tween) { stages++; return With(tween); }

    /// <summary>Adds a tween that starts together with the one before it.</summary>
    public Sequence With(Tween tween)
    {
        Tweens.Release(tween);
        steps.Add((tween, Math.Max(stages, 1) - 1));
        stages = Math.Max(stages, 1);
        return this;
    }

    /// <summary>Adds a pause.</summary>
    public Sequence Wait(float seconds) => Next(new(Owner, Kind.Nothing, Owner, default, seconds));

    /// <summary>Adds a call.</summary>
    public Sequence Call(Action action) => Next(new Tween(Owner, Kind.Nothing, Owner, default, 0).Then(action));

    private protected override float RunPass(float time)
    {
        for (; stage < stages; stage++)
        {
            float rest = time;
            bool runs = false;
            foreach (var (tween, its) in steps)
            {
                if (IsDone || its != stage || tween.IsDone || tween.Owner.IsDestroyed) continue;
                float left = tween.Advance(time);
                if (left < 0) runs = true;
                else rest = Math.Min(rest, left);
            }
            if (runs) return -1;
            time = rest;
        }
        stage = 0;
        foreach (var (tween, _) in steps) tween.Rewind();
        return time;
    }

    private protected override void JumpToEnd()
    {
        for (; stage < stages; stage++)
            foreach (var (tween, its) in steps)
                if (!IsDone && its == stage && !tween.Owner.IsDestroyed) tween.Complete();
    }
}
