using System.Security.Cryptography;

namespace Realm.Modules;

enum OrderState { Open, Paid, Rewarded }

/// <summary>An order of a product for real money. Its number begins with that of the player and can't be guessed.</summary>
sealed class Order(string id, JObject json) : Record(json)
{
    public const int MostKept = 50;
    const string Section = "_Orders"; // the game doesn't get it

    public string ID => id;
    public int ProductID { get => Get(0); set => Set(value); }
    public int Count { get => Get(0); set => Set(value); }
    public int Price { get => Get(0); set => Set(value); }
    public OrderState State { get => (OrderState)Get(0); set => Set((int)value); }
    public PayRoadID Road { get => (PayRoadID)Get(0); set => Set((int)value); }

    /// <summary>When it was made; 0 for orders from before that was kept.</summary>
    public long Time { get => Get(0L); set => Set(value); }
    public string Subject { get => Get(""); set => Set(value); }

    /// <summary>Whether it counts against a limit that began then; an earlier one is only handed out.</summary>
    public bool CountsSince(long beginning) => Time == 0 || Time >= beginning;

    /// <summary>The parts of a subject such as "12:3".</summary>
    public int[] SubjectNumbers => Subject.Numbers<int>(':');

    /// <summary>All that it brings, as replies list rewards: [[item, amount], ...].</summary>
    public JArray GoodsList => List();

    public IEnumerable<Goods> Goods => GoodsList.Select(static pair => new Goods(pair[0].AsInt(), pair[1].AsInt()));

    public static Order Create(Player player, PaidOffer offer, int productID, int count, long time)
    {
        var orders = player[Section];
        // Paid orders are never forgotten before they are rewarded.
        var old = All(player).Where(static order => order.State != OrderState.Paid).OrderBy(static order => order.Time)
            .Take(orders.Count - MostKept + 1);
        foreach (var order in old.ToArray()) orders.Remove(order.ID);
        var added = new Order($"{player.ID}-{RandomNumberGenerator.GetHexString(20)}", new())
        {
            ProductID = productID, Count = count, Price = offer.Price * count, State = OrderState.Open,
            Road = offer.Road, Subject = offer.Subject, Time = time,
        };
        foreach (var (item, amount) in offer.Goods) added.GoodsList.Add(new JArray { item, amount * count });
        orders[added.ID] = added.Json;
        return added;
    }

    /// <summary>Takes back the unpaid orders of an offer.</summary>
    public static void Withdraw(Player player, PaidOffer offer)
    {
        foreach (var order in All(player).ToArray())
            if (order.State == OrderState.Open && (order.Road, order.Subject) == (offer.Road, offer.Subject))
                player[Section].Remove(order.ID);
    }

    public static IEnumerable<Order> All(Player player) => player[Section].Keys.Select(id => Find(player, id)!);

    public static Order? Find(Player player, string id) => player[Section][id] is JObject json ? new(id, json) : null;

    /// <summary>An order that can be paid, or a refusal.</summary>
    public static Order FindOpen(Player player, string id) =>
        Find(player, id) is { State: OrderState.Open } order ? order : throw Refusal.Because("订单不存在或已支付");

    /// <summary>An order of whichever player.</summary>
    public static Order? Find(Request request, string id) =>
        int.TryParse(id.Split('-')[0], out int number) && request.Realm.HasPlayer(number) ? Find((Player)request.Open(number), id) : null;
}
