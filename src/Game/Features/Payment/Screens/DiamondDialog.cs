/*
 * Shows the recharge screen, with a list of products for gems or jade, or the VIP privileges, and
 * starts purchases from it. The static Show methods go through Open, which stores the wanted page
 * and level before it refreshes or opens the dialog. SetData and ShowPage then draw from that
 * stored state, so a paid order can redraw the same page. A product in the list starts its own
 * payment and leaves the ending to PayStateMsg.
 */
namespace GameUI;

/// <summary>Gems, cards and jade for real money, and the VIP levels that they lead to.</summary>
public sealed class DiamondDialog : DialogUI, IEffectBand
{
    /// <summary>
    /// The values double as tab numbers: ShowPage casts the tab to a Page, so the order here has to
    /// match that of the tabs.
    /// </summary>
    enum Page { Gems, Jade, Vip }

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Diamond, [BackGroundNoClick, "UI/Dialog/Diamond/DiamondDialog"]);

    public TabBar tabs = null!;
    public Label labTitle = null!;
    public VIPStanding standing = null!;
    public VIPBuffs buffs = null!;
    public VIPInfoShow showVIP = null!;
    public Node goDiamond = null!, goJadeNote = null!, goPresents = null!;
    public LoopListContent scrollContent = null!;
    public CharacterRotate patron = null!;

    /// <summary>The corners of the list, beyond which its effects aren't seen.</summary>
    public Node topPos { get; set; } = null!;
    public Node downPos { get; set; } = null!;

    /// <summary>
    /// Held by UI.Dialog and not by the instance, since Open writes to it before a dialog need
    /// exist.
    /// </summary>
    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>
    /// The 0 also forgets a VIP level leafed to earlier, so the VIP page next shows the player's
    /// own.
    /// </summary>
    public static void Show() => Open(Page.Gems, 0);
    public static void ShowJade() => Open(Page.Jade, 0);

    /// <param name="vipLevel">0 for the player's own.</param>
    public static void ShowVIP(int vipLevel = 0) => Open(Page.Vip, vipLevel);

    /// <summary>The level whose privileges are leafed to; 0 for the player's own.</summary>
    public static int VipLevel { get => Kept.VipLevel; set => Kept.VipLevel = value; }

    public override void SetData()
    {
        patron.ShowFigure("models/folk/CaiShen");
        ShowPage((int)Kept.Page);
    }

    /// <summary>
    /// Stores the page first, so that a later SetData, as after a payment, comes back to the tab
    /// chosen here.
    /// </summary>
    public void ShowPage(int tab)
    {
        var page = Kept.Page = (Page)tab;
        tabs.Current = tab;
        labTitle.Text = page switch { Page.Gems => "充  值", Page.Jade => "翡  翠", _ => "特  权" };
        // Gems and jade share one list and differ only in its contents and the note, so this is
        // hidden for VIP alone.
        goDiamond.Active = page != Page.Vip;
        goJadeNote.Active = page == Page.Jade;
        showVIP.Node.Active = page == Page.Vip;
        if (page == Page.Vip) showVIP.ShowVIPInfo(Kept.VipLevel);
        else scrollContent.setData(page == Page.Gems ? Client.IAP.GetOrderList() : Client.IAP.GetJadeOrderList());
        // Drawn on all three pages, as a payment may have changed the level since the last
        // drawing.
        standing.Show(Client.Me.VIPLevel);
        buffs.Show(Client.Me.VIPLevel.Data);
    }

    protected override void OnCreate() => this.Hear(OnPaid, EventEnum.System_OrderPaied);
    /// <summary>
    /// Asked anew each frame, so the mark goes out without an event once no present is left.
    /// </summary>
    protected override void OnFrame() => goPresents.Active = Client.VIP.HasPresent(1, Client.VIP.MaxLevel);

    static void Open(Page page, int vipLevel)
    {
        Kept.Page = page;
        Kept.VipLevel = vipLevel;
        // SetData reads what the two lines above stored. An open dialog is only redrawn, on the
        // page now asked for.
        if (UI.Dialog.CurrentDialog == ThisInfo.Type) UI.Dialog.GetBaseUI<DiamondDialog>(ThisInfo.Type)!.SetData();
        else UI.Dialog.ShowUI<DiamondDialog>(ThisInfo);
    }

    /// <summary>
    /// Redraws first, since SetData has the patron's figure shown, and only then lets it greet.
    /// </summary>
    void OnPaid()
    {
        SetData();
        patron.Perform("greet");
    }

    sealed class Memory
    {
        public Page Page;
        public int VipLevel;
    }
}

/// <summary>A product of the recharge screen; a click buys it.</summary>
public sealed class DiamondItem : ListItem<PayOrderInfo>
{
    /// <summary>
    /// Seconds between the lights of neighbouring products: an itemIndex of 3 waits 0.75.
    /// </summary>
    const float SecondsApart = 0.25f;

    public Picture imgIcon = null!, imgCurrency = null!;
    public Label labName = null!, labPrice = null!, labDescription = null!, labAmount = null!;
    public Node goRecommend = null!, goDouble = null!, goHalo = null!;

    /// <summary>The light on what isn't a card; it passes from one product to the next.</summary>
    public Motion glint = null!;

    /// <summary>
    /// Sets each mark both on and off, so an item filled again with another product keeps none of
    /// the last one's.
    /// </summary>
    public override void RefreshData()
    {
        var product = Info.Data;
        imgIcon.Show(product.Icon);
        imgCurrency.Show(product.Item.Icon.Content);
        labAmount.Write(product.Amount);
        labName.Text = product.Name;
        labDescription.Text = product.Description;
        labPrice.Text = PriceText.Of(product);
        // The double mark takes precedence: a product that is both recommended and double shows
        // only that one.
        goRecommend.Active = product is { IsRecommend: true, IsDouble: false };
        goDouble.Active = product.IsDouble;
        goHalo.Active = product.OrderType == OrderType.MonthCard;
        glint.Node.Active = !goHalo.Active;
        glint.Delay = SecondsApart * itemIndex;
    }

    public void OnPayClick()
    {
        // Kept in a local, so the purchase confirmed later is the one clicked, even if the list
        // has given this item other Info meanwhile.
        var order = Info;
        var config = Client.Config;
        if (!PayStateMsg.ShowState(order.GetPayState())) return;
        // Only the exact text "true", which is also the default, skips the question; "True" or "1"
        // would have it asked.
        if (config.GetValue("DisableOrderConfirm", "true") == "true") Pay();
        else NoticeTip.Show(new($"是否确认购买“{order.Data.Name}”？", Pay)
        {
            Kind = NoticeKind.Cost,
            IsFocusNo = config.GetValue("DefaultFocusCancel", "false") == "true",
        });

        void Pay() => order.Pay(PayStateMsg.RechargeEnding());
    }
}

/// <summary>The way to the recharge screen.</summary>
public sealed class RechargeName : WatchedEntry
{
    protected override bool IsWaiting => Client.VIP.HasPresent(1, Client.VIP.MaxLevel);

    public override SystemFunc? GetSystemFunc() => Client.IAP.GetRechargeFunc();
    public override void Show() => DiamondDialog.Show();
}
