/*
 * Sells block skins one by one and lets the player switch between types. OnBuyClick pays by key or
 * coins, and OnBuySuccess books the purchase, moves the view to the bought block and has it
 * unlocked there. Tabs and blocks keep no state of their own about ownership: they read it from
 * the package whenever they are refreshed, so each change must be followed by a refresh. The flag
 * isbuy blocks further purchases and type changes while an unlock is being shown.
 */
namespace MergeBlock;

/// <summary>The skins: a tab for each type, its blocks in the order in which they are sold, and the button that buys the next.</summary>
public sealed class BlocksPage : BasePackagePage
{
    const float UnlockSeconds = 1.2f, DoubleClickSeconds = 0.5f;

    public PageView view = null!;
    public BlockItem lockBlock = null!;
    public Button btnBuy = null!;
    public Label price = null!, progress = null!, hint = null!;
    public Node coinIcon = null!, keyIcon = null!;

    bool isbuy;

    /// <summary>The first skins need no page, so the type on sale is shown in their place.</summary>
    public static ItemType ShownType => Package.IsDefBlockTheme() ? Package.CurBlockThemeType : Package.SelectBlockTheme;

    /// <summary>
    /// A key counts only while something is left to buy; otherwise it stays unspent.
    /// </summary>
    static bool HasKey => ClientData.Game.GetKey && !Package.CheckHaveAllBlock();

    public void OnBuyClick()
    {
        if (isbuy) return;
        if (HasKey)
        {
            Sound.Play(MusicEnum.Prop);
            // The key is spent before OnBuySuccess, which redraws the button from HasKey; later,
            // the button would still offer the key.
            ClientData.Game.GetKey = false;
            OnBuySuccess(true);
        }
        else if (Pay(Package.BlockPrice)) OnBuySuccess(false);
    }

    /// <summary>Puts a type on, or takes it off again.</summary>
    public void OnSelectBlockTypeClick(ItemType type)
    {
        if (isbuy) return;
        World.Get<UiSystem>().ForgetPress(); // the second press of two would take it off again
        if (!Package.IsOpen(type))
        {
            CommonTip.Show("SKINS_LOCKED".ToLocalized(ClientData.Item.FindItem(Package.CurBlockThemeType).Name));
            return;
        }
        if (type == Package.SelectBlockTheme) Package.CancelBlockTheme();
        else Package.SelectBlockTheme = type;
        SetData();
        view.ChangePageNum(0);
        EventManager.RefreshBlockSkin.Trigger();
    }

    protected override void RefreshUi()
    {
        isbuy = false;
        SetData();
        // Opens at the next block for sale, so with 7 bought at item 8; for another type at the
        // first.
        view.ChangePageToItemIndex(Package.SelectBlockTheme == Package.CurBlockThemeType ? Package.CurBlockThemeAmount + 1 : 1);
    }

    void OnBuySuccess(bool key)
    {
        // Another type, such as the letters, may be worn while buying. Wearing the type on sale
        // makes ShownType, and so the list, match the purchase.
        Package.SelectBlockTheme = Package.CurBlockThemeType;
        SetData();
        // Taken before the purchase, because the last block of a type moves the sale on: with 24
        // bought this is 25, but afterwards the amount is 0 and the type is the next one, unless
        // this was the last type.
        int bought = Package.CurBlockThemeAmount + 1;
        Package.BuyBlockPackage(key);
        Keep(Stats.Unlock_Blocks);
        EventManager.RefreshBlockSkin.Trigger();
        ChangeBlockTypeUI();
        isbuy = true;
        // The unlock waits until the view has arrived at the block; its position in the list is
        // its place in the order of sale, not its number.
        view.ChangePageToItemIndex(bought, () => OnBlockAni(bought));
    }

    void OnBlockAni(int bought)
    {
        ((TimeBlockItem)view.Items[bought - 1]).LockAni();
        // Buying is possible again before the view turns the page, so a quick player needn't wait
        // for that.
        After(DoubleClickSeconds, () => isbuy = false);
        After(UnlockSeconds, () =>
        {
            // Turns to the next block only if no other purchase has come in between. After the
            // 25th block of a type that has a successor the amount is 0, not 25, so the view
            // stays.
            if (!isbuy && Package.CurBlockThemeAmount == bought) view.CheckNextPage(bought);
        });
    }

    void SetData()
    {
        var numbers = Package.GetBlockThemeList(ShownType);
        // The list has 26 entries with 26 at its end, so the cut drops just the one that only
        // letters need.
        view.SetDatas(Package.SelectThemeBag == EThemeBagType.letter ? numbers : numbers[..ModPackage.SoldBlocks]);
        ChangeBlockTypeUI();
    }

    void ChangeBlockTypeUI()
    {
        foreach (var tab in Node.Widgets<TimeBlockTypeItem>()) tab.RefreshUi();
        bool buyAll = Package.CheckHaveAllBlock();
        // A key is enough by itself. Coins need something left to sell and a skin other than the
        // default being worn.
        btnBuy.Usable = HasKey || !buyAll && !Package.IsDefBlockTheme();
        coinIcon.Active = !HasKey;
        keyIcon.Active = HasKey;
        price.Text = HasKey ? "USE_KEY".ToLocalized() : $"{(buyAll ? 0 : Package.BlockPrice)}";
        string onSale = ClientData.Item.FindItem(Package.CurBlockThemeType).Name;
        // The order matters: a key goes before all other advice, and the last case is left for a
        // player who wears the default skin.
        string advice = (HasKey, buyAll, btnBuy.Usable) switch
        {
            (true, _, _) => "KEY_HINT",
            (_, true, _) => "ALL_SKINS",
            (_, _, true) => ClientData.Game.Mode == GameMode.Endless ? "SKIN_HINT_ENDLESS" : "SKIN_HINT",
            _ => "WEAR_FIRST",
        };
        hint.Text = advice.ToLocalized(onSale);
        lockBlock.Init("?", Package.GetDefineBlockSkin(Package.CurBlockThemeType));
        progress.Text = $"{onSale} {Package.CurBlockThemeAmount}/{ModPackage.SoldBlocks}";
    }
}

/// <summary>The tab of a type of skins.</summary>
public sealed class TimeBlockTypeItem : Component
{
    public ItemType type;
    public BlockItem content = null!;
    public Label title = null!;
    public Node tick = null!, mask = null!;

    public void OnClickSelf() => Node.GetAbove<BlocksPage>()!.OnSelectBlockTypeClick(type);

    public void RefreshUi()
    {
        var package = ClientData.Package;
        // The letters' tab is hidden until they are owned, while other closed types stay visible
        // under a mask.
        Node.Active = type != ItemType.Theme_Bag || package.IsOpen(type);
        mask.Active = !package.IsOpen(type);
        tick.Active = package.SelectBlockTheme == type;
        title.Text = ClientData.Item.FindItem(type).Name;
        content.Init("", package.GetDefineBlockSkin(type));
    }
}

/// <summary>One number in the shown skin. Which number it is stays a secret until it is bought.</summary>
public sealed class TimeBlockItem : PageItem
{
    public BlockItem block = null!;
    public Fade shade = null!;
    public Node mask = null!;
    public Effect effect = null!;

    int serial;

    string Caption => ClientData.Package.SelectThemeBag == EThemeBagType.letter ? ModGame.LetterOf(serial) : $"{serial}";

    public override void SetData(object data)
    {
        serial = (int)data;
        RefreshUI();
    }

    public override void RefreshUI()
    {
        var package = ClientData.Package;
        var type = BlocksPage.ShownType;
        // Number 26 isn't sold, so it never looks locked.
        bool isLocked = serial <= ModPackage.SoldBlocks && !package.HasBlock(type, serial);
        mask.Active = isLocked;
        shade.Opacity = isLocked ? 0.3f : 1;
        // A locked block wears the type's sample skin without a caption, which gives away neither
        // its number nor its look.
        if (isLocked) block.Init("", package.GetDefineBlockSkin(type));
        else block.Init(Caption, package.SkinOf(type, serial));
    }

    public void LockAni()
    {
        // The purchase is booked by now, so this redraw uncovers the block before it bounces.
        RefreshUI();
        Sound.Play(MusicEnum.Unlock);
        effect.Node.Active = true;
        block.Node.Bounce(1.35f);
    }
}
