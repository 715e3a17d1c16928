namespace GameUI;

/// <summary>A banner that drops in with a name and goes by itself.</summary>
public abstract class BannerTip : TipUI
{
    public Label txtName = null!;
    public TimedMotion twnPos = null!;
    DelayedCall? next;

    protected abstract float StaySeconds { get; }

    protected void SetText(string text)
    {
        txtName.Text = text;
        twnPos.Restart();
        next?.Cancel();
        next = After(twnPos.Seconds + StaySeconds, Leave);
    }

    void Leave()
    {
        twnPos.PlayBackward();
        next = After(twnPos.Seconds, CloseScreen);
    }
}
