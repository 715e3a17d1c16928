/*
 * Checks how shops change their goods, with a second player who buys while the stage supplies the
 * client's list of shops and the clock. Renew pays for new stocks and notes each shelf that shows
 * the same good again. The tests collect these notes in a shared list and judge it at the end, so
 * that one failure tells of every repetition found.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>Who pays for a new stock gets one: each shelf shows another good than before.</summary>
public sealed class NewStockTests
{
    readonly List<string> repeated = [];

    [Fact]
    public void EachShelfOfEachShopHasAnotherGoodAtEachLevel()
    {
        using var stage = new SignedInStage();
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Purse", "Fill");
        for (int level = 2; level <= 100; level++)
        {
            bajie.Do("RandomPlay", "Rise", level);
            // A shop may still be closed at a low level, but from GrownLevel on each one has to
            // open.
            foreach (var shop in Client.Shop.GetAllShops(unlockedOnly: false))
                Assert.True(Renew(bajie, "Shop", shop.ID, $"level {level}") || level < RandomPlayActions.GrownLevel);
        }
        Assert.True(repeated.Count == 0, string.Join('\n', repeated));
    }

    [Fact]
    public void SoHasEachOfTheShopsThatComeAndGo()
    {
        var clock = new TestClock { Time = new(2024, 2, 3, 12, 30, 0) }; // a weekend at a month's beginning; then three with festivals
        using var stage = new SignedInStage(clock: clock);
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("Purse", "Fill");
        var open = new HashSet<int>();
        foreach (var (month, day) in new[] { (2, 3), (2, 10), (6, 8), (9, 15) })
        {
            clock.Time = new(2024, month, day, 12, 30, 0);
            for (int shop = 1; shop <= 6; shop++)
                if (Renew(bajie, "ActivityShop", shop, $"{clock.Time}")) open.Add(shop);
        }
        // No single day has to open all six shops, but each must have been open on at least one of
        // the four days.
        Assert.Equal(6, open.Count);
        Assert.True(repeated.Count == 0, string.Join('\n', repeated));
    }

    /// <summary>In strict turns, whoever comes at the same hour each day would always meet the same goods.</summary>
    [Fact]
    public void WhatComesByItselfStaysForTwoStocksAtMostButTakesNoTurns()
    {
        // With two stocks a day, 120 of them cover sixty days.
        const int nightMarket = 1, stocks = 120;
        var clock = new TestClock { Time = new(2024, 1, 8, 6, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        using var bajie = new OtherPlayer("Bajie");
        bajie.Do("RandomPlay", "Rise", 60);
        List<int[]> seen = [];
        for (int i = 0; i < stocks; i++)
        {
            seen.Add(Goods(bajie.Do("ActivityShop", "GetShopItem", nightMarket)[0]));
            // Fourteen hours lead from 6:00 to 20:00 and ten more to 6:00 on the next day, so each
            // look falls into another half of the day.
            clock.Time += TimeSpan.FromHours(i % 2 == 0 ? 14 : 10); // from the morning to the evening, and back
        }
        // The longest run on each shelf must be exactly 2. A 3 would mean that a good stayed too
        // long, and a 1 that it changed every time, as in strict turns.
        Assert.All(Enumerable.Range(0, seen[0].Length), shelf => Assert.Equal(2, LongestRun(seen.Select(stock => stock[shelf]))));

        static int LongestRun(IEnumerable<int> goods)
        {
            int longest = 0, run = 0, last = 0;
            foreach (int good in goods)
            {
                // Goods 5, 5, 7 give runs of 1, 2 and 1, so the longest is 2.
                run = good == last ? run + 1 : 1;
                last = good;
                longest = Math.Max(longest, run);
            }
            return longest;
        }
    }

    /// <summary>Says whether the shop is open. Pays twice, since its goods may still be those of another level.</summary>
    bool Renew(OtherPlayer player, string module, int shop, string when)
    {
        // A reply with another code than 0 means that the shop is closed to this player, and then
        // nothing is bought or noted.
        if (player.Ask(module, "GetShopItem", shop) is not { Code: 0 } reply) return false;
        int[] before = Goods(reply.Result[0]);
        for (int times = 0; times < 2; times++)
        {
            int[] after = Goods(player.Do(module, "RefreshShopItem", shop)[1]);
            Assert.Equal(before.Length, after.Length);
            // Compares shelf by shelf, so a good that moves to another shelf isn't a repetition.
            for (int shelf = 0; shelf < after.Length; shelf++)
                if (before[shelf] == after[shelf]) repeated.Add($"{module} {shop}, shelf {shelf + 1}, {when}: {after[shelf]} again");
            // The second payment is measured against the stock that the first one brought, which
            // surely belongs to the present level.
            before = after;
        }
        return true;
    }

    /// <summary>
    /// The first value of each place is the good's number; the rest is left out of the comparison.
    /// </summary>
    static int[] Goods(JToken stock) => stock.AsArray().ToArray(static place => place[0].AsInt());
}
