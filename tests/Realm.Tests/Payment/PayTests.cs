/*
 * Plays through purchases and gift codes against a realm with its own small shop. A purchase goes
 * through three steps in order: RequestOrder opens an order and gives its id, the purse page pays
 * it, and GetReward hands out the goods. The expected numbers follow from the rows in TestRealm's
 * tables, so a change there has to be carried over to here.
 */
using Realm.Modules;

namespace Realm.Tests;

public sealed class PayTests : IDisposable
{
    readonly TestRealm realm = new();

    [Fact]
    public async Task TheTestPursePaysAnOrderOnce()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        var order = (await game.Ask("Pay", "RequestOrder", 1, 2)).Result;
        // Product 1 costs 6, so two of them make 12.
        Assert.Equal((12, 2), (order[1].AsInt(), order[3].AsInt()));
        string id = order[0].AsString(), orders = $"""["{id}","1-1",5]""";
        Assert.Equal($$"""{"{{id}}":0}""", (await game.Post("/order", ("orders", orders))).ToString());
        Assert.Equal("[[],0,0,[],0]", (await game.Ask("Pay", "GetReward")).Result.ToString());

        Assert.Equal(0, await Pay(game, id));
        Assert.Equal($$"""{"{{id}}":1}""", (await game.Post("/order", ("orders", orders))).ToString());
        // Two times 60 gems come on top of the 50 from the start, which makes 170. The 120 also
        // pass the 100 that the first VIP row asks for, hence level 1; 12 is the money paid.
        Assert.Equal("[[[1,2]],1,120,[[102,170]],12]", (await game.Ask("Pay", "GetReward")).Result.ToString());
        // The goods were handed out by the call before, so both lists are empty while the totals
        // stay.
        Assert.Equal("[[],1,120,[],12]", (await game.Ask("Pay", "GetReward")).Result.ToString());
        Assert.NotEqual(0, await Pay(game, id));

        await game.Enter();
        Assert.Equal("""{"1":{"Ticket":2}}""", game.Document["IAP"].ToString());
        // VIP level 1 brings buff 7 at level 1, from the "7|1" in its row.
        Assert.Equal("""[{"ID":7,"Level":1}]""", game.Document["Buff"].ToString());
        Assert.True(game.Document["_Orders"].IsNone);

        using var other = await TestGame.Play(realm, "Bajie");
        string foreign = (await game.Ask("Pay", "RequestOrder", 1, 1)).Result[0].AsString();
        // The order exists and is unpaid, but it belongs to the first player.
        Assert.NotEqual(0, await Pay(other, foreign));
    }

    [Fact]
    public async Task WhatWasPaidArrivesAfterItsProductIsGone()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        string id = (await game.Ask("Pay", "RequestOrder", 1, 1)).Result[0].AsString();
        Assert.Equal(0, await Pay(game, id));
        await game.Ask("Probe", "Discontinue");
        // Product 99 is in no table, yet the 60 gems arrive: 50 + 60 = 110. 60 is below 100, so
        // the VIP level stays 0.
        Assert.Equal("[[[99,1]],0,60,[[102,110]],6]", (await game.Ask("Pay", "GetReward")).Result.ToString());
    }

    [Fact]
    public async Task AnOrderCanBePaidAfterTheNextHoweverManyCameBefore()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The <= makes one order more than are kept, each paid and collected, before the two that
        // matter.
        for (int order = 0; order <= Order.MostKept; order++)
        {
            Assert.Equal(0, await Pay(game, await Open(1)));
            await game.Ask("Pay", "GetReward");
        }
        string first = await Open(1);
        await Open(2);
        Assert.Equal(0, await Pay(game, first));

        async Task<string> Open(int product)
        {
            // Gives each order a time of its own.
            realm.Clock.Time += TimeSpan.FromSeconds(1);
            return (await game.Ask("Pay", "RequestOrder", product, 1)).Result[0].AsString();
        }
    }

    /// <summary>
    /// Pays with the ID and token of the given game, whoever the order belongs to, and gives the
    /// code of the answer: 0 when it was paid.
    /// </summary>
    internal static async Task<int> Pay(TestGame game, string order) =>
        (await game.Post("/purse", ("userID", game.ID), ("token", game.Token), ("order", order)))["code"].AsInt();

    /// <summary>
    /// Product 9 isn't in the table, counts of 0 and 100 are out of range, and product 2 may be
    /// bought twice, so 3 are too many.
    /// </summary>
    [Theory]
    [InlineData(9, 1, "商品不存在")]
    [InlineData(1, 0, "购买数量有误")]
    [InlineData(1, 100, "购买数量有误")]
    [InlineData(2, 3, "已达到购买上限")]
    public async Task WrongOrdersAreRefused(int product, int count, string info)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal(info, (await game.Ask("Pay", "RequestOrder", product, count)).Info);
    }

    [Fact]
    public async Task EachGiftCodeWorksAsOftenAsItSays()
    {
        using var one = await TestGame.Play(realm, "Wukong");
        using var other = await TestGame.Play(realm, "Bajie");
        async Task Use(TestGame game, string code, string outcome) =>
            Assert.Equal(outcome, (await game.Ask("System", "UseRewardCode", code)).Result.ToString());
        // SPRING is found in any case of letters. The answer holds 0, what was given and the new
        // total: 50 + 100 = 150.
        await Use(one, "Spring", "[0,[[102,100]],[[102,150]]]");
        await Use(one, "SPRING", "[3]");
        await Use(one, "AUTUMN", "[4]"); // of the same kind
        await Use(one, "WINTER", "[1]");
        await Use(one, "FIRST", "[0,[[101,7]],[[101,1007]]]");
        // FIRST has a limit of 1, which the first player has used up for everybody.
        await Use(other, "FIRST", "[2]");
    }

    public void Dispose() => realm.Dispose();
}
