using OrvPlugin.Pack;

namespace GameClient;

/// <summary>Who hands out what an order has bought. The realm keeps these numbers with the orders.</summary>
public enum PayRoadID { Recharge, MallPackage, LuckyOne, ActivityShop, TimeLimitedGift, GiftPackage, GrowthFund, CasualGame }

/// <summary>How a purchase has ended: not paid, paid without anything arriving yet, or with its goods.</summary>
public delegate void PayCallback(bool isPaid, bool isCredited);

/// <summary>
/// The way of everything that is bought for real money: order, pay, verify, claim. A feature opens its road with
/// <see cref="ModIAP.OpenRoad"/>; what was paid on it and never claimed is then fetched after each login by itself.
/// </summary>
/// <param name="claim">Makes the request that fetches all that is paid on this road.</param>
/// <param name="credit">Takes its reply, and says whether anything was in it.</param>
public sealed class PayRoad(Func<PackItem> claim, Func<JArray, bool> credit)
{
    bool isOwed; // the goods of the latest purchase haven't come

    /// <summary>How long the server is given to hear of a payment before it is asked for the goods.</summary>
    public float SecondsToSettle { get; set; }

    /// <summary>Whether a purchase is between its order and its outcome.</summary>
    public bool IsBuying { get; private set; }

    /// <summary>Whether the purchase that is just ending was cancelled by the player.</summary>
    public bool IsCancelled { get; private set; }

    /// <summary>Buys a product of the table "IAP".</summary>
    public void Buy(PayOrderInfo product, PayCallback? onDone)
    {
        if (product.GetPayState() == PayState.CanPay) Buy(product.RequestOrder, onDone);
        else onDone?.Invoke(false, false);
    }

    /// <summary>Buys with an order of the feature's own, whose reply is [product, order, price, data for the channel, count].</summary>
    public void Buy(PackItem order, PayCallback? onDone) => Buy(ordered =>
    {
        order.CallBack = pack => ordered(pack.Success ? ReadOrder(pack) : null);
        Client.DataPack.AddPack(order);
    }, onDone);

    /// <summary>Asks again for the goods of the latest purchase. They count as credited also if they have come meanwhile.</summary>
    public void Retry(PayCallback? onDone) => Client.IAP.Wait(SecondsToSettle, () => Claim((_, _) => onDone?.Invoke(true, !isOwed)));

    /// <summary>
    /// Fetches whatever is paid, and says whether the request succeeded and whether it brought anything. What comes quietly during a
    /// purchase is left for that to tell, or the player would see it twice.
    /// </summary>
    public void Claim(Action<bool, bool>? onDone, bool isQuiet = false)
    {
        Client.IAP.VerifyOrder(null); // requests keep their order, so the server hears this first
        var request = claim();
        request.NotShowWating = isQuiet;
        request.CallBack = pack =>
        {
            bool isCredited = pack.Success && credit(pack.Msg);
            isOwed &= !isCredited;
            onDone?.Invoke(pack.Success, isCredited && !(isQuiet && IsBuying));
        };
        Client.DataPack.AddPack(request);
    }

    void Buy(Action<Action<PayOrderReq?>> requestOrder, PayCallback? onDone)
    {
        if (IsBuying)
        {
            onDone?.Invoke(false, false);
            return;
        }
        IsBuying = isOwed = true;
        requestOrder(order =>
        {
            if (order is null) End(false, false);
            else Client.IAP.PayPlugin.Pay(order, isPaid => Paid(isPaid, order.IsCancelled));
        });

        void Paid(bool isPaid, bool isCancelled)
        {
            if (isPaid) Retry(End);
            else
            {
                IsCancelled = isCancelled;
                End(false, false);
                IsCancelled = false;
                Client.IAP.Sync(); // perhaps only the answer was lost
            }
        }

        void End(bool isPaid, bool isCredited)
        {
            IsBuying = false;
            onDone?.Invoke(isPaid, isCredited);
        }
    }

    static PayOrderReq? ReadOrder(PackItem pack)
    {
        if (Client.IAP[pack.Msg[0].AsInt()] is { } product) return new(product.Data, pack.Msg, 1);
        Log.Error($"[Client] {pack.M} OrderID={pack.Msg[0]} Not Found!");
        return null;
    }
}
