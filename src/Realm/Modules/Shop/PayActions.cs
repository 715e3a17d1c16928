namespace Realm.Modules;

/// <summary>Orders of things for real money. Here the test purse (<see cref="Services.OrderService"/>) pays them: no money moves.</summary>
sealed class PayActions : ModuleActions
{
    const int MostAtOnce = 99;

    /// <summary>Gives the order's number, its price, data for the channel, and the count.</summary>
    public JArray RequestOrder(int productID, int count)
    {
        var product = Tables.Find<IAP>(productID);
        Check(product is not null, "商品不存在");
        Check(count is > 0 and <= MostAtOnce, "购买数量有误");
        if (product.BuyLimit > 0)
        {
            Check(BoughtTimes(productID) + PaidTimes(productID) + count <= product.BuyLimit, "已达到购买上限");
            Order.Withdraw(Me, productID); // or several could be opened first and paid afterwards
        }
        var order = Order.Create(Me, productID, count, product.Price * count);
        return [order.ID, order.Price, new JObject(), count];
    }

    /// <summary>Pays with cash tickets, one for each unit of the price, and gives the new number of them.</summary>
    public JArray ConsumeCashTicket(string orderID)
    {
        var order = Order.FindOpen(Me, orderID);
        var row = Bag.Take(ItemType.CashTicket, order.Price);
        order.State = OrderState.Paid;
        return [row[1]];
    }

    /// <summary>Takes the device's list of paid orders, [kind, [[order, receipt], ...]], and gives those that are settled.</summary>
    public JArray VerifyOrder(JToken kind, JArray receipts, params JToken[] more) =>
        [new JArray(receipts.OfType<JArray>().Where(receipt => receipt.Count == 2 && IsSettled(receipt[0].OptString())))];

    /// <summary>
    /// Hands out what is paid: [[product, times bought], ...], VIP level and experience, the new amounts held, all money spent.
    /// </summary>
    public JArray GetReward()
    {
        JArray products = [];
        foreach (var order in Order.All(Me).Where(order => order.State == OrderState.Paid))
        {
            order.State = OrderState.Rewarded;
            var product = Tables.Find<IAP>(order.ProductID)!;
            Bag.Give(product.Item, product.Amount * order.Count);
            if (product.ExItem is { } extra) Bag.Give(extra, product.ExAmount * order.Count);
            int times = BoughtTimes(order.ProductID) + order.Count;
            Me["IAP"][order.ProductID] = new JObject { ["Ticket"] = times };
            products.Add(new JArray { order.ProductID, times });
            Me.Profile.CashConsume += order.Price;
            if (Tables.Find<Item>(product.Item)!.ItemType == ItemType.Gem) My<PlayerActions>().AddPaidGems(product.Amount * order.Count);
        }
        return [products, Me.Profile.VipLevel, Me.Profile.VipPaidGem, Bag.Rows, Me.Profile.CashConsume];
    }

    bool IsSettled(string orderID) => Order.Find(Me, orderID) is { State: not OrderState.Open };

    int PaidTimes(int productID) =>
        Order.All(Me).Where(order => order.ProductID == productID && order.State == OrderState.Paid).Sum(order => order.Count);

    int BoughtTimes(int productID) => Me["IAP"][productID] is JObject bought ? bought["Ticket"].OptInt(0) : 0;

    sealed record IAP(int ID, int Price, int Item, int Amount, int? ExItem, int ExAmount, int BuyLimit);
}
