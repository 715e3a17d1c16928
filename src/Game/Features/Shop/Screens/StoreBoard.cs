namespace GameUI;

/// <summary>One shop at a time: its keeper at the stall, and its goods.</summary>
public sealed class StoreBoard : DialogUI
{
    const int MostWideSlots = 6;
    const string Renewed = "货物已经换了一批";

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Store, [MenuBackground, "UI/Dialog/Store/StoreBoard"]) { SortIndex = 0 };

    public LoopListContent scrollContent = null!;
    public Label labTitle = null!, labNextTime = null!, txtCurrency = null!, labCoin = null!, labKeeper = null!, labWords = null!;
    public Picture imgCurrency = null!;
    public CharacterRotate keeper = null!;
    public TabBar tabs = null!;
    public StoreTagButton[] tags = [];
    public Button[] arrows = [];

    ShopInfo? info;
    Node? stall;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show() => Show(ShopType.Normal, false);

    /// <summary>Opens a shop, or says when it opens.</summary>
    public static void Show(ShopType type, bool isAudio)
    {
        if (!FeatureDoor.IsOpen(Client.Shop.GetFunc(type), isAudio)) return;
        Kept.ShowShopType = type;
        UI.Dialog.ShowUI<StoreBoard>(ThisInfo, static board => board.After(0.01f, OfferToBuyTickets));
    }

    public override void SetData()
    {
        var open = Client.Shop.GetAllShops(unlockedOnly: true);
        tags.ShowEach(open, static (tag, shop) => tag.SetTagData(shop));
        foreach (var arrow in arrows) arrow.SetGrey(open.Count == 1);
        SetStoreData(Client.Shop.GetShop(Kept.ShowShopType));
    }

    public override void Renew()
    {
        scrollContent.RefreshItemData();
        ShowState();
    }

    public void ChooseShop(int tab) => SetStoreData(tags[tab].Info);
    public void LeftButton() => Step(-1);
    public void RightButton() => Step(1);

    public void AskToRefresh()
    {
        var shop = info!;
        AskToRefresh(shop, new(shop.Data.RefreshCurrency, shop.RefreshCost), $"（今日已刷新{shop.TodayManualRefresh}次）",
            () => { if (!IsDestroyed && shop == info) SetItemList(); });
    }

    /// <summary>Asks whether to pay for a new stock. When the hour has brought one before the answer, nobody pays.</summary>
    internal static void AskToRefresh(RenewingShop shop, ItemAmount fee, string more, Action onRefreshed)
    {
        long stockedAt = shop.StockedAt;
        NoticeTip.Show(NoticeTipData.Price($"显示一批新货物需要消耗{fee.Amount}{fee.Data.Name}\n是否继续？{more}", () =>
        {
            if (shop.StockedAt != stockedAt) TextTip.Show(Renewed);
            else if (shop.CanRefresh) shop.RefreshShopItem(isDone => { if (isDone) onRefreshed(); });
            else TellOfShortage(fee.Data, "刷新");
        }));
    }

    /// <summary>Says that the hour has brought other goods. A press at this moment was meant for the old ones.</summary>
    internal static void TellOfNewStock()
    {
        TextTip.Show(Renewed);
        MainUICamera.instance.IgnoreLatePresses();
    }

    /// <summary>Offers more gems or gold; of other coins it only says that they aren't enough for a deed.</summary>
    internal static void TellOfShortage(ItemData currency, string deed) =>
        GameUIInterface.ShowShortage(currency, $"您的{currency.Name}数目不足，无法{deed}");

    /// <summary>The line that says when a shop has new goods.</summary>
    internal static string NextRenewal(RenewingShop shop)
    {
        int hour = shop.GetNextAutoRefreshTime();
        return $"下次自动刷新时间：{UIData.StrColorDarkGreen}{(hour > 24 ? $"明日{hour - 24}" : $"今日{hour}")}点{UIData.StrColorEnd}";
    }

    protected override void OnCreate()
    {
        this.Hear(Thank, EventEnum.Shop_BuyItem);
        this.EachSecond(ShowRenewal); // at midnight tomorrow's hour becomes today's
    }

    protected override void OnDisable()
    {
        if (info is not null) info.OnAutoRefresh -= OnAutoRefresh;
    }

    void SetStoreData(ShopInfo shop)
    {
        if (info is not null) info.OnAutoRefresh -= OnAutoRefresh;
        if (shop != info) ShowKeeper(shop.Data);
        info = shop;
        Kept.ShowShopType = shop.Data.ShopType;
        labTitle.Text = shop.Data.Name;
        shop.OnAutoRefresh += OnAutoRefresh;
        tabs.Current = Client.Shop.GetAllShops(unlockedOnly: true).IndexOf(shop);
        scrollContent.ClearData(); // another shop's goods mustn't stand under this one's name
        ShowState();
        AwaitData(() => shop.GetShopItem((isDone, _) => { if (isDone && !IsDestroyed && shop == info) SetItemList(); }));
    }

    void ShowKeeper(ShopData shop)
    {
        stall?.Destroy();
        stall = Template.Build($"models/stalls/{shop.ShopType}Stall", keeper.view.Stage.Node);
        keeper.ShowFigure(shop.KeeperModel);
        labKeeper.Text = shop.KeeperName;
        labWords.Text = shop.Greeting;
    }

    void SetItemList()
    {
        scrollContent.rowCount = info!.Data.Slot > MostWideSlots ? 4 : 3;
        scrollContent.setData(info.OnSaleItems!);
        ShowState();
    }

    void ShowState()
    {
        ShowRenewal();
        var currency = info!.Data.RefreshCurrency;
        imgCurrency.Show(currency.Icon.Content);
        txtCurrency.Text = $"x{currency.NowAmount:#,0}";
        labCoin.Text = currency.Name;
    }

    void ShowRenewal()
    {
        if (info is not null) labNextTime.Text = NextRenewal(info);
    }

    void Step(int by)
    {
        var open = Client.Shop.GetAllShops(unlockedOnly: true);
        if (open.Count == 1) TextTip.Show("其他商店暂未开启");
        else SetStoreData(open[(open.IndexOf(info!) + by + open.Count) % open.Count]);
    }

    // Only the dialogs about the old goods go: a recharge that lies over the shop is none of its business.
    void OnAutoRefresh()
    {
        foreach (var type in new[] { UIType.Dialog_StoreBuy, UIType.Dialog_BuyEquipInfo })
            UI.Dialog.GetBaseUI<StorePurchaseDialog>(type)?.CloseScreen();
        if (UI.Dialog.CurrentScreen == this && scrollContent.GetDataLength() > 0) TellOfNewStock();
        SetItemList();
    }

    void Thank()
    {
        labWords.Text = info!.Data.Thanks;
        keeper.Perform("greet");
        scrollContent.RefreshItemData();
    }

    static void OfferToBuyTickets()
    {
        if (Client.Bag.GetItems(ItemType.GoldTicket) is [_, ..] tickets) SellGoldItemDialog.Show(tickets);
    }

    sealed class Memory
    {
        public ShopType ShowShopType = ShopType.Normal;
    }
}

/// <summary>The way to the general shop.</summary>
public sealed class NormalStoreName : MainEntry
{
    protected override NotifyMark Notify => Client.Shop.GetShop(ShopType.Normal).NotifyMark;

    public override SystemFunc GetSystemFunc() => Client.Shop.GetFunc(ShopType.Normal);
    public override void Show() => StoreBoard.Show();
}
