/*
 * Checks the shipped tables by themselves, without a client signed in: that names lead to
 * something, that schedules leave no gaps, and that rewards stay in proportion. Rows are
 * dictionaries read through Int, When and RewardOf. A Schedule tells the run that is on at a
 * moment, or null, and the next run after one. The sums over a year look at each day once, at noon
 * from newYear on.
 */
using Game.Tests.Tables;
using Realm.Catalogues;
using Row = System.Collections.Generic.Dictionary<string, object?>;

namespace Game.Tests.Features;

public sealed class ActivityTablesTests
{
    /// <summary>
    /// Seconds in a day, and 52 whole weeks, so that each weekday is counted equally often.
    /// </summary>
    const int Day = 86400, Days = 364;

    static readonly long newYear = new DateTime(2031, 1, 1, 12, 0, 0).ToTimeStamp();

    static ShippedTables Tables => ShippedTables.All;
    static IEnumerable<Row> Tasks => Tables["ActivityTask"].Concat(Tables["LocalActivityTask"]);

    /// <summary>
    /// An empty cell counts as 0, as Convert.ToInt32 makes 0 of null. A column that doesn't exist
    /// throws.
    /// </summary>
    static int Int(Row row, string column) => Convert.ToInt32(row[column]);
    static Schedule When(Row row) => Schedule.Parse((string)row["When"]!);

    /// <summary>How many of an item a task brings.</summary>
    static int RewardOf(Row task, int item) =>
        Enumerable.Range(1, 3).Where(n => Int(task, $"Reward{n}_ID") == item).Sum(n => Int(task, $"Reward{n}_Amount"));

    /// <summary>
    /// Follows the references out of the rows: tasks to their owner, which may also be a carnival
    /// entry, activities to script and painting, ways to a screen, and prices to a product. An
    /// empty cell means that there is nothing to look for.
    /// </summary>
    [Fact]
    public void AllThatTheRowsNameIsThere()
    {
        Resources.AddFolder(DataFolder.Content);
        var owners = Tables["Activity"].Concat(Tables["CarnivalEntry"]).Select(static row => Int(row, "ID")).ToHashSet();
        Assert.All(Tables["ActivityTask"], task => Assert.Contains(Int(task, "ActivityID"), owners));
        var busy = Tables["ActivityTask"].Select(static task => Int(task, "ActivityID")).ToHashSet();
        foreach (var row in Tables["Activity"])
        {
            if (Int(row, "Type") == (int)ActivityType.Festival) Assert.Contains(Int(row, "ID"), busy);
            if (row["Script"] is string { Length: > 0 } script) Assert.NotNull(Resources.FindFile($"{script}.lua"));
        }
        foreach (var row in Tables["Activity"].Concat(Tables["LocalActivity"]))
            if (row["Painting"] is string { Length: > 0 } painting) Assert.NotNull(Resources.FindFile($"art/{painting}.svg"));
        // A screen that can't be shown by itself is accepted only if the row brings arguments for
        // it.
        foreach (var row in Tasks.Concat(Tables["Activity"]))
            if (row["GotoViewName"] is string { Length: > 0 } view and not "Pay")
                Assert.Contains(Screens.All, screen => screen.Class.Name == view
                    && (screen.CanShow || row.GetValueOrDefault("GotoViewArgs") is string { Length: > 0 }));
        foreach (var task in Tasks)
        {
            string param = (string)task["TaskParam"]!;
            // Other kinds of task fall to the default with a price of 0 and are not compared. For
            // the rest both the kind of order and the price must match one product, and a price
            // that is no number fails while it is read.
            var (kind, price) = task["TaskType"] switch
            {
                "GiftPackage" => (OrderType.GiftPackage, int.Parse(param)),
                "LevelGiftPackage" => (OrderType.GiftPackage, LevelGiftPackageChecker.ReadParam(param).Price),
                "GrowthFund" => (OrderType.GrowthFund, int.Parse(param)),
                _ => default,
            };
            if (price > 0)
                Assert.Contains(Tables["IAP"], product => (Int(product, "OrderType"), Int(product, "Price")) == ((int)kind, price));
        }
    }

    /// <summary>
    /// Collects the ways that daily, weekly and other tasks take for each condition. An activity's
    /// task must use one of them; a condition that none of those tables knows is passed over.
    /// </summary>
    [Fact]
    public void TheyLeadWhereOtherTasksWithTheSameConditionLead()
    {
        string[] others = ["DailyTask", "WeekTask", "GodOrderTask", "Task"];
        var known = others.SelectMany(static table => Tables[table]).Where(HasWay).ToLookup(TypeOf, WayOf);
        var compared = Tasks.Where(task => HasWay(task) && known.Contains(TypeOf(task)));
        Assert.All(compared, task => Assert.Contains(WayOf(task), known[TypeOf(task)]));

        static bool HasWay(Row task) => task["GotoViewName"] is string { Length: > 0 };
        static string TypeOf(Row task) => (string)task["TaskType"]!;
        static string WayOf(Row task) => $"{task["GotoViewName"]} {task["GotoViewArgs"]}";
    }

    /// <summary>
    /// Tries noon of each of the 364 days against the schedules of type 0 on tab 1, where one hit
    /// is enough. A festival has to begin within the same span.
    /// </summary>
    [Fact]
    public void OnAnyDaySomethingLimitedIsOnAndEveryFestivalComesOnceAYear()
    {
        var limited = Tables["Activity"].Where(static row => Int(row, "Type") == 0 && Int(row, "Tab") == 1).Select(When).ToList();
        Assert.All(Enumerable.Range(0, Days), day => Assert.Contains(limited, when => when.At(newYear + (long)day * Day) is not null));
        foreach (var festival in Tables["Activity"].Where(static row => Int(row, "Type") == (int)ActivityType.Festival))
            Assert.InRange(When(festival).Next(newYear).Start, newYear, newYear + Days * Day);
    }

    /// <summary>Or they would pile up, and the tasks of later festivals pay nothing of use.</summary>
    [Fact]
    public void EachFestivalHasGoodsForAsManySparksAsItBrings()
    {
        const int spark = 9022001;
        foreach (var festival in Tables["Activity"].Where(static row => Int(row, "Type") == (int)ActivityType.Festival))
        {
            var run = When(festival).Next(newYear);
            // The length of the run in whole days: from midnight to midnight five days later makes
            // 5.
            int days = (int)((run.End - run.Start) / Day), brought = 0, asked = 0;
            foreach (var task in Tables["ActivityTask"].Where(task => Int(task, "ActivityID") == Int(festival, "ID")))
            {
                // How often a row can pay: an exchange or package up to its limit, a daily task
                // once a day, any other once. A daily task of 4 sparks in a run of 5 days brings
                // 20.
                int times = task["TaskType"] is "Exchange" or "GiftPackage" ? Int(task, "TaskGoal")
                    : Int(task, "TaskMode") == (int)TaskMode.ActivityDailyTask ? days : 1;
                brought += times * RewardOf(task, spark);
                if (task["TaskType"] is not "Exchange") continue;
                // The price is a list of pairs of item and amount. An exchange for 20 sparks with
                // a limit of 3 thus asks for 60.
                foreach (var price in JToken.Parse((string)task["TaskParam"]!)!.AsArray())
                    if (price[0].AsInt() == spark) asked += times * price[1].AsInt();
            }
            Assert.InRange(brought, 1, asked);
        }
    }

    /// <summary>Every task and exchange of a year, as if all were done and the exchanges cost nothing.</summary>
    [Theory]
    [InlineData(Fairgoer.Gold)]
    [InlineData(Fairgoer.Gem)]
    [InlineData(40200)]
    public void WhatIsFreeIsASmallPartOfTheIncome(int item)
    {
        double sum = 0;
        foreach (var task in Tables["ActivityTask"])
        {
            // These have to be paid for, so they don't belong to what is free.
            if (task["TaskType"] is "GiftPackage" or "PayAmount" or "CashConsume") continue;
            // A task whose owner isn't in the Activity table belongs to a carnival entry, and the
            // last carnival's schedule is used for it.
            var owner = Tables["Activity"].Find(row => Int(row, "ID") == Int(task, "ActivityID")) ?? Tables["Carnival"][^1];
            var when = When(owner);
            var runs = Enumerable.Range(0, Days).Select(day => when.At(newYear + (long)day * Day)).Where(static run => run is not null);
            // A daily task counts the days that are on, any other the separate runs. Four runs of
            // 7 days make 28 for the first and 4 for the second, as Distinct takes equal runs as
            // one.
            int times = Int(task, "TaskMode") == (int)TaskMode.ActivityDailyTask ? runs.Count() : runs.Distinct().Count();
            if (task["TaskType"] is "Exchange") times *= Int(task, "TaskGoal");
            sum += times * RewardOf(task, item);
        }
        // The average per day, measured against the daily income at level 40, must lie between 3
        // and 20 percent: enough to be worth doing, and too little to replace the rest.
        Assert.InRange(sum / Days / Tables.Number("DailyIncome", "ADay", ("Level", 40), ("ItemID", item)), 0.03, 0.2);
    }
}
