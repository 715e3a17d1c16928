namespace Realm.Modules;

/// <summary>The requests that both kinds of activities on the board answer.</summary>
abstract class ListedActivityActions : ActivityFamilyActions
{
    const string LevelPackage = "LevelGiftPackage";
    const int Hour = 3600, ClockSlack = 60;

    public void SetTaskStat(int id, string key, JToken value)
    {
        var family = FindLasting(id);
        Check(family is not null && family.Rows.Any(), IsOver);
        family.Stat.Keep(key, value);
        foreach (var task in family.Rows.Where(static task => task.TaskType == LevelPackage))
        {
            int level = LevelGiftPackageChecker.ReadParam(task.TaskParam).Level;
            if (key == LevelGiftPackageChecker.TimeKeyOf(level)) ReachedAt(family, level);
        }
    }

    /// <summary>Gives item rows.</summary>
    public JArray GetTaskReward(int id, int taskID)
    {
        Pay(FamilyOf(id, taskID), taskID);
        OnRewarded(id);
        return [Bag.Rows];
    }

    public JArray Exchange(int id, int taskID) => Exchange(FamilyOf(id, taskID), taskID);

    public JArray RequestGiftPackageOrder(int id, int taskID) =>
        Order(PayRoadID.GiftPackage, OrderType.GiftPackage, id, taskID, "GiftPackage", LevelPackage);

    public JArray RequestGrowthFundOrder(int id, int taskID) => Order(PayRoadID.GrowthFund, OrderType.GrowthFund, id, taskID, "GrowthFund");

    /// <summary>Counts those of the orders that are its own as bought, unless their activity is over by now.</summary>
    internal List<(int ID, int TaskID, int Count, bool IsAll)> Book(Order[] orders, OrderType kind)
    {
        List<(int, int, int, bool)> booked = [];
        foreach (var order in orders)
        {
            if (order.Subject.Split('/') is not [var shelf, var activity, var offer] || shelf != Shelf) continue;
            int id = int.Parse(activity);
            int taskID = int.Parse(offer);
            if (FindFamily(id, taskID) is not { } family || family.Find(taskID) is not { } task) continue;
            int count = order.CountsSince(BeginningOf(id, taskID)) ? CountAsBought(family, task, $"{kind}") : Bought(family, taskID);
            booked.Add((id, taskID, count, family.IsRewarded(taskID)));
        }
        return booked;
    }

    /// <summary>Tells its orders from those of the other kind; it is kept with them.</summary>
    protected abstract string Shelf { get; }

    /// <summary>The tasks that last as long as the activity; null while that doesn't run.</summary>
    protected abstract TaskFamily? FindLasting(int id);

    protected virtual TaskFamily? FindFamily(int id, int taskID) => FindLasting(id);

    /// <summary>When the limit of an offer that runs began to count.</summary>
    protected virtual long BeginningOf(int id, int taskID) => 0;

    protected virtual void OnRewarded(int id) { }

    TaskFamily FamilyOf(int id, int taskID) => FindFamily(id, taskID) ?? throw Refusal.Because(IsOver);

    JArray Order(PayRoadID road, OrderType kind, int id, int taskID, params string[] types)
    {
        var family = FamilyOf(id, taskID);
        var task = FindOffer(family, taskID, types);
        string subject = $"{Shelf}/{id}/{taskID}";
        Check(Bought(family, taskID) + My<PayActions>().Undelivered(road, subject) < task.TaskGoal, "已到达购买次数上限");
        return My<PayActions>().Open(new(road, kind, subject, PriceOf(family, task), task.Reward, task.Name));
    }

    int PriceOf(TaskFamily family, TaskRow task)
    {
        if (task.TaskType != LevelPackage) return int.Parse(task.TaskParam);
        var (level, hours, price, discountPrice) = LevelGiftPackageChecker.ReadParam(task.TaskParam);
        return Now < ReachedAt(family, level) + hours * Hour + ClockSlack ? discountPrice : price;
    }

    // The game says when it has noticed the level; the time is taken here, and once.
    long ReachedAt(TaskFamily family, int level)
    {
        Check(Me.Profile.Level >= level, "活动礼包未开启，暂不可购买");
        string key = LevelGiftPackageChecker.TimeKeyOf(level);
        long time = Own(family)[key].OptLong(Now);
        Own(family)[key] = time;
        family.Stat[key] = time;
        return time;
    }
}

/// <summary>The newcomers' activities, whose times count from the day on which the player came.</summary>
sealed class LocalActivityActions : ListedActivityActions
{
    protected override string Shelf => "Local";

    protected override TaskFamily? FindLasting(int id)
    {
        if (Tables.Find<ActivityRows.LocalActivity>(id) is not { } row) return null;
        long came = Me.Profile.CreateAt;
        var run = new Run(0, LocalActivityData.BeginOf(came, row.StartTime), LocalActivityData.EndOf(came, row.EndTime));
        var tasks = Tables.All<ActivityRows.LocalActivityTask>().Where(task => task.ActivityID == id);
        return run.IsOn(Now) ? new(tasks, Me["LocalActivity"].OpenObject(id), Me.Deeds.Of(Period.Ever)) : null;
    }
}
