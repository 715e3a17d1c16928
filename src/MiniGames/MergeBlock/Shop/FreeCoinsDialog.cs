namespace MergeBlock;

/// <summary>Coins for a video. It closes when they have arrived.</summary>
public sealed class FreeCoinsDialog : UIBehaviour
{
    public Label amount = null!;

    public static string RewardText => ItemShopCoins.TextOf(Reward);

    static int Reward => ClientData.GameData.specialValues["WatchAdReward"];

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/FreeCoinsDialog");

    /// <summary>The place is reported with the video.</summary>
    public static void Watch(string place, Action? onEnd) =>
        Video.Show(Stats.Ad_Reward_GetCoin_Click, Stats.Ad_Reward_GetCoin_Finish, () => CoinsFlyPanel.Give(Reward, onEnd),
            ("local", place));

    public override void OnUIShow() => amount.Text = RewardText;

    public void OnGetClick() => Watch("FreeCoin", Close);
}
