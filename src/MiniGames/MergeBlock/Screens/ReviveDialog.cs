/*
 * Puts the choice to the player and hands the answer to the play board: each of the three ways on
 * ends in its Revive, the back key in its GiveUp. Showing and resuming run the same refresh, so a
 * membership gained on another page changes the buttons here. The board must exist before this is
 * shown.
 */
namespace MergeBlock;

/// <summary>Offers room on a full board: for coins, for a video, or to a member for nothing.</summary>
public sealed class ReviveDialog : UIBehaviour
{
    public Node unFree = null!, free = null!;
    public Label price = null!, left = null!;

    static int costCoin => ClientData.GameData.specialValues["ReviveCoins"];

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/MReviveDialog");

    public override void OnUIShow()
    {
        unFree.Active = !ClientData.Purchase.IsVip;
        free.Active = ClientData.Purchase.IsVip;
        price.Text = "REVIVE_FOR".ToLocalized(costCoin);
        left.Text = "REVIVES_LEFT".ToLocalized(GameManager.MaxReviveCount - PlayBoard.Ins!.Game.ReviveCount);
    }

    public override void OnUIResume(bool fromCover) => OnUIShow();

    public override void OnBackKey() => Host.Ads.Manager.ShowInter(static _ => PlayBoard.Ins!.GiveUp());

    public void OnClickVip() => PlayBoard.Ins!.Revive();

    public void OnGetClick()
    {
        // CostCoin tells whether the price was paid, and only then does the game go on.
        if (ClientData.GameData.CostCoin(costCoin)) PlayBoard.Ins!.Revive();
        else ShopDialog.Show();
    }

    public void OnAdClick() => Video.Show(Stats.Ad_Reward_Relive_Click, Stats.Ad_Reward_Relive_Finish, PlayBoard.Ins!.Revive);
}
