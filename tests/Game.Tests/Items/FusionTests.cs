/*
 * Tests fusing items from parts, both in one step and with missing parts made first. ItemWorld
 * gets two more rows that form a chain, 1 into 2 into 3. GetFuseState looks at the direct parts,
 * GetQuickFuseState at the whole chain, and QuickFuse sends one request for each step, lowest
 * parts first.
 */
namespace Game.Tests.Items;

public sealed class FusionTests : IDisposable
{
    // One of 3 takes two of 2 and 10 gold; one of 2 takes three of 1 and 5 gold.
    readonly ItemWorld world = new(("ItemFusion", "ID=3 GoldCost=10 SubItem1_ID=2 SubItem1_Amount=2"),
        ("ItemFusion", "ID=2 GoldCost=5 SubItem1_ID=1 SubItem1_Amount=3"));

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(3, 1, 15, ItemFuseState.CanBeFused, "2 3")]
    [InlineData(3, 1, 14, ItemFuseState.NoGold, "2 3")]
    [InlineData(0, 2, 10, ItemFuseState.CanBeFused, "3")]
    [InlineData(2, 1, 99, ItemFuseState.NeedSubItem, "")]
    [InlineData(6, 0, 20, ItemFuseState.CanBeFused, "2 2 3")]
    public void MissingPartsAreMadeFirst(int ones, int twos, int gold, ItemFuseState expected, string steps)
    {
        // With six of 1 and none of 2, two are made for 5 gold each and then 3 for 10, so 20 gold
        // is just enough. Short gold changes the state but not the steps that are sent.
        ItemWorld.Hold((1, ones), (2, twos), (100, gold));
        Assert.Equal(expected, ItemWorld.Item(3).GetQuickFuseState());
        for (int i = 0; i < 3; i++) world.Answers.Enqueue("[1, 0]");
        bool isDone = false;
        ItemWorld.Item(3).QuickFuse(done => isDone = done);
        Assert.Equal(steps, string.Join(" ", world.Asked.Select(asked => asked.Split('[', ']')[1])));
        Assert.Equal(steps.Length > 0, isDone);
    }

    [Fact]
    public void ChangesFarBelowAreNoticed()
    {
        ItemWorld.Hold((1, 2), (2, 1), (100, 99));
        Assert.Equal(ItemFuseState.NeedSubItem, ItemWorld.Item(3).GetQuickFuseState());
        // Item 1 is two steps below item 3, so the quick state must not rest on an earlier result.
        ItemWorld.Hold((1, 3));
        Assert.Equal((ItemFuseState.CanBeFused, ItemFuseState.NeedSubItem),
            (ItemWorld.Item(3).GetQuickFuseState(), ItemWorld.Item(3).GetFuseState()));
        // Made of nothing.
        Assert.Equal((ItemFuseState.CanBeFused, ItemFuseState.NeedSubItem),
            (ItemWorld.Item(1).GetFuseState(), ItemWorld.Item(1).GetQuickFuseState()));
    }

    [Fact]
    public void FusingUsesTheParts()
    {
        ItemWorld.Hold((1, 4), (100, 5));
        world.Answers.Enqueue("[1, 0]");
        ItemWorld.Item(2).Fuse(null);
        Assert.Equal((1, 1, 0), (ItemWorld.Item(1).NowAmount, ItemWorld.Item(2).NowAmount, Client.Me.Gold.Amount));
        Assert.Equal("Item_Fuse 2", world.Heard[^1]);
        // One of item 1 is left and three are needed, so this fails without sending a request.
        ItemWorld.Item(2).Fuse(isDone => Assert.False(isDone));
        Assert.Single(world.Asked);
    }
}
