/*
 * Fills the hall from the save and leads from its buttons to the game, the dialogs and native
 * pages. Refresh runs both when the page opens and when it comes back into view, because a game
 * played in between changes the save that it reads.
 */
namespace TGame;

/// <summary>The game's first page: the highest tile, the best score, and the ways to everything else.</summary>
public sealed class HallBoard : UIBehaviour
{
    public Cell cell = null!;
    public Label bestScoreText = null!;
    public Node bubble = null!, goStart = null!, goContinue = null!;

    public static void Show()
    {
        Host.Menu.Cover("UI/BGHall", "UI/HallBoard");
        Host.Ads.ShowBanner();
    }

    public static void Share()
    {
        Host.Native.Share("SHARE_TEXT".ToLocalized(), Host.Config.ShareURL);
        Stats.Share.Trigger();
    }

    public override void OnUIShow() => Refresh();
    public override void OnUIResume(bool fromCover) => Refresh();
    public override void OnBackKey() => Host.OnReturnClick();

    /// <summary>
    /// Without a kept game the score is null, and null &gt; 0 is false, so that case counts like a
    /// score of 0: nothing would be lost.
    /// </summary>
    public void onStartGameClick() => ConfirmDialog.BeforeGameEnds(GameBoard.Unfinished?["score"].OptInt(0) > 0, GameBoard.Show);
    public void OnContinueClick() => GameBoard.Show(GameBoard.Unfinished);
    public void OnSettingClick() => SettingBoard.Show();
    public void OnCommentClick() => Host.Native.OpenNativeView(Host.Config.FeedbackURL);
    public void OnShareClick() => Share();

    public void OnShowAchievementClick()
    {
        Host.Save[Defines.IS_CLICK_BUBBLE] = true;
        bubble.Active = false;
        Stats.Achievements.Trigger();
        AchievementDialog.Show();
    }

    public void OnLeaderBoardClick()
    {
        Stats.Leaderboard.Trigger();
        LeaderboardDialog.Show();
    }

    void Refresh()
    {
        cell.Value = Host.Save[Defines.MAX_MERGE_NUM].OptInt(0);
        bestScoreText.Write(Defines.BestScore);
        bubble.Active = !Host.Save[Defines.IS_CLICK_BUBBLE].OptBool(false);
        // GameBoard.EndGame puts a text in place of the record, which Unfinished gives as null, so
        // a finished game shows the start button.
        goContinue.Active = GameBoard.Unfinished is not null;
        goStart.Active = !goContinue.Active;
    }
}
