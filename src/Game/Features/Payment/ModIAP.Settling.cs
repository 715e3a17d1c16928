namespace GameClient;

// What is settled with the server once an order is paid.
public sealed partial class ModIAP
{
    const float RechargeSettles = 1.5f;

    DelayedCall? waiting;

    /// <summary>The roads on which goods have come after their purchase was over, until the player has been told.</summary>
    public HashSet<PayRoadID> CreditedLate { get; } = [];

    /// <summary>Fetches the recharges that are paid, and says whether the request succeeded and whether it brought anything.</summary>
    public void GetReward(Action<bool, bool>? onDone) => Wait(RechargeSettles, () => Recharge.Claim(onDone));

    /// <summary>Shows the server the receipts that the device holds, and lets the device forget those that are settled.</summary>
    public void VerifyOrder(Action<bool>? onDone)
    {
        string text = PayPlugin.GetPaidOrder();
        if ((text == "" ? new JArray() : JToken.OptParse(text, null)) is not JArray paid)
        {
            Log.Error("[Client] The device's paid orders can't be read");
            onDone?.Invoke(false);
            return;
        }
        var orders = paid.Count > 1 ? paid[1].OptObject() : new();
        JArray receipts = new(orders.Keys.Where(id => orders[id] is JString).Select(id => new JArray { id, orders[id].AsString() }));
        if (receipts.Count == 0)
        {
            onDone?.Invoke(true);
            return;
        }
        paid[1] = receipts;
        Client.DataPack.Ask("Pay", "VerifyOrder", paid, onDone, reply =>
        {
            var settled = new JObject();
            foreach (var receipt in reply[0].AsArray()) settled[receipt[0].AsString()] = receipt[1].AsString();
            PayPlugin.ConsumeOrder(settled);
        });
    }

    public void ConsumeCashTicket(string cpOrderID, Action<bool>? onDone) =>
        Client.DataPack.Ask("Pay", "ConsumeCashTicket", [cpOrderID], onDone,
            static reply => Client.Item.FindItemByType(ItemType.CashTicket)!.SetAmount(reply[0].AsInt()));

    /// <summary>Fetches on every road what was paid and has never arrived.</summary>
    public override void Sync()
    {
        VerifyOrder(null);
        Client.DataPack.AskQuietly("Pay", "GetUnclaimed", null, null, reply =>
        {
            foreach (var id in reply[0].AsArray()) ClaimLate(id.AsEnum<PayRoadID>());
        });
    }

    /// <summary>Keeps the player waiting; a logout ends it without what was to follow.</summary>
    internal void Wait(float seconds, Action then)
    {
        if (seconds == 0)
        {
            then();
            return;
        }
        WaitingTip.Show("");
        waiting = AfterReal(seconds, () =>
        {
            WaitingTip.Close();
            then();
        });
    }

    void ClaimLate(PayRoadID id)
    {
        if (roads.GetValueOrDefault(id) is not { } road) return;
        road.Claim((_, isCredited) => { if (isCredited) CreditedLate.Add(id); }, isQuiet: true);
    }

    bool Credit(JArray values)
    {
        if (values[0] is not JArray { Count: > 0 }) return false;
        var reply = ServerReply.Read<RechargeReply>(values);
        Client.Me.VIPLevel.SetValue(reply.VipLevel, reply.VipExp);
        Client.Bag.ApplyItemAmount(reply.Rows, null);
        Client.Me.CashConsume = reply.CashSpent;
        foreach (var pair in reply.Bought)
        {
            if (this[pair[0].AsInt()] is not { } order) continue;
            order.PaiedTimes = pair[1].AsInt();
            Client.EventMgr.Send(new OrderPaid(order.Data.ID));
        }
        return true;
    }
}
