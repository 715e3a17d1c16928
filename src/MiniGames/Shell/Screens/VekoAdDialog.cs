/*
 * Shows an advert and reports, as it closes, whether its reward was earned. Show hands over the
 * data before OnUIShow fills the page from it, and btnBack is switched on three seconds later. A
 * granted reward closes the page without waiting for that.
 */
using OrvPlugin.QR;

namespace Shell;

/// <summary>A house advert with the code of its address. It can be closed only after a moment.</summary>
public sealed class VekoAdDialog : UIBehaviour
{
    const float CloseAfter = 3;

    public Picture img = null!, QRCode = null!;
    public Node btnBack = null!, goInstall = null!, goView = null!;

    VekoAdInfo info = null!;
    Action<bool>? onReward;

    public static void Show(VekoAdInfo info, Action<bool>? onReward) =>
        Host.Menu.Overlay<VekoAdDialog>(["UI/AlphaBGBlock", "UI/VekoAdDialog"], page =>
        {
            page.info = info;
            page.onReward = onReward;
        });

    public override void OnUIShow()
    {
        info.ShowPicture(img);
        QRCode.Image = QRGenerator.EncodeString(info.ADUrl);
        goInstall.Active = info.ADType == VekoAdType.Install;
        goView.Active = info.ADType == VekoAdType.View;
        AfterReal(CloseAfter, () => btnBack.Active = true);
    }

    public override void OnBackKey()
    {
        // The key obeys the same wait as the button: while that is inactive, the press does
        // nothing.
        if (btnBack.Active) Close();
    }

    public override void OnUIClose()
    {
        Host.Ads.CloseVekoAd();
        // Told at closing, not at the grant, so a player who leaves without the reward is reported
        // too, with false.
        onReward?.Invoke(info.IsRewarded);
    }

    public void GetReward()
    {
        if (info.IsRewarded)
        {
            CommonTip.Show("奖励已经领取过啦");
            return;
        }
        WaitTip.Show();
        info.GetReward(isGranted =>
        {
            WaitTip.Hide();
            // The answer may come after the page has gone; then only the wait sign is taken away.
            if (isGranted && !IsDestroyed) CloseByItself();
        });
    }
}
