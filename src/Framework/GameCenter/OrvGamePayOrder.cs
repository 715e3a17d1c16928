using OrvPlugin.Data.Json;

namespace OrvPlugin.OrvGameCenter;

/// <summary>Has the device pay an order; the callback gets null when it wasn't paid.</summary>
public delegate void NativePayFunc(JObject data, Action<JObject?> cb);

/// <summary>Something that a casual game sells for money.</summary>
public sealed class OrvGamePayOrder(JObject json, bool isOffine)
{
    public int ID { get; } = json["id"].OptInt(0);
    public string Name { get; } = json["name"].OptString();

    /// <summary>What it grants: [[item, amount], ...].</summary>
    public JArray Payload { get; } = json["payload"].OptArray();

    public JObject Info { get; } = json["info"].OptObject();
    public float UsPrice { get; } = json["usPrice"].OptFloat(0);
    public float CnPrice { get; } = json["cnPrice"].OptFloat(0);
    public int OrderIndex { get; } = json["order"].OptInt(0);
    public string StoreID { get; } = json["googlePlayID"].OptString();

    /// <summary>Whether it comes from a list shipped with the game, of which the service knows nothing.</summary>
    public bool IsOffine => isOffine;

    /// <summary>Gives the shipped list if there is one, else the service's; null when that doesn't answer.</summary>
    public static void GetOrderList(Action<List<OrvGamePayOrder>?> cb, string offineIAP = "")
    {
        if (offineIAP != "") cb(Read(JToken.OptParse(offineIAP, null), true));
        else OrvGameCenter.RequestAPI("Order.GetList", new(), (_, _, result) => cb(result is null ? null : Read(result, false)));

        static List<OrvGamePayOrder> Read(JToken? list, bool isOffine) =>
            [.. (list as JArray ?? []).OfType<JObject>().Select(order => new OrvGamePayOrder(order, isOffine))];
    }

    /// <summary>Fetches what is paid for. The service repeats it until <see cref="Finish"/>; null when it doesn't answer.</summary>
    public static void GetPayResult(Action<List<PaidOrder>?> cb) => OrvGameCenter.RequestAPI("Order.GetPayResult", new(), (_, _, result) =>
        cb(result is JArray orders ? [.. orders.OfType<JObject>().Select(static order => new PaidOrder(order))] : null));

    /// <summary>Tells the service that the goods of these orders have come and are kept.</summary>
    public static void Finish(IEnumerable<string> orders) =>
        OrvGameCenter.RequestAPI("Order.Finish", new() { ["orders"] = JArray.From(orders, static id => id) }, static (_, _, _) => { });

    public void StartPay(int count, JObject otherInfo, NativePayFunc nativePayFunc, Action<JObject?> cb)
    {
        var data = ToJson();
        data["count"] = count;
        data["desc"] = otherInfo["desc"].OptString();
        data["type"] = otherInfo["productType"].OptInt(0);
        if (isOffine)
        {
            nativePayFunc(data, cb);
            return;
        }
        var wish = new JObject { ["id"] = ID, ["count"] = count, ["payType"] = otherInfo["payType"].OptString() };
        OrvGameCenter.RequestAPI("Order.CreateOrder", wish, (_, _, result) =>
        {
            if (result is not JObject order)
            {
                cb(null);
                return;
            }
            data["usPrice"] = order["usPrice"].OptFloat(0);
            data["cnPrice"] = order["cnPrice"].OptFloat(0);
            data["orderId"] = order["orderId"].OptString();
            data["ext"] = order["ext"].OptObject();
            nativePayFunc(data, cb);
        });
    }

    public JObject ToJson() => new()
    {
        ["id"] = ID, ["name"] = Name, ["storeID"] = StoreID, ["uid"] = OrvGameCenter.CurUid, ["usPrice"] = UsPrice, ["cnPrice"] = CnPrice,
    };
}

/// <summary>An order that was paid, with all goods that it brings: [[item, amount], ...].</summary>
public sealed class PaidOrder(JObject json)
{
    public string ID { get; } = json["orderId"].OptString();

    public JArray Goods { get; } = new(
        from time in Enumerable.Range(0, Math.Max(json["count"].OptInt(0), 0))
        from goods in json["payload"].OptArray()
        select goods.Copy());
}
