/*
 * Holds the small dialogs around the tower: two questions before something is spent, the rules,
 * and the store. A question gets its action from the caller in Show and runs it from Confirm; the
 * dialog itself spends nothing. In the store the rows hold price and chosen amount, and
 * ExpTowerStoreDialog adds them up, checks the gems and sends a single order through
 * Client.ExpTower.BuyItems.
 */
namespace GameUI;

/// <summary>Asks once more before something is spent on the tower.</summary>
public abstract class ExpTowerQuestion : DialogUI
{
    /// <summary>
    /// Given by Show; with null, Confirm merely closes the dialog.
    /// </summary>
    protected Action? action;

    public void Confirm()
    {
        // Closes first, because the action may open another screen, as the board's PrepareRun
        // does.
        CloseScreen();
        action?.Invoke();
    }

    /// <summary>
    /// The callers pass the name of their class as the layout, so renaming a class means renaming
    /// its layout too.
    /// </summary>
    protected static BaseUIInfo InfoOf(UIType type, string layout) =>
        new(type, [BackGround, $"UI/Dialog/ExpTower/{layout}"]);
}

public sealed class ExpTowerEnterDialog : ExpTowerQuestion
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Dialog_ExpTowerEnter, nameof(ExpTowerEnterDialog));

    public Label txtCount = null!;

    public static void Show(int ticketCount, Action? onDone) => UI.Dialog.ShowUI<ExpTowerEnterDialog>(ThisInfo, dialog =>
    {
        dialog.txtCount.Text = $"进入锁妖塔消耗{ticketCount}张";
        dialog.action = onDone;
    });
}

public sealed class ExpTowerBuyTicketDialog : ExpTowerQuestion
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Dialog_ExpTowerBuyTicket, nameof(ExpTowerBuyTicketDialog));

    public CostRow price = null!;

    /// <summary>
    /// The cost is for display; the action has to do the buying and its own check of the gems.
    /// </summary>
    public static void Show(ItemAmount cost, Action? action) => UI.Dialog.ShowUI<ExpTowerBuyTicketDialog>(ThisInfo, dialog =>
    {
        dialog.action = action;
        dialog.price.SetData(cost.Data, cost.Amount);
    });
}

public sealed class ExpTowerRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExpTowerRule, [BackGround, "UI/Dialog/ExpTower/ExpTowerRuleDialog"]);

    protected override string FuncName => "ExpTower";

    public static void Show() => UI.Dialog.ShowUI<ExpTowerRuleDialog>(ThisInfo);
}

/// <summary>Sells tickets, double cards and sweep tickets together.</summary>
public sealed class ExpTowerStoreDialog : DialogUI
{
    /// <summary>
    /// The rows of Items are filled from this list in the same order.
    /// </summary>
    static readonly ItemType[] goods = [ItemType.ExpTowerTicket, ItemType.DoubleExpCard, ItemType.ExpTowerSweepTicket];
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExpTowerStore, [BackGround, "UI/Dialog/ExpTower/ExpTowerStoreDialog"]);

    public ExpTowerStoreItem[] Items = [];
    public Node sum = null!;
    public CostRow total = null!;

    // All of it is sold for gems.
    long Total => Items.Sum(static row => row.Cost);

    public static void Show() => UI.Dialog.ShowUI<ExpTowerStoreDialog>(ThisInfo);

    public override void SetData() => Items.ShowEach(goods, static (row, kind) => row.SetData(Client.Item.FindItemByType(kind)!));

    /// <summary>Comes with every change of an amount.</summary>
    public void ShowTotal()
    {
        // The sum is hidden while nothing is chosen.
        sum.Active = Total > 0;
        total.SetData(Client.Item.Gem, Total);
    }

    public void OnBuyClicked()
    {
        // The order has a line for every row, also for those with amount 0. If all are 0, the
        // button just closes the dialog and no request is sent.
        List<ItemAmount> order = [.. Items.Select(static row => row.Order)];
        if (order.TrueForAll(static line => line.Amount == 0)) CloseScreen();
        else if (Client.Me.Gem.Amount < Total) GameUIInterface.ShowNoGemTip();
        else Client.ExpTower.BuyItems(order, isBought =>
        {
            // After a failure the dialog stays open with the chosen amounts, so the player can try
            // again.
            if (!isBought) return;
            TextTip.ShowBought("购买成功！");
            CloseScreen();
        });
    }
}

public sealed class ExpTowerStoreItem : Component
{
    const int Most = 999;

    ItemData data = null!;
    int price;

    public CommonItemIcon icon = null!;
    public Label txtName = null!, txtPrice = null!;
    public Picture imgPrice = null!;
    public AmountChooser buyAmount = null!;

    public ItemAmount Order => new(data, buyAmount.Amount);
    /// <summary>
    /// Widened before the multiplication, as an int could overflow: 999 pieces at 3,000,000 make
    /// 2,997,000,000, above the int limit of 2,147,483,647.
    /// </summary>
    public long Cost => (long)price * buyAmount.Amount;

    public void SetData(ItemData item)
    {
        data = item;
        price = item.ConsumeAmount;
        icon.SetItemIconData(item);
        txtName.Text = item.Name;
        txtPrice.Text = $"{price}";
        imgPrice.Show(item.GetConsumeData()!.Data.Icon.Content);
        // The range begins at 0, so a row can be left out of the order.
        buyAmount.SetRange(0, Most);
    }

    public void TellOfLimit() => TextTip.Show("已达到最大购买数量");
}
