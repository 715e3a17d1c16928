using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum UnlockType { None, PlayerLevel }

/// <summary>A row of the table "TimeLimitedGift".</summary>
public sealed class TimeLimitedGiftData(SqlReader row)
{
    const int MostContents = 4;

    public int ID { get; } = row.GetValue<int>("ID");
    public int IAPID { get; } = row.GetValue<int>("IAPID");
    public PayOrderInfo OrderInfo => Client.IAP[IAPID]!;
    public UnlockType UnlockType { get; } = Enum.Parse<UnlockType>(row.GetValue<string>("UnlockType"));
    public int UnlockLevel { get; } = int.Parse(row.GetValue<string>("UnlockParam"));
    public int Price { get; } = row.GetValue<int>("Price");

    /// <summary>Its worth in percent of its price.</summary>
    public int Discount { get; } = row.GetValue<int>("Discount");

    /// <summary>What it is worth, in the item <see cref="WorthType"/>.</summary>
    public int Worth { get; } = row.GetValue<int>("Worth");
    public int WorthType { get; } = row.GetValue<int>("WorthType");

    /// <summary>For how many seconds it is on sale.</summary>
    public int Time { get; } = row.GetValue<int>("Time");

    public List<ItemAmount> Content { get; } = row.ItemAmounts("Item{0}_ID", "Item{0}_Amount", 1, MostContents);
}

/// <summary>A gift that has been offered to the player.</summary>
public sealed class TimeLimitedGiftInfo(TimeLimitedGiftData data, JObject state)
{
    public TimeLimitedGiftData Data => data;
    public bool Bought { get; set; } = state["Bought"].OptBool(false);
    public long StartStamp { get; } = state["StartStamp"].OptLong(0);

    public bool Unlocked => StartStamp != 0;
    public long EndStamp => Unlocked ? StartStamp + data.Time : -1;
    public bool IsOverTime => EndStamp < Client.System.NowTimeStamp;
    public bool CanBuy => !Bought && !IsOverTime;

    /// <summary>What it has brought is in <see cref="ModTimeLimitedGift.LastRewards"/> afterwards.</summary>
    public void Pay(PayCallback? onDone)
    {
        Client.TimeLimitedGift.Ordered = data;
        if (CanBuy) Client.TimeLimitedGift.Road.Buy(data.OrderInfo, onDone);
        else onDone?.Invoke(false, false);
    }
}
