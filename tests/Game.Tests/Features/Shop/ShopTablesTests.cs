/*
 * Checks the shipped tables for shops, packages and the money tree by reckoning through their
 * rows, without playing the game. Rows are dictionaries read through Of, and IsFor and FirstLevel
 * tell at which levels an entry or a shop counts. The tests on prices rest on MostOf, which
 * follows an item through selling, boxes, fusing and melting to the most of a coin it can yield.
 * Where many rows may be wrong, the faulty ones are gathered first, so that one failure names them
 * all.
 */
using Game.Tests.Tables;
using Row = System.Collections.Generic.Dictionary<string, object?>;

namespace Game.Tests.Features;

public sealed class ShopTablesTests
{
    const int Gold = 10100;

    readonly ShippedTables tables = ShippedTables.All;
    readonly Dictionary<int, Row> items = ShippedTables.All["Item"].ToDictionary(static item => Of(item, "ID"));

    [Fact]
    public void NoShelfIsEmptyOnceItsShopIsOpen()
    {
        foreach (var shop in tables["Shop"])
        {
            // All entries of the shop, from which each level from its opening to 100 picks its
            // own. Several goods on one shelf count once, so a gap between two level ranges shows
            // as a missing shelf.
            var goods = tables["ShopItem"].FindAll(entry => Of(entry, "ShopID") == Of(shop, "ID"));
            for (int level = FirstLevel($"Shop.{(ShopType)Of(shop, "ShopType")}"); level <= 100; level++)
            {
                var stocked = goods.Where(entry => IsFor(level, entry));
                int shelves = stocked.DistinctBy(static entry => entry["Shelf"]).Count();
                Assert.True(shelves == Of(shop, "Slot"), $"{shop["Name"]} has {shelves} shelves at level {level}");
            }
        }
    }

    /// <summary>Whoever pays for a new stock gets another good on each.</summary>
    [Fact]
    public void EachShelfOfTheShopsThatComeAndGoHasTwoGoodsAtAnyLevel()
    {
        // Grouped by shop and shelf together, as shelf numbers repeat from shop to shop. With a
        // single good at some level, a paid new stock could only bring the same one again.
        var shelves = tables["ActivityShopItem"].GroupBy(static entry => (Shop: Of(entry, "ShopID"), Shelf: Of(entry, "Shelf")));
        foreach (var shelf in shelves)
            for (int level = 1; level <= 100; level++)
                Assert.True(shelf.Count(entry => IsFor(level, entry)) > 1, $"{shelf.Key} has no other good at level {level}");
    }

    [Fact]
    public void NoShopGoesOnWithWhatTheSmithyNoLongerTakes()
    {
        // The levels at which new equipment begins, in ascending order. The 100 at the end gives
        // the last pieces a next step, too; without it First below would find none and throw.
        int[] steps = [.. tables["Equip"].Select(static piece => Of(piece, "HeroLevel")).Distinct().Order(), 100];
        // For each item, the last level at which some piece still takes it. If pieces come at 40
        // and 50, what a piece of 40 needs is wanted up to 50; if several pieces take it, the
        // latest end counts.
        var wantedUntil = tables["Equip"] // by whoever has just come to the next step and completes this one
            .SelectMany(piece => TakenFor(piece).Select(item => (item, End: steps.First(level => level > Of(piece, "HeroLevel")))))
            .GroupBy(static use => use.item).ToDictionary(static uses => uses.Key, static uses => uses.Max(static use => use.End));
        // An entry is late if its ToLevel lies beyond that end. Items that no piece takes have no
        // end and always pass. A box is judged by its lines, more than half of which must be
        // wanted: of four lines two are too few, three are enough.
        string[] late =
        [
            .. from entry in tables["ShopItem"].Concat(tables["ActivityShopItem"])
               where !IsWanted(Of(entry, "ItemID"), Of(entry, "ToLevel"))
               select $"shop {entry["ShopID"]} has {items[Of(entry, "ItemID")]["Name"]} up to level {entry["ToLevel"]}",
        ];
        Assert.True(late.Length == 0, string.Join('\n', late));

        // Most of what may be in a box has to be.
        bool IsWanted(int item, int level) => LinesOf(item) is { Length: > 0 } lines
            ? lines.Count(line => IsWanted(Of(line, "ItemID"), level)) * 2 > lines.Length
            : level <= wantedUntil.GetValueOrDefault(item, int.MaxValue);
    }

    // Selling brings nothing but gold. So a circle has to begin with gold, or lead back to another coin by way of a box. Goods that are
    // taken in exchange are no coins: nothing that is had for them can be turned back.
    [Fact]
    public void NothingThatIsBoughtBringsBackItsPrice()
    {
        // Three ways to buy, brought to the price of a single item: 5 for 100 count as 20 each.
        // Goods that cost nothing are left out, as no return could be below their price; the next
        // test deals with them.
        var offers = tables["ShopItem"].Concat(tables["ActivityShopItem"].Where(static row => Of(row, "CurrencyAmount") > 0))
            .Select(static row => (Item: Of(row, "ItemID"), Coin: Of(row, "CurrencyID"),
                Price: (double)Of(row, "CurrencyAmount") / Of(row, "ItemAmount")))
            .Concat(items.Values.Where(static row => row["ConsumeID"] is not null)
                .Select(static row => (Item: Of(row, "ID"), Coin: Of(row, "ConsumeID"), Price: (double)Of(row, "ConsumeAmount"))))
            .ToArray();
        Assert.Contains(offers, offer => offer.Coin == Gold && MostOf(Gold, offer.Item) > 0); // or the search is blind
        int[] coins = [.. offers.Select(static offer => offer.Coin).Distinct()
            .Where(coin => Of(items[coin], "ItemClass") == (int)ItemClass.Currency)];
        foreach (var (item, paidWith, price) in offers)
            foreach (int coin in coins)
            {
                double back = MostOf(coin, item);
                // Gold may come back from what another coin bought, but from what gold bought only
                // less than was paid: 25 from a price of 100 passes, 100 does not. Any other coin
                // must not come back at all.
                bool isSound = coin == Gold ? paidWith != Gold || back < price : back == 0;
                Assert.True(isSound, $"{items[item]["Name"]} for {price} {items[paidWith]["Name"]} brings {back} {items[coin]["Name"]}");
            }
    }

    [Fact]
    public void NoPackageForACoinBringsThatCoinBackAndNoNewStockPaysForItself()
    {
        foreach (var package in tables["MallPackage"].Where(static row => Of(row, "Price") > 0))
        {
            int coin = Of(package, "CurrencyID");
            // The price is that of the whole package, so the yields of its goods are added up. The
            // coin itself among them counts in full, as MostOf gives 1 for it.
            double back = GoodsOf(package).Sum(some => some.Amount * MostOf(coin, some.Item));
            Assert.True(back < Of(package, "Price"), $"{package["Name"]} brings {back} back");
        }
        // Goods without a price could pay for the new stock that brought them. So what one yields
        // in the shop's own coin has to stay below that shop's CurrencyAmount.
        foreach (var free in tables["ActivityShopItem"].Where(static row => Of(row, "CurrencyAmount") == 0))
        {
            var shop = tables["ActivityShop"].Single(row => Of(row, "ID") == Of(free, "ShopID"));
            Assert.True(Of(free, "ItemAmount") * MostOf(Of(shop, "CurrencyID"), Of(free, "ItemID")) < Of(shop, "CurrencyAmount"));
        }
    }

    /// <summary>Who asks less than the worth from which discounts are reckoned.</summary>
    [Fact]
    public void ADiscountSavesSomethingBesideTheGrocersPlainPrice()
    {
        const int grocer = 1;
        // The cheapest price of one item for each pair of item and coin, over all the grocer's
        // shelves and levels.
        var plain = tables["ShopItem"].Where(static row => Of(row, "ShopID") == grocer)
            .GroupBy(static row => (Item: Of(row, "ItemID"), Coin: Of(row, "CurrencyID")))
            .ToDictionary(static same => same.Key, static same => same.Min(PriceOfOne));
        // Compares only offers whose goods the grocer has without exception, and for the same
        // coin. Ten items at 50 each make 500, so an offer at 500 already saves nothing and is
        // listed. Shop rows keep their price in CurrencyAmount, packages in Price, hence the
        // choice of column.
        string[] inVain =
        [
            .. from offer in tables["ActivityShopItem"].Concat(tables["MallPackage"])
               where Of(offer, "Discount") > 0
               let goods = GoodsOf(offer)
               where goods.All(some => plain.ContainsKey((some.Item, Of(offer, "CurrencyID"))))
               let price = Of(offer, offer.ContainsKey("CurrencyAmount") ? "CurrencyAmount" : "Price")
               let atTheGrocers = goods.Sum(some => some.Amount * plain[(some.Item, Of(offer, "CurrencyID"))])
               where price >= atTheGrocers
               select $"{offer["ID"]} {items[goods[0].Item]["Name"]} costs {price}, and {atTheGrocers} at the grocer's",
        ];
        Assert.True(inVain.Length == 0, string.Join('\n', inVain));

        static double PriceOfOne(Row row) => (double)Of(row, "CurrencyAmount") / Of(row, "ItemAmount");
    }

    [Fact]
    public void JadeBuysNothingThatOtherCoinsCannot()
    {
        var forJade = tables["ShopItem"].Where(static row => Of(row, "CurrencyID") == 10300).Select(static row => Of(row, "ItemID"));
        // ConsumeID is an object, so the pattern matches only a boxed int of one of these two
        // values. An item without a ConsumeID fails, too.
        Assert.All(forJade, item => Assert.True(items[item]["ConsumeID"] is 10100 or 10200, $"{items[item]["Name"]} needs money"));
    }

    [Fact]
    public void TheFreeTreeKeepsToAFifthOfTheIncome()
    {
        var trade = GoldTrade.Read("MoneyTree", "Gem",
            key => int.Parse((string)tables["Misc"].First(row => key.Equals(row["Key"]))["Value"]!));
        // The average factor by which luck raises a shake, weighted by how often each level of
        // luck comes up. A CritChance of 50 with a MostCrit of 2 adds 0.5.
        double luck = tables["LuckLevel"].Sum(static row => Of(row, "Weight") * (1 + Of(row, "CritChance") * Of(row, "MostCrit") / 200.0))
            / tables["LuckLevel"].Sum(static row => Of(row, "Weight"));
        double days = 0;
        // The days of a level are added only after its turn, so within the loop days holds the
        // time taken to reach the level. The increment sits inside the lookup, which still uses
        // the old level.
        for (int level = FirstLevel("MoneyTree"); level <= 100; days += tables.Number("Pace", "Days", ("Level", level++)))
        {
            // Takes the first row beyond the points gathered so far, which relies on rows in
            // ascending order: 15 on the first day, 165 after ten days.
            var tree = tables["MoneyTreeLevel"].First(row => Of(row, "LuckPoint") > 15 * (days + 1)); // a prayer and a shake a day
            double free = 24 * 60 * Of(tree, "DropCoin") + luck * trade.Gold(level, 0);
            Assert.InRange(free / tables.Number("DailyIncome", "ADay", ("Level", level), ("ItemID", Gold)), 0.05, 0.2);
        }
    }

    /// <summary>The most of a coin that one item turns into with the best luck: by selling, opening, melting, or fusing.</summary>
    double MostOf(int coin, int item)
    {
        // Ends the recursion. A chain of boxes or fusions that came back to its own item without
        // meeting the coin would never end, so the tables must not hold one.
        if (item == coin) return 1;
        // Each line stands for itself and the best one wins in the end, as luck may always bring
        // the best. Lines are not added up.
        var opened = LinesOf(item).Select(line => Of(line, "ItemAmount") * MostOf(coin, Of(line, "ItemID")));
        // The recipe's ID is what it makes, so the yield is shared among the items it takes: three
        // for something worth 60 make 20 each.
        var fused = tables["ItemFusion"].Where(recipe => Of(recipe, "SubItem1_ID") == item)
            .Select(recipe => MostOf(coin, Of(recipe, "ID")) / Of(recipe, "SubItem1_Amount"));
        // The item's ID without its last digit names the piece. Melting gives back half of each
        // part, rounded down before it is valued, so 5 become 2, and here the parts are added up.
        var melted = tables["Equip"]
            .Where(piece => Of(items[item], "ItemType") == (int)ItemType.RewardEquip && Of(piece, "ID") == item / 10)
            .Select(piece => Enumerable.Range(1, 4).Where(n => piece[$"SubItem{n}_ID"] is not null)
                .Sum(n => Of(piece, $"SubItem{n}_Amount") / 2 * MostOf(coin, Of(piece, $"SubItem{n}_ID"))));
        // The appended value also keeps Max from throwing when an item can be neither opened,
        // fused nor melted.
        return opened.Concat(fused).Concat(melted).Append(coin == Gold ? Of(items[item], "SellingPrice") : 0).Max();
    }

    Row[] LinesOf(int box) => [.. tables["RewardBox"].Concat(tables["MultiChoiceRewardBox"]).Where(line => Of(line, "ID") == box)];

    /// <summary>What a piece is made of, and the stones that make it better than it would be without.</summary>
    IEnumerable<int> TakenFor(Row piece)
    {
        // Only ratings above the lowest that the piece can have need a stone; the stone's
        // ItemParam says which rating it stands for.
        var better = tables["EquipAttr"].Where(row => Of(row, "ID") == Of(piece, "ID") && Of(row, "Rating") > Of(piece, "LowestRating"));
        var stones = items.Values.Where(static item => Of(item, "ItemType") == (int)ItemType.RatingStone)
            .Where(stone => better.Any(row => Of(row, "Rating") == Of(stone, "ItemParam")));
        // A part that is missing becomes item 0, which does no harm as a key that no real item
        // shares.
        return Enumerable.Range(1, 4).Select(n => Of(piece, $"SubItem{n}_ID")).Concat(stones.Select(static stone => Of(stone, "ID")));
    }

    static bool IsFor(int level, Row entry) => Of(entry, "FromLevel") <= level && level <= Of(entry, "ToLevel");

    /// <summary>
    /// A feature that depends on another opens with that one, so the chain is followed to its end
    /// and only the last row's goal counts.
    /// </summary>
    int FirstLevel(string feature)
    {
        var func = tables["SystemFunc"].First(row => feature.Equals(row["FuncName"]));
        return func["RequireFunc"] is string other ? FirstLevel(other) : Of(func, "RequireGoal_1");
    }

    /// <summary>What is sold: one good of a shop, or all that a package holds.</summary>
    static (int Item, int Amount)[] GoodsOf(Row offer) => offer.ContainsKey("ItemID") ? [(Of(offer, "ItemID"), Of(offer, "ItemAmount"))]
        : [.. Enumerable.Range(1, 4).Where(n => offer[$"Item{n}_ID"] is not null)
            .Select(n => (Of(offer, $"Item{n}_ID"), Of(offer, $"Item{n}_Amount")))];

    /// <summary>
    /// Null becomes 0, as Convert does it, so callers for whom an empty column matters test for
    /// null first.
    /// </summary>
    static int Of(Row row, string column) => Convert.ToInt32(row[column]);
}
