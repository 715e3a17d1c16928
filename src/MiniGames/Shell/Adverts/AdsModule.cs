namespace Shell;

/// <summary>Banners, interstitials and rewarded videos, which the main game shows.</summary>
public sealed partial class AdsModule(AdManager manager) : BaseModule
{
    /// <summary>A rewarded video was watched to its end, and has brought what it brings.</summary>
    public static readonly ClientEvent VideoWatched = new();

    /// <summary>Says when an interstitial is due.</summary>
    public AdManager Manager => manager;

    /// <summary>Whether the player has bought banners and interstitials off; the game sets it.</summary>
    public bool IsRemoveAds { get; set; }

    /// <summary>Whether this device shows banners and interstitials. Where it doesn't, nothing speaks of them or sells them off.</summary>
    public bool HasAdverts => Client.Ad.HasAdverts;

    /// <summary>Whether a rewarded video is under way. What counts down in a game has to stand still meanwhile.</summary>
    public bool IsVideoRunning { get; private set; }

    /// <summary>On a television without videos, a house advert stands in for one.</summary>
    public bool IsVideoReady => !IsVideoRunning && (Client.Ad.IsAdVideoReady || IsVekoAdReady);

    /// <summary>
    /// Shows a video, with the game's music held, and tells whether it was watched to its end. Without one, a toast says so.
    /// </summary>
    public void ShowVideo(Action<bool> onFinish, string notReady = "广告未就绪 ")
    {
        if (!IsVideoReady)
        {
            CommonTip.Show(notReady);
            onFinish(false);
            return;
        }
        IsVideoRunning = true;
        AudioManager.Ins!.VideoPlayStart();
        if (Client.Ad.IsAdVideoReady) Client.Ad.ShowAdVideo(Finish);
        else ShowVekoAd(Finish);

        void Finish(bool isWatched)
        {
            if (IsOver) return;
            IsVideoRunning = false;
            AudioManager.Ins!.VideoPlayCancel();
            onFinish(isWatched);
            if (isWatched) VideoWatched.Trigger();
        }
    }

    public void ShowBanner()
    {
        if (HasAdverts && !IsRemoveAds) Client.Ad.ShowBannerAds(null);
    }

    public void HideBanner() => Client.Ad.HideBannerAds(null);

    /// <summary>Shows an interstitial whether it is due or not.</summary>
    public void ShowInter(Action<bool>? onFinish = null)
    {
        if (!HasAdverts || IsRemoveAds) onFinish?.Invoke(false);
        else Client.Ad.ShowInterAds(onFinish);
    }

    public override void Update() => manager.Pass(Host.Ins!.Time.Delta);

    public override void OnAppPause(bool isPaused) => manager.OnAppPause(isPaused, TimeUtil.Timestamp);

    protected override void Destroy() => HideBanner();
}
