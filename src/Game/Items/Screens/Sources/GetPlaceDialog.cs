/*
 * Shows where an item can be got and sells it on the spot when one of the known currencies buys
 * it. Show hands the item and a callback to the dialog; SetData then fills the owned amount, the
 * sources and the market from that item. SourcesOf gathers sources of several types into one list
 * of plain objects, and GetPlaceListItem tells them apart again by type to fill its row. A
 * purchase runs from BuyButton to its local Answer, which refreshes the amounts but leaves the
 * list of sources as it is.
 */
namespace GameUI;

/// <summary>Where an item is found, and the market that sells it on the spot.</summary>
public sealed class GetPlaceDialog : DialogUI
{
    /// <summary>
    /// Caps the levels only; shops, the package and the item's own screen come on top of it.
    /// </summary>
    const int MostLevels = 3;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetPlace, [BackGround, "UI/Dialog/Package/GetPlaceDialog"]);

    /// <summary>
    /// The item for which the amount was last restarted. While it equals Item, a Renew keeps the
    /// amount the player has chosen; null makes the next ShowMarket start over.
    /// </summary>
    ItemData? offered; // by the market
    Action? onDone;

    public CommonItemIcon itemIcon = null!;
    public Label itemAmount = null!, TxtDescription = null!, TxtNoPlaceTip = null!, BuyTitle = null!, TxtPrice = null!;
    public LoopListContent Content = null!;
    public Node ObjNoPlace = null!, ObjBuyPlace = null!, ObjNoBuyPlace = null!;
    public Picture ImgCurrencyIcon = null!;
    public AmountChooser buyAmount = null!;

    /// <summary>What it is about.</summary>
    [NotASetting] public ItemData Item { get; private set; } = null!;

    /// <param name="onDone">Hears of every purchase.</param>
    public static void Show(ItemData data, Action? onDone = null) => UI.Dialog.ShowUI<GetPlaceDialog>(ThisInfo, screen =>
    {
        screen.Item = data;
        screen.onDone = onDone;
        screen.Content.ClearData();
    });

    /// <summary>
    /// Whatever a <see cref="GetPlaceListItem"/> shows: the item itself for its own screen, levels, shops, a package. Those that are
    /// closed to the player for now come last.
    /// </summary>
    public static List<object> SourcesOf(ItemData item)
    {
        // Take runs after Among has sorted, so open levels fill the three places before closed
        // ones.
        List<object> sources = [.. DropLevel.Among(item.DroppedCampaigns, item).Take(MostLevels), .. Client.Shop.GetSellers(item)];
        if (Client.Mall.MallPackage.GetSeller(item) is { } package) sources.Add(package);
        if (item.GetWayViewName != "") sources.Insert(0, item);
        // OrderBy is stable and puts false before true, so closed sources sink and the order is
        // otherwise kept. A locked screen, open levels A and B, closed level C and an open shop
        // become A, B, shop, screen, C.
        return [.. sources.OrderBy(IsClosed)];
    }

    public override void SetData()
    {
        itemIcon.SetItemIconData(Item);
        TxtDescription.Text = Item.GetDescription();
        ShowOwned();
        ShowSources();
        ShowMarket();
    }

    public override void Renew() => SetData();

    public void ShowPrice()
    {
        // Needs an item with ConsumeData; ShowMarket activates the buying part only for such
        // items.
        var price = Item.ConsumeData!;
        // The cast comes before the product so that it is computed in 64 bits: 50,000 times 50,000
        // is 2,500,000,000, too much for an int.
        long total = (long)price.Amount * buyAmount.Amount;
        string text = GoodsText.Price(total);
        // Owning exactly the total is enough, so only a larger total turns red.
        TxtPrice.Text = total > price.Data.NowAmount ? $"{UIData.StrColorLightRed}{text}{UIData.StrColorEnd}" : text;
    }

    public void TellOfLimit() => TextTip.Show("已达到最大购买数量");

    public void BuyButton()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would pay again
        // Answer works with these copies, so a purchase is reported with its own item, amount and
        // callback even if the dialog has been given another item by then.
        var item = Item;
        int amount = buyAmount.Amount;
        var onDone = this.onDone;
        var currency = item.ConsumeData!.Data;
        // An amount of 0 comes from the range that ShowMarket sets when MaxBuyAmount is 0, so it
        // means that the limit is reached.
        if (amount == 0) TellOfLimit();
        else if (item.ConsumeData.Payable < amount) GameUIInterface.ShowShortage(currency, $"{currency.Name}不足");
        else item.QuickBuy(amount, Answer);

        void Answer(bool isDone)
        {
            if (!isDone) return;
            // The callback and the tip come before the check for destruction: the purchase counts
            // even if the dialog is gone, and only its own widgets must not be touched then.
            onDone?.Invoke();
            TextTip.Show($"已获得{item.Name}x{amount}");
            if (IsDestroyed) return;
            offered = null; // who wants as many again says so
            ShowOwned();
            ShowMarket();
        }
    }

    /// <summary>
    /// A pattern that meets null doesn't match, so an item without a GetWayFunc counts as open, and
    /// so does a mall package, which no case names.
    /// </summary>
    static bool IsClosed(object source) =>
        source is DropLevel { IsOpen: false } or ItemData { GetWayFunc.Unlocked: false }
        || source is ShopSource seller && (seller.IsTooEarly || !seller.Shop.GetFunc().Unlocked);

    void ShowOwned()
    {
        // Holds also for a hero the player doesn't have: MyInfo is null then, and the stones
        // needed are those that unlock the hero. With 12 stones of 30 the text is 12/30 in orange,
        // and from 30 on in green. At the highest rank nothing more is needed, so the plain amount
        // is shown.
        if (Item is SoulStone { Hero: { } hero } && hero.MyInfo is not { Rank.IsMaxRank: true })
        {
            int needed = hero.MyInfo?.Rank.UpgradeTotalSoulStone ?? hero.UnlockSoulStoneCost;
            string color = Item.NowAmount >= needed ? UIData.StrColorDarkGreen : UIData.StrColorOrange;
            itemAmount.Text = $"（{color}{Item.NowAmount}{UIData.StrColorEnd}/{needed}）";
        }
        else itemAmount.Text = Item.ItemClass == ItemClass.Reward && !Item.InBag ? "" : GoodsText.Owned(Item.Held);
    }

    void ShowSources()
    {
        var sources = SourcesOf(Item);
        Content.Refill(sources);
        ObjNoPlace.Active = sources.Count == 0;
        TxtNoPlaceTip.Text = Item.GetWay switch
        {
            ItemGetWay.Altar => "可以从祭坛中召唤获得",
            ItemGetWay.ArenaShop => "可以从擂台商店兑换获得",
            _ => Item.ConsumeData is null ? "该物品暂无获取途径" : "市场上就能买到",
        };
    }

    void ShowMarket()
    {
        var currency = Item.ConsumeData?.Data;
        // Null both for an item without ConsumeData and for one paid in any other currency; either
        // way the buying part is hidden.
        string? market = currency?.ItemType switch
        {
            ItemType.Gold => "金币市场",
            ItemType.Gem => "元宝市场",
            ItemType.Jade => "翡翠市场",
            _ => null,
        };
        BuyTitle.Text = market ?? "货币市场";
        ObjBuyPlace.Active = market is not null;
        ObjNoBuyPlace.Active = market is null;
        // Below this line currency and ConsumeData can't be null, which the code there relies on.
        if (market is null) return;
        ImgCurrencyIcon.Show(currency!.Icon.Content);
        // The lower end is 1 unless nothing may be bought: a limit of 20 gives 1 to 20, a limit of
        // 0 gives 0 to 0.
        buyAmount.SetRange(Math.Min(1, Item.MaxBuyAmount), Item.MaxBuyAmount, Item.ConsumeData!.Payable);
        if (offered != Item) buyAmount.Restart();
        offered = Item;
    }
}

/// <summary>A source of an item: a level, a shop, or the item itself for the screen that its row names.</summary>
public sealed class GetPlaceListItem : BaseLoopListItem
{
    public DropPlaceInfo row = null!;

    /// <summary>
    /// The last branch casts whatever is left to DropLevel, so a new type of source in SourcesOf
    /// needs its own branch here, or the cast throws.
    /// </summary>
    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        if (data is ItemData item)
            row.SetData(item.GetWayIcon, item.GetWayBtnName, item.GetWayFunc?.WhyLocked ?? "", () => Follow(item));
        else if (data is ShopSource { Shop.Data: var shop } seller)
            row.SetData(shop.RefreshCurrency.Icon.Content, shop.Name, WhenSold(seller), () => StoreBoard.Show(shop.ShopType, false));
        else if (data is MallPackageItemInfo package)
            row.SetData(package.Icon, package.Name, "商城有售", () => MallPackageInfoDialog.Show(package));
        else row.SetData((DropLevel)data);
    }

    /// <summary>
    /// The reason why the shop itself is locked goes before the level from which it sells the item.
    /// </summary>
    static string WhenSold(ShopSource seller) =>
        seller.Shop.GetFunc().WhyLocked ?? (seller.IsTooEarly ? $"{seller.FromLevel}级起有售" : "时有出售");

    static void Follow(ItemData item)
    {
        UI.Dialog.CurrentStack.Stays = true;
        // The altar and the daily tasks are told which item is wanted; other screens are opened by
        // name alone.
        if (item.GetWay == ItemGetWay.Altar) AltarBoard.ShowFor(item);
        else if (item.GetWayViewName == nameof(DailyTaskDialog)) DailyTaskDialog.ShowFor(item);
        else Screens.Show(item.GetWayViewName);
    }
}

/// <summary>A click on an item's icon shows where to get it.</summary>
public sealed class ShowGetPlaceItem : Component, IClickable
{
    public CommonItemIcon Item = null!;

    public void OnClick(Pointer pointer)
    {
        if (Item.data is { } item) GetPlaceDialog.Show(item);
    }
}
