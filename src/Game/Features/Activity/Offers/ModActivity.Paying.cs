namespace GameClient;

// The packages and funds that activities sell for real money.
public sealed partial class ModActivity
{
    [NotASetting] public PayRoad PackageRoad { get; private set; } = null!;
    [NotASetting] public PayRoad FundRoad { get; private set; } = null!;

    /// <summary>What the latest packages to arrive held.</summary>
    [NotASetting] public List<RewardItemInfo> LastRewards { get; private set; } = [];

    /// <summary>These fetch what is paid and hasn't arrived, and say whether the request succeeded and whether it brought any.</summary>
    public void GetGiftPackageReward(Action<bool, bool>? onDone) => PackageRoad.Claim(onDone, isQuiet: true);
    public void GetGrowthFundReward(Action<bool, bool>? onDone) => FundRoad.Claim(onDone, isQuiet: true);

    void OpenRoads()
    {
        PackageRoad = Client.IAP.OpenRoad(PayRoadID.GiftPackage, static () => new() { M = "Activity", A = "GetGiftPackageReward" }, Unpack);
        FundRoad = Client.IAP.OpenRoad(PayRoadID.GrowthFund, static () => new() { M = "Activity", A = "GetGrowthFundReward" }, OpenFunds);
    }

    // The goods are listed apart from the counts, since they arrive even when their activity is gone.
    bool Unpack(JArray values)
    {
        var reply = ServerReply.Read<PaidOffersReply>(values);
        if (reply.Counts.Count + reply.LocalCounts.Count == 0 && reply.Goods is not { Count: > 0 }) return false;
        TakeCounts(reply.Counts, id => this[id]);
        TakeCounts(reply.LocalCounts, GetLocalActivityInfo);
        LastRewards = Client.Bag.Receive(reply.Goods, reply.Rows);
        return true;

        static void TakeCounts(JObject activities, Func<int, ActivityInfo?> find)
        {
            foreach (var activity in activities)
                foreach (var task in activity.AsObject())
                    if (find(int.Parse(activity.Name!))?.GetTaskInfo(int.Parse(task.Name!))?.TaskChecker is GiftPackageChecker package)
                        package.Credit(task[0].AsInt(), task[1].AsBool());
        }
    }

    bool OpenFunds(JArray reply)
    {
        Open(reply[0], id => this[id]);
        Open(reply[1], GetLocalActivityInfo);
        return reply[0].Count + reply[1].Count > 0;

        static void Open(JToken funds, Func<int, ActivityInfo?> find)
        {
            foreach (var bought in funds.AsArray())
                if (find(bought[0].AsInt())?.GetTaskInfo(bought[1].AsInt())?.TaskChecker is GrowthFundChecker fund)
                    fund.Credit(fund.TaskProgress + 1, bought[2].AsBool());
        }
    }
}
