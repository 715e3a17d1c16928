/*
 * Leads the player from an entry through a video to its reward. VideoAdName opens WatchFilmDialog,
 * whose Watch closes it, plays the video and claims the reward only if that was watched to its
 * end. ShowGoods then opens the dialog again if the day has another reward, and shows the goods
 * after it.
 */
namespace GameUI;

/// <summary>What the next video brings, and the button that plays it.</summary>
public sealed class WatchFilmDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_WatchFilm, [BackGround, "UI/Dialog/WatchFilm/WatchFilmDialog"]);

    public RewardListItem[] rewards = [];
    public Node goOffer = null!, goEmpty = null!;
    public Label labTimes = null!;

    public static void Show() => UI.Dialog.ShowUI<WatchFilmDialog>(ThisInfo);

    public override void SetData()
    {
        var ads = Client.Ad;
        goOffer.Active = ads.CanGetReward;
        goEmpty.Active = !ads.CanGetReward;
        // NowReward is null once the day's rewards are used up: with 5 of them and 5 watched, it
        // looks for a sixth.
        rewards.ShowEach(ads.NowReward?.RewardList ?? [], static (slot, reward) => slot.OnSetItemData(0, reward));
        labTimes.Text = $"今日已看 {ads.TodayWatchedTimes}/{ads.RewardsADay}";
    }

    public override void Renew() => SetData();

    public void ShowRule() => WatchFilmRuleDialog.Show();

    public void Watch()
    {
        CloseScreen();
        Client.Ad.ShowAdVideo(static isWatched =>
        {
            if (isWatched) Client.Ad.GetReward(ShowGoods);
        });
    }

    // Behind them lies the offer of the next one.
    static void ShowGoods(List<RewardItemInfo>? rewards)
    {
        // Null means that no goods came, as when the request fails.
        if (rewards is null) return;
        // The claim has already updated the day's count, so this asks about the next video.
        if (Client.Ad.CanGetReward) Show();
        GetItemDialog.Show("获得物品", rewards);
    }
}

public sealed class WatchFilmRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_WatchFilmRule, [BackGround, "UI/Dialog/WatchFilm/WatchFilmRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<WatchFilmRuleDialog>(ThisInfo);
}

/// <summary>The way to the videos, while one is ready and brings something.</summary>
public sealed class VideoAdName : MainEntry
{
    public override bool IsShow => Client.Ad is { IsAdVideoReady: true, CanGetReward: true };
    protected override NotifyMark Notify => Client.Ad.NotifyMark;

    public override SystemFunc? GetSystemFunc() => null;

    public override void Show()
    {
        // The video may have gone since the entry was shown, so readiness is asked again.
        if (Client.Ad.IsAdVideoReady) WatchFilmDialog.Show();
        else TextTip.Show("视频加载失败，请稍后再试");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowAs("看灯有礼", "icons/feature/film");
    }
}
