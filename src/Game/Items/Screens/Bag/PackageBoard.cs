/*
 * Shows one page of the bag and acts on the chosen stack. Page, choice and scroll place live in
 * Memory, which Show fills before it opens the board; RefreshPackage reads them, lists the stacks
 * and passes the choice on to SetItemInfo, which stores and describes it. BtnGet goes through
 * BagUses, whose uses come back to Refresh. Entries of the list report to the board above them, by
 * focus or by press.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The bag: what the player holds, page by page, with the chosen thing unpacked beside it.</summary>
public sealed class PackageBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Package, [MenuBackground, "UI/Dialog/Package/PackageBoard"]) { SortIndex = 0 };

    public LoopListContent scrollContent = null!;
    public Node goItemInfo = null!, goNothing = null!, goPrice = null!;
    public CommonItemIcon itemIcon = null!;
    public Label labTitle = null!, labItemName = null!, labItemAmount = null!, labItemIntro = null!, labItemStroy = null!;
    public Label labItemSalePrice = null!, labGetButton = null!;
    public Button saleButton = null!, getButton = null!;

    /// <summary>The tabs, and the page that each of them opens.</summary>
    public TabBar tabs = null!;
    public ItemClass[] pages = [];

    List<BagItemInfo> stacks = [];
    UsedUpGoods usedUp = null!;

    public static PackageBoard? instance => UI.Dialog.GetBaseUI<PackageBoard>(ThisInfo.Type);
    public static ItemClass ShowItemClass => Kept.ShowItemClass;

    /// <summary>The chosen stack; null on an empty page.</summary>
    public static BagItemInfo? ShowItemInfo => Kept.ShowItemInfo;

    static Memory Kept => UI.Dialog.Remember<Memory>();
    static SystemFunc? Shop => Client.FuncMgr.GetFunc("Shop.Normal");

    public static void Show() => Show(ItemClass.All, null);

    public static void Show(ItemClass showItemClass, BagItemInfo? showItemInfo)
    {
        // These are set before ShowUI because the board takes its page, choice and place from Kept
        // when it fills itself.
        Kept.ShowItemClass = showItemClass;
        Kept.ShowItemInfo = showItemInfo;
        Kept.Place = new();
        UI.Dialog.ShowUI<PackageBoard>(ThisInfo);
    }

    /// <summary>Shows what a use has changed, if the bag is open.</summary>
    public static void Refresh(bool isDone)
    {
        // The answer to a use may arrive when the board is gone, and a refused use has changed
        // nothing to show.
        if (!isDone || instance is not { } board) return;
        // Taken before the refresh, which may move the choice to another stack. If the used stack
        // went from 1 to 0, its item is noted, so that BtnGet doesn't go on to use whichever stack
        // took its place.
        var used = ShowItemInfo;
        board.RefreshPackage();
        if (used is { Amount: < 1 }) board.usedUp.Note(used.Data); // another stack is shown by now
    }

    public override void SetData()
    {
        labTitle.Text = Client.Bag.GetFunc()!.DisplayName;
        RefreshPackage();
    }

    public override void Renew() => RefreshPackage();

    /// <summary>Lists the page anew, where the player has scrolled to.</summary>
    public void RefreshPackage()
    {
        // StayWith needs the old list too: once a stack has vanished, the new list can't tell
        // where it stood.
        var before = stacks;
        stacks = Client.Bag.GetItems(ShowItemClass);
        tabs.Current = Array.IndexOf(pages, ShowItemClass);
        goNothing.Active = stacks.Count == 0;
        scrollContent.Refill(stacks, Kept.Place, ShowItemInfo);
        SetItemInfo(stacks.StayWith(ShowItemInfo, before));
    }

    public void ChooseTab(int tab)
    {
        // A press on the open tab keeps the scroll place and the choice.
        if (pages[tab] == ShowItemClass) return;
        Kept.ShowItemClass = pages[tab];
        Kept.Place = new();
        // Positions on the page just left mean nothing on the new one, so StayWith gets an empty
        // old list.
        stacks = [];
        usedUp.Forget();
        RefreshPackage();
    }

    public void SetItemInfo(BagItemInfo? stack)
    {
        Kept.ShowItemInfo = stack;
        goItemInfo.Active = stack is not null;
        // Runs after the choice is stored, because PackageItem.RefreshData compares its stack with
        // ShowItemInfo to light the chosen one. It stands before the return so that an empty page
        // passes through it too.
        scrollContent.RefreshItemData();
        if (stack is not { Data: var item }) return;
        itemIcon.SetItemIconData(item);
        labItemName.Text = item.Name;
        labItemIntro.Text = item.GetDescription();
        labItemStroy.Text = item.Story;
        labItemAmount.Text = $"拥有 {UIData.StrColorDarkGreen}{stack.Amount}{UIData.StrColorEnd}/{item.MaxAmount} 件";
        labItemSalePrice.Write(item.SellingPrice);
        labGetButton.Text = BagUses.Has(item) ? "使 用" : "获 得";
        goPrice.Active = item.CanSell;
        // Only a shop known to be locked greys the button; when Shop is null, CanSell alone
        // decides.
        saleButton.SetGrey(!item.CanSell || Shop is { Unlocked: false });
    }

    public void BtnGet()
    {
        // After the last of a stack is gone, a further press gets a tip instead of spending the
        // stack now shown.
        if (usedUp.Meant is { } last) TextTip.Show($"{last.Name}已用完");
        else BagUses.Use(ShowItemInfo!);
    }

    /// <summary>The player wants to see another stack.</summary>
    public void Choose(BagItemInfo stack)
    {
        // A choice made by hand lifts the block that a used-up stack puts on BtnGet.
        usedUp.Forget();
        SetItemInfo(stack);
        FocusManager.Ins.GoOnTo(getButton.Node);
    }

    public void ShowBookBoard() => BookBoard.Show();

    public void BtnSale()
    {
        if (!FeatureDoor.IsOpen(Shop)) return;
        if (!ShowItemInfo!.Data.CanSell) TextTip.Show("该物品不可出售");
        else SellDialog.Show(ShowItemInfo.Data);
    }

    /// <summary>
    /// Added at creation, since the other methods use the field without a null test.
    /// </summary>
    protected override void OnCreate() => usedUp = Node.Add<UsedUpGoods>();

    /// <summary>
    /// Kept apart from the board so that the static Show can write to it before a board exists.
    /// </summary>
    sealed class Memory
    {
        public ItemClass ShowItemClass;
        public BagItemInfo? ShowItemInfo;
        public ListPlace Place = new();
    }
}

/// <summary>A stack in the bag.</summary>
public sealed class PackageItem : ListItem<BagItemInfo>
{
    public CommonItemIcon itemIcon = null!;
    public Node goLight = null!;

    PackageBoard Board => Node.GetAbove<PackageBoard>()!;

    /// <summary>Whoever walks with arrows sees each thing that they come by, and goes on to its use with a press.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        // Focus only shows the stack: unlike Choose, it neither calls Forget nor moves the focus
        // to the button.
        Get<FocusItem>()!.OnGetFocus = () => Board.SetItemInfo(Info);
    }

    protected override string KnownAs => $"{Info.Data.ID}";

    public override void RefreshData()
    {
        itemIcon.SetItemIconData(Info.Data, Info.Amount);
        goLight.Active = Info == PackageBoard.ShowItemInfo;
    }

    public void Choose() => Board.Choose(Info);
}

/// <summary>The main screen's way to the bag.</summary>
public sealed class PackageName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Bag.GetFunc();

    public override void Show() => PackageBoard.Show();
}
