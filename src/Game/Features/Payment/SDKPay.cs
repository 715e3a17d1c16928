/*
 * Carries one purchase from request to callback. Pay stores it as the current request and starts
 * either the ticket offer or the device's own order. Answers from the device, the ticket request
 * and the repeated query to the order service are then recorded on that request. OnFrame watches
 * it and, once it is answered or too old, passes it to Settle, which frees the place and calls
 * back.
 */
using System.Globalization;
using OrvPlugin.Http;

namespace GameClient;

/// <summary>
/// Has orders paid with cash tickets or by the device. It takes one at a time, since the device's answers name no order;
/// and it asks the order service meanwhile, since they may get lost.
/// </summary>
public sealed class SDKPay : Component, IPayPlugin
{
    /// <summary>
    /// Counted in the unit of NowTimeStamp: a request created at 1000 is still waited for at 1200
    /// and given up after that.
    /// </summary>
    const int MaxQueryTime = 200;
    const float DeltaQueryTime = 3;

    PayOrderReq? currentReq;
    float markTime;
    bool isChecking;

    public bool IsPaying => currentReq is not null;

    /// <summary>
    /// A refusal calls back at once and leaves a payment under way untouched. An accepted request
    /// holds the place until OnFrame settles it or ResetState drops it.
    /// </summary>
    public void Pay(PayOrderReq req, Action<bool> onDone)
    {
        if (Client.Login.NeedsCard) BindCardUI.Show();
        if (Client.Login.NeedsCard || IsPaying)
        {
            onDone(false);
            return;
        }
        currentReq = req;
        req.Callback = onDone;
        markTime = 0;
        // Rounded up so that the tickets cover the whole price: 4.5 takes 5 tickets.
        int tickets = (int)MathF.Ceiling(req.Price);
        if (Client.Bag.CheckCashTicket(tickets)) OfferTickets(req, tickets);
        else if (Client.Config.IsOrderEnable) SDKManager.Order(Describe(req));
        else req.Answer(false);
    }

    public string GetPaidOrder() => SDKManager.IsSupport("GetPaidOrder") ? SDKManager.GetPaidOrder() : "";

    public void ConsumeOrder(JObject result)
    {
        if (SDKManager.IsSupport("ConsumeOrder")) SDKManager.ConsumeOrder(result);
    }

    /// <summary>
    /// Drops the request without calling back. If its tickets turn out to be spent later, Hear
    /// finds it no longer current and syncs instead.
    /// </summary>
    public void ResetState() => currentReq = null;

    /// <summary>Hears the device.</summary>
    public void _IAPCallback(string text)
    {
        var code = DeviceMessage.Read<OrderResultCode>(text, out string msg);
        Log.Info($"_IAPCallback code={code}, msg={msg}");
        // A cancel ends here, since the next line lets only success and failure through to Hear.
        if (code == OrderResultCode.OrderCancelled) currentReq?.Cancel();
        if (code is not (OrderResultCode.OrderSuccess or OrderResultCode.OrderFailed)) return;
        Hear(currentReq, code == OrderResultCode.OrderSuccess);
    }

    protected override void OnCreate() => SDKManager.SetOrderCallback(Node.Name, nameof(_IAPCallback));

    protected override void OnFrame()
    {
        if (currentReq is not { } req) return;
        if (req.HasBack || req.CreateTime + MaxQueryTime < Client.System.NowTimeStamp) Settle(req);
        else if (!isChecking && (markTime += Time.RealDelta) >= DeltaQueryTime) CheckOrder(req);
    }

    // No purse or channel asks before these are taken.
    void OfferTickets(PayOrderReq req, int tickets)
    {
        var ticket = Client.Item.FindItemByType(ItemType.CashTicket)!;
        string question = $"是否用{tickets}张{ticket.Name}购买“{req.Name}”？\n现有{ticket.NowAmount}张";
        var notice = NoticeTipData.Price(question, Pay, "用券支付");
        notice.NoAction = req.Cancel;
        NoticeTip.Show(notice);

        void Pay() => Client.IAP.ConsumeCashTicket(req.CpOrderID, isPaid => Hear(req, isPaid));
    }

    /// <summary>
    /// Compares with the current request because a ticket answer may come after its request was
    /// dropped or replaced; it must not settle the newer one.
    /// </summary>
    void Hear(PayOrderReq? req, bool isPaid)
    {
        if (req is not null && req == currentReq) req.Answer(isPaid);
        else if (isPaid && Client.IsInited) Client.IAP.Sync(); // paid after it was given up
    }

    void Settle(PayOrderReq req)
    {
        // Cleared before the callback, or a new payment started from within it would be refused as
        // IsPaying.
        currentReq = null;
        if (req.IsSuccess) Client.EventMgr.SendEvent(EventEnum.PaySuccess, []);
        req.Callback!(req.IsSuccess);
    }

    /// <summary>
    /// Asks the order service about this one order. While isChecking is set OnFrame doesn't advance
    /// markTime, so the next query comes 3 seconds after the reply, not after the sending; a failed
    /// query is repeated likewise.
    /// </summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    void CheckOrder(PayOrderReq req)
    {
        isChecking = true;
        markTime = 0;
        Log.Info($"[Client] CheckOrderList URL={Client.Config.OrderURL}");
        var form = new HttpForm { { "orders", new JArray { req.CpOrderID }.ToString() } };
        HttpManager.SimplePost(Client.Config.OrderURL, form, (error, transfer) =>
        {
            isChecking = false;
            if (error is not null) Log.Error($"[Client] CheckOrderList: {error}");
            else ReadCheck(req, transfer.Text);
        });
    }

    // 1 is paid; an order that the service doesn't know never will be.
    static void ReadCheck(PayOrderReq req, string text)
    {
        Log.Info($"[Client] CheckOrderList: {text}");
        // Text that isn't an object changes nothing, and the next query tries again. For order A,
        // {"A":1} succeeds, {"A":0} keeps waiting and {} fails.
        if (JToken.OptParse(text, null) is not JObject states) return;
        if (states[req.CpOrderID].IsNone) req.Answer(false);
        else if (states[req.CpOrderID].OptInt(0) == 1) req.Answer(true);
    }

    static JObject Describe(PayOrderReq req)
    {
        var order = RoleData.Get(0);
        order.Remove("Type");
        order["Role_Guild"] = Client.Me.Guild?.Name ?? "null";
        order["CpOrder_Id"] = req.CpOrderID;
        order["Order_Ext"] = req.Ext.ToString();
        order["Product_Id"] = $"{req.Data.ID}";
        order["Product_Name"] = req.Data.Name;
        order["Product_Desc"] = req.Data.Description;
        // Written with the invariant culture, so that 4.5 never becomes "4,5" on some devices.
        order["Product_Price"] = req.Price.ToString(CultureInfo.InvariantCulture);
        order["Product_Count"] = $"{req.Count}";
        order["SelfPay"] = $"{Client.FuncMgr.FuncConfig["SelfPay"].OptBool(true)}";
        return order;
    }
}
