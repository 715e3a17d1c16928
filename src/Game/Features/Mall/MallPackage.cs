namespace GameClient;

/// <summary>The gift packages that the server offers, and their red dots.</summary>
public sealed class MallPackage
{
    public MallPackage(NotifyMark mall)
    {
        NotifyMark = NotifyMark.Below(mall);
        AssetMark = NotifyMark.Below(NotifyMark);
        HeroMark = NotifyMark.Below(NotifyMark);
        VipMark = NotifyMark.Below(NotifyMark);
        ArtifactMark = NotifyMark.Below(NotifyMark);
    }

    public Catalogue<MallPackageItemInfo> PackageInfos { get; } = new("MallPackage", static json => new(json));
    public PayRoad Road { get; private set; } = null!;

    /// <summary>What the latest purchase or claim has brought.</summary>
    public List<RewardItemInfo> LastRewards { get; set; } = [];

    public NotifyMark NotifyMark { get; }
    public NotifyMark AssetMark { get; }
    public NotifyMark HeroMark { get; }
    public NotifyMark VipMark { get; }
    public NotifyMark ArtifactMark { get; }

    /// <summary>It has an entry of its own, and never lights the mall's.</summary>
    public NotifyMark NightPackageMark { get; } = new();

    public MallPackageItemInfo? this[int id] => PackageInfos[id];

    public NotifyMark? MarkOf(GiftPackageType type) => type switch
    {
        GiftPackageType.Asset => AssetMark,
        GiftPackageType.Hero => HeroMark,
        GiftPackageType.VIP => VipMark,
        GiftPackageType.Artifact => ArtifactMark,
        GiftPackageType.NightPackage => NightPackageMark,
        _ => null,
    };

    /// <summary>Everything on sale, of whichever kind.</summary>
    public List<MallPackageItemInfo> SortList() =>
        [.. PackageInfos.Where(static package => package.IsShow).OrderBy(static one => one.Sort)];

    /// <summary>Those of a kind; what is sold out and will be back comes last.</summary>
    public List<MallPackageItemInfo> GetPackageByType(GiftPackageType packageType, bool isPopup) =>
    [
        .. PackageInfos.Where(package => package.PackageType == packageType && package.isPopup == isPopup && !package.IsGone)
            .OrderBy(static package => (package.IsSoldOut, package.Sort)),
    ];

    public MallPackageItemInfo? GetNightPackage() =>
        PackageInfos.LastOrDefault(static package => package is { PackageType: GiftPackageType.NightPackage, CanShow: true });

    /// <summary>The first package that has an item for a coin.</summary>
    public MallPackageItemInfo? GetSeller(ItemData item) =>
        SortList().Find(package => package is { IsRMB: false, IsFree: false } && package.Items.Exists(goods => goods.Data == item));

    /// <summary>Brings the catalogue and the counts up to date.</summary>
    public void GetPackageInfo(Action<bool>? onDone, bool isQuiet = false) => Client.DataPack.AddPack(new()
    {
        M = "Mall", A = "QueryPackage", P = [PackageInfos.Versions], NotShowWating = isQuiet, OnDone = onDone,
        CallBack = pack =>
        {
            if (!pack.Success) return;
            PackageInfos.Update(pack.Msg[0].AsObject());
            UpdateBuyTimes(pack.Msg[1].AsObject());
            Client.EventMgr.SendEvent(EventEnum.System_NightPackage, []);
        },
    });

    public void CheckNotify()
    {
        foreach (var package in PackageInfos) package.CheckNotify();
    }

    internal void OpenRoad() =>
        Road = Client.IAP.OpenRoad(PayRoadID.MallPackage, static () => new() { M = "Mall", A = "GetPackageReward" }, Credit);

    internal void InitInfo()
    {
        if (PackageInfos.Count == 0) PackageInfos.Load();
    }

    internal void Forget()
    {
        PackageInfos.Clear();
        LastRewards = [];
    }

    void UpdateBuyTimes(JObject counts)
    {
        foreach (var package in PackageInfos) package.HasBuyTimes = counts[package.ID].OptInt(package.HasBuyTimes);
        CheckNotify();
    }

    // The goods are named apart, since a package may have left the catalogue before its payment arrives.
    bool Credit(JArray values)
    {
        var reply = ServerReply.Read<PaidPackagesReply>(values);
        if (reply.Counts.Count == 0 && reply.Goods is not { Count: > 0 }) return false;
        LastRewards = Client.Bag.Receive(reply.Goods, reply.Rows);
        foreach (var pair in reply.Counts)
        {
            if (this[pair[0].AsInt()] is not { } package) continue;
            package.HasBuyTimes = pair[1].AsInt();
            if (package.OrderData is { } order) Client.EventMgr.Send(new OfferPaid(order.ID, 1));
        }
        return true;
    }
}
