namespace TGame;

/// <summary>The score of a game, and how it compares with the best and the last.</summary>
public sealed class EndBoard : UIBehaviour
{
    public Label scoreText = null!, bestScoreText = null!, nextGoal = null!;
    public Node newRecord = null!;

    /// <summary>The word for a first game, for one that was better than the last, and for any other.</summary>
    public Node great = null!, wonderful = null!, good = null!;

    public static void Show(int score, bool showNewRecord)
    {
        Host.Menu.Overlay<EndBoard>(["UI/BGHall", "UI/EndBoard"], board => board.SetData(score, showNewRecord));
        Host.Ads.ShowBanner();
        int everyNth = (int)Host.Config["ad_probability"].OptFloat(1);
        if (everyNth != 0 && GloablData.StartGameNum % everyNth == 0) Host.Ads.Manager.ShowInter();
    }

    public override void OnBackKey() => OnBackHallClick();

    public void OnBackHallClick() => Host.Ads.Manager.ShowInter(_ =>
    {
        Close();
        GameBoard.BackToHall();
    });

    public void OnRestartClick() => GameBoard.Restart();

    public void OnShareClick() => HallBoard.Share();

    void SetData(int score, bool showNewRecord)
    {
        int last = Host.Save[Defines.LAST_SCORE].OptInt(0);
        Host.Save[Defines.LAST_SCORE] = score;
        scoreText.Text = $"{score}";
        bestScoreText.Text = $"最佳成绩:{Defines.BestScore}";
        newRecord.Active = showNewRecord;
        nextGoal.Text = NextGoal.TextFor(score, Defines.BestScore, static points => $"{points}");
        (last == 0 ? great : score > last ? wonderful : good).Active = true;
    }
}
