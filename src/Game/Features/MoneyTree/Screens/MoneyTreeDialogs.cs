/*
 * Lets the player choose how many shakes to make at once, and shows the tree's rules in a second
 * dialog. The chooser's amount sets Cost, which is worked out anew at each use; ShowCost displays
 * it, and Confirm checks it against the gems before handing the count to Client.MoneyTree.Shake.
 */
namespace GameUI;

/// <summary>How many shakes at once.</summary>
public sealed class MoneyTreeContinueDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MoneyTreeContinue, [BackGround, "UI/Dialog/MoneyTree/MoneyTreeContinueDialog"]);

    public AmountChooser chooser = null!;
    public Label labGem = null!;
    public Picture imgOk = null!;

    int Cost => Client.MoneyTree.CostGemByShakeCount(chooser.Amount);

    public static void Show() => UI.Dialog.ShowUI<MoneyTreeContinueDialog>(ThisInfo);

    /// <summary>
    /// At least 1, so that the range stays valid when no shakes remain.
    /// </summary>
    public override void SetData() => chooser.SetRange(1, Math.Max(1, Client.MoneyTree.RemainShakeCount));

    // A new day may have come, or a VIP level that has more.
    public override void Renew() => SetData();

    public void ShowCost()
    {
        bool isFree = Cost < 1;
        labGem.Text = isFree ? "免费" : $"x {Cost}";
        imgOk.Wear(ButtonColors.ForOffer(isFree, isSoldOut: false));
    }

    public void Confirm()
    {
        if (Client.Me.Gem.Amount < Cost)
        {
            GameUIInterface.ShowNoGemTip();
            return;
        }
        // Read before the dialog closes, as the chooser belongs to it.
        int count = chooser.Amount;
        CloseScreen();
        Client.MoneyTree.Shake(count);
    }
}

public sealed class MoneyTreeRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MoneyTreeRule, [BackGround, "UI/Dialog/MoneyTree/MoneyTreeRuleDialog"]);

    protected override string FuncName => "MoneyTree";

    public static void Show() => UI.Dialog.ShowUI<MoneyTreeRuleDialog>(ThisInfo);
}
