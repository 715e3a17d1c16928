using OrvPlugin.Data.SQLite;
using OrvPlugin.Pack;

namespace GameClient;

public sealed partial class Client
{
    public static ModIAP IAP => Find<ModIAP>();
}

/// <summary>The products for real money, the roads on which features sell them, and the plug-in that pays.</summary>
public sealed partial class ModIAP : ClientModule
{
    const int HighestPriceWithoutCards = 648, ProductOnlyWithCards = 16;

    readonly OrderedDictionary<int, PayOrderInfo> orderList = [];
    readonly Dictionary<PayRoadID, PayRoad> roads = [];

    [NotASetting] public IPayPlugin PayPlugin { get; private set; } = null!;
    public NotifyMark FirstRechargeNotifyMark { get; private set; } = new();

    /// <summary>The road of gems, jade and cards.</summary>
    public PayRoad Recharge => roads[PayRoadID.Recharge];

    public PayOrderInfo? this[int id] => orderList.GetValueOrDefault(id);

    public SystemFunc? GetFirstRechargeFunc() => Client.FuncMgr.GetFunc("FirstRecharge");
    public SystemFunc? GetRechargeFunc() => Client.FuncMgr.GetFunc("Recharge");

    /// <summary>Opens a feature's road until the logout; call it in <see cref="ClientModule.InitData"/>.</summary>
    public PayRoad OpenRoad(PayRoadID id, Func<PackItem> claim, Func<JArray, bool> credit) => roads[id] = new(claim, credit);

    /// <summary>Whether something of this price can be paid now, by the device or with cash tickets.</summary>
    public PayState GetPayState(int price) => PayPlugin.IsPaying ? PayState.IsPaying
        : Client.Config.IsOrderEnable || Client.Bag.CheckCashTicket(price) ? PayState.CanPay : PayState.NotEnabled;

    /// <summary>The same for a price that may be in any coin; too little of that makes it not available.</summary>
    public PayState GetPayState(ItemAmount price) => price.Data.ItemType == ItemType.RMB ? GetPayState(price.Amount)
        : price.Data.NowAmount >= price.Amount ? PayState.CanPay : PayState.NotAvaliable;

    /// <summary>The first gems or card that can be bought for this price.</summary>
    public PayOrderInfo? GetOrderByPrice(int price) =>
        Shown.FirstOrDefault(order => order.Data.OrderType is OrderType.Gem or OrderType.MonthCard && order.Data.Price == price);

    public PayOrderInfo? GetOrderByType(OrderType type) => orderList.Values.FirstOrDefault(order => order.Data.OrderType == type);

    public PayOrderInfo? GetOrderByTypeAndPrice(OrderType type, int price) =>
        orderList.Values.FirstOrDefault(order => order.Data.OrderType == type && order.Data.Price == price);

    /// <summary>The gems and cards of the recharge screen.</summary>
    public List<PayOrderInfo> GetOrderList()
    {
        bool hasCards = Client.FuncMgr.GetFunc("MonthCard") is { Unlocked: true };
        return Sorted(Shown.Where(order => order.Data.OrderType switch
        {
            OrderType.Gem => (hasCards || order.Data is { Price: <= HighestPriceWithoutCards, ID: not ProductOnlyWithCards })
                && Client.Config.GetValue($"RemoveOrder_{order.Data.Price}", "false") == "false",
            OrderType.MonthCard => hasCards,
            OrderType.FakeMonthCard => !hasCards,
            _ => false,
        }));
    }

    public List<PayOrderInfo> GetJadeOrderList() => Sorted(Shown.Where(static order => order.Data.OrderType == OrderType.JadeOrder));

    /// <summary>Pays through a plug-in of this kind from now on.</summary>
    public T SetPayPlugin<T>() where T : Component, IPayPlugin, new()
    {
        var plugin = this.Install<T>(PayPlugin);
        PayPlugin = plugin;
        return plugin;
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("IAP", "ID", orderList, static row => new(new(row)));
        FirstRechargeNotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        OpenRoad(PayRoadID.Recharge, static () => new() { M = "Pay", A = "GetReward" }, Credit).SecondsToSettle = RechargeSettles;
    }

    public override void InitInfo(JObject json)
    {
        foreach (var order in orderList.Values) order.PaiedTimes = json["IAP"].OptObject().Get($"{order.Data.ID}.Ticket").OptInt(0);
        if (PayPlugin is null) SetPayPlugin<SDKPay>();
    }

    public override void ResetInfo()
    {
        foreach (var order in orderList.Values) order.PaiedTimes = 0;
        CreditedLate.Clear();
    }

    public override void ResetData()
    {
        orderList.Clear();
        roads.Clear();
        waiting?.Cancel();
        PayPlugin?.ResetState();
        FirstRechargeNotifyMark = new();
    }

    IEnumerable<PayOrderInfo> Shown => orderList.Values.Where(static order => order.IsShow);

    // A channel may want the dearest gems first; they then change places among themselves.
    static List<PayOrderInfo> Sorted(IEnumerable<PayOrderInfo> orders)
    {
        var list = orders.OrderBy(static order => order.Data.OrderIndex).ToList();
        if (Client.Config.GetValue("OrderDesc", "false") != "true") return list;
        var gems = new Stack<PayOrderInfo>(list.Where(static order => order.Data.OrderType == OrderType.Gem));
        return list.ConvertAll(order => order.Data.OrderType == OrderType.Gem ? gems.Pop() : order);
    }
}
