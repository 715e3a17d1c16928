/*
 * Presents the outcome of the game that is still on the board. OnUIShow fills in all but the
 * score, which starts at zero; after a short wait Roll counts it up to a sound, and only when the
 * count is done do the button and the seal get their state. The back key leads to the home screen
 * like the hall button.
 */
namespace ShootMerge;

/// <summary>Rolls the score of an ended game up, and then offers what can come next.</summary>
public sealed class ResultDialog : BoardDialog
{
    const float RollAfter = 0.3f;

    public NumberChangeAni score = null!;
    public Label bestScore = null!, gemFree = null!, nextGoal = null!;
    public BlockItem highest = null!;
    public Node button = null!, rate = null!;

    /// <summary>The seal that a game gets when none was better.</summary>
    public Node record = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ResultDialog");

    public override void OnUIShow()
    {
        score.Format = Tool.DoubleToString;
        score.SetStartNumber(0);
        highest.Init(Board.Map.MaxNumber);
        // BestScore follows the current mode, so a challenge game is measured against challenge
        // games.
        bestScore.Text = Tool.DoubleToString(ModMenu.Progress.BestScore);
        nextGoal.Text = NextGoal.TextFor(Board.Map.Score, ModMenu.Progress.BestScore, Tool.DoubleToString);
        gemFree.Text = $"星钻 +{ModMenu.Bag.SpecialValue(SpecialKey.WatchAdReward)}";
        rate.Active = !ModMenu.Progress.Judged;
        After(RollAfter, Roll);
    }

    /// <summary>
    /// The page can close in the middle of the roll, before the callback there stops the sound.
    /// </summary>
    public override void OnUIClose() => AudioManager.Ins!.VoicePlayer.Stop();

    public override void OnBackKey() => OnClickHall();

    public void OnClickRestart()
    {
        Board.Restart();
        Host.Ads.Manager.ShowInter();
    }

    public void OnClickHall() => MainBoard.Show();

    public void OnClickFreeGem() => VideoOffer.ForFreeGems("Result", "Game", "ResultDialog");

    public void OnClickRate() => RateUsDialog.Show(_ =>
    {
        ModMenu.Progress.Judged = true;
        rate.Active = false;
    });

    void Roll()
    {
        var counting = AudioManager.Ins!.VoicePlayer;
        counting.Play("shootmerge/counting");
        score.SetEndNumber(Board.Map.Score, () =>
        {
            counting.Stop();
            button.Active = true;
            // Equalling the best is enough, as the best may already include this very score. Zero
            // is ruled out, since it would equal a best score that was never set.
            record.Active = Board.Map.Score > 0 && Board.Map.Score >= ModMenu.Progress.BestScore;
        });
    }
}
