namespace TGame;

/// <summary>Shows the score, and keeps and reports the best one.</summary>
public sealed class ScoreController : Component
{
    const float CountingUp = 0.3f;

    public Gird Gird = null!;
    public Label ScoreText = null!, BestScoreText = null!;

    Tween? scoreTween;
    int animScore;

    /// <summary>Whether this game has passed the best score.</summary>
    [NotASetting] public bool newRecord { get; private set; }

    /// <summary>Counts up to the score of the rules.</summary>
    public void Refresh()
    {
        scoreTween?.Kill();
        int from = animScore, to = Gird.Rules.Score;
        scoreTween = Tween.Number(this, 0, 1, CountingUp, part =>
            ScoreText.Write(animScore = from + (int)Math.Round((to - from) * (double)part)));
    }

    public void UpdateBestScore(int score)
    {
        if (score <= Defines.BestScore) return;
        Host.Save[Defines.BEST_SCORE] = score;
        newRecord = true;
        BestScoreText.Write(score);
        Client.GameCenter.TGameRecordRank(score);
    }

    /// <summary>Sends a best score again that never reached the server.</summary>
    public static void ReportMissing()
    {
        if (Defines.BestScore > Client.GameCenter.TGameHighestScore) Client.GameCenter.TGameRecordRank(Defines.BestScore);
    }

    /// <summary>The same as <see cref="UpdateBestScore"/> at the end of a game, when what is missing is sent as well.</summary>
    public void ReportAtEnd(int score)
    {
        if (score > Defines.BestScore) UpdateBestScore(score);
        else ReportMissing();
    }

    protected override void OnCreate()
    {
        BestScoreText.Write(Defines.BestScore);
        Gird.afterSingleMerge += (_, _) => Refresh();
    }
}
