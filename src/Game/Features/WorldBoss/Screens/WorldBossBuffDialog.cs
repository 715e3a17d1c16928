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

    int buyAmount = 1;

    public Picture sprIcon = null!, sprCurrency = null!;
    public Button butBuy = null!, less = null!, more = null!;
    public Label labPrice = null!, labName = null!, labInfo = null!, labAmount = null!, labBuyAmount = null!;

    protected override string KnownAs => LayoutParts.TextOf(Info.ID);

    public override void OnSetItemData(int index, object obj)
    {
        buyAmount = 1;
        base.OnSetItemData(index, obj);
    }

    public override void RefreshData()
    {
        sprIcon.Show(Info.Icon.Content);
        sprCurrency.Show(Info.Currency.Icon.Content);
        labName.Text = Info.Name;
        labInfo.Text = Info.Description;
        labAmount.Text = $"持有 {Info.NowAmount}/{Info.MaxAmount}";
        butBuy.SetGrey(Info.MaxBuyAmount < 1);
        RefreshBuyAmount();
    }

    public void ChangeSellAmount(int amount)
    {
        if (buyAmount + amount < 1 || !CheckRoomFor(buyAmount + amount))
        {
            (amount < 0 ? less : more).StopRepeating();
            return;
        }
        buyAmount += amount;
        RefreshBuyAmount();
    }

    public void BuyButton()
    {
        if (!CheckRoomFor(buyAmount)) return;
        World.Get<UiSystem>().ForgetPress(); // the second press of two would pay again
        if (Info.CanBuy(buyAmount)) Info.Buy(buyAmount, OnBought);
        else if (Info.Currency.ItemType == ItemType.Gold) GameUIInterface.ShowNoGoldTip();
        else GameUIInterface.ShowNoGemTip();
    }

    void OnBought(bool isBought)
    {
        if (!isBought) return;
        TextTip.ShowBought("购买成功");
        buyAmount = 1;
        if (!IsDestroyed) Node.GetAbove<LoopListContent>()!.RefreshItemData(); // the others may have become too dear
    }

    bool CheckRoomFor(int amount)
    {
        if (amount > Info.MaxBuyAmount) TextTip.Show("已达购买数量上限");
        return amount <= Info.MaxBuyAmount;
    }

    void RefreshBuyAmount()
    {
        labBuyAmount.Write(buyAmount);
        less.SetGrey(buyAmount <= 1);
        more.SetGrey(buyAmount >= Info.MaxBuyAmount);
        labPrice.Write(buyAmount * Info.CurrencyAmount);
        labPrice.Color = Info.CanBuy(buyAmount) ? Affordable : TooDear;
    }
}
