/*
 * Sells the packages whose schedule is running, either for a currency in the bag or through a
 * payment order. Both ways pass OnSale, which checks time, limit and VIP level. A purchase from
 * the bag is counted at once, a paid one when GetPackageReward delivers it; until then its order
 * weighs on the limit as undelivered. CountersOf decides where the count lives: in the player's
 * day or week, in the world, or in a record of the player's own for the package.
 */
namespace Realm.Modules;

// The gift packages of the table "MallPackage". A limit begins anew each time that its package comes round.
sealed partial class MallActions
{
    /// <summary>Gives what has changed in the catalogue, and how often each package was bought.</summary>
    public JArray QueryPackage(JArray held)
    {
        // Those of the coming day are told ahead, so that the night's package appears on the hour.
        var offered = Tables.All<MallPackage>().Select(package => (Package: package, Run: package.When.AtOrWithin(Now, GameCalendar.Day)))
            .Where(static offer => offer.Run is not null).Select(static offer => (offer.Package, Run: offer.Run!.Value)).ToArray();
        var counts = new JObject();
        foreach (var (package, run) in offered) counts[package.ID] = Bought(package, run);
        // Counts go out for every offered package, also where the description has not changed.
        return [Versions.Changes(held, offered.Select(static offer => Describe(offer.Package, offer.Run))), counts];
    }

    [Feature("Mall")]
    public BoughtReply BuyPackage(int id)
    {
        // Room is checked before the price is taken, so a full bag costs nothing.
        var (package, run) = OnSale(id, forMoney: false);
        Check(Bag.HasRoomFor(package.Item), "超过持有上限");
        int left = Bag.Take(package.CurrencyID, package.Price)[1].AsInt(); // it may also hold some
        Bag.Give(package.Item);
        return new(left, Bag.Rows, CountAsBought(package, run));
    }

    [Feature("Mall")]
    public JArray RequestPackageOrder(int id)
    {
        var (package, run) = OnSale(id, forMoney: true);
        // Ties the order to one run: package 12 in round 3 gives "12:3". OnSale looks for
        // undelivered orders under the same text, so the two must keep one format.
        string subject = $"{id}:{run.Round}";
        return My<PayActions>().Open(new(PayRoadID.MallPackage, OrderType.MallPackage, subject, package.Price, package.Item, package.Name));
    }

    public PaidPackagesReply GetPackageReward()
    {
        // Every delivered order has its goods reported, but it counts towards a limit only if its
        // run is still under way and it belongs to the current period. An order for round 3 that
        // is delivered in round 4 leaves the new round's count alone.
        var orders = My<PayActions>().Deliver(PayRoadID.MallPackage);
        JArray counts = [];
        foreach (var order in orders)
            if (order.SubjectNumbers is [var id, var round] && Tables.Find<MallPackage>(id) is { } package
                && package.When.At(Now) is { } run && run.Round == round && order.CountsSince(Me.BeginningOf(PeriodOf(package))))
                counts.Add(new JArray { id, CountAsBought(package, run) });
        return new(counts, Bag.Rows, Goods.Write(orders.SelectMany(static order => order.Goods)));
    }

    (MallPackage Package, Run Run) OnSale(int id, bool forMoney)
    {
        var package = Tables.Find<MallPackage>(id);
        // A package priced in RMB is sold only by order and the others only from the bag; a
        // mismatch is answered as if the package did not exist.
        Check(package is not null && forMoney == (package.CurrencyID == Bag.First(ItemType.RMB)), "礼包不存在");
        var run = package.When.At(Now) ?? throw Refusal.Because("当前所售物品不在可购买时间内");
        int underWay = My<PayActions>().Undelivered(PayRoadID.MallPackage, $"{id}:{run.Round}");
        // A limit of 0 means none. With a limit of 3, 2 bought and 1 undelivered, 3 < 3 fails and
        // the sale is refused.
        Check(package.Limit == 0 || Bought(package, run) + underWay < package.Limit, "当前礼包已售罄");
        Check(Me.Profile.VipLevel >= package.VipLevel, "VIP特权等级不足");
        return (package, run);
    }

    /// <summary>
    /// Limits that are neither daily nor weekly have no period to cut off old orders; for them the
    /// round in the subject decides alone.
    /// </summary>
    static Period PeriodOf(MallPackage package) => package.LimitType switch
    {
        MallPackageType.Daily => Period.Day,
        MallPackageType.Weekly => Period.Week,
        _ => Period.Ever,
    };

    /// <summary>
    /// Even this reading can change the record, since CountersOf first moves it to the given run.
    /// </summary>
    int Bought(MallPackage package, Run run) => CountersOf(package, run)[MallPackageItemInfo.CountKey(package.ID)].OptInt(0);

    int CountAsBought(MallPackage package, Run run)
    {
        int times = Bought(package, run) + 1;
        CountersOf(package, run)[MallPackageItemInfo.CountKey(package.ID)] = times;
        return times;
    }

    JObject CountersOf(MallPackage package, Run run)
    {
        // Daily and weekly counts lie in the player's day and week, so the run's number plays no
        // part in them.
        if (package.LimitType == MallPackageType.Daily) return Me.Today;
        if (package.LimitType == MallPackageType.Weekly) return Me.Week;
        bool isShared = package.LimitType == MallPackageType.Server;
        var counters = (isShared ? World["MallPackages"] : Me["_MallPackages"]).OpenObject(package.ID);
        int held = counters["Round"].OptInt(-1);
        if (held == run.Round) return counters;
        // A player's record is turned from one round to the other by Me.Rounds. The shared one is
        // cleared only when the round moves forward: from 4 to 5 it empties, from 6 back to 5 it
        // keeps its counts.
        if (!isShared) Me.Rounds.Turn($"MallPackage.{package.ID}", held, run.Round, counters);
        else if (held < run.Round) counters.Clear();
        counters["Round"] = run.Round; // also when they were begun while the clock ran ahead
        return counters;
    }

    static JObject Describe(MallPackage package, Run run) => new()
    {
        ["ID"] = package.ID, ["Sort"] = package.ID, ["Name"] = package.Name, ["Description"] = package.Description,
        ["Icon"] = package.Icon, ["PackageType"] = (int)package.PackageType, ["Status"] = (int)package.Status,
        ["IsPopup"] = package.IsPopup, ["IsNew"] = run.End != 0, ["StartTime"] = run.Start, ["EndTime"] = run.End,
        ["LimitType"] = (int)package.LimitType, ["TotalBuyTimes"] = package.Limit, ["VipLevel"] = package.VipLevel,
        ["CurrencyID"] = package.CurrencyID, ["CurrencyAmount"] = package.Price, ["Discount"] = package.Discount,
        ["Items"] = Goods.Write(package.Item),
    };

    sealed record MallPackage(int ID, GiftPackageType PackageType, string Name, string Description, int Icon, MallPackageStatus Status,
        bool IsPopup, Schedule When, MallPackageType LimitType, int Limit, int VipLevel, int CurrencyID, int Price, int Discount,
        Goods[] Item);
}
