/*
 * Three dialogs opened from the mine board: one to use protection signs, one for the log and one
 * for the rules. The log and rule dialogs only supply their layout and feature to a shared base.
 * The sign dialog takes the mine from Client.Mine, lets the chooser set an amount, and sends it
 * through UseProtect, with a question first if protection would outlast the mine.
 */
namespace GameUI;

/// <summary>Hangs signs on the player's mine, each of which keeps robbers off for a while longer.</summary>
public sealed class MineProtectSignDialog : DialogUI
{
    const string LimitReached = "使用次数达到上限";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MineProtectSign, [BackGround, "UI/Dialog/Mine/MineProtectSignDialog"]);

    public CommonItemIcon itemIcon = null!;
    public Label labNowAmount = null!, labMaxAmount = null!, labTip = null!;
    public AmountChooser chooser = null!;
    public Button use = null!;
    public Color amountColor = new(0, 200 / 255f, 0);

    MineInfo own = null!;

    static ItemData Sign => Client.Mine.ProtectSign;
    bool IsAtLimit => own.ProtectCount >= Client.Mine.MaxUseProtectCount;
    int Minutes => chooser.Amount * Sign.ItemParam;

    public static void Show()
    {
        if (Client.Mine.MyMine is null) TextTip.Show("未占领任何矿洞");
        else UI.Dialog.ShowUI<MineProtectSignDialog>(ThisInfo);
    }

    public override void SetData()
    {
        // Falls back on the mine shown before, so that own isn't lost if MyMine has become null
        // while the dialog is open. Show refuses to open without a mine, which gives the first
        // call one to keep.
        own = Client.Mine.MyMine ?? own;
        int maxCount = Math.Max(0, own.RemainUseProtectCount);
        itemIcon.SetItemIconData(Sign);
        labNowAmount.Text = $"{UIData.StrColorDarkRed}拥有 {UIData.ColorText($"{Sign.NowAmount}", amountColor)} 件{UIData.StrColorEnd}";
        labMaxAmount.Text = $"还可使用 {maxCount} 件";
        // With 3 signs usable the range is 1 to 3; with none it is 0 to 0. An amount below 1
        // therefore tells the other methods that nothing can be used.
        chooser.SetRange(Math.Min(1, maxCount), maxCount);
        ShowWhetherOfUse();
    }

    public override void Renew() => SetData();

    public void RefreshUseInfo() => labTip.Text =
        chooser.Amount > 0 ? $"共增加 {UIData.StrColorDarkGreen}{Minutes}{UIData.StrColorEnd} 分钟保护时间" : IsAtLimit ? LimitReached : "";

    /// <summary>Says why none can be used, if that is so.</summary>
    public void TellOfLack()
    {
        if (chooser.Amount < 1) TextTip.Show(IsAtLimit ? LimitReached : $"{Sign.Name}数量不足");
    }

    public void UseButton()
    {
        if (chooser.Amount < 1) TellOfLack();
        else if (own.IsOutDate) TextTip.Show("矿已过期");
        else if (own.EndTime - Client.System.NowTimeStamp - own.RemainSafeTime >= Minutes * 60) DoUseProtect();
        else NoticeTip.Show(NoticeTipData.Loss("保护时间将溢出，是否继续？", DoUseProtect));
    }

    protected override void OnCreate() => this.EachSecond(ShowWhetherOfUse); // the mine may run out meanwhile

    void ShowWhetherOfUse() => use.SetGrey(own.RemainUseProtectCount < 1 || own.IsOutDate);

    void DoUseProtect() => own.UseProtect(chooser.Amount, isDone =>
    {
        // Closes after a refusal too if the mine is gone, as there is nothing left to protect.
        // Otherwise the dialog stays open for another try.
        if (isDone || Client.Mine.MyMine is null) CloseScreen();
    });
}

public sealed class MineLogDialog : DayLogDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MineLog, [BackGround, "UI/Dialog/Mine/MineLogDialog"]);

    protected override SystemFunc Feature => Client.Mine.GetFunc()!;

    /// <param name="logs">The newest first.</param>
    public static void Show(List<MineLog>? logs) => UI.Dialog.ShowUI<MineLogDialog>(ThisInfo, dialog => dialog.SetListData(logs));
}

public sealed class MineRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MineRule, [BackGround, "UI/Dialog/Mine/MineRuleDialog"]);

    protected override string FuncName => "Mine";

    public static void Show() => UI.Dialog.ShowUI<MineRuleDialog>(ThisInfo);
}
