/*
 * Buys, sells, fuses, opens and uses random items, and describes the bag by its stacks. Items is
 * the common source: Priced and Products narrow it to what can be bought or fused, and Prepare
 * stocks all of it. The ordinary steps pass null callbacks, so a refusal is allowed and only the
 * resulting amounts count, while SellNothing and TakeNothing send amounts that must be refused.
 */
namespace Game.Tests.State;

sealed class RandomBag : RandomFeature
{
    public override void Prepare()
    {
        foreach (var item in Items()) Give(item.ID, Random.Next(1, 200));
    }

    public override Action[] Requests =>
        [Find, Sell, QuickBuy, Buy, Fuse, QuickFuse, Open, Choose, BeginCard, Travel, SellNothing, TakeNothing];

    public override IEnumerable<string> Describe()
    {
        // Emptied stacks are skipped, so a stack of zero and a missing one read the same.
        foreach (var stack in Client.Bag) if (stack.Amount > 0) yield return $"item {stack.Data.ID}: {stack.Amount}";
    }

    void Find() => Give(Any(Items())!.ID, Random.Next(1, 50));
    /// <summary>
    /// Unsellable stacks get through about one time in nine, to try a sale that the item's data
    /// does not allow.
    /// </summary>
    void Sell() => Any(Stacks().Where(stack => stack.Data.CanSell || Random.Next(9) == 0))?.Sell(AnyAmount(), null);
    void QuickBuy() => Any(Priced())!.QuickBuy(AnyAmount(), null);
    void Buy() => Client.Bag.BuyItem(Any(Priced())!.ID, AnyAmount(), null);
    void Fuse() => Any(Products())!.DoFuse(null);
    void QuickFuse() => Any(Products())!.QuickFuse(null);
    void Open() => Any(Client.Item.GetItems(ItemType.RewardBox))?.OnUse(AnyAmount(), [], null);
    void Choose() => Any(Client.Item.GetItems(ItemType.MultiChoiceRewardBox))?.OnUse(1, [Random.Next(4)], null);
    void BeginCard() => Any(Items().OfType<MonthCardTicket>())!.OnUse(1, [], null);

    void Travel()
    {
        // The position is uploaded before a gem or a shoe is used, each with even odds.
        Client.Friend.UploadPosition(Random.Next(), 2150, -Random.Next(), (int)Any(Client.Scene.Regions.Keys));
        if (Random.Next(2) == 0) Client.Me.Gem.UseGem(null);
        else Client.Bag.FindItemByType(ItemType.QuickShoe)?.UseItem(AnyAmount(), null);
    }

    /// <summary>
    /// Random.Next(5) gives 0 to 4, so the amount runs from 0 down to -4 and is never positive.
    /// </summary>
    void TakeNothing() => Refused("Bag", Any(["UseItem", "QuickBuyItem", "UseRewardBox", "BuyItem"])!, Any(Items())!.ID, -Random.Next(5));
    void SellNothing() => Refused("Bag", "SellItem", Any(Stacks())?.Data.ID ?? 0, -Random.Next(5));

    static IEnumerable<ItemData> Priced() => Items().Where(item => item.ConsumeData is not null);
    static IEnumerable<ItemData> Products() => Items().Where(item => item.SubItems.Count > 0);

    /// <summary>
    /// Wraps the bag's enumeration in a sequence that the LINQ calls above can filter. Empty stacks
    /// are included.
    /// </summary>
    static IEnumerable<BagItemInfo> Stacks()
    {
        foreach (var stack in Client.Bag) yield return stack;
    }

    static IEnumerable<ItemData> Items()
    {
        // Currencies count even if they are not marked as being in the bag.
        foreach (var item in Client.Item)
            if ((item.InBag || item.ItemClass is ItemClass.Currency) && item.ItemType != ItemType.RewardAmulet)
                yield return item; // pets keep amulets
    }
}
