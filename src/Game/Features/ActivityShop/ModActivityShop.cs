using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModActivityShop ActivityShop => Find<ModActivityShop>();
}

/// <summary>The shops that the server opens and closes.</summary>
public sealed class ModActivityShop : ClientModule
{
    readonly Catalogue<ActivityShopInfo> shopList = new(ActivityShopInfo.Folder, static json => new(json));

    public NotifyMark NotifyMark { get; } = new();
    [NotASetting] public PayRoad Road { get; private set; } = null!;

    /// <summary>What the latest purchase or claim has brought.</summary>
    [NotASetting] public List<RewardItemInfo> LastRewards { get; set; } = [];

    /// <summary>What was ordered last for real money.</summary>
    internal ActivityShopItemInfo? Ordered { get; set; }

    public ActivityShopInfo? this[int id] => shopList[id];

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc("Activity.Shop")!;
    public List<ActivityShopInfo> GetShopList() => [.. shopList.OrderBy(static shop => shop.Sort)];
    public void SaveIndex() => shopList.SaveIndex();

    public void QueryShop(Action<bool>? onDone) =>
        Client.DataPack.Ask("ActivityShop", "QueryShop", [shopList.Versions], onDone, TakeChanges);

    /// <summary>Asks when each shop was stocked, so that those with new goods light their dots.</summary>
    public void CheckAllShopsAutoRefresh()
    {
        foreach (var shop in shopList) shop.GetLastRefreshTime();
    }

    public override void Sync() => Client.DataPack.AskQuietly("ActivityShop", "QueryShop", [shopList.Versions], null, reply =>
    {
        TakeChanges(reply);
        CheckAllShopsAutoRefresh();
    });

    public override void InitData(DbAccess db)
    {
        Road = Client.IAP.OpenRoad(PayRoadID.ActivityShop, static () => new() { M = "ActivityShop", A = "GetReward" }, Credit);
        NotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
    }

    public override void InitInfo(JObject json)
    {
        if (shopList.Count == 0) shopList.Load();
        Client.Timer.AddUpdateTimer(RenewingShop.CheckInterval, UpdateShops);
    }

    public override void OnNewDay() => Sync();

    // Only at the logout: a player's document that comes anew holds nothing of the shops, and one may be open.
    public override void ResetData()
    {
        shopList.Clear();
        LastRewards = [];
        Ordered = null;
    }

    void TakeChanges(JArray reply)
    {
        shopList.Update(reply[0].AsObject());
        UpdateShops();
    }

    void UpdateShops()
    {
        foreach (var shop in shopList) shop.Update();
    }

    bool Credit(JArray values)
    {
        var reply = ServerReply.Read<PaidGoodsReply>(values);
        if (reply.Goods.Count == 0) return false;
        LastRewards = Client.Bag.Receive(reply.Goods, reply.Rows);
        if (reply.Sold is not { } places) Ordered?.SetBuyTimes();
        else foreach (var place in places)
            this[place[0].AsInt()]?.OnSaleItems?.Find(entry => entry.Slot == place[1].AsInt())?.SetBuyTimes();
        return true;
    }
}
