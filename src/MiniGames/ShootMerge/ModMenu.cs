namespace ShootMerge;

/// <summary>The host of shoot-merge.</summary>
public sealed class ModMenu : Host
{
    const float BannerAfter = 5;

    public static ItemModule Item => Find<ItemModule>();
    public static BagModule Bag => Find<BagModule>();
    public static GameModule Progress => Find<GameModule>();
    public static SignModule Sign => Find<SignModule>();
    public static TaskModule Tasks => Find<TaskModule>();
    public static SpinModule Spin => Find<SpinModule>();
    public static new ShootMergeConfig Config => (ShootMergeConfig)Host.Config;

    public override GameCenterRankingType Game => GameCenterRankingType.ShootMerge;

    protected internal override void Grant(int item, int amount)
    {
        Bag.Add(Item[item].ItemType, amount);
        BagModule.EventOnRefreshGem.Trigger(); // what was paid before a break comes without a pop-up
    }

    protected override ClientConfig LoadConfig() => new ShootMergeConfig();

    protected override AdManager CreateAdManager() => new VeiledAdManager();

    protected override IEnumerable<BaseModule> CreateModules() =>
    [
        .. base.CreateModules(), new ItemModule(), new BagModule(), new GameModule(), new SignModule(), new TaskModule(), new SpinModule(),
    ];

    protected override void Open()
    {
        GameBoard.PlayNormal();
        After(BannerAfter, Ads.ShowBanner);
    }
}

public sealed class ShootMergeConfig() : ClientConfig("ClientConfigShootMerge")
{
    /// <summary>How often the wheel may be stopped in a day; -1 for no limit.</summary>
    public int SpinWatchAdTimes => this["wheel_reward_limit"].OptInt(-1);

    /// <summary>The seconds for which gems wait beside the board before they drop into the piggy bank.</summary>
    public int PiggyTime => this["is_piggy_time"].OptInt(30);

    public override int SafeTime => this["is_safe_time"].OptInt(base.SafeTime);
    public override int IntInterval => this["is_time"].OptInt(base.IntInterval);

    public override void UpdateServerConfig(JObject? config)
    {
        (config is null ? Stats.Remote_Config_GetFail : Stats.Remote_Config_GetSuccess).Trigger(("time", TimeUtil.Timestamp));
        base.UpdateServerConfig(config);
    }
}
