/*
 * Holds the dialogs for settings, pausing, rating and records, each laid over the screen by its
 * own static Show. The settings lead on to the tutorial and the rating. The pause dialog acts on
 * the running game through GameBoard.Ins, so its restart and exit need one. The records are read
 * from the save whenever their dialog is shown.
 */
namespace TGame;

public sealed class SettingBoard : UIBehaviour
{
    public Node goContact = null!;
    public Label VersionText = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/TSettingBoard");

    public override void OnUIShow() => (VersionText.Text, goContact.Active) = ($"v{Host.Config.Version}", Host.Config.SupportFeedback);

    public void OnInstructionClick()
    {
        Close();
        Tutorial.Show();
    }

    public void OnRateClick() => CommentDialog.Show();

    public void OnContactClick() => VKPassUI.Show(Host.Config.VekoAppID, null, VKPassUIType.About, static page => page.HideFeedBackBtn());
}

public sealed class PauseBoard : UIBehaviour
{
    public static void Show()
    {
        Host.Menu.Overlay("UI/AlphaBGBlock", "UI/PauseBoard");
        Host.Ads.ShowBanner();
    }

    /// <summary>
    /// Tells the confirmation whether any points are at stake; the restart itself is handed over as
    /// a callback.
    /// </summary>
    public void OnRestartClick() => ConfirmDialog.BeforeGameEnds(GameBoard.Ins!.grid.Rules.Score > 0, GameBoard.Restart);

    /// <summary>Leaves the game as it stands, to go on with it later.</summary>
    public void OnBackHallClick() => GameBoard.BackToHall();

    public void OnExitClick() => ConfirmDialog.BeforeGameEnds(GameBoard.Ins!.grid.Rules.Score > 0, () =>
    {
        // Runs when the confirmation calls back, and closes the pause dialog before the game ends.
        Close();
        GameBoard.Ins!.EndGame();
    });
}

/// <summary>Asks for stars. There is no store to take a good rating to, so the player is thanked.</summary>
public sealed class CommentDialog : UIBehaviour
{
    const int FewStars = 3;

    public StarGroup StarGroup = null!;
    public Button activeButton = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/CommentDialog");

    /// <summary>
    /// The button works from one star up.
    /// </summary>
    public void OnStars(int value) => activeButton.Usable = value > 0;

    public void OnRateUsClick()
    {
        // Four stars or more earn the thanks; three or fewer just close the dialog.
        if (StarGroup.Value > FewStars) CommonTip.Show("RATE_THANKS".ToLocalized());
        Close();
    }
}

public sealed class AchievementDialog : UIBehaviour
{
    public Label BestScoreText = null!;
    public Cell maxMergeNumCell = null!, maxComboNumCell = null!, unbelievableNumCell = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/TAchievementDialog");

    public override void OnUIShow()
    {
        BestScoreText.Write(Defines.BestScore);
        // Setting Value also colours the tile; an unsaved record gives 0.
        maxMergeNumCell.Value = Host.Save[Defines.MAX_MERGE_NUM].OptInt(0);
        maxComboNumCell.Value = Host.Save[Defines.MAX_COMBO_NUM].OptInt(0);
        unbelievableNumCell.Value = Host.Save[Defines.UNBELIEVABLE_NUM].OptInt(0);
    }

    public override void OnUIClose() => Host.Ads.ShowBanner();
}
