/*
 * Shows the player's stamina with the times until the next point and until it is full, and sells
 * more. Refresh runs on opening and then once a second, reading Client.Me.Stamina anew. Refresh
 * and Buy both go by GetBuyState and VipWithMorePurchases, so what the button says matches what a
 * click does.
 */
namespace GameUI;

/// <summary>Says when stamina comes back, and sells more.</summary>
public sealed class StaminaDialog : DialogUI
{
    public const string AtLimit = "您的体力已到达上限了哦，先消耗掉一些吧";
    const string Full = "体力已满", SoldOut = "今日购买次数已用完";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Stamina, [BackGround, "UI/Dialog/Misc/StaminaDialog"]);

    public Label labCurrentStamina = null!, labNextTime = null!, labAllTime = null!, labGapTime = null!, labBuyCount = null!;
    public Label labTip = null!, labCost = null!, labStaCount = null!, labButTip = null!, txtBounsTip = null!;
    public Node goCost = null!;
    public Button butBuy = null!;

    /// <summary>Fills as stamina comes back.</summary>
    public Picture ring = null!;

    static Stamina Stamina => Client.Me.Stamina;

    public static void Show() => UI.Dialog.ShowUI<StaminaDialog>(ThisInfo);

    public override void SetData()
    {
        // A factor of 1 is the plain amount and needs no tip. The invariant format keeps a decimal
        // point in a fraction, whatever the system's language.
        txtBounsTip.SetShown(Stamina.Bonus > 1);
        txtBounsTip.Text = FormattableString.Invariant($"当前购买{Stamina.Bonus}倍");
        Refresh();
    }

    public void Buy()
    {
        switch (Stamina.GetBuyState())
        {
            case StaminaBuyState.ReachLimit: TextTip.Show(AtLimit); break;
            // This guarded case must stay above the plain one, which takes the days when no VIP
            // level would allow more.
            case StaminaBuyState.NoRemainTimes when Stamina.VipWithMorePurchases is { } level: DiamondDialog.ShowVIP(level); break;
            case StaminaBuyState.NoRemainTimes: TextTip.Show(SoldOut); break;
            case StaminaBuyState.NoGem: GameUIInterface.ShowNoGemTip(); break;
            // A state not named above ends up here and buys, so a new reason to refuse needs its
            // own case.
            default: Stamina.BuyStamina(OnBought); break;
        }
    }

    protected override void OnStart() => Every(1, Refresh);

    void OnBought(bool isDone)
    {
        // The dialog closes after a failure too; only the tip depends on success.
        CloseScreen();
        if (isDone) TextTip.ShowBought($"成功购买{Stamina.BuyStaAmount}体力");
    }

    void Refresh()
    {
        labGapTime.Text = CommonUtil.GetSimpleFormatTime(Stamina.RestoreTime);
        labCurrentStamina.Text = $"{Stamina.NowValue}/{Stamina.MaxValue}";
        // The cast avoids whole-number division, which would give 0 below the maximum. Stamina may
        // exceed the maximum: 150 of 120 makes 1.25, capped at 1.
        ring.Filled = Math.Min(Stamina.NowValue / (float)Stamina.MaxValue, 1);
        labNextTime.Text = Stamina.IsReachMax ? Full : CommonUtil.GetSimpleFormatTime(Stamina.RestoreNextTime);
        labAllTime.Text = Stamina.IsReachMax ? Full : CommonUtil.GetSimpleFormatTime(Stamina.RestoreAllTime);
        labBuyCount.Text = $"{Stamina.TodayBuyTimes}/{Stamina.BuyLimit}";
        bool isSoldOut = Stamina.GetBuyState() == StaminaBuyState.NoRemainTimes;
        bool leadsToVip = isSoldOut && Stamina.VipWithMorePurchases is not null;
        labTip.Node.Active = isSoldOut;
        goCost.Active = !isSoldOut;
        labTip.Text = leadsToVip ? $"{SoldOut}，提升VIP等级可以多买几次" : SoldOut;
        labButTip.Text = leadsToVip ? "查看VIP" : "购 买";
        // Grey only when a click leads nowhere. Sold out with a higher VIP level to offer, the
        // button stays lit and opens the VIP screen.
        butBuy.SetGrey(isSoldOut && !leadsToVip);
        labCost.Write(Stamina.BuyGemCost);
        labStaCount.Write(Stamina.BuyStaAmount);
    }
}

/// <summary>Lets a click on a display of stamina open its screen.</summary>
public sealed class ShowStaminaDialog : Component, IClickable
{
    public void OnClick(Pointer pointer)
    {
        // A display of stamina clicked while this dialog is the current one must not open it
        // again.
        if (UI.Dialog.CurrentDialog != UIType.Dialog_Stamina) StaminaDialog.Show();
    }
}
