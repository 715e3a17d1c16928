namespace GameUI;

/// <summary>What players read about paying with real money.</summary>
public static class PayStateMsg
{
    /// <summary>Says why something can't be paid, and whether it can.</summary>
    public static bool ShowState(PayState state)
    {
        if (state == PayState.CanPay) return true;
        TextTip.Show(state switch { PayState.NotEnabled => "支付功能未开启", PayState.IsPaying => "正在支付中...", _ => "不满足订单条件" });
        return false;
    }

    /// <summary>
    /// The ending of a purchase: a toast if paying failed, and nothing for whoever cancelled it; the offer to ask again while its goods
    /// haven't come; else the ring of the till, and <paramref name="onCredited"/>. The screen may be gone by then.
    /// </summary>
    public static PayCallback Ending(PayRoad road, Action? onCredited, string failure = "订单支付失败! ")
    {
        string deed = road == Client.IAP.Recharge ? "充值" : "购买";
        return End;

        void End(bool isPaid, bool isCredited)
        {
            if (!Client.IsInited) return; // the next login fetches it
            if (road.IsCancelled) return;
            if (!isPaid) TextTip.ShowFailed(failure);
            else if (!isCredited)
                NoticeTip.Show(new($"未查询到相应订单，请稍后重试！\n如果{deed}成功但未到账，请联系客服！", 2, "重试", () => road.Retry(End)));
            else
            {
                AudioController.Instance?.SetAudio(AudioName.Audio_Store_Buy);
                onCredited?.Invoke();
            }
        }
    }

    /// <summary>The ending of a recharge.</summary>
    public static PayCallback RechargeEnding(string failure = "订单支付失败! ") =>
        Ending(Client.IAP.Recharge, static () => TextTip.Show("充值成功！"), failure);
}

public sealed partial class GameUIInterface
{
    /// <summary>Recharges for exactly this price, as tasks ask.</summary>
    public static void PayOrder(int price)
    {
        if (Client.IAP.GetOrderByPrice(price) is not { } order) TextTip.Show("该价格的订单不存在");
        else if (PayStateMsg.ShowState(order.GetPayState())) order.Pay(PayStateMsg.RechargeEnding("支付失败"));
    }
}
