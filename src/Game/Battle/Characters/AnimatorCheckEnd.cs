namespace Game;

/// <summary>Tells once for each clip that it is all but over, so that the next can fade in.</summary>
public sealed class AnimatorCheckEnd : Component
{
    const float End = 0.9f;

    /// <summary>The one it watches; its own node's if none is given.</summary>
    public Animator animator = null!;

    int reportedEntry = -1;

    public event Action<Clip>? OnAnimatorStateEnd;

    protected override void OnStart() => animator ??= Get<Animator>()!;

    protected override void OnFrame()
    {
        if (animator.Entries == reportedEntry || animator.PlayingClip is not { } clip) return;
        // In the nearest frame, not in the first after: slow screens would always be late.
        if (animator.NormalizedTime + Time.Delta / 2 * animator.Speed / clip.Length < End) return;
        reportedEntry = animator.Entries;
        OnAnimatorStateEnd?.Invoke(clip);
    }
}
