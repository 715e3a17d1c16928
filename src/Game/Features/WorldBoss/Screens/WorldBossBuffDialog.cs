/*
 * Lists the buffs from ModBoss and sells them row by row. The dialog fills the scroll list, and
 * each row has a chooser whose amount sets both the price and the size of the purchase. A purchase
 * that succeeds refreshes the whole list, not just its own row.
 */
namespace GameUI;

/// <summary>Sells the buffs for fights against bosses.</summary>
public sealed class WorldBossBuffDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_WorldBossBuff, [BackGround, "UI/Dialog/WorldBoss/WorldBossBuffDialog"]);

    public LoopListContent scrollContent = null!;
    public Node goNoBuff = null!;

    public static void Show()
    {
        if (WorldBossDoors.CheckUnlocked()) UI.Dialog.ShowUI<WorldBossBuffDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var buffs = ModBoss.GetBuffList();
        goNoBuff.Active = buffs.Count == 0;
        scrollContent.setData(buffs);
    }

    public override void Renew() => scrollContent.RefreshItemData();
}

/// <summary>A buff on offer, with the amount that is to be bought.</summary>
public sealed class WorldBossBuffItem : ListItem<BossBuff>
{
    static readonly Color Affordable = new(83 / 255f, 60 / 255f, 47 / 255f), TooDear = new(180 / 255f, 0, 0);

    public Picture sprIcon = null!, sprCurrency = null!;
    public Button butBuy = null!;
    public AmountChooser chooser = null!;
    public Label labPrice = null!, labName = null!, labInfo = null!, labAmount = null!;

    protected override string KnownAs => LayoutParts.TextOf(Info.ID);

    /// <summary>
    /// A row that is given a buff starts its chooser afresh; RefreshData by itself doesn't restart
    /// it.
    /// </summary>
    public override void OnSetItemData(int index, object obj)
    {
        base.OnSetItemData(index, obj);
        chooser.Restart();
    }

    public override void RefreshData()
    {
        sprIcon.Show(Info.Icon.Content);
        sprCurrency.Show(Info.Currency.Icon.Content);
        labName.Text = Info.Name;
        labInfo.Text = Info.Description;
        labAmount.Text = $"持有 {Info.NowAmount}/{Info.MaxAmount}";
        butBuy.SetGrey(Info.MaxBuyAmount < 1);
        // The upper end is kept at one or more: with nothing left to buy the range is 1 to 1, and
        // BuyButton does the refusing.
        chooser.SetRange(1, Math.Max(1, Info.MaxBuyAmount));
    }

    public void ShowPrice()
    {
        labPrice.Write(chooser.Amount * Info.CurrencyAmount);
        labPrice.Color = Info.CanBuy(chooser.Amount) ? Affordable : TooDear;
    }

    public void TellOfLimit() => TextTip.Show("已达购买数量上限");

    public void BuyButton()
    {
        // Checked before the money, because the chooser's range still holds 1 at the limit.
        if (Info.MaxBuyAmount < 1)
        {
            TellOfLimit();
            return;
        }
        World.Get<UiSystem>().ForgetPress(); // the second press of two would pay again
        // Past the limit check, a refusal is told as a lack of money: gold for gold, gems for any
        // other currency.
        if (Info.CanBuy(chooser.Amount)) Info.Buy(chooser.Amount, OnBought);
        else if (Info.Currency.ItemType == ItemType.Gold) GameUIInterface.ShowNoGoldTip();
        else GameUIInterface.ShowNoGemTip();
    }

    void OnBought(bool isBought)
    {
        if (!isBought) return;
        TextTip.ShowBought("购买成功");
        // The answer may come after the row is gone; the tip still shows, but the chooser and the
        // list are left alone.
        if (IsDestroyed) return;
        chooser.Restart();
        Node.GetAbove<LoopListContent>()!.RefreshItemData(); // the others may have become too dear
    }
}
