namespace Shell;

// House adverts, which only the television edition has.
public sealed partial class AdsModule
{
    VekoAds? VekoAds;

    public VekoAdInfo? VekoAdInfo => VekoAds?.AdInfo;

    public bool IsVekoAdReady => VekoAds is { IsShow: true };

    public override void Ready()
    {
        if (!Host.Config.TVMode) return;
        VekoAds = new(Host.Config);
        VekoAds.GetAd(null);
    }

    /// <summary>Shows an advert that hasn't been rewarded yet, and tells once whether the player has taken its reward.</summary>
    public void ShowVekoAd(Action<bool> onReward)
    {
        if (VekoAds is null) onReward(false);
        else if (VekoAdInfo is { IsRewarded: false } held) VekoAdDialog.Show(held, onReward);
        else
        {
            WaitTip.Show();
            VekoAds.GetAd(error =>
            {
                if (IsOver) return;
                WaitTip.Hide();
                if (error is null) VekoAdDialog.Show(VekoAdInfo!, onReward);
                else
                {
                    CommonTip.Show(Label.Escape(error));
                    onReward(false);
                }
            });
        }
    }

    /// <summary>Fetches the next one ahead.</summary>
    public void CloseVekoAd() => VekoAds?.GetAd(null);
}
