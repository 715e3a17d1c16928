namespace Realm.Modules;

/// <summary>What the player does with items in the bag.</summary>
sealed partial class BagActions : ModuleActions
{
    /// <summary>Gives the player's gold and what is left of the item.</summary>
    public JArray SellItem(int item, int amount)
    {
        Check(Find(item).CanSell, "该物品不能出售");
        CheckAmount(amount);
        var row = Bag.Take(item, amount);
        return [Bag.Give(ItemType.Gold, Find(item).SellingPrice, amount)[1], row[1]];
    }

    /// <summary>Gives what is left of the price's item, and the new amount.</summary>
    public JArray QuickBuyItem(int item, int amount)
    {
        var data = Find(item);
        Check(data is { ConsumeID: > 0, ConsumeAmount: > 0 }, "该物品不能购买");
        CheckAmount(amount);
        Check(amount <= data.MaxAmount - Bag.AmountOf(item), "超过持有上限");
        var paid = Bag.Take(data.ConsumeID.Value, data.ConsumeAmount.Value, amount);
        var bought = Bag.Give(item, amount);
        return [paid[1], data.ItemType == ItemType.RewardAmulet ? 0 : bought[1]]; // amulets make no stack; the game fetches them
    }

    public PurchaseReply BuyItem(int item, int amount)
    {
        QuickBuyItem(item, amount);
        return new(item, amount, Bag.Rows);
    }

    /// <summary>Buys [[item, amount], ...], where an amount may be 0.</summary>
    public PurchasesReply BuyItems(JArray items)
    {
        foreach (var (item, amount) in ReadPairs(items))
            if (amount != 0) QuickBuyItem(item, amount);
        return new(Bag.Rows, Bag.AmountOf(ItemType.Gold), Bag.AmountOf(ItemType.Gem), Bag.AmountOf(ItemType.Jade));
    }

    /// <summary>Uses up things whose use the game itself knows, such as shoes for a quick journey. Gives what is left of them.</summary>
    public JArray UseItem(int item, int amount)
    {
        Check(Find(item).ItemType == ItemType.QuickShoe, "该物品不能直接使用");
        CheckAmount(amount);
        return [Bag.Take(item, amount)[1]];
    }

    /// <summary>Gives when the month card ends now, and what is left of the tickets.</summary>
    public JArray UseMonthCardTicket(int item)
    {
        Check(Find(item).IsTicket, "该物品不能使用");
        var left = Bag.Take(item, 1);
        return [My<PlayerActions>().ReceiveCard(Find(item), 1)[2], left[1]];
    }

    /// <summary>Makes one item out of others. Gives its new amount and the player's gold.</summary>
    public JArray FuseItem(int item)
    {
        var recipe = Tables.Find<ItemFusion>(item);
        Check(recipe is not null, "该物品不能合成");
        Check(Bag.AmountOf(item) < Find(item).MaxAmount, "超过持有上限");
        Bag.Take(recipe.SubItem);
        return [Bag.Give(item, 1)[1], Bag.Take(ItemType.Gold, recipe.GoldCost)[1]];
    }

    Item Find(int item) => Tables.Find<Item>(item) ?? throw Refusal.Because("物品不存在");

    static void CheckAmount(int amount) => Check(amount > 0, "数量有误");

    sealed record ItemFusion(int ID, int GoldCost, Goods[] SubItem);
}
