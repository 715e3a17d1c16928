namespace GameClient;

/// <summary>How a package or a fund stands.</summary>
public enum GiftPackageState { Limited, Locked, NoOrder, PayNotEnable, IsPaying, CanBuy }

/// <summary>An offer for real money. Its parameter is its price.</summary>
public abstract class PaidOfferChecker(OrderType kind) : OfferChecker($"{kind}")
{
    public int Price { get; protected set; }

    /// <summary>What it costs at this moment.</summary>
    public virtual int NowPrice => Price;

    /// <summary>The product by which the device knows it; null when none has its price.</summary>
    public PayOrderData? OrderData => Client.IAP.GetOrderByTypeAndPrice(kind, Price)?.Data;

    public override void SetTaskParam(string paramStr) => Price = int.Parse(paramStr);

    public GiftPackageState GetGiftPackageState() => IsLocked ? GiftPackageState.Locked
        : IsSoldOut ? GiftPackageState.Limited
        : OrderData is null ? GiftPackageState.NoOrder
        : Client.IAP.GetPayState(NowPrice) switch
        {
            PayState.CanPay => GiftPackageState.CanBuy,
            PayState.IsPaying => GiftPackageState.IsPaying,
            _ => GiftPackageState.PayNotEnable,
        };

    public void Pay(PayCallback? onDone)
    {
        if (GetGiftPackageState() == GiftPackageState.CanBuy) Road.Buy(Info.Request($"Request{kind}Order"), onDone);
        else onDone?.Invoke(false, false);
    }

    public override void Credit(int count, bool isRewarded)
    {
        int added = count - TaskProgress;
        base.Credit(count, isRewarded);
        if (added > 0 && OrderData is { } order) Client.EventMgr.Send(new OfferPaid(order.ID, added));
    }

    protected abstract PayRoad Road { get; }
    protected virtual bool IsLocked => Info.State == TaskState.Locked;
}

public class GiftPackageChecker() : PaidOfferChecker(OrderType.GiftPackage)
{
    protected override PayRoad Road => Client.Activity.PackageRoad;
}

/// <summary>A package that opens at a level and is cheaper for some hours from then on: "level|hours|price|cheaper price".</summary>
public sealed class LevelGiftPackageChecker : GiftPackageChecker
{
    const int Hour = 3600;

    int hour;

    public int Level { get; private set; }
    public int DiscountPrice { get; private set; }

    public bool CanBuy => Client.Me.Level >= Level;
    public bool IsInDiscount => DiscountLeftTime >= 1 && DiscountLeftTime <= hour * Hour;
    public override int NowPrice => IsInDiscount ? DiscountPrice : Price;
    public override EventEnum[] EventEnums => [EventEnum.Player_LevelUp];

    /// <summary>In seconds, below 0 when it is over. For somebody who had the level before, the hours begin with the first look.</summary>
    public long DiscountLeftTime
    {
        get
        {
            NoteLevel();
            return ReachedAt == 0 ? 0 : ReachedAt + hour * Hour - Client.System.NowTimeStamp;
        }
    }

    /// <summary>The counter with the time at which a level was reached.</summary>
    public static string TimeKeyOf(int level) => $"At_Level_{level}";

    /// <summary>The realm reads it in the same way.</summary>
    public static (int Level, int Hours, int Price, int DiscountPrice) ReadParam(string text) =>
        text.Numbers<int>() is [var level, var hours, var price, var discountPrice]
            ? (level, hours, price, discountPrice) : throw new FormatException($"\"{text}\" aren't four numbers");

    public override void SetTaskParam(string paramStr) => (Level, hour, Price, DiscountPrice) = ReadParam(paramStr);
    public override void OnEvent(EventEnum eventType, object[] args) => NoteLevel();

    protected override bool IsLocked => base.IsLocked || !CanBuy;

    long ReachedAt => GetStat<long>(TimeKeyOf(Level));

    void NoteLevel()
    {
        if (!IsLocked && ReachedAt == 0) SetStat(TimeKeyOf(Level), Client.System.NowTimeStamp);
    }
}

/// <summary>A fund brings nothing itself; it opens the tasks that require it.</summary>
public sealed class GrowthFundChecker() : PaidOfferChecker(OrderType.GrowthFund)
{
    /// <summary>What its button does.</summary>
    public void Buy()
    {
        if (GiftPackagePayStateMsg.ShowState(GetGiftPackageState()))
            Pay(PayStateMsg.Ending(Road, static () => TextTip.Show("购买成功"), "购买失败"));
    }

    protected override PayRoad Road => Client.Activity.FundRoad;
}
