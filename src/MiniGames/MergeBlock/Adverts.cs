namespace MergeBlock;

/// <summary>Rewarded videos, with what is counted of them.</summary>
public static class Video
{
    /// <summary>Shows one, and calls back only when it was watched to its end. The pairs go with both reports.</summary>
    public static void Show(StatEvent? click, StatEvent? finish, Action onWatched, params (string Name, object? Value)[] pairs)
    {
        if (Host.Ads.IsVideoReady)
        {
            Stats.Ad_Reward_Any_Click.Trigger(Stats.Scene);
            click?.Trigger(pairs);
        }
        Host.Ads.ShowVideo(isWatched =>
        {
            if (!isWatched) return;
            Stats.Ad_Reward_Any_Finish.Trigger(Stats.Scene);
            finish?.Trigger(pairs);
            onWatched();
        });
    }
}

/// <summary>Interstitials as in the other games, but a player's first long absences are free and the later ones are announced.</summary>
public sealed class InterPacing : AdManager
{
    const string SkipAdTimes = nameof(SkipAdTimes);
    const float Announcement = 1.2f;

    protected override int LongPause => MergeBlockConfig.Current.SleepTime;

    public override void ShowInter(Action<bool>? onDone = null)
    {
        if (CanShowInter()) Stats.Ad_Is_Play.Trigger(Stats.Scene);
        base.ShowInter(onDone);
    }

    protected override void OnLongPause()
    {
        intervalTimer = 0;
        int skipped = Host.Save[SkipAdTimes].OptInt(0);
        if (skipped < MergeBlockConfig.Current.SafeCount) Host.Save[SkipAdTimes] = skipped + 1;
        else LoadingDialog.Show(Show, Announcement);
    }
}
