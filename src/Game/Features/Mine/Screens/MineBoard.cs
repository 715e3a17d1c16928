/*
 * Shows one page of mines through the page controller and, beside it, the state of the player's
 * own mine as Client.Mine.MyMine holds it. Show passes the feature door first and picks the page
 * before the dialog opens, because SetData has the controller show the page that was chosen last.
 * The figures of the own mine are written again each frame, while the mines of the page change
 * when the controller reloads or turns. Collect is static, so that MineInfoDialog can empty an
 * expired mine through it before a new one is occupied.
 */
namespace GameUI;

/// <summary>One area of the mines, and beside it how the player's own mine stands.</summary>
public sealed class MineBoard : DialogUI
{
    const string Nothing = "无";
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Mine, ["UI/Dialog/Mine/MineBoard"]) { SortIndex = 0 };

    public MinePageController pages = null!;
    public MineKind myMine = null!;
    public Label txtTitle = null!, txtNowResource = null!, txtSafeTime = null!, txtOwnTime = null!, txtLoss = null!;
    public ProgressBar barOwnTime = null!;
    public Picture btnGetOccupyReward = null!, btnUseProtect = null!;

    public static MineBoard? instance => UI.Dialog.GetBaseUI<MineBoard>(ThisInfo.Type);

    static MineInfo? Own => Client.Mine.MyMine;

    public static void Show() => Show(false);

    public static void Show(bool isAudio)
    {
        if (!FeatureDoor.IsOpen(Client.Mine.GetFunc(), isAudio)) return;
        MinePageController.ChooseFirstPage();
        UI.Dialog.ShowUI<MineBoard>(ThisInfo);
    }

    /// <summary>Empties the player's mine and says what came out.</summary>
    public static void Collect(Action<bool> onDone) => Client.Mine.GetOccupyReward((isDone, harvest) =>
    {
        if (isDone) TextTip.Show(Describe(harvest));
        onDone(isDone);
    });

    public override void SetData()
    {
        txtTitle.Text = Client.Mine.GetFunc()!.DisplayName;
        SetMyInfo();
        pages.ShowInfo();
    }

    /// <summary>
    /// Reloading is enough here: the same answer also refreshes MyMine, and OnFrame writes its
    /// figures.
    /// </summary>
    public override void Renew() => pages.Reload();

    public void BtnShowMyMine()
    {
        // An expired mine stays in MyMine until it has been emptied, so the player is sent to
        // collect first. Without a mine the click does nothing.
        if (Own is { IsOutDate: true }) TextTip.Show("请先收取资源");
        else if (Own is not null) MineInfoDialog.Show(Own);
    }

    public void BtnGetOccupyReward()
    {
        // The pattern also fails for null, so having no mine gives the same tip. The page is
        // reloaded even after a refusal, and the board is looked up again because it may have been
        // closed before the answer.
        if (Own is not { NowResourceCount: > 0 }) TextTip.Show("当前无资源可收取");
        else Collect(_ => instance?.pages.Reload());
    }

    public void ShowProtectSignDialog()
    {
        if (Own is { IsOutDate: true }) TextTip.Show("矿已过期");
        else MineProtectSignDialog.Show();
    }

    public void BtnShowLog() => Client.Mine.GetLog(static (isDone, logs) =>
    {
        if (isDone) MineLogDialog.Show(logs);
    });

    public void BtnExchange() => StoreBoard.Show(ShopType.Mine, false);
    public void BtnShowRule() => MineRuleDialog.Show();

    protected override void OnCreate() => this.Hear(pages.Reload, EventEnum.Mail_OnNewMail); // whoever is driven out gets one

    protected override void OnFrame() => SetMyInfo();

    static string Describe(MineHarvest harvest)
    {
        string coin = Client.Me.MineCoin.Data.Name, red = UIData.StrColorLightRed, end = UIData.StrColorEnd;
        return harvest.RobCount < 1 ? $"成功收取 {UIData.StrColorOrange}{harvest.Collected}{end} 个{coin}"
            : $"成功收取 {UIData.StrColorBrightGreen}{harvest.Collected}{end} 个{coin}，"
                + $"被抢夺 {red}{harvest.RobCount}{end} 次，损失 {red}{harvest.Loss}{end} 个{coin}";
    }

    void SetMyInfo()
    {
        myMine.SetData(Own?.Data);
        (txtNowResource.Text, txtLoss.Text) = Own is null ? ("0", Nothing) : ($"{Own.NowResourceCount}", $"{Own.ExpectNowLoss}");
        txtSafeTime.Text = Own is null ? Nothing : Own.RemainSafeTime < 1 ? "已结束" : CommonUtil.GetFullFormatTime(Own.RemainSafeTime);
        txtOwnTime.Text = Own is null ? Nothing : CommonUtil.GetFullFormatTime(Own.OwnTime);
        // The cast keeps the fraction: 1800 of 7200 seconds fills the bar to 0.25.
        barOwnTime.Value = Own is null ? 0 : (float)Own.OwnTime / Own.Data.OwnTime;
        btnGetOccupyReward.SetGrey(Own is not { NowResourceCount: > 0 });
        // Grey both without a mine and with an expired one, since null doesn't match the pattern
        // either.
        btnUseProtect.SetGrey(Own is not { IsOutDate: false });
    }
}

public sealed class MineName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Mine.GetFunc();
    public override void Show() => MineBoard.Show();
}
