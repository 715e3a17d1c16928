namespace GameUI;

// What players read when they can't pay.
public sealed partial class GameUIInterface
{
    /// <summary>Offers the money tree, or says when it opens.</summary>
    public static void ShowNoGoldTip(string tipText = "金币不足，是否使用摇钱树？")
    {
        if (Client.FuncMgr.GetFunc("MoneyTree") is { Unlocked: false } tree) TextTip.Show($"当前金币不足，{tree.Description}");
        else NoticeTip.Show(new(tipText, static () => ItemSources.Show(Client.Item.Gold)));
    }

    public static void ShowNoGemTip(string tipText = "元宝不足，是否充值？") =>
        NoticeTip.Show(new(tipText, static () => ItemSources.Show(Client.Item.Gem)));
}
