/*
 * Shows the pool in Client.Mall.MallLuckyOne and sells shares of it. Enabling the page rereads the
 * pool and claims what its payment road still holds; a credited claim redraws the page. The buy
 * button passes ShowState before it opens the recharge dialog, which fetches the pool again,
 * narrows the choice to it and only then pays. Page and dialog read the same pool and keep no
 * counts of their own.
 */
namespace GameUI;

/// <summary>The snatch's page: the prizes, how many shares are sold, and who won last.</summary>
public sealed class MallOne : Component
{
    public const string Title = "一元夺宝";

    public CommonItemIcon[] Item = [];
    public ProgressBar Progress = null!;
    public Label txtProgress = null!, txtLastOne = null!, txtMyCount = null!;
    public Node goLastOne = null!;
    public MallTime MallOneTime = null!;
    public Button buy = null!;

    static MallLuckyOne Pool => Client.Mall.MallLuckyOne;

    /// <summary>Says why no shares can be bought, and whether they can.</summary>
    public static bool ShowState()
    {
        if (!Pool.CanBuy) TextTip.Show(Pool.IsBegin ? "宝物已被抢夺一空，下次活动早点来哦" : "活动时间内才可以购买哦");
        return Pool.CanBuy;
    }

    public void SetData()
    {
        Item.ShowEach(Pool.Items, static (icon, prize) => icon.SetItemIconData(prize.Data, prize.Amount));
        // A total below 1 fills the bar instead of dividing by zero. Otherwise the cast keeps the
        // fraction: 30 of 120 gives 0.25.
        Progress.Value = Pool.TotalCount < 1 ? 1 : (float)Pool.NowCount / Pool.TotalCount;
        txtProgress.Text = $"{Pool.NowCount}/{Pool.TotalCount}";
        goLastOne.Active = Pool.LastLuckyPerson != "";
        txtLastOne.Text = Label.Escape(Pool.LastLuckyPerson);
        txtMyCount.Text = $"已购买{Pool.MyCount}份，积分{Pool.MyCount}";
        // MallTime takes 0 for an end that never comes, so a pool that isn't open passes 1, a
        // moment long gone, and reads as over.
        MallOneTime.SetData(Pool.StartTime == 0 ? "" : Pool.GetTimeDesc(), Pool.IsBegin ? Pool.EndTime : 1);
    }

    public void BtnBuyOne()
    {
        if (ShowState()) MallOneRechargeDialog.Show();
    }

    public void ShowRankBoard() =>
        Pool.GetLuckyOneRank(static (isDone, rows) =>
        {
            if (isDone) CommonRankingBoard.Show(Title, ListItemName.PlayerRankingItem, rows);
        });

    public void ShowTip() => MallOneRuleDialog.Show();

    protected override void OnCreate() => this.EachSecond(() => buy.SetGrey(!Pool.CanBuy));

    protected override void OnEnable()
    {
        Pool.Read();
        Pool.Road.Claim((_, isCredited) =>
        {
            // The answer can come after the page is gone, when its labels must not be touched.
            if (!isCredited || IsDestroyed) return;
            AudioController.Instance?.SetAudio(AudioName.Audio_Store_Buy);
            SetData();
        }, isQuiet: true);
    }
}

/// <summary>How many shares to buy.</summary>
public sealed class MallOneRechargeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MallOneRecharge, [BackGround, "UI/Dialog/Mall/MallOneRechargeDialog"]);

    public AmountChooser chooser = null!;
    public Label LeftNumber = null!, txtPrice = null!;

    static MallLuckyOne Pool => Client.Mall.MallLuckyOne;

    static int MostAtOnce
    {
        get
        {
            // A maximum of 0 or less counts as none, which leaves the order limit alone. Were that
            // limit 100, then 30 would give 30 and 0 would give 100.
            int most = SDKManager.OneMaxCount();
            return most > 0 ? Math.Min(most, PaymentRules.MostInAnOrder) : PaymentRules.MostInAnOrder;
        }
    }

    public static void Show() => UI.Dialog.ShowUI<MallOneRechargeDialog>(ThisInfo);

    /// <summary>
    /// With nothing left the range is still 1 to 1, so the chooser can't tell that the pool is
    /// empty; ShowState has to.
    /// </summary>
    public override void SetData() => chooser.SetRange(1, Math.Clamp(Pool.LeftCount, 1, MostAtOnce));

    public void ShowAmount(int chipAmount)
    {
        LeftNumber.Write(Math.Max(Pool.LeftCount - chipAmount, 0));
        txtPrice.Text = PriceText.Of(chipAmount * (Pool.OrderData?.Price ?? 1));
    }

    public void TellOfLimit()
    {
        if (Pool.LeftCount > MostAtOnce) TextTip.Show($"本次最多可购买份额为{MostAtOnce}份");
    }

    // Others have been buying meanwhile.
    public void UseButton() => Pool.InitLuckyOneShop(isDone =>
    {
        if (!isDone || IsDestroyed || !MallOne.ShowState()) return;
        // Read before SetData, which may lower it. With 10 wanted and 4 left, the chooser drops to
        // 4, the player is told, and nothing is paid until the button is used again.
        int wanted = chooser.Amount;
        SetData(); // the choice shrinks to what is left
        if (wanted > chooser.Amount) TextTip.Show("购买数量超出剩余数量");
        else if (PayStateMsg.ShowState(Client.IAP.GetPayState(wanted)))
            Pool.BuyLuckyOne(wanted, PayStateMsg.Ending(Pool.Road, Bought, "支付失败"));
    });

    void Bought()
    {
        TextTip.Show("购买成功");
        if (!IsDestroyed) CloseScreen();
    }
}

public sealed class MallOneRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MallOneRule, [BackGround, "UI/Dialog/Mall/MallOneRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<MallOneRuleDialog>(ThisInfo);
}
