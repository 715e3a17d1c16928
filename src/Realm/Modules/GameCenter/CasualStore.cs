using System.Security.Cryptography;

namespace Realm.Modules;

/// <summary>A row of the table: something that a casual game sells for money.</summary>
sealed record CasualProduct(
    int ID, string App, string Name, string Desc, string Img, int Type, int PType, string Payload, float CnPrice, float UsPrice, int Days)
{
    public const int Consumable = 0, NonConsumable = 1;

    public JToken Goods => JToken.Parse(Payload)!;

    public JObject ToJson() => new()
    {
        ["id"] = ID, ["name"] = Name, ["payload"] = Goods, ["usPrice"] = UsPrice, ["cnPrice"] = CnPrice, ["order"] = ID,
        ["googlePlayID"] = $"{App}.{ID}",
        ["info"] = new JObject { ["name"] = Name, ["desc"] = Desc, ["img"] = Img, ["type"] = Type, ["ptype"] = PType },
    };
}

/// <summary>A player's orders in the casual games. Their goods are kept on the device, so here they are only handed out, once.</summary>
sealed class CasualStore(Player player, Request request)
{
    const int MostOpen = 20, MostAtOnce = 99, SecondsADay = 86_400;

    /// <summary>{"Product", "Count", "IsPaid"} by the order's number, until its goods are fetched.</summary>
    JObject Orders => player["_CasualOrders"];

    /// <summary>Until when a purchase holds, by product.</summary>
    JObject Held => player["_CasualHeld"];

    public IEnumerable<CasualProduct> Products(string app) => request.Realm.Tables.All<CasualProduct>().Where(row => row.App == app);

    public JObject CreateOrder(string app, int productID, int count)
    {
        var product = Products(app).FirstOrDefault(row => row.ID == productID) ?? throw Refusal.Because("商品不存在");
        Refusal.Unless(count is > 0 and <= MostAtOnce && (count == 1 || product.Type == CasualProduct.Consumable), "购买数量有误");
        Refusal.Unless(product.Type != CasualProduct.NonConsumable || !Holds(productID), "已达到购买上限");
        foreach (string old in Orders.Keys.Where(id => !IsPaid(id)).SkipLast(MostOpen - 1).ToArray()) Orders.Remove(old);
        string number = $"casual-{RandomNumberGenerator.GetHexString(20)}";
        Orders[number] = new JObject { ["Product"] = productID, ["Count"] = count };
        return new()
        {
            ["orderId"] = number, ["usPrice"] = product.UsPrice * count, ["cnPrice"] = product.CnPrice * count, ["ext"] = new JObject()
        };
    }

    /// <summary>False when it is no open order of a casual game.</summary>
    public bool TryPay(string number)
    {
        if (Orders[number] is not JObject order || IsPaid(number)) return false;
        order["IsPaid"] = true;
        var product = ProductOf(order);
        if (product.Type == CasualProduct.NonConsumable) Held[product.ID] = long.MaxValue;
        else if (product.Days > 0) Held[product.ID] = Math.Max(request.Now, Held[product.ID].OptLong(0)) + (long)product.Days * SecondsADay;
        return true;
    }

    /// <summary>Gives {"payload", "count"} for each paid order of a game, and forgets those.</summary>
    public JArray HandOut(string app)
    {
        JArray paid = [];
        foreach (string number in Orders.Keys.Where(IsPaid).ToArray())
        {
            var order = Orders[number].AsObject();
            if (ProductOf(order) is var product && product.App != app) continue;
            paid.Add(new JObject { ["payload"] = product.Goods, ["count"] = order["Count"].AsInt() });
            Orders.Remove(number);
        }
        return paid;
    }

    public bool Holds(int productID) => Held[productID].OptLong(0) > request.Now;

    bool IsPaid(string number) => Orders[number].AsObject()["IsPaid"].OptBool(false);

    CasualProduct ProductOf(JObject order) => request.Realm.Tables.Find<CasualProduct>(order["Product"].AsInt())!;
}
