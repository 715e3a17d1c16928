namespace ShootMerge;

/// <summary>Puts up a short veil before each interstitial, and answers when that has gone.</summary>
public sealed class VeiledAdManager : AdManager
{
    const float VeilSeconds = 0.8f;

    public override void ShowInter(Action<bool>? onDone = null)
    {
        if (CanShowInter()) ShowBehindVeil(onDone);
        else onDone?.Invoke(false);
    }

    protected override void OnLongPause() => ShowBehindVeil(null);

    void ShowBehindVeil(Action<bool>? onDone) => LoadingDialog.Show(() =>
    {
        Show();
        onDone?.Invoke(true);
    }, VeilSeconds);
}

/// <summary>An empty place, a touch of which brings the interstitial that is due.</summary>
public sealed class AdEmptyButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => Host.Ads.Manager.ShowInter();
}

/// <summary>A place that gives something for a video. Some have events of their own, whose names begin with <c>Event</c>.</summary>
public sealed record VideoOffer(string Scenes, string Local, string? Event = null, string? EventLocal = null)
{
    /// <summary>For the one event whose click is spelt apart from its finish.</summary>
    public string? ClickEvent { get; init; }

    /// <summary>Shows the video and reports it.</summary>
    public void Watch(Action onWatched)
    {
        Report("Click", ClickEvent ?? Event);
        Host.Ads.ShowVideo(isWatched =>
        {
            if (!isWatched) return;
            Report("Finish", Event);
            onWatched();
        });
    }

    /// <summary>The free gems of the home screen, the shop and the result.</summary>
    public static void ForFreeGems(string scenes, string local, string eventLocal) =>
        new VideoOffer(scenes, local, "Free_100Diamonds", eventLocal).Watch(static () =>
            GemTip.Give(ModMenu.Bag.SpecialValue(SpecialKey.WatchAdReward)));

    void Report(string moment, string? own)
    {
        new StatEvent($"Ad_Reward_Any_{moment}").Trigger(("scenes", Scenes), ("local", Local));
        if (own is not null) new StatEvent($"Ad_Reward_{own}_{moment}").Trigger(("local", EventLocal));
    }
}
