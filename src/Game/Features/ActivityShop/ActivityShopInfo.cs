/*
 * Keeps one shop's description, read flag and stock, built from the server's JSON. The stock is
 * filled in two ways, by TakeStock from a fetched reply and by RefreshShopItem when the player
 * pays for a new one, and both end in ReadStock. ModActivityShop owns the shops and calls Update
 * on them, which settles the unread dot before the base class does its own work. The shop's mark
 * hangs under the module's.
 */
using OrvPlugin.Cache;
using OrvPlugin.UI;

namespace GameClient;

public enum ActivityShopRefreshState { NoCurrency, CanRefresh }

/// <summary>A shop as the server describes it, with its present stock.</summary>
public sealed class ActivityShopInfo : RenewingShop, ICatalogueEntry
{
    public const string Folder = "ActivityShop";

    /// <summary>
    /// In seconds on the same clock as NowTimeStamp. If GetNextAutoRefreshTime gives 33, the next
    /// stock comes 33 * 3600 = 118800 seconds after today began, so a shop that ends at 86400 is
    /// leaving.
    /// </summary>
    readonly long endTime; // 0 when it never ends

    public ActivityShopInfo(JObject json) : base("ActivityShop")
    {
        ID = json["ID"].AsInt();
        Version = json["Version"].AsInt();
        Sort = json["Sort"].AsInt();
        Name = json["Name"].AsString();
        Detail = json["Description"].OptString();
        IsRead = json["IsRead"].OptBool(false);
        RefreshCurrency = ItemAmount.Known(json["CurrencyID"], json["CurrencyAmount"]);
        RefreshTime = json["RefreshTime"].AsString().HoursOfDay();
        endTime = json["EndTime"].OptLong(0);
        DetailPic = new($"{CacheFile.RootDir}{Folder}/", json["Url"].OptString());
        ReadNotifyMark = NotifyMark.Below(NotifyMark);
        NotifyMark.SetParentNotify(Client.ActivityShop.NotifyMark);
    }

    public override int ID { get; }
    public int Version { get; }
    public int Sort { get; }
    public string Name { get; }
    public string Detail { get; }
    public DownloadTexture DetailPic { get; }
    public override int[] RefreshTime { get; }

    /// <summary>The fee for a new stock.</summary>
    public ItemAmount RefreshCurrency { get; }

    public bool IsRead { get; private set; }
    public NotifyMark ReadNotifyMark { get; }

    /// <summary>Whether it closes, as all do at midnight, before its next stock comes.</summary>
    public bool IsLeaving => endTime != 0 && Client.System.NowTimeStamp.GetDayStart() + GetNextAutoRefreshTime() * 3600L >= endTime;

    /// <summary>Null until it has been fetched.</summary>
    public List<ActivityShopItemInfo>? OnSaleItems { get; private set; }

    public override bool CanRefresh => GetRefreshState() == ActivityShopRefreshState.CanRefresh;

    public override SystemFunc GetFunc() => Client.ActivityShop.GetFunc();

    /// <summary>
    /// Holding exactly the fee is enough.
    /// </summary>
    public ActivityShopRefreshState GetRefreshState() =>
        RefreshCurrency.Data.NowAmount >= RefreshCurrency.Amount
            ? ActivityShopRefreshState.CanRefresh
            : ActivityShopRefreshState.NoCurrency;

    /// <summary>
    /// Without the fee nothing is sent and onDone gets false at once. The reply is [currency left,
    /// stock]; both are taken in before ShopRenewed goes out, so its listeners find the new state.
    /// </summary>
    public override void RefreshShopItem(Action<bool>? onDone)
    {
        if (!CanRefresh) onDone?.Invoke(false);
        else Client.DataPack.Ask("ActivityShop", "RefreshShopItem", [ID], onDone, reply =>
        {
            RefreshCurrency.Data.SetAmount(reply[0].AsInt());
            ReadStock(reply[1].AsArray());
            Client.EventMgr.Send(new ShopRenewed(ID) { What = EventEnum.ActivityShop_RefreshItem });
        });
    }

    /// <summary>
    /// IsRead must change before CheckNotify, which reads it. The early return spares a save each
    /// time a shop that was read before is shown.
    /// </summary>
    public void Read()
    {
        if (IsRead) return;
        IsRead = true;
        CheckNotify();
        Client.ActivityShop.SaveIndex();
    }

    /// <summary>
    /// Needs the feature unlocked as well, so it is asked again on each Update and not only when
    /// the shop is read.
    /// </summary>
    public void CheckNotify() => ReadNotifyMark.ChangeNotify(!IsRead && GetFunc().Unlocked);

    public override void Update()
    {
        CheckNotify();
        base.Update();
    }

    public void Drop() => NotifyMark.Reset();

    protected override long TakeStock(JArray reply)
    {
        ReadStock(reply[0].AsArray());
        return reply[1].AsLong();
    }

    // An entry with an item that the game doesn't know is left out, but keeps its place in the count.
    void ReadStock(JArray stock)
    {
        OnSaleItems = [];
        // The slot counts skipped entries too, because purchases name their goods to the server by
        // it: if the middle one of three is unknown, the list holds slots 0 and 2.
        for (int slot = 0; slot < stock.Count; slot++)
            if (stock[slot] is JArray entry && Client.Item[entry[0].AsInt()] is not null && Client.Item[entry[5].AsInt()] is not null)
                OnSaleItems.Add(new(this, entry, slot));
    }
}
