namespace TGame;

public sealed class PauseBoard : UIBehaviour
{
    public static void Show()
    {
        Host.Menu.Overlay("UI/AlphaBGBlock", "UI/PauseBoard");
        Host.Ads.ShowBanner();
    }

    public void OnRestartClick() => ConfirmDialog.BeforeGameEnds(GameBoard.Ins!.grid.Rules.Score > 0, GameBoard.Restart);

    /// <summary>Leaves the game as it stands, to go on with it later.</summary>
    public void OnBackHallClick() => GameBoard.BackToHall();

    public void OnExitClick() => ConfirmDialog.BeforeGameEnds(GameBoard.Ins!.grid.Rules.Score > 0, () =>
    {
        Close();
        GameBoard.Ins!.EndGame();
    });
}
