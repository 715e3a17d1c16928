namespace GameUI;

/// <summary>Plays motions from their beginning whenever it appears, and hides itself when it is told that they are over.</summary>
public sealed class UIEffectAutoPlay : Component
{
    public List<TimedMotion> tweeners { get; set; } = [];

    public void Finish()
    {
        foreach (var motion in tweeners) motion.ResetToStart();
        Node.Active = false;
    }

    public void OnFinish() => Node.Active = false;

    protected override void OnEnable()
    {
        foreach (var motion in tweeners)
        {
            motion.ResetToStart();
            motion.PlayForward();
        }
    }

    protected override void OnDisable() => Finish();
}
