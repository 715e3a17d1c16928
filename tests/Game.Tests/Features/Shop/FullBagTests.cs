namespace Game.Tests.Features;

/// <summary>What goes beyond an item's limit is lost, so whoever sells has to ask first whether there is room.</summary>
public sealed class FullBagTests
{
    [Fact]
    public void NobodySellsWhatThePlayerCannotCarry()
    {
        using var stage = new SignedInStage(Account.New);
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Shop", "GetShopItem", 1);
        bajie.Do("ActivityShop", "GetShopItem", 1);
        (string Module, string Action, JToken[] Parameters)[] purchases =
        [
            ("Shop", "Buy", [1, 0]), ("ActivityShop", "Buy", [1, 2]), ("Mall", "BuyPackage", [102]), ("Bag", "BuyItem", [30500, 1]),
            ("Bag", "FuseItem", [30401]), ("Pay", "RequestOrder", [41, 1]),
        ];
        bajie.Do("Purse", "Fill");
        Assert.All(purchases, buy => Assert.Equal("超过持有上限", bajie.Ask(buy.Module, buy.Action, buy.Parameters).Info));

        // There is room for the gems or for those that are given with them.
        bajie.Do("Purse", "Set", 10200, Client.Item[10200]!.MaxAmount - 60);
        Assert.Equal("超过持有上限", bajie.Ask("Pay", "RequestOrder", 41, 1).Info);
    }
}
