/*
 * Walks the team through levels 1 to 99 and sets, for each of the goods, what the days of a level
 * bring against what growing to the next level costs. Grow and its helpers turn the steps between
 * two rows of "Pace" into calls of Pay, which add up in costs; the test empties costs before each
 * level and carries the balances on in purse. A balance below zero is noted as a wall. In the end
 * there may be no wall, and level 100 has to fall between day 60 and day 150.
 */
using System.Globalization;
using Xunit.Abstractions;

namespace Game.Tests.Tables;

/// <summary>
/// Plays the economy: a team of five that keeps the pace of the table "Pace" must be able to pay for it from "DailyIncome" at every level.
/// <c>./test -v Economy</c> shows a day's income against its costs.
/// </summary>
public sealed class EconomyTests(ITestOutputHelper output)
{
    const int Team = 5, Skills = 4, Places = 6;
    const int Gold = 10100, Gems = 10200, Soul = 40200, Spirit = 50101, Dust = 31200, Material = 60101, Refining = 30300, Hammer = 60201,
        BadgeSand = 32000;
    static readonly (int Item, string Name)[] goods =
    [
        (Gold, "gold"), (Gems, "gems"), (Soul, "soul"), (Spirit, "spirit"), (Dust, "dust"), (Material, "material"), (Refining, "refining"),
        (Hammer, "hammer"), (BadgeSand, "badge"),
    ];
    static readonly int[] heroes = [8001, 8002, 8008, 8009, 8010];

    readonly ShippedTables tables = ShippedTables.All;
    /// <summary>
    /// The bill of one level by item ID. Pay only adds to it, so it has to be cleared before each
    /// Grow.
    /// </summary>
    readonly Dictionary<int, double> costs = [];

    [Fact]
    public void NoLevelIsAWallThatOnlyMoneyClimbs()
    {
        var purse = goods.ToDictionary(static good => good.Item, static _ => 0.0);
        var walls = new List<string>();
        double day = 0;
        output.WriteLine("level   day  | " + string.Join(" | ",
            goods.Select(static good => $"{good.Name,16}")) + " |  income / cost of a day, * bought from savings");
        for (int level = 1; level < 100; level++)
        {
            double days = Pace(level, "Days");
            costs.Clear();
            Grow(level, level + 1);
            // The lambda keeps the books as well as writing the cell, so it has to run just once
            // for each good; ToArray sees to that while day still stands at the start of the
            // level.
            var cells = goods.Select(good =>
            {
                // With 100 a day for 2 days and 50 once, the income is 250, which the output shows
                // as 125 a day.
                double income = Income(level, good.Item, "ADay") * days + Income(level, good.Item, "Once"),
                    cost = costs.GetValueOrDefault(good.Item);
                // A debt stays in the purse, so the levels after it are reported too until income
                // has made up for it.
                purse[good.Item] += income - cost;
                if (purse[good.Item] < 0) walls.Add($"level {level}: {-purse[good.Item]:0} {good.Name} short after day {day:0}");
                return $"{Short(income / days),7} /{Short(cost / days),7}{(cost > income ? "*" : " ")}";
            }).ToArray();
            output.WriteLine($"{level,5} {day,6:0.0} | {string.Join(" | ", cells)}");
            day += days;
        }
        output.WriteLine(
            $"level 100 on day {day:0}; left over: {string.Join(", ", goods.Select(good => $"{Short(purse[good.Item])} {good.Name}"))}");
        Assert.True(walls.Count == 0, string.Join('\n', walls.Take(30)));
        Assert.InRange(day, 60, 150);
    }

    // What a team pays that has grown from one level to the next.
    void Grow(int from, int to)
    {
        foreach (int hero in heroes)
        {
            // Nothing is paid while a skill is held at level 1: at hero level 30 the fourth one
            // would be at 30 - 40, which SkillLevel lifts to 1.
            for (int place = 1; place <= Skills; place++)
                for (int level = SkillLevel(from, place); level < SkillLevel(to, place); level++)
                    Pay(Gold, SkillGold(hero * 100 + place, level));
            // The price stands in the row of the rank that is left: from 3 to 5 the rows 3 and 4
            // are paid. Rating, talent and mantra work the same way.
            for (int rank = (int)Pace(from, "Rank"); rank < Pace(to, "Rank"); rank++)
            {
                Pay(Gold, tables.Number("HeroRank", "UpgradeGold", ("Rank", rank)));
                Pay(Soul, tables["Meridian"].Where(point => (int)point["Rank"]! == rank).Sum(static point => (int)point["UpgradeStone"]!));
            }
            for (int rating = (int)Pace(from, "Rating"); rating < Pace(to, "Rating"); rating++)
            {
                Pay(Gold, tables.Number("HeroRating", "GoldCost", ("Rating", rating)));
                for (int place = 1; place <= Places; place++) PaySpirit(rating, place);
            }
            for (int talent = (int)Pace(from, "Talent"); talent < Pace(to, "Talent"); talent++)
                Pay(Dust, 3 * tables.Number("TalentLevel", "Upgrade", ("Rating", 2), ("Level", talent)));
            for (int mantra = (int)Pace(from, "Mantra"); mantra < Pace(to, "Mantra"); mantra++)
                Pay(Gems, tables["Mantra"].Count * tables.Number("MantraLevel", "GemCost", ("Level", mantra)));
            // Here the price stands in the row of the level that is reached, hence the + 1 and the
            // <=: from 3 to 5 the rows 4 and 5 are paid.
            for (int badge = (int)Pace(from, "Badge") + 1; badge <= Pace(to, "Badge"); badge++)
            {
                Pay(Gold, tables.Number("SoulBadgeLevel", "Gold", ("Level", badge)));
                Pay(BadgeSand, tables.Number("SoulBadgeLevel", "ItemAmount_1", ("Level", badge)));
            }
        }
        // Stands outside the loop over heroes because PayEquipment multiplies by Team itself;
        // inside, the team would pay five times over.
        for (int place = 1; place <= Places; place++) PayEquipment(from, to, place);
    }

    void PayEquipment(int from, int to, int place)
    {
        int step = (int)Pace(to, "EquipStep"), rating = (int)Pace(to, "EquipRating");
        double before = Pace(from, "Intensify"), after = Pace(to, "Intensify");
        if (step != (int)Pace(from, "EquipStep"))
        {
            // The old pieces are fed to the new ones.
            var piece = tables["Equip"].First(row => (int)row["ID"]! == 100000 + 100 * step + place);
            Pay(Gold, Team * (int)piece["GoldCost"]!);
            for (int i = 1; i <= 2; i++) Pay(Material, Team * (int)piece[$"SubItem{i}_Amount"]!);
            // A new piece starts unrefined, so refining and hammers below are paid from 0 up to
            // the new level and not just for the difference.
            before = 0;
        }
        double refining = Refined(after) - Refined(before);
        // Turns experience into stones by what one stone gives: 600 at 100 a stone is 6 for each
        // hero, 30 for the team. Fractions are kept, as the purse counts in doubles.
        Pay(Refining, Team * refining / tables.Number("Item", "ItemParam", ("ID", Refining)));
        Pay(Gold, Team * refining * Convert.ToInt32(tables["Misc"].First(static row => row["Key"] is "Equip.GoldForExp")["Value"]));
        for (double level = before; level < after; level++)
            Pay(Hammer, Team * tables.Number("Intensify", "BreakJade", ("Rank", rating), ("Level", (int)level)));

        // "Exp" is taken as a running total, so two calls subtracted give the experience between
        // them. Level 10 reads row 9; below level 1 nothing is looked up.
        double Refined(double level) => level < 1 ? 0 : tables.Number("Intensify", "Exp", ("Rank", 6), ("Level", (int)level - 1));
    }

    // A stone is worth three of the grade below, and what it costs to make it of them.
    void PaySpirit(int rating, int place)
    {
        double stones = tables.Number("HeroRatingSuit", $"SpiritStone{place}_Amount", ("ID", 1), ("Rating", rating));
        int stone = (int)tables.Number("HeroRatingSuit", $"SpiritStone{place}_ID", ("ID", 1), ("Rating", rating));
        // Goes down the recipes to a stone that none makes. Gold comes first because it is asked
        // for each stone made: 2 stones at 100 gold cost 200, and only then become 6 of the grade
        // below.
        while (tables["ItemFusion"].Find(row => (int)row["ID"]! == stone) is { } recipe)
        {
            Pay(Gold, stones * (int)recipe["GoldCost"]!);
            stones *= (int)recipe["SubItem1_Amount"]!;
            stone = (int)recipe["SubItem1_ID"]!;
        }
        Pay(Spirit, stones);
    }

    void Pay(int item, double amount) => costs[item] = costs.GetValueOrDefault(item) + amount;

    double SkillGold(int skill, int level)
    {
        // The cell holds the first price and the rise per level: "100|20" makes 100 + 20 * 3 = 160
        // at level 4.
        string[] cost = ((string)tables["HeroSkill"].First(row => (int)row["ID"]! == skill)["UpgradeGoldCost"]!).Split('|');
        return int.Parse(cost[0]) + int.Parse(cost[1]) * (level - 1);
    }

    // The third and fourth skills lag behind the hero's level.
    static int SkillLevel(int hero, int place) => Math.Max(1, hero - Math.Max(0, place - 2) * 20);

    double Pace(int level, string column) => tables.Number("Pace", column, ("Level", level));
    double Income(int level, int item, string column) => tables.Number("DailyIncome", column, ("Level", level), ("ItemID", item));

    static string Short(double amount) => amount >= 10000
        ? (amount / 1000).ToString("0", CultureInfo.InvariantCulture) + "k"
        : amount.ToString("0", CultureInfo.InvariantCulture);
}
