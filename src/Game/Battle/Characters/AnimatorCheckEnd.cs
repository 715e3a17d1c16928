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
        if (animator.NormalizedTime < End || animator.Entries == reportedEntry || animator.PlayingClip is not { } clip) return;
        reportedEntry = animator.Entries;
        OnAnimatorStateEnd?.Invoke(clip);
    }
}
