/*
 * Stands between a lost game and its result. Paying gems or watching a video closes the page and
 * revives the board, while the back key ends the game for good and opens the result.
 */
namespace ShootMerge;

/// <summary>Offers to go on with a lost game, for gems or for a video.</summary>
public sealed class ReviveDialog : BoardDialog
{
    public Label cost = null!, score = null!;
    public BlockItem highest = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/ReviveDialog");

    public override void OnUIShow()
    {
        cost.Write(Board.Map.ReviveGem);
        score.Text = Tool.DoubleToString(Board.Map.Score);
        highest.Init(Board.Map.MaxNumber);
        Board.ReportTime(Stats.Level_Failed, Stats.Challenge_Failed);
    }

    public override void OnBackKey()
    {
        Close();
        Board.GameOver();
        ResultDialog.Show();
    }

    public void OnClickRevive()
    {
        // CostGem takes nothing when it returns false, and this page isn't closed, so the offer
        // still stands after a visit to the shop.
        if (!ModMenu.Bag.CostGem(Board.Map.ReviveGem))
        {
            ShopDialog.Show();
            return;
        }
        AudioManager.Play("ui/coin");
        Revive();
    }

    public void OnClickADRevive() => Host.Ads.ShowVideo(isWatched =>
    {
        if (isWatched) Revive();
    });

    void Revive()
    {
        Close();
        Board.Revive();
    }
}
