/*
 * Sells what the piggy bank holds and shows on a button how full it is. A buy click is reported
 * and orders through the bag; the answer ends that order and, if gems were paid out, reports the
 * purchase and shows them. Dialog and button both redraw on EventOnRefreshBank, so neither has to
 * be told of a change directly.
 */
namespace ShootMerge;

/// <summary>The piggy bank, which is on offer for a while once it holds enough.</summary>
public sealed class PiggyBankDialog : PiggyBankPage
{
    static readonly StatEvent Click = new("Piggy Bank_Buy_Click"), Finish = new("Piggy Bank_Buy_Click_Finish");

    public CountDown down = null!;

    /// <summary>Shown while the offer runs.</summary>
    public Node extra = null!;

    static BagModule Bag => ModMenu.Bag;

    protected override (int, int, int) Bank =>
        (Bag.PiggyBank, Bag.SpecialValue(SpecialKey.BasisBankNum), Bag.SpecialValue(SpecialKey.MaxBankNum));

    protected override IAPProduct? Product => Host.IAP.GetProduct((int)ProductEnum.PiggyBank);

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/PiggyBankDialog");

    public override void OnUIShow()
    {
        base.OnUIShow();
        this.Hear(BagModule.EventOnRefreshBank, SetData);
    }

    protected override void OnOrder()
    {
        Click.Trigger();
        Bag.OrderPiggyBank();
    }

    protected override void OnAnswer(int paidOut)
    {
        // The order is ended whatever the answer; only a positive payout is then reported and
        // shown.
        Bag.EndPiggyOrder();
        if (paidOut <= 0) return;
        Finish.Trigger();
        GemTip.Show(paidOut);
    }

    protected override void SetData()
    {
        base.SetData();
        // NoCountDown marks that no offer runs, so it must not reach the countdown as an end time.
        extra.Active = Bag.PiggyRefreshTime != BagModule.NoCountDown;
        if (extra.Active) down.SetEndTime(Bag.PiggyRefreshTime);
    }
}

/// <summary>The way to the piggy bank, with what it holds: the part PiggyButton.</summary>
public sealed class PiggyDoor : Component
{
    public Label piggy = null!;
    public Node point = null!;

    public void OnClickPiggy() => PiggyBankDialog.Show();

    protected override void OnStart()
    {
        RefreshBank();
        this.Hear(BagModule.EventOnRefreshBank, RefreshBank);
    }

    void RefreshBank()
    {
        var bag = ModMenu.Bag;
        piggy.Text = $"{bag.PiggyBank}/{bag.SpecialValue(SpecialKey.MaxBankNum)}";
        // The point appears from the basis amount on, not only at the maximum: with 50 and 100, it
        // shows at 50/100 but not at 49/100.
        point.Active = bag.PiggyBank >= bag.SpecialValue(SpecialKey.BasisBankNum);
    }
}
