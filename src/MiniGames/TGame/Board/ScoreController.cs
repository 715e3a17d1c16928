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

    /// <summary>Keeps a new best score. What the last count adds to it is kept ahead, and shown by <see cref="ShowBestScore"/>.</summary>
    public void UpdateBestScore(int score)
    {
        if (score <= Defines.BestScore) return;
        BestScoreText.Write(Math.Max(Defines.BestScore, Gird.Rules.Score));
        Host.Save[Defines.BEST_SCORE] = score;
        newRecord = true;
        Client.GameCenter.TGameRecordRank(score);
    }

    public void ShowBestScore() => BestScoreText.Write(Defines.BestScore);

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
        ShowBestScore();
        Gird.afterSingleMerge += (_, _) => Refresh();
    }
}
