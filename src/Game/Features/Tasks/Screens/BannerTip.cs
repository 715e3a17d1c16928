namespace GameUI;

/// <summary>A banner that drops in with a name and goes by itself. It waits while a dialog has the stage.</summary>
public abstract class BannerTip : TipUI
{
    public Label txtName = null!;
    public TimedMotion twnPos = null!;
    DelayedCall? next;
    bool isWaiting;

    protected abstract float StaySeconds { get; }

    protected void SetText(string text)
    {
        txtName.Text = text;
        next?.Cancel();
        twnPos.PlayBackward();
        twnPos.Finish();
        isWaiting = true;
        DropIn();
    }

    protected override void OnFrame() => DropIn();

    void DropIn()
    {
        if (!isWaiting || UI.Dialog.CurrentScreen is { HasTheStage: true }) return;
        isWaiting = false;
        twnPos.Restart();
        next = After(twnPos.Seconds + StaySeconds, Leave);
    }

    void Leave()
    {
        twnPos.PlayBackward();
        next = After(twnPos.Seconds, CloseScreen);
    }
}
