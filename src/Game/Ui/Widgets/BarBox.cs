namespace GameUI;

/// <summary>A box on a bar, the part ScoreBox: out of reach, ready, or open.</summary>
public abstract class BarBox : Component
{
    public Picture goNormal = null!, lantern = null!;
    public Node goOpen = null!, goOpenEffect = null!;
    public TimedMotion aniOpen = null!;
    public Label scoreTip = null!;

    public abstract void OpenBox();

    protected void StandAt(int score, int maxScore, string caption)
    {
        scoreTip.Text = caption;
        var rect = Node.Rect!;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = Node.Parent!.Rect!.Size.X * score / maxScore };
    }

    protected void ShowState(bool isReady, bool isOpen)
    {
        goNormal.SetShown(!isOpen);
        lantern.Grey = !isReady && !isOpen; // the number on it stays bright
        goOpen.Active = isOpen;
        goOpenEffect.Active = isReady;
        aniOpen.Enabled = isReady;
        if (!isReady) aniOpen.Progress = 0.5f; // half way it stands upright
    }
}
