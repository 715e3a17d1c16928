namespace Shell;

/// <summary>Banners, interstitials and rewarded videos, which the main game shows.</summary>
public sealed partial class AdsModule(AdManager manager) : BaseModule
{
    const string Watched = "VideosWatched", WatchedDay = "VideosWatchedDay";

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
    public bool IsVideoReady => !IsVideoRunning && VideosLeft > 0 && (Client.Ad.IsAdVideoReady || IsVekoAdReady);

    /// <summary>How many more this game rewards today. They help with scores that are ranked, and patience must not buy a place.</summary>
    public int VideosLeft => Math.Max(Host.Config.VideosADay - WatchedToday, 0);

    static int WatchedToday
    {
        get => TimeUtil.IsOver(Host.Save[WatchedDay].OptLong(0)) ? 0 : Host.Save[Watched].OptInt(0);
        set
        {
            Host.Save[WatchedDay] = TimeUtil.TodayStamp;
            Host.Save[Watched] = value;
        }
    }

    /// <summary>Whether the player can watch one more today. If not, a toast says so.</summary>
    public bool CheckVideosLeft()
    {
        if (VideosLeft == 0) CommonTip.Show("今天的视频都看完了，明天再来");
        return VideosLeft > 0;
    }

    /// <summary>
    /// Shows a video, with the game's music held, and tells whether it was watched to its end. Without one, a toast says so.
    /// </summary>
    public void ShowVideo(Action<bool> onFinish, string notReady = "广告未就绪 ")
    {
        if (!IsVideoReady)
        {
            if (CheckVideosLeft()) CommonTip.Show(notReady);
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
            if (isWatched) WatchedToday++;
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
