/*
 * Silences the music while it is open and offers the ways out of the game. Restarting and giving
 * up pass through ConfirmDialog, which is told whether a game is under way and gets the action to
 * run. Going back to the main board asks nothing.
 */
namespace MergeBlock;

/// <summary>The pause: sound switches, and the ways out of the present game.</summary>
public sealed class SettingBoard : UIBehaviour
{
    public Node giveUp = null!, vip = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/SettingBoard");

    public override void OnUIShow()
    {
        Sound.PauseBGMusic();
        giveUp.Active = PlayBoard.Ins!.IsUnderWay;
        vip.Active = !ClientData.Purchase.IsVip;
        // Membership can be bought on the page that OnClickVip opens, so the button follows the
        // event as well.
        this.Hear(EventManager.VipGoodRefresh, () => vip.Active = !ClientData.Purchase.IsVip);
    }

    public override void OnUIClose() => Sound.PlayBgMusic();

    public void OnClickVip() => VIPDialog.Show();
    public void OnClickRestart() => ConfirmDialog.BeforeGameEnds(PlayBoard.Ins!.IsUnderWay, PlayBoard.Ins!.Restart);

    /// <summary>The game goes on after it.</summary>
    public void ShowTutorial() => PlayBoard.Ins!.ShowTutorial();

    public void GiveUp() => ConfirmDialog.BeforeGameEnds(PlayBoard.Ins!.IsUnderWay, PlayBoard.Ins.GiveUp);

    public void BackMenu()
    {
        Sound.Play(MusicEnum.LayerChange);
        Close();
        MainBoard.Show();
    }
}
