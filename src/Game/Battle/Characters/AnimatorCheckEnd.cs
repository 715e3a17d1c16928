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
        float now = animator.NormalizedTime;
        if (now + Time.Delta / 2 * animator.Speed / clip.Length < End || now < End && HasMoreToCall(clip, now)) return;
        reportedEntry = animator.Entries;
        OnAnimatorStateEnd?.Invoke(clip);
    }

    // Such as a late blow, which would be lost with the rest of the clip.
    static bool HasMoreToCall(Clip clip, float now) =>
        clip.Events is [.., var last] && last.Time / clip.Length is var called && now < called && called < End;
}
