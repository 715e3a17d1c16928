using OrvPlugin.Pack;

namespace GameClient;

public enum MallPackageStatus { Normal, TimeLimit, HotSale, Recommend }

/// <summary>What a limit counts: the package's whole time, a day, all players together, a week.</summary>
public enum MallPackageType { Normal, Daily, Server, Weekly }

public enum GiftPackageType { Asset, Hero, VIP, Artifact, NightPackage }

/// <summary>A gift package of the mall.</summary>
public sealed class MallPackageItemInfo : ICatalogueEntry
{
    readonly JObject ownCounts = new();

    public MallPackageItemInfo(JObject json)
    {
        ID = json["ID"].AsInt();
        Version = json["Version"].OptInt(0);
        Sort = json["Sort"].AsInt();
        Name = json["Name"].AsString();
        Desc = json["Description"].OptString();
        Icon = Client.Icon[json["Icon"].AsInt()];
        PackageType = json["PackageType"].OptEnum(GiftPackageType.Asset);
        Status = json["Status"].OptEnum(MallPackageStatus.Normal);
        StartTime = json["StartTime"].AsLong();
        EndTime = json["EndTime"].AsLong();
        LimitType = json["LimitType"].OptEnum(MallPackageType.Normal);
        TotalBuyTimes = json["TotalBuyTimes"].AsInt();
        Discount = json["Discount"].AsInt();
        NeedVip = json["VipLevel"].AsInt();
        isPopup = json["IsPopup"].OptBool(false);
        IsNew = json["IsNew"].OptBool(false);
        IsRead = json["IsRead"].OptBool(false);
        Items = json["Items"].AsArray().ToList(static pair => ItemAmount.Known(pair[0], pair[1]));
        Currency = ItemAmount.Known(json["CurrencyID"], json["CurrencyAmount"]);
        // No kind lists a pop-up package, so its dot would stay on a tab that has nothing to show for it.
        NotifyMark = NotifyMark.Below(isPopup ? Client.Mall.MallPackage.NotifyMark : Client.Mall.MallPackage.MarkOf(PackageType));
    }

    public int ID { get; }
    public int Version { get; }
    public int Sort { get; }
    public string Name { get; }
    public string Desc { get; }
    public SpriteData Icon { get; }
    public GiftPackageType PackageType { get; }
    public MallPackageStatus Status { get; }
    public bool isPopup { get; }
    public bool IsNew { get; }
    public bool IsRead { get; private set; }
    public NotifyMark NotifyMark { get; }

    public List<ItemAmount> Items { get; }
    public ItemAmount Currency { get; }
    public int NeedVip { get; }

    /// <summary>How many tenths of the full price it costs, or 0; of a night package, its worth in percent of its price.</summary>
    public int Discount { get; }

    public bool IsFree => Currency.Amount == 0;
    public bool IsRMB => Currency.Data.ItemType == ItemType.RMB;
    public PayOrderData? OrderData => IsRMB ? Client.IAP.GetOrderByTypeAndPrice(OrderType.MallPackage, Currency.Amount)?.Data : null;

    public long StartTime { get; }
    public long EndTime { get; }
    public bool IsStart => Now >= StartTime;
    public bool IsForever => EndTime == 0;
    public bool IsOutDate => !IsStart || !IsForever && Now >= EndTime;

    /// <summary>The seconds until it begins.</summary>
    public int Interval => IsStart ? 0 : (int)(StartTime - Now);

    /// <summary>The seconds until it ends, or 0 when it never does.</summary>
    public int RemainTime => IsForever ? 0 : (int)(EndTime - Now);

    public MallPackageType LimitType { get; }
    public int TotalBuyTimes { get; }
    public int HasBuyTimes { get => Counts[CountKey(ID)].OptInt(0); set => Counts[CountKey(ID)] = value; }
    public bool IsNotLimited => TotalBuyTimes == 0;
    public bool IsSoldOut => !IsNotLimited && HasBuyTimes >= TotalBuyTimes;

    public bool CanShow => !IsOutDate && !IsSoldOut;

    /// <summary>Whether the list of all packages has it.</summary>
    public bool IsShow => !IsOutDate && (LimitType == MallPackageType.Daily || !IsSoldOut);

    /// <summary>Whether the list of its kind has dropped it.</summary>
    public bool IsGone => IsOutDate || LimitType == MallPackageType.Normal && IsSoldOut;

    public bool CanBuy => GetBuyState() == MallBuyState.CanBuy;

    public static string CountKey(int id) => $"Package_{id}";

    public MallBuyState GetBuyState() => !IsStart ? MallBuyState.PackageNotStart : IsSoldOut ? MallBuyState.SoldOut
        : Client.IAP.GetPayState(Currency) switch
        {
            PayState.NotEnabled => MallBuyState.PayNotEnabled,
            PayState.IsPaying => MallBuyState.IsPaying,
            PayState.NotAvaliable => MallBuyState.NoCurrency,
            _ when RemainTime < 0 => MallBuyState.OutDate,
            _ => Client.Me.VIPLevel.Level < NeedVip ? MallBuyState.NeedVipLevel : MallBuyState.CanBuy,
        };

    /// <summary>Tells the player why it can't be bought.</summary>
    public void GetBuyStateDesc()
    {
        switch (GetBuyState())
        {
            case MallBuyState.SoldOut: TextTip.Show("当前礼包已售罄"); break;
            case MallBuyState.NoCurrency:
                GameUIInterface.ShowShortage(Currency.Data, Currency.Data.ItemType == ItemType.Score ? "当前所需的积分不足" : "当前所需的货币不足");
                break;
            case MallBuyState.NeedVipLevel: GameUIInterface.OfferVip($"该礼包VIP{NeedVip}尊享，VIP特权等级不足！"); break;
            case MallBuyState.OutDate: TextTip.Show("当前所售物品不在可购买时间内"); break;
            case MallBuyState.PayNotEnabled: TextTip.Show("支付功能未开启"); break;
            case MallBuyState.IsPaying: TextTip.Show("正在支付中"); break;
            case MallBuyState.PackageNotStart: TextTip.Show("活动时间未到，请耐心等待"); break;
        }
    }

    /// <summary>
    /// What it has brought is in <see cref="MallPackage.LastRewards"/> afterwards. When the server refuses to take the coins, the player
    /// has been told why by then: nobody is called back, and the catalogue comes anew.
    /// </summary>
    public void Buy(PayCallback? onDone)
    {
        var packages = Client.Mall.MallPackage;
        if (!CanBuy) onDone?.Invoke(false, false);
        else if (IsRMB) packages.Road.Buy(new PackItem { M = "Mall", A = "RequestPackageOrder", P = [ID] }, onDone);
        else Client.DataPack.Ask("Mall", "BuyPackage", [ID], isDone =>
        {
            if (isDone) onDone?.Invoke(true, true);
            else packages.GetPackageInfo(null, isQuiet: true);
        }, (BoughtReply reply) =>
        {
            Currency.Data.SetAmount(reply.Currency);
            packages.LastRewards = Items.ConvertAll(static goods => new RewardItemInfo(goods));
            Client.Bag.ApplyItemAmount(reply.Rows, packages.LastRewards);
            HasBuyTimes = reply.Bought;
            CheckNotify();
        });
    }

    public void Read()
    {
        if (IsRead) return;
        IsRead = true;
        CheckNotify();
        Client.Mall.MallPackage.PackageInfos.SaveIndex();
    }

    // What no list shows can't be read, and so has no dot.
    public void CheckNotify() => NotifyMark.ChangeNotify(IsFree && CanBuy || !IsRead && (isPopup ? IsShow : !IsGone));

    public void Drop() => NotifyMark.Reset();

    static long Now => Client.System.NowTimeStamp;

    JObject Counts => LimitType switch
    {
        MallPackageType.Daily => Client.System.DailyValue,
        MallPackageType.Weekly => Client.System.WeeklyValue,
        _ => ownCounts,
    };
}
