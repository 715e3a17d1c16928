namespace Shell;

/// <summary>Plays motions when its page is shown, and backwards before it goes.</summary>
public sealed class TweenOnUIShow : UIBehaviour
{
    public List<TimedMotion> motions = [];

    bool isLeaving;

    public override void OnUIShow()
    {
        isLeaving = false;
        foreach (var motion in motions) motion.Restart();
    }

    /// <summary>Runs the motions back and then calls; once only, however often it is asked meanwhile.</summary>
    public void ReverseUI(Action ac)
    {
        if (isLeaving) return;
        isLeaving = true;
        foreach (var motion in motions) motion.PlayBackward();
        AfterReal(motions.Select(static motion => motion.Delay + motion.Seconds).DefaultIfEmpty().Max(), ac);
    }
}
