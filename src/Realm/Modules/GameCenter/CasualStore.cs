namespace Realm.Modules;

/// <summary>A row of the table: something that a casual game sells for money.</summary>
sealed record CasualProduct(
    int ID, string App, string Name, string Desc, string Img, int Type, int PType, string Payload, int CnPrice, float UsPrice, int Days)
{
    public const int Consumable = 0, NonConsumable = 1;

    public JToken Goods => JToken.Parse(Payload)!;

    IEnumerable<string> Lines => Goods.OptArray().Select(static good => $"{good}");

    /// <summary>Whether its goods bring all that another sells once and for good.</summary>
    public bool Brings(CasualProduct other) =>
        other.Type == NonConsumable && !other.Lines.Except(Lines).Any();

    public JObject ToJson() => new()
    {
        ["id"] = ID, ["name"] = Name, ["payload"] = Goods, ["usPrice"] = UsPrice, ["cnPrice"] = CnPrice, ["order"] = ID,
        ["googlePlayID"] = $"{App}.{ID}",
        ["info"] = new JObject { ["name"] = Name, ["desc"] = Desc, ["img"] = Img, ["type"] = Type, ["ptype"] = PType },
    };
}

/// <summary>A player's orders in one casual game. Their goods are kept on the device, so here they are only handed out.</summary>
sealed class CasualStore(Player player, Request request, string app)
{
    public const string HeldSection = "_CasualHeld";
    const int MostAtOnce = 99;

    public IEnumerable<CasualProduct> Products => request.Realm.Tables.All<CasualProduct>().Where(row => row.App == app);

    /// <summary>Until when a purchase that was handed out holds, by product.</summary>
    JObject Held => player[HeldSection];

    IEnumerable<Order> Paid => Order.All(player).Where(order =>
        order is { State: OrderState.Paid, Road: PayRoadID.CasualGame } && Products.Any(product => product.ID == order.ProductID));

    public JObject CreateOrder(int productID, int count)
    {
        var product = Find(productID);
        Refusal.Unless(count is > 0 and <= MostAtOnce && (count == 1 || product.Type == CasualProduct.Consumable), "购买数量有误");
        Refusal.Unless(product.Type != CasualProduct.NonConsumable || !Holds(productID), "已达到购买上限");
        var offer = new PaidOffer(PayRoadID.CasualGame, default, $"{productID}", product.CnPrice, []);
        Order.Withdraw(player, offer);
        var order = Order.Create(player, offer, productID, count, request.Now);
        return new() { ["orderId"] = order.ID, ["usPrice"] = product.UsPrice * count, ["cnPrice"] = order.Price, ["ext"] = new JObject() };
    }

    /// <summary>Gives {"orderId", "payload", "count"} for each paid order, until the device has its goods.</summary>
    public JArray ListPaid() => JArray.From(Paid, order =>
        new JObject { ["orderId"] = order.ID, ["payload"] = Find(order.ProductID).Goods, ["count"] = order.Count });

    /// <summary>The goods of these orders have arrived. A subscription runs from now, or from where the last one ends.</summary>
    public bool Finish(JArray orders)
    {
        string[] arrived = [.. orders.Select(static id => id.OptString())];
        foreach (var order in Paid.Where(order => arrived.Contains(order.ID)).ToArray())
        {
            order.State = OrderState.Rewarded;
            var product = Find(order.ProductID);
            foreach (var brought in Products.Where(product.Brings)) Held[brought.ID] = long.MaxValue;
            if (product.Days > 0)
                Held[product.ID] = Math.Max(request.Now, Held[product.ID].OptLong(0)) + (long)product.Days * GameCalendar.Day;
        }
        return true;
    }

    public bool Holds(int productID) => Held[productID].OptLong(0) > request.Now
        || Paid.Any(order => order.ProductID == productID || Find(order.ProductID).Brings(Find(productID)));

    CasualProduct Find(int productID) => Products.FirstOrDefault(row => row.ID == productID) ?? throw Refusal.Because("商品不存在");
}
