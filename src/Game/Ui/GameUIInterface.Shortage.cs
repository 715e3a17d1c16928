namespace GameUI;

// What players read when they can't pay.
public sealed partial class GameUIInterface
{
    /// <summary>Offers more gems or gold; for any other coin there is only the toast.</summary>
    public static void ShowShortage(ItemData currency, string toast)
    {
        if (currency.ItemType == ItemType.Gem) ShowNoGemTip();
        else if (currency.ItemType == ItemType.Gold) ShowNoGoldTip();
        else TextTip.Show(toast);
    }

    /// <summary>Asks whether to go where there is more of a currency. Where gold can't be had yet it says when that begins.</summary>
    public static void OfferMore(ItemData currency, string question)
    {
        if (currency.ItemType == ItemType.Gold) ShowNoGoldTip(question);
        else NoticeTip.Show(new(question, () => ItemSources.Show(currency)));
    }

    /// <summary>Offers the money tree, or says when it opens.</summary>
    public static void ShowNoGoldTip(string tipText = "金币不足，是否使用摇钱树？")
    {
        if (Client.FuncMgr.GetFunc("MoneyTree")?.WhyLocked is { } why) TextTip.Show($"当前金币不足，{why}");
        else NoticeTip.Show(new(tipText, static () => ItemSources.Show(Client.Item.Gold)));
    }

    /// <summary>Offers the mall, or says when it opens.</summary>
    public static void ShowNoHornTip(string tipText)
    {
        if (Client.FuncMgr.GetFunc("Mall")?.WhyLocked is { } why) TextTip.Show($"当前跨服喇叭不足，{why}");
        else NoticeTip.Show(new(tipText, static () => MallBoard.Show(GiftPackageType.Asset)));
    }

    /// <summary>Says that a limit is reached, and offers a look at the first VIP level that raises it, if any does.</summary>
    public static void ShowLimit(string reached, string offer, Func<VIPLevelData, int> limit, string okText = "确定")
    {
        if (Client.VIP.LevelWithMore(limit) is not { } level) TextTip.Show(reached);
        else NoticeTip.Show(new(reached + offer, () => DiamondDialog.ShowVIP(level)) { OkText = okText });
    }

    /// <summary>Says what only VIPs may do, and offers a look at what they have to pay; nobody has to take it.</summary>
    public static void OfferVip(string why) => NoticeTip.Show(new(why, DiamondDialog.Show) { OkText = "查看VIP" });

    /// <summary>Says what a deed would cost, and offers more gems.</summary>
    public static void ShowNoGemTip(string deed, int cost) => NoticeTip.Show(NoticeTipData.Price(
        $"{deed}需花费{cost}元宝，您的元宝不足!\n是否充值？", static () => ItemSources.Show(Client.Item.Gem), "充值"));

    public static void ShowNoGemTip(string tipText = "元宝不足，是否充值？") =>
        NoticeTip.Show(NoticeTipData.Price(tipText, static () => ItemSources.Show(Client.Item.Gem)));
}
