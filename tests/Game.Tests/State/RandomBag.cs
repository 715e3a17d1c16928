/*
 * Plays the bag at random by finding, selling and buying items in amounts that may be zero,
 * negative or far too large, and describes it by the stacks that remain.
 */
using GameClient;

namespace Game.Tests.State;

sealed class RandomBag : RandomFeature
{
    public override void Prepare()
    {
        foreach (var item in Items()) Give(item.ID, Random.Next(1, 200));
    }

    public override Action[] Requests => [Find, Sell, QuickBuy, SellNothing];

    public override IEnumerable<string> Describe()
    {
        // An empty stack is left out, so it reads the same as one that is gone.
        foreach (var stack in Client.Bag) if (stack.Amount > 0) yield return $"item {stack.Data.ID}: {stack.Amount}";
    }

    void Find() => Give(Any(Items())!.ID, Random.Next(1, 50));
    void Sell() => Any(Stacks())?.Sell(AnyAmount(), null);
    void QuickBuy() => Any(Items())!.QuickBuy(AnyAmount(), null);
    /// <summary>
    /// The amount is 0 to -4. With no stack to choose from the item is 0, which has to be refused
    /// too.
    /// </summary>
    void SellNothing() => Refused("Bag", "SellItem", Any(Stacks())?.Data.ID ?? 0, -Random.Next(5));

    static IEnumerable<BagItemInfo> Stacks()
    {
        foreach (var stack in Client.Bag) yield return stack;
    }

    static IEnumerable<ItemData> Items()
    {
        foreach (var item in Client.Item) if (item.InBag || item.ItemClass is ItemClass.Currency) yield return item;
    }
}
