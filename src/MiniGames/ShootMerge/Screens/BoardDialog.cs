namespace ShootMerge;

/// <summary>A dialog over the board, which stands still meanwhile.</summary>
public abstract class BoardDialog : UIBehaviour
{
    protected static GameBoard Board => GameBoard.Ins!;

    /// <summary>Goes on after the interstitial, if one is due, and reports that one was shown.</summary>
    protected static void AfterInter(string scenes, Action? then) => Host.Ads.Manager.ShowInter(isShown =>
    {
        if (isShown) Stats.Ad_Is_Play.Trigger(("scenes", scenes));
        then?.Invoke();
    });
}
