using OrvPlugin.Http;

namespace GameClient;

/// <summary>
/// Pays orders where no real money is taken: the services that run within the game mark them as paid.
/// The player reads that it is a test each time.
/// </summary>
[OrvPlugin.ScriptHost.NotForScripts]
public sealed class TestPurse
{
    /// <summary>Whether the game runs with its own services; others know no such purse.</summary>
    public static bool IsThere => OwnServices.Has(Client.Config.OrderURL);

    /// <summary>The operation that hears the outcome, such as "SDKPay._IAPCallback".</summary>
    public string Receiver { get; set; } = "";

    public void Pay(JObject order)
    {
        string name = JObject.OptParse(order["Order_Ext"].OptString())["Name"].OptString(null) ?? order["Product_Name"].OptString();
        Ask(name, order["Product_Price"].OptString(), order["CpOrder_Id"].OptString(), outcome =>
            DeviceMessage.Send(Receiver, (int)outcome, ""));
    }

    /// <summary>Asks the player whether to pay an order, and tells what came of it.</summary>
    public static void Ask(string product, string price, string orderID, Action<OrderResultCode> onDone)
    {
        string text = $"【测试钱包】{product}，价格{price}元。\n这是测试支付，不会花费真实货币。";
        NoticeTip.Show(new(text, 2, "测试支付", "取消", () => Send(orderID, onDone),
            () => onDone(OrderResultCode.OrderCancelled)) { Kind = NoticeKind.Cost });
    }

    static void Send(string orderID, Action<OrderResultCode> onDone)
    {
        var account = Client.Login.Info;
        var form = new HttpForm { { "userID", account.UserID }, { "token", account.Token }, { "order", orderID } };
        HttpManager.SimplePost(ModConfig.LocalServices + "/purse", form, (error, transfer) =>
        {
            bool isPaid = error is null && JObject.OptParse(transfer.Text)["code"].OptInt(-1) == 0;
            onDone(isPaid ? OrderResultCode.OrderSuccess : OrderResultCode.OrderFailed);
        });
    }
}
