namespace Realm.Modules;

/// <summary>Something that a feature sells for real money.</summary>
/// <param name="Kind">Picks the row of the table "IAP" by which the device knows it.</param>
/// <param name="Subject">What the feature calls it, such as a package's number.</param>
/// <param name="Goods">What one brings. They are kept with the order, so they arrive even when the offer has ended meanwhile.</param>
/// <param name="Name">What players know it by, where the product's name says less.</param>
sealed record PaidOffer(PayRoadID Road, OrderType Kind, string Subject, int Price, Goods[] Goods, string? Name = null);

/// <summary>Orders of things for real money. Here the test purse (<see cref="Services.OrderService"/>) pays them: no money moves.</summary>
sealed class PayActions : ModuleActions
{
    /// <summary>Gives the order's number, its price, data for the channel, and the count.</summary>
    public JArray RequestOrder(int productID, int count)
    {
        var product = Tables.Find<IAP>(productID);
        Check(product is not null, "商品不存在");
        var offer = product.OrderType switch
        {
            OrderType.Gem or OrderType.MonthCard or OrderType.FakeMonthCard or OrderType.JadeOrder => Recharge(product, count),
            OrderType.TimeLimitedGift => My<TimeLimitedGiftActions>().Offer(productID, count),
            _ => throw Refusal.Because("商品不存在"), // nobody would hand it out
        };
        var order = Create(offer, productID, count);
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

    /// <summary>Gives the roads on which something is paid and waits.</summary>
    public JArray GetUnclaimed() =>
        [new JArray(Paid.Select(static order => order.Road).Distinct().Select(static road => (JToken)(int)road))];

    public RechargeReply GetReward()
    {
        JArray products = [];
        foreach (var order in Deliver(PayRoadID.Recharge))
        {
            int times = BoughtTimes(order.ProductID) + order.Count;
            Me["IAP"][order.ProductID] = new JObject { ["Ticket"] = times };
            products.Add(new JArray { order.ProductID, times });
            Me.Profile.CashConsume += order.Price;
            var (item, amount) = order.Goods.First(); // what comes on top isn't paid for
            int gems = item == Bag.First(ItemType.Gem) ? amount : 0;
            if (gems > 0) My<PlayerActions>().AddPaidGems(gems);
            CountDeeds(order.Price, gems);
        }
        return new(products, Me.Profile.VipLevel, Me.Profile.VipPaidGem, Bag.Rows, Me.Profile.CashConsume);
    }

    /// <summary>Opens an order for a feature and gives the reply that the game's <see cref="PayRoad"/> expects.</summary>
    internal JArray Open(PaidOffer offer, int count = 1)
    {
        var products = Array.FindAll(Tables.All<IAP>(), product => product.OrderType == offer.Kind);
        var order = Create(offer, (Array.Find(products, product => product.Price == offer.Price) ?? products[0]).ID, count);
        JObject forChannel = offer.Name is { } name ? new() { ["Name"] = name } : new();
        return [order.ProductID, order.ID, order.Price, forChannel, count];
    }

    /// <summary>How many are paid and not yet delivered; they count against an offer's limit.</summary>
    internal int Undelivered(PayRoadID road, string subject) =>
        Paid.Where(order => order.Road == road && order.Subject == subject).Sum(static order => order.Count);

    /// <summary>Puts the goods of all that is paid on a road into the bag, once, and gives those orders.</summary>
    internal Order[] Deliver(PayRoadID road)
    {
        Order[] orders = [.. Paid.Where(order => order.Road == road)];
        foreach (var order in orders)
        {
            order.State = OrderState.Rewarded;
            Bag.Give(order.Goods);
        }
        return orders;
    }

    IEnumerable<Order> Paid => Order.All(Me).Where(static order => order.State == OrderState.Paid);

    Order Create(PaidOffer offer, int productID, int count)
    {
        Check(count is > 0 and <= PaymentRules.MostInAnOrder, "购买数量有误");
        Check(Bag.HasRoomFor(offer.Goods, count), "超过持有上限");
        Order.Withdraw(Me, offer); // or several could be opened within a limit first, and all be paid afterwards
        return Order.Create(Me, offer, productID, count, Now);
    }

    PaidOffer Recharge(IAP product, int count)
    {
        Check(product.ParentOrder is not { } parent || Left(Tables.Find<IAP>(parent)!) == 0, "不满足订单条件");
        Check(count <= Left(product), "已达到购买上限");
        Goods[] extra = product.ExItem is { } item ? [new(item, product.ExAmount)] : [];
        return new(PayRoadID.Recharge, product.OrderType, $"{product.ID}", product.Price, [new(product.Item, product.Amount), .. extra]);
    }

    int Left(IAP product) => product.BuyLimit == 0 ? int.MaxValue
        : Math.Max(0, product.BuyLimit - BoughtTimes(product.ID) - Undelivered(PayRoadID.Recharge, $"{product.ID}"));

    void CountDeeds(int price, int gems)
    {
        Me.Deeds.Add("PayAmount", price);
        Me.Deeds.Add("PayStatis", price);
        Me.Deeds.Add($"PaySpecial_{price}");
        Me.Deeds.Add("PayGemStatis", gems);
        foreach (var period in Enum.GetValues<Period>())
            Me.Deeds.Of(period)["SinglePayAmount"] = Math.Max(price, Me.Deeds.Of(period)["SinglePayAmount"].OptInt(0));
    }

    bool IsSettled(string orderID) => Order.Find(Me, orderID) is { State: not OrderState.Open };

    int BoughtTimes(int productID) => Me["IAP"][productID] is JObject bought ? bought["Ticket"].OptInt(0) : 0;

    sealed record IAP(int ID, OrderType OrderType, int? ParentOrder, int Price, int Item, int Amount, int? ExItem, int ExAmount,
        int BuyLimit);
}
