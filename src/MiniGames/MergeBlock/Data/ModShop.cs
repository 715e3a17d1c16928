/*
 * Turns an item id and an amount into their effect: rights are set through the purchase module,
 * everything else goes through the player's stock, and an unknown id does nothing.
 */
namespace MergeBlock;

/// <summary>Hands out what was bought.</summary>
public sealed class ModShop : ClientModule
{
    public void GetItemReward(int itemId, int amount)
    {
        if (!ClientData.Item.Datas.TryGetValue(itemId, out var item)) return;
        if (item.Type == ItemType.RemoveAd) ClientData.Purchase.RemoveAds = true;
        else if (item.Type is ItemType.WeekVip or ItemType.MonthVip or ItemType.YearVip)
            ClientData.Purchase.VIPType = (ProductEnum)item.Type;
        else ClientData.GameData.AcquireReward(new(item, amount));
        // AcquireReward only announces a change of props, so the coins are announced here.
        if (item.Type == ItemType.Coin) EventManager.CoinChanged.Trigger();
    }
}
