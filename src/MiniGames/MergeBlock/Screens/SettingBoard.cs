namespace MergeBlock;

/// <summary>The pause: sound switches, and the ways out of the present game.</summary>
public sealed class SettingBoard : UIBehaviour
{
    public Node giveUp = null!, vip = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/SettingBoard");

    public override void OnUIShow()
    {
        Sound.PauseBGMusic();
        (giveUp.Active, vip.Active) = (ClientData.Game.IsUnderWay, !ClientData.Purchase.IsVip);
        this.Hear(EventManager.VipGoodRefresh, () => vip.Active = !ClientData.Purchase.IsVip);
    }

    public override void OnUIClose() => Sound.PlayBgMusic();

    public void OnClickVip() => VIPDialog.Show();
    public void OnClickRestart() => ConfirmDialog.BeforeGameEnds(ClientData.Game.IsUnderWay, PlayBoard.Ins!.Restart);
    public void ShowTutorial() => ConfirmDialog.BeforeGameEnds(ClientData.Game.IsUnderWay, PlayBoard.Ins!.ShowTutorial);
    public void GiveUp() => PlayBoard.Ins!.GiveUp();

    public void BackMenu()
    {
        Sound.Play(MusicEnum.LayerChange);
        Close();
        MainBoard.Show();
    }
}
