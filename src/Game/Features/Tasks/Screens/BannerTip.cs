namespace GameUI;

/// <summary>
/// A banner that drops in with a name and goes by itself. It waits while a dialog has the stage, somebody speaks or something loads, and
/// until a battle with its result is left.
/// </summary>
public abstract class BannerTip : TipUI
{
    const float SecondsToRead = 1;

    public Label txtName = null!;
    public TimedMotion twnPos = null!;
    DelayedCall? next;
    float shownFor;
    bool isWaiting, isLeaving;

    /// <summary>Whether one is to be seen, also if it is leaving.</summary>
    public static bool IsShown => UI.Tip.Node.AllBelow<BannerTip>(withInactive: false).Exists(static banner => !banner.isWaiting);

    protected abstract float StaySeconds { get; }

    static bool IsStageTaken => UI.Load.CurrentLoad != UIType.None || Client.Game.MapInfo is not null
        || UI.Dialog.CurrentScreen is { HasTheStage: true } || UI.Help.CurrentHelp != UIType.None && !Signpost.IsAnswered;

    protected void SetText(string text)
    {
        txtName.Text = text;
        StandBy();
        DropIn();
    }

    protected override void OnFrame()
    {
        if (isWaiting) DropIn();
        else if (!isLeaving && IsStageTaken) GiveWay();
        else shownFor += Time.Delta;
    }

    // What has brought the news may show itself only now; but nobody needs to read it twice.
    void GiveWay()
    {
        if (shownFor < SecondsToRead) StandBy();
        else Leave();
    }

    void StandBy()
    {
        next?.Cancel();
        twnPos.PlayBackward();
        twnPos.Finish();
        isWaiting = true;
        isLeaving = false;
    }

    void DropIn()
    {
        if (IsStageTaken) return;
        isWaiting = false;
        shownFor = 0;
        twnPos.Restart();
        next = After(twnPos.Seconds + StaySeconds, Leave);
    }

    void Leave()
    {
        next?.Cancel();
        isLeaving = true;
        twnPos.PlayBackward();
        next = After(twnPos.Seconds, CloseScreen);
    }
}
