using OrvPlugin.Cache;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>An altar with the player's free calls at it.</summary>
public sealed class AltarInfo(AltarData data, NotifyMark parent)
{
    const int MountAltar = 3;

    public AltarData Data { get; } = data;

    /// <summary>Lit while a call is free.</summary>
    public NotifyMark NotifyMark { get; } = NotifyMark.Below(parent);

    /// <summary>A picture that the server may send to advertise it; null for none.</summary>
    public DownloadTexture? Texture { get; private set; }

    /// <summary>The finds that it shows off.</summary>
    public List<ItemData> extraItems { get; private set; } = [];

    /// <summary>By the server's clock; 0 before the first.</summary>
    public long LastFreeTime { get; private set; }

    /// <summary>The single calls, free and paid, in the present round of ten, whose last is sure.</summary>
    public int TotalCallCount_1 { get; private set; }

    public bool IsFirstCall_1 { get; private set; }
    public bool IsFirstCall_10 { get; private set; }

    public int TodayFreeCalled { get => Client.System.DailyValue[DayKey].OptInt(0); set => Client.System.DailyValue[DayKey] = value; }

    public bool HasFreeChance => IsOpen && (Data.FreeLimit >= 1 || Data.FreeCD > 0);
    public int RemainFreeTimes => Data.FreeLimit == 0 ? Math.Sign(Data.FreeCD) : Math.Max(0, Data.FreeLimit - TodayFreeCalled);

    /// <summary>The seconds until the next free call of the day.</summary>
    public long FreeCDTime =>
        RemainFreeTimes < 1 || LastFreeTime == 0 ? 0 : Math.Max(0, Data.FreeCD - (Client.System.NowTimeStamp - LastFreeTime));

    public bool CanFreeCall => !WaitsForMounts && IsOpen && RemainFreeTimes >= 1 && FreeCDTime < 1;
    public bool CanCall_1 => CanPay(Data.Call_1);
    public bool CanCall_10 => CanPay(Data.Call_10);

    /// <summary>Whether the player finds it on the board and can draw there now.</summary>
    public bool IsReady => !WaitsForMounts && (CanFreeCall || CanCall_1);

    /// <summary>Whether it gives mounts, which the player can't have yet.</summary>
    public bool WaitsForMounts => Data.ID == MountAltar && Client.FuncMgr.GetFunc("Mount") is not { Unlocked: true };

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc($"Altar.{Data.ID}");

    /// <summary>The odds of one draw: heroes, equipment, the rest.</summary>
    public List<AltarProbabilityData>[] GetDisplayItemList() => AltarProbabilityData.Sort(
        [.. Client.Altar.GetAltarItemEnumrator().Where(row => row.Altar == this).Select(static row => (row.Item, row.Probability))]);

    public void GetFreeState(Action<bool>? onDone) =>
        Client.DataPack.Ask("Altar", "GetFreeState", [Data.ID], onDone, (AltarStateReply reply) =>
        {
            TotalCallCount_1 = reply.Singles;
            IsFirstCall_1 = reply.IsFirst_1;
            IsFirstCall_10 = reply.IsFirst_10;
            SetFreeState(reply.LastFree, reply.FreeToday);
        });

    public void FreeCall(Action<bool, RewardItemInfo?> onDone) => Call(CanFreeCall, "FreeCall", onDone, (FreeCallReply reply) =>
    {
        SetFreeState(reply.Time, reply.FreeToday);
        TotalCallCount_1 = reply.Singles ?? TotalCallCount_1;
        return Receive([reply.Drawn], reply.Rows, EventEnum.Altar_FreeCall)[0];
    });

    public void Call_1(Action<bool, RewardItemInfo?> onDone) => Call(CanCall_1, "Call_1", onDone, (SingleCallReply reply) =>
    {
        Pay(reply.Currency, reply.Score);
        TotalCallCount_1 = reply.Singles ?? TotalCallCount_1;
        return Receive([reply.Drawn], reply.Rows, EventEnum.Altar_Call_1)[0];
    });

    public void Call_10(Action<bool, List<RewardItemInfo>?> onDone) => Call(CanCall_10, "Call_10", onDone, (TenCallsReply reply) =>
    {
        Pay(reply.Currency, reply.Score);
        return Receive(reply.Drawn, reply.Rows, EventEnum.Altar_Call_10);
    });

    /// <summary>Lights or puts out its red dot.</summary>
    public void Update()
    {
        if (Client.Altar.GetFunc() is { Unlocked: true }) NotifyMark.ChangeNotify(CanFreeCall);
    }

    /// <summary>Reads {"Url", "Items": [{"ItemID"}, ...]}.</summary>
    internal void ReadDisplay(JObject json)
    {
        string url = json["Url"].GetString() ?? "";
        if (url != (Texture?.URL ?? "")) Texture = url == "" ? null : new(CacheFile.RootDir + "AltarExtra/", url);
        extraItems = [.. json["Items"].OptArray().Select(static item => Client.Item[item["ItemID"].AsInt()]).OfType<ItemData>()];
    }

    bool IsOpen => GetFunc() is { Unlocked: true };
    string DayKey => $"Altar_{Data.ID}_FreeCall";

    bool CanPay(AltarCall call) => IsOpen && Data.Currency.NowAmount >= call.GetDiscountCost();

    void Call<T, TReply>(bool isPossible, string action, Action<bool, T?> onDone, Func<TReply, T> read)
        where T : class where TReply : ServerReply
    {
        T? drawn = null;
        if (!isPossible) onDone(false, null);
        else Client.DataPack.Ask("Altar", action, [Data.ID], isDone => onDone(isDone, drawn), (TReply reply) => drawn = read(reply));
    }

    void SetFreeState(long lastTime, int today)
    {
        LastFreeTime = lastTime;
        TodayFreeCalled = today;
        Update();
    }

    void Pay(int currencyLeft, int? score)
    {
        Data.Currency.SetAmount(currencyLeft);
        Client.Me.Score.SetAmount(score ?? Client.Me.Score.Amount);
    }

    List<RewardItemInfo> Receive(IEnumerable<JToken> drawn, JArray rows, EventEnum call)
    {
        var results = Client.Bag.Receive(drawn, rows);
        Client.EventMgr.Send(new AltarCalled(Data.ID, results.Count) { What = call });
        Client.EventMgr.SendEvent(EventEnum.Task_AltarCall, []);
        return results;
    }
}
