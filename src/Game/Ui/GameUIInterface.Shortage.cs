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

    /// <summary>Offers the money tree, or says when it opens.</summary>
    public static void ShowNoGoldTip(string tipText = "金币不足，是否使用摇钱树？")
    {
        if (Client.FuncMgr.GetFunc("MoneyTree") is { Unlocked: false } tree) TextTip.Show($"当前金币不足，{tree.Description}");
        else NoticeTip.Show(new(tipText, static () => ItemSources.Show(Client.Item.Gold)));
    }

    /// <summary>Offers the mall, or says when it opens.</summary>
    public static void ShowNoHornTip(string tipText)
    {
        if (Client.FuncMgr.GetFunc("Mall") is { Unlocked: false } mall) TextTip.Show($"当前跨服喇叭不足，{mall.Description}");
        else NoticeTip.Show(new(tipText, static () => MallBoard.Show(GiftPackageType.Asset)));
    }

    public static void ShowNoGemTip(string tipText = "元宝不足，是否充值？") =>
        NoticeTip.Show(new(tipText, static () => ItemSources.Show(Client.Item.Gem)));
}
