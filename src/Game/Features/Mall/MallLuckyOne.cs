/*
 * Holds the snatch's pool as the server last described it, and sells its shares through a pay
 * road. InitLuckyOneShop and Sync ask the same server action, and both hand the reply to Receive,
 * which overwrites the pool or marks it as absent. Road is null until OpenRoad has run, so that
 * must come before BuyLuckyOne; ModMall sees to it in InitData. Paid shares arrive in Credit,
 * which corrects the counts without another fetch.
 */
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>The one-coin snatch: a pool of prizes whose shares are sold for real money. The server draws the winner.</summary>
public sealed class MallLuckyOne(NotifyMark mall)
{
    public int ID { get; private set; }

    /// <summary>0 without a pool.</summary>
    public long StartTime { get; private set; }

    /// <summary>0 when it never ends.</summary>
    public long EndTime { get; private set; }

    public int TotalCount { get; private set; }
    public int NowCount { get; private set; }
    public int MyCount { get; private set; }
    public int LeftCount => TotalCount - NowCount;
    public List<ItemAmount> Items { get; private set; } = [];
    public string LastLuckyPerson { get; private set; } = "";

    public NotifyMark NotifyMark { get; } = NotifyMark.Below(mall);
    public PayRoad Road { get; private set; } = null!;
    public PayOrderData? OrderData => Client.IAP.GetOrderByType(OrderType.LuckyOne)?.Data;

    public bool IsBegin => Client.System.IsNowWithin(StartTime, EndTime);
    public bool IsRead => Client.Setting.GetBool(ReadKey, false);
    public bool CanBuy => GetBuyState() == MallBuyState.CanBuy;

    /// <summary>
    /// The period is checked before the shares, so a pool that is both over and sold out counts as
    /// OutDate.
    /// </summary>
    public MallBuyState GetBuyState() => !IsBegin ? MallBuyState.OutDate : LeftCount > 0 ? MallBuyState.CanBuy : MallBuyState.SoldOut;

    public string GetTimeDesc() => ActivityInfoBase.DescribeTimes(StartTime, EndTime, ActivityTimeType.Short);

    /// <summary>Fetches the pool.</summary>
    public void InitLuckyOneShop(Action<bool>? onDone) => Client.DataPack.Ask("Mall", "InitLuckyOne", null, onDone, Receive);

    public void BuyLuckyOne(int count, PayCallback? onDone)
    {
        // With 100 shares of which 97 are sold, 3 can still be ordered, while 4 are turned down
        // here without asking the server.
        if (!CanBuy || count > LeftCount) onDone?.Invoke(false, false);
        else Road.Buy(new PackItem { M = "Mall", A = "RequestLuckyOneOrder", P = [ID, count] }, onDone);
    }

    public void GetLuckyOneRank(Action<bool, List<IPlayerLeader>?> onDone) =>
        ModMall.GetRank(MallType.One, "GetLuckyOneRank", null, onDone);

    public void Read()
    {
        if (IsRead) return;
        // Stored before CheckNotify, which reads the flag back through IsRead to put the dot out.
        Client.Setting.SetBool(ReadKey, true);
        CheckNotify();
    }

    public void CheckNotify() => NotifyMark.ChangeNotify(IsBegin && !IsRead);

    /// <summary>The same in the background, for the red dot.</summary>
    internal void Sync() => Client.DataPack.AskQuietly("Mall", "InitLuckyOne", null, null, Receive);

    internal void OpenRoad() =>
        Road = Client.IAP.OpenRoad(PayRoadID.LuckyOne, static () => new() { M = "Mall", A = "GetLuckyOneReward" }, Credit);

    internal void Forget()
    {
        // MyCount has to go too, because Credit measures newly paid shares against it.
        StartTime = 0;
        MyCount = 0;
        Items = [];
        NotifyMark.ChangeNotify(false);
    }

    /// <summary>
    /// The ID is part of the key, so a pool with another ID starts unread.
    /// </summary>
    string ReadKey => $"MallLuckOne_{ID}";

    void Receive(JArray reply)
    {
        // Without a pool only StartTime is cleared; the other values stay until the next Take.
        if (reply[0] is JObject pool) Take(pool);
        else StartTime = 0;
        CheckNotify();
    }

    void Take(JObject pool)
    {
        ID = pool["ID"].AsInt();
        StartTime = pool["StartTime"].AsLong();
        EndTime = pool["EndTime"].AsLong();
        TotalCount = pool["TotalCount"].AsInt();
        NowCount = pool["NowCount"].OptInt(0);
        MyCount = pool["MyCount"].OptInt(0);
        Items = pool["Reward"].AsArray().ToList(static pair => ItemAmount.Known(pair[0], pair[1]));
        LastLuckyPerson = pool["LuckyName"].OptString();
    }

    bool Credit(JArray values)
    {
        // Nothing is changed before this check, so a reply of zeros leaves the counts and the
        // score alone.
        if (values.All(static number => number.AsInt() == 0)) return false;
        var reply = ServerReply.Read<LuckyOneReply>(values);
        // The reply has the player's total, so the new shares are the difference: 5 after a known
        // 3 makes 2. It must be taken before MyCount is overwritten. A total already known gives
        // 0, and no OfferPaid is sent.
        int added = reply.Mine - MyCount;
        MyCount = reply.Mine;
        NowCount = reply.Sold;
        Client.Me.Score.SetAmount(reply.Score);
        if (added > 0 && OrderData is { } order) Client.EventMgr.Send(new OfferPaid(order.ID, added));
        return true;
    }
}
