/*
 * Sets the game up inside its host: it supplies the modules, opens the board after music, piggy
 * bank listener and banner, and routes granted items to the bank or the shop. MergeBlockConfig
 * holds the tunable numbers, each with a default to fall back on.
 */
namespace MergeBlock;

public sealed class MergeBlockModMenu : Host
{
    public override GameCenterRankingType Game => GameCenterRankingType.MergeBlock;

    protected internal override void Grant(int item, int amount)
    {
        // The bank pays out what it has saved up, so the amount is ignored for it; GetItemReward
        // has no case for this type.
        if (item == ClientData.Item.FindItem(ItemType.PiggyBank).Id) ClientData.GameData.BreakBank();
        else ClientData.Shop.GetItemReward(item, amount);
    }

    protected override ClientConfig LoadConfig() => new MergeBlockConfig();

    protected override IEnumerable<BaseModule> CreateModules()
    {
        var data = new ClientData();
        // ClientData stands before its own modules in the list, after those of the base.
        return [.. base.CreateModules(), data, .. data.Modules];
    }

    protected override AdManager CreateAdManager() => new InterPacing();

    protected override void Open()
    {
        Get<Sound>()!.InitBgMusic();
        EventManager.PiggyBankCoin.Register(static (_, args) => PiggyCoin.Show((int)args[0]!));
        Ads.ShowBanner();
        PlayBoard.Show();
    }
}

/// <summary>The numbers by which the game service can tune this game.</summary>
public sealed class MergeBlockConfig() : ClientConfig("MergeBlockClientConfig")
{
    public static MergeBlockConfig Current => (MergeBlockConfig)Host.Config;

    public override int IntInterval => this["is_time_1"].OptInt(120);

    /// <summary>The seconds of a long absence, and how many of those bring no interstitial.</summary>
    public int SleepTime => this["is_sleep_time"].OptInt(120);
    public int SafeCount => this["is_safe_level"].OptInt(3);

    public RowOdds Odds =>
        new(this["disturb_2"].OptInt(25), this["disturb_3"].OptInt(40), this["disturb_4"].OptInt(25), this["four_relation"].OptInt(40));

    /// <summary>
    /// A null config counts as a failed fetch in the statistics, and is still passed on to the
    /// base.
    /// </summary>
    public override void UpdateServerConfig(JObject? config)
    {
        (config is null ? Stats.Remote_Config_GetFail : Stats.Remote_Config_GetSuccess).Trigger(("time", TimeUtil.Timestamp));
        base.UpdateServerConfig(config);
    }
}
