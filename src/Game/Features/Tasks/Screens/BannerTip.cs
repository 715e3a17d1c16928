namespace GameUI;

/// <summary>
/// A banner that drops in with a name and goes by itself. It waits while a dialog has the stage, while something loads, and until a battle
/// with its result is left.
/// </summary>
public abstract class BannerTip : TipUI
{
    public Label txtName = null!;
    public TimedMotion twnPos = null!;
    DelayedCall? next;
    bool isWaiting, isLeaving;

    protected abstract float StaySeconds { get; }

    static bool IsStageTaken => UI.Load.CurrentLoad != UIType.None || Client.Game.MapInfo is not null
        || UI.Dialog.CurrentScreen is { HasTheStage: true };

    protected void SetText(string text)
    {
        txtName.Text = text;
        StandBy();
        DropIn();
    }

    protected override void OnFrame()
    {
        if (isWaiting) DropIn();
        else if (!isLeaving && IsStageTaken) StandBy(); // what has brought the news shows itself only now
    }

    void StandBy()
    {
        next?.Cancel();
        twnPos.PlayBackward();
        twnPos.Finish();
        (isWaiting, isLeaving) = (true, false);
    }

    void DropIn()
    {
        if (IsStageTaken) return;
        isWaiting = false;
        twnPos.Restart();
        next = After(twnPos.Seconds + StaySeconds, Leave);
    }

    void Leave()
    {
        isLeaving = true;
        twnPos.PlayBackward();
        next = After(twnPos.Seconds, CloseScreen);
    }
}
