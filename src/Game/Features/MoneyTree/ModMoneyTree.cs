/*
 * Keeps the state of the money tree in Info and works out from it the shakes left, their price and
 * the coins on the ground. InitData creates Info, so it must run before InitInfo fills in the
 * counts of the day; level, pick-up time and logs come with QueryMoneyTreeInfo. Praying, picking
 * up and shaking each send a request, copy the totals from the reply into Info and the player's
 * purse, and only then raise an event. The notify mark is worked out again when the free shakes or
 * the unlocking of the feature may have changed.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMoneyTree MoneyTree => Find<ModMoneyTree>();
}

/// <summary>The tree that drops coins by itself, and more of them when it is shaken after a prayer. The server draws all luck.</summary>
public sealed class ModMoneyTree : ClientModule
{
    public Dictionary<int, LuckLevelData> LuckLevelList { get; } = [];
    public Dictionary<int, MoneyTreeLevelData> MoneyTreeLevelList { get; } = [];

    /// <summary>Lit while a free shake waits.</summary>
    public NotifyMark MoneyTreeNotifyMark { get; } = new();

    /// <summary>
    /// Null until InitData has run, and the counts and prices below read it without a check.
    /// </summary>
    [NotASetting] public MoneyTreeInfo Info { get; private set; } = null!;

    /// <summary>
    /// Held at zero in case more shakes are counted than the limit allows: a limit of 3 with 1 used
    /// leaves 2, with 4 used it leaves 0.
    /// </summary>
    public int RemainFreeShakeCount => Math.Max(0, Limits.MoneyTreeCount_Free - Info.AlreadyFreeCount);
    public int RemainPayShakeCount => Math.Max(0, Limits.MoneyTreeCount_Pay - Info.AlreadyPayCount);
    public int RemainShakeCount => RemainFreeShakeCount + RemainPayShakeCount;
    public int ShakeCountSum => Limits.MoneyTreeCount_Free + Limits.MoneyTreeCount_Pay;
    public int PrayCountSum => Limits.MoneyTreeCount_Pray;
    /// <summary>
    /// While a free shake is left the number of paid ones is zero or less, and Price returns 0.
    /// With none left and 4 paid today, the step is 2 and the price 2 * 3 / 2 + 1 = 4 times the
    /// first one.
    /// </summary>
    public int CostGemOfShake => CostGemByShakeCount(1);

    /// <summary>The gold of the next shake, without luck.</summary>
    public int BaseCoinCount => Trade.Gold(Client.Me.Level, Info.AlreadyPayCount);

    /// <summary>The coins that lie under the tree.</summary>
    public int RemainCoin
    {
        get
        {
            // Without a known pick-up time there is nothing to count from, so the tree shows no
            // coins until a reply has brought one.
            if (Info.LastGetCoinTime is not { } since) return 0;
            var row = Info.MoneyTreeLevel.Data;
            // Worked out from the clock at each reading instead of being stored, so moving
            // LastGetCoinTime is all it takes to start over.
            return MoneyTreeLevelData.Fallen(Client.System.NowTimeStamp - since, row.DropCoin, row.MaxRemainCoin);
        }
    }

    static VIPLevelData Limits => Client.Me.VIPLevel.Data;
    static GoldTrade Trade => GoldTrade.Read("MoneyTree", "Gem", Client.System.GetMiscValue<int>);

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc("MoneyTree")!;

    /// <summary>The gems for the next shakes, of which the free ones come first.</summary>
    public int CostGemByShakeCount(int shakeCount) => Trade.Price(Info.AlreadyPayCount, shakeCount - RemainFreeShakeCount);

    public void QueryMoneyTreeInfo(Action<bool>? onDone) =>
        Client.DataPack.Ask("MoneyTree", "GetMoneyTreeInfo", null, onDone, (MoneyTreeReply reply) =>
        {
            Info.MoneyTreeLevel = new(reply.Level, reply.Exp);
            Info.LastGetCoinTime = reply.PickedUp;
            // Replaces the whole list, whereas TakeShakes appends to it.
            Info.Logs = reply.Logs.ToList(MoneyTreeLog.From);
        });

    public void Pray(Action<bool>? onDone) => Client.DataPack.Ask("MoneyTree", "Pray", null, onDone, (PrayerReply reply) =>
    {
        Info.LuckLevel = reply.Luck;
        Info.AlreadyPrayCount = reply.Prayers;
        Info.MoneyTreeLevel = new(reply.Level, reply.Exp);
        // Sent last, so that listeners find the new luck and level in Info.
        Client.EventMgr.SendEvent(EventEnum.MoneyTree_Pray, []);
    });

    /// <summary>Picks up what has fallen.</summary>
    public void GetMoney(Action<bool>? onDone) => Client.DataPack.Ask("MoneyTree", "GetCoin", null, onDone, (CoinsReply reply) =>
    {
        Client.Me.Gold.SetAmount(reply.Gold);
        Info.AccumulatedGold = reply.GoldToday;
        Info.LastGetCoinTime = reply.PickedUp;
        Client.EventMgr.Send(new MoneyPickedUp(Info.AccumulatedGold));
    });

    public void ShakeMoneyTreeFree(int shakeNum, Action<bool>? onDone) =>
        Client.DataPack.Ask("MoneyTree", "Shake_Free", [shakeNum], onDone, (ShakeReply reply) =>
        {
            Info.CurrentFreeLogs = TakeShakes(reply);
            // The reply carries the total of the day, not the number just made, so it is assigned
            // and not added. UpdateMark needs the new count and must follow.
            Info.AlreadyFreeCount = reply.Shakes;
            UpdateMark();
            Client.EventMgr.Send(new MoneyTreeShaken(shakeNum, MoneyTreeLogType.Free));
        });

    public void ShakeMoneyTreePay(int shakeNum, Action<bool>? onDone) =>
        Client.DataPack.Ask("MoneyTree", "Shake_Pay", [shakeNum], onDone, (ShakeReply reply) =>
        {
            Info.CurrentPayLogs = TakeShakes(reply);
            Info.AlreadyPayCount = reply.Shakes;
            // A reply to a paid shake has to name the gems that are left; without them this
            // throws. The mark isn't touched, because it depends on free shakes only.
            Client.Me.Gem.SetAmount(reply.Gem!.Value);
            Client.EventMgr.Send(new MoneyTreeShaken(shakeNum, MoneyTreeLogType.Pay));
        });

    /// <summary>Uses the free shakes first and pays for the rest.</summary>
    public void Shake(int count)
    {
        // The split is fixed before either request goes out: 5 shakes with 2 free ones left become
        // 2 free and 3 paid. A count of zero or less sends nothing.
        int free = Math.Min(count, RemainFreeShakeCount);
        if (free > 0) ShakeMoneyTreeFree(free, null);
        if (count > free) ShakeMoneyTreePay(count - free, null);
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("LuckLevel", "ID", LuckLevelList, static row => new(row));
        db.ReadTable("MoneyTreeLevel", "Level", MoneyTreeLevelList, static row => new(row));
        Info = new();
    }

    public override void InitInfo(JObject json)
    {
        ReadToday(json.Get("Today.MoneyTree").OptObject());
        // These events can change what the mark depends on: the count used, the limit of the VIP
        // level, or whether the feature is unlocked.
        Hear(UpdateMark, EventEnum.MoneyTree_Reset, EventEnum.Player_VIPLevelUp, EventEnum.System_NewFuncUnlocked);
    }

    public override void InitEnd() => UpdateMark();

    public override void OnNewDay()
    {
        // An empty object puts every daily value back to its default. Level, pick-up time and logs
        // aren't daily and stay. The event comes afterwards, since UpdateMark listens to it and
        // reads the new counts.
        ReadToday(new());
        Client.EventMgr.SendEvent(EventEnum.MoneyTree_Reset, []);
    }

    public override void ResetData()
    {
        LuckLevelList.Clear();
        MoneyTreeLevelList.Clear();
        MoneyTreeNotifyMark.ChangeNotify(false);
    }

    void ReadToday(JObject today)
    {
        // Luck starts at level 1, while the counts and the gold of the day start at 0.
        Info.LuckLevel = today["LuckLevel"].OptInt(1);
        Info.AlreadyPrayCount = today["PrayCount"].OptInt(0);
        Info.AlreadyFreeCount = today["FreeCount"].OptInt(0);
        Info.AlreadyPayCount = today["PayCount"].OptInt(0);
        Info.AccumulatedGold = today["AccumulatedGold"].OptInt(0);
    }

    /// <summary>
    /// Does what free and paid shakes have in common and returns only the new logs. The count is
    /// left to the caller, because reply.Shakes means free or paid shakes depending on the request.
    /// </summary>
    List<MoneyTreeLog> TakeShakes(ShakeReply reply)
    {
        var logs = reply.Logs.ToList(MoneyTreeLog.From);
        Info.Logs.AddRange(logs);
        Client.Me.Gold.SetAmount(reply.Gold);
        Info.AccumulatedGold = reply.GoldToday;
        Info.MoneyTreeLevel = new(reply.Level, reply.Exp);
        return logs;
    }

    void UpdateMark() => MoneyTreeNotifyMark.ChangeNotify(GetFunc().Unlocked && RemainFreeShakeCount > 0);
}
