namespace Shell;

/// <summary>Paces interstitials: none in a player's first time, then one for each stretch of play, and one after a long absence.</summary>
public class AdManager
{
    const string SafeTimeKey = "SafeTime";

    long? pauseTimeStamp;

    /// <summary>The seconds of play since the last interstitial.</summary>
    public float intervalTimer { get; protected set; }

    /// <summary>How many seconds of absence bring an interstitial.</summary>
    protected virtual int LongPause => Host.Config.IntInterval;

    static bool MayShowInter => Host.Ads is { HasAdverts: true, IsRemoveAds: false };

    public bool InSafe() => Host.Save[SafeTimeKey].OptFloat(0) < Host.Config.SafeTime;

    public virtual bool CanShowInter() => MayShowInter && !InSafe() && intervalTimer > Host.Config.IntInterval;

    /// <summary>Shows one if it is due, and tells whether it was. It never waits for the advert.</summary>
    public virtual void ShowInter(Action<bool>? onDone = null)
    {
        bool isDue = CanShowInter();
        if (isDue) Show();
        onDone?.Invoke(isDue);
    }

    /// <summary>Counts seconds of play.</summary>
    public void Pass(float seconds)
    {
        if (InSafe()) Host.Save[SafeTimeKey] = Host.Save[SafeTimeKey].OptFloat(0) + seconds;
        else if (!Host.Ads.IsVideoRunning) intervalTimer += seconds;
    }

    public void OnAppPause(bool isPaused, long now)
    {
        Log.Info($"Application Pause {isPaused}");
        if (!isPaused && now - pauseTimeStamp >= LongPause && !Host.Ads.IsVideoRunning && MayShowInter) OnLongPause();
        pauseTimeStamp = isPaused ? now : null;
    }

    protected virtual void OnLongPause() => Show();

    protected void Show()
    {
        intervalTimer = 0;
        Host.Ads.ShowInter();
    }
}
