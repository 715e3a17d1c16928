/*
 * Shows how a game ended and offers the ways on. Show fills the page from the game and the stored
 * bests; its buttons lead to a new game, the main board or out. PlayBoard.GiveUp opens it after
 * the game has been counted and forgotten.
 */
namespace MergeBlock;

/// <summary>The result of a game.</summary>
public sealed class GameOverDialog : UIBehaviour
{
    const int RatedAfter = 3;

    public RunningNumber score = null!;
    public Label bestScore = null!, normalMergeNum = null!, nextGoal = null!;
    public Node normal = null!, record = null!, rate = null!;
    public BlockItem BlockNormal = null!, highest = null!;

    public static void Show(GameManager game, bool isNewBest) =>
        Host.Menu.Overlay<GameOverDialog>(["UI/AlphaBGBlock", "UI/SettlementDialog"], page =>
        {
            page.SetData(game);
            page.record.Active = isNewBest;
        });

    public override void OnBackKey() => OnMenuClick();

    /// <summary>
    /// Restart closes what lies over the board, so this page needn't close itself.
    /// </summary>
    public void OnRestartClick() => PlayBoard.Ins!.Restart();

    public void OnMenuClick()
    {
        Close();
        MainBoard.Show();
    }

    public void GoHome() => MainBoard.GoHome();

    public void OnRateClick() => RateUsDialog.Show(isGood =>
    {
        ClientData.Game.Judged = true;
        rate.Active = false;
        (isGood ? Stats.Rate_Game_Good : Stats.Rate_Game_Bad).Trigger();
    }, offered: 0);

    void SetData(GameManager game)
    {
        score.Show(0);
        score.Show(game.GameScore, true);
        bestScore.Write(ClientData.Game.BestScore);
        nextGoal.Text = NextGoal.TextFor(game.GameScore, ClientData.Game.BestScore, static points => $"{points}");
        normal.Active = game.Mode == GameMode.Normal;
        normalMergeNum.Text = $"x{game.Count26}";
        BlockNormal.Init(game.MaxCount);
        highest.Init(game.Count26 > 0 ? game.MaxCount : game.MaxNumber);
        // The game just ended is already counted, so with two finished earlier this one makes
        // three and asks. Either answer sets Judged and ends the asking.
        rate.Active = ClientData.Game.FinishedGames >= RatedAfter && !ClientData.Game.Judged;
    }
}
