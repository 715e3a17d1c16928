namespace ShootMerge;

/// <summary>The pause menu.</summary>
public sealed class ReplyDialog : BoardDialog
{
    public Node end = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ReplyDialog");

    /// <summary>The tutorial has no result.</summary>
    public override void OnUIShow() => end.Active = ModMenu.Progress.TutorialIsFinished;

    public void OnClickRestart() => ReplyConfirmDialog.Show();

    /// <summary>Leaves the game as it stands, to go on with it later.</summary>
    public void OnClickHall() => MainBoard.Show();

    /// <summary>Ends the game.</summary>
    public void OnClickHome() => ConfirmDialog.BeforeGameEnds(Board.Map.Score > 0, () => Host.Ads.Manager.ShowInter(_ =>
    {
        Board.GameOver();
        Close();
        ResultDialog.Show();
    }));
}

public sealed class ReplyConfirmDialog : BoardDialog
{
    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ReplyConfirmDialog");

    public void OnClickRestart() => Host.Ads.Manager.ShowInter(static _ => Board.Restart());
}
