using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum OrderType
{
    Gem = 1, MonthCard, FakeMonthCard, LuckyOne, GiftPackage, MallPackage, ActivityShop, GrowthFund, JadeOrder = 11, TimeLimitedGift,
}

public enum PayState { NotEnabled, IsPaying, NotAvaliable, CanPay }

/// <summary>A product for real money: a row of the table "IAP".</summary>
public sealed class PayOrderData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public int OrderIndex { get; } = row.GetValue<int>("OrderIndex");
    public OrderType OrderType { get; } = (OrderType)row.GetValue<int>("OrderType");

    /// <summary>It takes that one's place when that is sold out.</summary>
    public PayOrderData? ParentOrder { get; } = row.GetNullable<int>("ParentOrder") is { } parent ? Client.IAP[parent]!.Data : null;

    public string Name { get; } = row.GetValue<string>("Name");
    public SpriteData Icon { get; } = row.Sprite("Icon");
    public string Description { get; } = row.GetValue<string>("Description");
    public int Price { get; } = row.GetValue<int>("Price");
    public string Unit { get; } = row.GetValue<string>("Unit");
    public ItemData Item { get; } = Client.Item[row.GetValue<int>("Item")]!;
    public int Amount { get; } = row.GetValue<int>("Amount");
    public ItemData? ExItem { get; } = row.GetNullable<int>("ExItem") is { } extra ? Client.Item[extra] : null;
    public int ExAmount { get; } = row.OptValue<int>("ExAmount");

    /// <summary>0 for as often as one likes.</summary>
    public int BuyLimit { get; } = row.GetValue<int>("BuyLimit");

    public bool IsDouble { get; } = row.GetValue<bool>("IsDouble");
    public bool IsRecommend { get; } = row.GetValue<bool>("IsRecommend");
    public string AppStoreID { get; } = row.GetValue<string>("AppStoreID");
    public PayOrderInfo MyInfo => Client.IAP[ID]!;
}

/// <summary>A product, and how often the player has bought it.</summary>
public sealed class PayOrderInfo(PayOrderData data)
{
    public PayOrderData Data => data;
    public int PaiedTimes { get; set; }

    /// <summary>How many the next order asks for.</summary>
    public int Count { get; set; } = 1;

    public bool IsShow => data.ParentOrder is not { MyInfo.IsShow: true } && (data.BuyLimit == 0 || PaiedTimes < data.BuyLimit);

    public PayState GetPayState() => IsShow ? Client.IAP.GetPayState(data.Price) : PayState.NotAvaliable;

    /// <summary>Has the server open an order; null when it doesn't.</summary>
    public void RequestOrder(Action<PayOrderReq?> onDone) => Client.DataPack.AddPack(new()
    {
        M = "Pay", A = "RequestOrder", P = [data.ID, Count],
        CallBack = pack => onDone(pack.Success ? new(data, pack.Msg, 0) : null),
    });

    /// <summary>Buys it as a recharge.</summary>
    public void Pay(PayCallback? onDone) => Client.IAP.Recharge.Buy(this, onDone);
}

/// <summary>An order on its way: [order, price, data for the channel, count] of a reply, from the place <c>first</c> on.</summary>
public sealed class PayOrderReq(PayOrderData data, JArray reply, int first)
{
    public PayOrderData Data => data;

    /// <summary>What players know it by: a product may stand for all that a feature sells at its price.</summary>
    public string Name => Ext["Name"].OptString(null) ?? data.Name;

    public string CpOrderID { get; } = reply[first].AsString();
    public float Price { get; } = reply[first + 1].AsFloat();
    public JObject Ext { get; } = reply.Count > first + 2 ? reply[first + 2].OptObject() : new();
    public int Count { get; } = reply.Count > first + 3 ? reply[first + 3].OptInt(1) : 1;
    public long CreateTime { get; } = Client.System.NowTimeStamp;

    public bool HasBack { get; private set; }
    public bool IsSuccess { get; private set; }
    public bool IsCancelled { get; private set; }
    public Action<bool>? Callback { get; set; }

    /// <summary>Notes an outcome. What is known to be paid stays so.</summary>
    public void Answer(bool isPaid)
    {
        HasBack = true;
        IsSuccess = IsSuccess || isPaid;
    }

    /// <summary>Notes that the player doesn't want to pay after all.</summary>
    public void Cancel()
    {
        IsCancelled = true;
        Answer(false);
    }
}
