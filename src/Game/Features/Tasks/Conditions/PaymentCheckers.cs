namespace GameClient;

/// <summary>Counts what the player recharges. Packages and funds are no recharges.</summary>
public abstract class PaymentChecker : CountingChecker
{
    public override EventEnum[] EventEnums => [EventEnum.System_OrderPaied];

    protected sealed override int Next(Happening? happening) =>
        happening is OrderPaid paid && Client.IAP[paid.Order] is { } order ? Next(order.Data) : TaskProgress;

    /// <summary>What the counter is once this is paid.</summary>
    protected abstract int Next(PayOrderData order);
}

/// <summary>The money paid.</summary>
public class PayAmountChecker : PaymentChecker
{
    public override string StatKey => "PayAmount";

    protected override int Next(PayOrderData order) => Plus(order.Price);
}

/// <summary>The same under a counter of its own.</summary>
public sealed class PayStatisChecker : PayAmountChecker
{
    public override string StatKey => "PayStatis";
}

/// <summary>The orders of exactly one price.</summary>
public sealed class PaySpecialChecker : PaymentChecker
{
    int amount;

    public override string StatKey => $"PaySpecial_{amount}";
    public override void SetTaskParam(string paramStr) => amount = int.Parse(paramStr);

    protected override int Next(PayOrderData order) => Plus(order.Price == amount ? 1 : 0);
}

/// <summary>The price of the dearest order.</summary>
public sealed class SinglePayAmountChecker : PaymentChecker
{
    public override string StatKey => "SinglePayAmount";

    protected override int Next(PayOrderData order) => Math.Max(TaskProgress, order.Price);
}

/// <summary>The gems bought, without those that came on top.</summary>
public sealed class PayGemStatisChecker : PaymentChecker
{
    public override string StatKey => "PayGemStatis";

    protected override int Next(PayOrderData order) => Plus(order.Item.ItemType == ItemType.Gem ? order.Amount : 0);
}
