using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModAd Ad => Find<ModAd>();
}

/// <summary>What the first, second, ... video of a day brings.</summary>
public sealed class AdRaward(SqlReader row)
{
    public List<ItemAmount> RewardList { get; } = row.ItemAmounts("Item{0}_ID", "Item{0}_Amount", 1, 4);
}

/// <summary>Videos that are watched for a reward, and the other advertisements of the casual games.</summary>
public sealed class ModAd : ClientModule
{
    const string Watched = "AdVideo_Watched";

    readonly Dictionary<int, AdRaward> rewardDic = [];

    public NotifyMark NotifyMark { get; } = new();
    [NotASetting] public IAdPlugin AdPlugin { get; private set; } = null!;

    public int TodayWatchedTimes => Client.System.DailyValue[Watched].OptInt(0);
    public int RewardsADay => rewardDic.Count;
    public AdRaward? NowReward => rewardDic.GetValueOrDefault(TodayWatchedTimes + 1);
    public bool CanGetReward => NowReward is not null;
    public bool IsAdVideoReady => AdPlugin.IsAdVideoReady;
    public bool HasAdverts => AdPlugin.HasAdverts;

    public void ChangeNotify(bool notify) => NotifyMark.ChangeNotify(notify);

    /// <summary>Says whether it was watched to its end.</summary>
    public void ShowAdVideo(Action<bool>? onDone) => AdPlugin.ShowAdVideo(onDone);

    public void ShowInterAds(Action<bool>? onDone) => AdPlugin.ShowInterAds(onDone);
    public void ShowBannerAds(Action<bool>? onDone) => AdPlugin.ShowBannerAds(onDone);
    public void HideBannerAds(Action<bool>? onDone) => AdPlugin.HideBannerAds(onDone);

    /// <summary>Claims the day's next reward, and hands over what has come, or null.</summary>
    public void GetReward(Action<List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        if (!CanGetReward) onDone?.Invoke(null);
        else Client.DataPack.Ask("Social", "GetAdVideoReward", null, _ => onDone?.Invoke(rewards), reply =>
        {
            int watched = reply[0].AsInt();
            Client.System.DailyValue[Watched] = watched;
            rewards = rewardDic[watched].RewardList.ConvertAll(static item => new RewardItemInfo(item));
            Client.Bag.ApplyItemAmount(reply[1].GetArray(), rewards);
        });
    }

    /// <summary>Shows advertisements through a plug-in of this kind from now on.</summary>
    public T SetAdPlugin<T>() where T : Component, IAdPlugin, new()
    {
        var plugin = this.Install<T>(AdPlugin);
        AdPlugin = plugin;
        return plugin;
    }

    public override void InitData(DbAccess db) => db.ReadTable("AdVideoReward", "ID", rewardDic, static row => new(row));

    public override void InitInfo(JObject json)
    {
        if (AdPlugin is null) SetAdPlugin<SDKAd>();
        ChangeNotify(IsAdVideoReady); // the device has said so before anybody signed in
    }

    public override void ResetData()
    {
        ChangeNotify(false);
        rewardDic.Clear();
    }
}
