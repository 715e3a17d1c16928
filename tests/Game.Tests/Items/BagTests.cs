/*
 * Checks the rules for amounts in the bag, together with the requests and events of selling and
 * buying. The world keeps answers to hand out, the requests that were asked and the events that
 * were heard, and the tests compare these in order. Replies carry new totals rather than
 * differences, so an answer must be queued before the call that uses it.
 */
namespace Game.Tests.Items;

public sealed class BagTests : IDisposable
{
    readonly ItemWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The text names the item, the old amount and the new one. Setting 5 where 3 are allowed tells
    /// of 2 and 3, -7 counts as 0, and an amount that stays the same tells nothing.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 5, 3, "Item_AmountChange 3 2 3")] // never more than the item allows
    [InlineData(1, 4, 0, 0, "Item_AmountChange 1 4 0")]
    [InlineData(1, 4, -7, 0, "Item_AmountChange 1 4 0")]
    [InlineData(1, 4, 4, 4, "")]
    [InlineData(1, 0, 0, 0, "")]
    public void AnAmountStaysWithinItsLimitsAndTellsOfChanges(int item, int held, int set, int expected, string heard)
    {
        ItemWorld.Hold((item, held));
        // Holding the items is itself a change of amounts, so what it told is thrown away first.
        world.Heard.Clear();
        ItemWorld.Item(item).SetAmount(set);
        Assert.Equal((expected, heard), (ItemWorld.Item(item).NowAmount, string.Join(",", world.Heard)));
        // A stack exists only while there is something in it.
        Assert.Equal(expected > 0, ItemWorld.Item(item).MyInfo is not null);
    }

    [Fact]
    public void AnEmptyPurseStaysAPurse()
    {
        ItemWorld.Hold((100, 5));
        var gold = Client.Me.Gold;
        // Taking 6 from 5 is refused whole and not cut down to 5, and a change by 0 also counts as
        // not done.
        Assert.False(gold.ChangeAmount(-6));
        Assert.False(gold.ChangeAmount(0));
        Assert.True(gold.ChangeAmount(-5));
        // Other items lose their stack at 0, but the purse must stay the same object for those who
        // hold on to it.
        Assert.Same(gold, ItemWorld.Item(100).MyInfo);
    }

    [Fact]
    public void TheBagShowsTheBestAndNewestFirst()
    {
        // A stack of none and one of an unknown item are in the data as well, and neither may turn
        // up in the lists below.
        Client.Bag.InitInfo(
            JObject.Parse(
                """{"Bag": {"a": {"ID": 1, "Amount": 500, "Index": 4}, "b": {"ID": 2, "Amount": 0}, "c": {"ID": 77, "Amount": 3}}}""")!);
        ItemWorld.Hold((3, 1), (2, 1), (303, 1));
        Assert.Equal([2, 1, 3], Client.Bag.GetItems(ItemClass.All).Select(stack => stack.Data.ID)); // 303 isn't shown in the bag
        // The list by type has an order of its own, as 1 comes before 2 here.
        Assert.Equal([1, 2],
            Client.Bag.GetItems(ItemType.EquipMat).Where(stack => stack.Data.ItemClass == ItemClass.Material)
                .Select(stack => stack.Data.ID));
        Assert.Equal(500, ItemWorld.Item(1).NowAmount);
    }

    [Fact]
    public void SellingSetsBothAmountsBeforeItIsTold()
    {
        ItemWorld.Hold((1, 5));
        world.Heard.Clear();
        // The answer gives the gold and the stones held after the sale: 5 less 3 leaves 2.
        world.Answers.Enqueue("[150, 2]");
        bool? sold = null;
        ItemWorld.Item(1).MyInfo!.Sell(3, isDone => sold = isDone);
        Assert.Equal(["Bag.SellItem [1,3]"], world.Asked);
        // Whoever hears of the sale can already read the new gold and the new amount, so the sale
        // must be told last.
        Assert.Equal(["Item_AmountChange 100 0 150", "Item_AmountChange 1 5 2", "Item_Sell 1 3 150"], world.Heard);
        Assert.True(sold);
        ItemWorld.Item(1).MyInfo!.Sell(3, isDone => sold = isDone);
        // Only 2 are left, so selling 3 fails and takes nothing.
        Assert.False(sold);
        Assert.Equal(2, ItemWorld.Item(1).NowAmount);
    }

    [Fact]
    public void QuickBuyingPaysWithTheItemsOwnPrice()
    {
        world.Answers.Enqueue("[94, 2]");
        ItemWorld.Item(1).QuickBuy(2, null);
        Assert.Equal((94, 2), (Client.Me.Gem.Amount, ItemWorld.Item(1).NowAmount));
        Assert.Null(ItemWorld.Item(2).ConsumeData);
    }
}
