/*
 * Shows the shops' signs and one chosen shop, and keeps both right while shops change and answers
 * come late. Show fetches the shop list first and opens the screen only if that succeeds; SetData
 * then claims paid goods and lists the shops. Every change of shop goes through ShowContent, which
 * makes it the CurrentShop by way of Follow and then fetches its goods. Callbacks may run after
 * the screen has gone or another shop was chosen, so they check IsDestroyed or CurrentShop before
 * they draw.
 */
namespace GameUI;

/// <summary>The activity shops: a sign for each, and the chosen one's banner and goods.</summary>
public sealed class ActivityShopBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_ActivityShop, [MenuBackground, "UI/Dialog/Activity/ActivityShopBoard"]) { SortIndex = 0 };

    public Label txtTitle = null!, txtName = null!, txtDesc = null!, txtRefreshTip = null!;
    public Picture imgCurrency = null!, imgDesc = null!;
    public LoopListContent lopTitles = null!, lopItems = null!;
    public Node goList = null!, goInfo = null!, goEmpty = null!;
    public PulsingAmount purse = null!;

    /// <summary>
    /// The shops as last drawn; OnStart compares it with the module's list each second to notice a
    /// change.
    /// </summary>
    List<ActivityShopInfo> listed = [];

    [NotASetting] public ActivityShopInfo? CurrentShop { get; private set; }

    static ModActivityShop Shops => Client.ActivityShop;

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Shops.GetFunc())) Shops.QueryShop(static isDone =>
        {
            if (isDone) UI.Dialog.ShowUI<ActivityShopBoard>(ThisInfo);
            else TextTip.ShowFailed("商品正在配置中...");
        });
    }

    public override void SetData()
    {
        txtTitle.Text = Shops.GetFunc().DisplayName;
        // Goods that were paid for but not yet handed over are credited now. Crediting fills
        // LastRewards, which ShowGoods presents.
        Shops.Road.Claim((_, isCredited) => { if (isCredited) ShowGoods(); }, isQuiet: true);
        ListShops();
    }

    public void ShowContent(ActivityShopInfo info)
    {
        // Must come first: the banner, the renewal text, the signs and the late answers below all
        // go by CurrentShop.
        Follow(info);
        info.Read();
        txtName.Text = info.Name;
        txtDesc.Text = info.Detail;
        ShowBanner();
        // The banner was just drawn with whatever is at hand; this draws it again once the picture
        // has loaded.
        info.DetailPic.LoadAsync(ShowBanner);
        imgCurrency.Show(info.RefreshCurrency.Data.Icon.Content);
        purse.Forget();
        // The signs compare themselves with CurrentShop, so the mark of the chosen one moves only
        // when they are redrawn.
        lopTitles.RefreshItemData();
        lopItems.ClearData(); // another shop's goods mustn't stand under this one's name
        ShowRenewal();
        AwaitData(() => info.GetShopItem((isDone, _) =>
        {
            if (isDone && !IsDestroyed && info == CurrentShop) lopItems.setData(info.OnSaleItems!);
        }));
    }

    public void Refresh()
    {
        // The shop is held in a local, so that an answer for it doesn't redraw the screen when the
        // player has moved on to another.
        if (CurrentShop is { } shop)
            StoreBoard.AskToRefresh(shop, shop.RefreshCurrency, "", () => { if (!IsDestroyed && shop == CurrentShop) ShowContent(shop); });
    }

    /// <summary>Presents what has just been bought.</summary>
    public void ShowGoods()
    {
        GetItemDialog.ShowBought(Shops.GetFunc().DisplayName, Shops.LastRewards);
        // After a payment the count comes a little later.
        Client.DataPack.AddCallBack(_ => { if (!IsDestroyed) lopItems.RefreshItemData(); });
    }

    // Shops open and close while the player looks at them.
    protected override void OnStart() => this.EachSecond(() =>
    {
        // Differs when a shop has come, gone or changed its place in the order.
        if (!listed.SequenceEqual(Shops.GetShopList()))
        {
            ListShops();
            if (UI.Dialog.CurrentScreen == this) MainUICamera.instance.IgnoreLatePresses(); // another shop's goods may lie there now
        }
        ShowRenewal();
    });

    /// <summary>
    /// Lets go of the shop's event, or a shop that outlives the screen would go on calling it.
    /// CurrentShop is null from here until a shop is shown again.
    /// </summary>
    protected override void OnDisable() => Follow(null);

    protected override void OnFrame()
    {
        if (CurrentShop is not null) purse.Show(CurrentShop.RefreshCurrency.Data.NowAmount);
    }

    void ListShops()
    {
        listed = Shops.GetShopList();
        goEmpty.Active = listed.Count == 0;
        goList.Active = goInfo.Active = listed.Count > 0;
        if (listed.Count == 0) return;
        // Looks for the same ID, so the player's choice survives even if another object now stands
        // for that shop; if it has closed, the first one is shown. This runs before the signs get
        // their data because they need the new CurrentShop.
        ShowContent(listed.Find(shop => shop.ID == CurrentShop?.ID) ?? listed[0]);
        lopTitles.setData(listed);
        lopTitles.KeepInSight(CurrentShop);
    }

    void ShowRenewal()
    {
        if (CurrentShop is { } shop) txtRefreshTip.Text = shop.IsLeaving ? "今日24点收摊" : StoreBoard.NextRenewal(shop);
    }

    /// <summary>
    /// Unsubscribes before it subscribes, so showing the same shop again still leaves just one
    /// handler on it.
    /// </summary>
    void Follow(ActivityShopInfo? shop)
    {
        if (CurrentShop is not null) CurrentShop.OnAutoRefresh -= AutionRefresh;
        if ((CurrentShop = shop) is not null) shop!.OnAutoRefresh += AutionRefresh;
    }

    void AutionRefresh()
    {
        // While the goods are still being fetched the list is empty, and the player has seen no
        // old stock to be told about.
        if (UI.Dialog.CurrentScreen == this && lopItems.GetDataLength() > 0) StoreBoard.TellOfNewStock();
        ShowContent(CurrentShop!);
    }

    // A picture that comes late may be another shop's, so this shows whatever the current one has.
    void ShowBanner()
    {
        if (IsDestroyed || CurrentShop is null) return;
        imgDesc.Image = CurrentShop.DetailPic.Pic;
        // The description stands in for a missing picture; only one of the two is seen.
        imgDesc.SetShown(imgDesc.Image is not null);
        txtDesc.SetShown(imgDesc.Image is null);
    }
}

/// <summary>The sign of a shop.</summary>
public sealed class ActivityShopTitleItem : ListItem<ActivityShopInfo>
{
    public Label txtTitle = null!;
    public Node goChosen = null!;
    public CommonRedPoint redPoint = null!;

    ActivityShopBoard Board => Node.GetAbove<ActivityShopBoard>()!;

    public override void RefreshData()
    {
        txtTitle.Text = Info.Name;
        goChosen.Active = Board.CurrentShop?.ID == Info.ID;
        redPoint.SetData(Info.NotifyMark);
    }

    public void Choose() => Board.ShowContent(Info);
}

/// <summary>The way to the activity shops.</summary>
public sealed class ActivityShopName : MainEntry
{
    protected override NotifyMark Notify => Client.ActivityShop.NotifyMark;

    public override SystemFunc GetSystemFunc() => Client.ActivityShop.GetFunc();
    public override void Show() => ActivityShopBoard.Show();
}
