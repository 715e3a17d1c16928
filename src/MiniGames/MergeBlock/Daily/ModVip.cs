namespace MergeBlock;

/// <summary>The stops of the wheel that members get for nothing each day.</summary>
public sealed class ModVip : ClientModule
{
    public const int MaxFreeStopSpin = 5;

    static JObject Saved => Host.Save["VIPJson"].OptObject();

    /// <summary>Those used today.</summary>
    static int FreeSpin => TimeUtil.IsOver(Saved["VIPStamp"].OptLong(0)) ? 0 : Saved["VIPFreeStopSpin"].OptInt(0);

    public int RemainSpin() => ClientData.Purchase.IsVip ? MaxFreeStopSpin - FreeSpin : 0;

    /// <summary>Uses one, if there is one.</summary>
    public bool StopVipSpin()
    {
        if (RemainSpin() <= 0) return false;
        Host.Save["VIPJson"] = new JObject { ["VIPStamp"] = TimeUtil.TodayStamp, ["VIPFreeStopSpin"] = FreeSpin + 1 };
        return true;
    }

    public override void LoadData() => EventManager.VipGoodRefresh.Register((_, _) => NewDay());

    public override void NewDay() => EventManager.VipDataRefresh.Trigger();
}
