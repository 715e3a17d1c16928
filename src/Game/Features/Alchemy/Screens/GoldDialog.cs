/*
 * Runs the alchemy screen, the question before a batch, and the rows of past uses. A single use
 * goes from UseOne through Allows to Use; a batch goes through GoldContinueDialog, which gets Use
 * as its callback and calls it when confirmed. Use sends the request, hands each log to the tips
 * and redraws the numbers, and AddAlchemyItem puts a log on the list when its tip calls back.
 * Costs, gold and limits are read from ModAlchemy each time.
 */
namespace GameUI;

/// <summary>The alchemist's furnace, and a list of what has come out of it since the player came.</summary>
public sealed class GoldDialog : DialogUI
{
    const float Pause = 0.3f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Gold, [BackGround, "UI/Dialog/Alchemy/GoldDialog"]);

    readonly List<AlchemyLog> records = [];

    public CharacterStateShow furnace = null!;
    public GoldTips tips = null!;
    public LoopListContent scrollAlchemy = null!;
    public Label labLimitCount = null!, labGemCount = null!, labGoldCount = null!, txtBonusTip = null!;
    public Button butOnce = null!;
    public Node goChangeTip = null!, goVIPTip = null!, goBatchButton = null!, goNoRecords = null!, goShield = null!;

    /// <summary>
    /// Set by Use when more than one log came back, and cleared by OnFrame once the tips are no
    /// longer busy. Until then goShield stays up.
    /// </summary>
    bool isListingBatch;

    static ModAlchemy Alchemy => Client.Alchemy;

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Alchemy.GetFunc())) UI.Dialog.ShowUI<GoldDialog>(ThisInfo);
    }

    /// <summary>Says why so many uses can't be had, and whether they can.</summary>
    public static bool Allows(int count)
    {
        var state = Alchemy.GetUseState(count);
        if (state == AlchemyUseState.NoRemainTimes) TextTip.Show("今日炼金术已无使用次数");
        else if (state == AlchemyUseState.NoGem) GameUIInterface.ShowNoGemTip();
        return state == AlchemyUseState.CanUse;
    }

    public override void SetData() => UpdateInfo();

    public override void Renew() => UpdateInfo();

    public void UseOne()
    {
        if (Allows(1)) Use(1);
    }

    public void ShowContinueDialog()
    {
        // With uses left the dialog opens even if gems are short, as Confirm checks that later.
        // With none left, Allows(1) is called for its message and returns false, so nothing opens.
        if (Alchemy.RemainUseTimes > 0 || Allows(1)) GoldContinueDialog.Show(Use);
    }

    protected override void OnStart() => Every(1, UpdateInfo); // a new day may begin

    /// <summary>
    /// The &amp;= only ever clears the flag, so tips that are busy with a single use don't raise
    /// the shield.
    /// </summary>
    protected override void OnFrame() => goShield.Active = isListingBatch &= tips.IsBusy;

    void Use(int count) => Alchemy.UseAlchemy(count, logs =>
    {
        if (logs is null) TextTip.ShowFailed("炼金术使用失败，请重试");
        // The failure is told even after the dialog has closed, but its widgets may be touched
        // only while it exists.
        if (logs is null || IsDestroyed) return;
        isListingBatch = logs.Count > 1;
        foreach (var log in logs) tips.Add(log.GoldReward, log.Critcal, Pause, () => AddAlchemyItem(log));
        UpdateInfo();
    });

    void AddAlchemyItem(AlchemyLog log)
    {
        // The furnace's stage must have a node named Lid with a Motion on it, or this throws.
        furnace.Stage.Node.Find("Lid")!.Get<Motion>()!.Restart();
        records.Add(log);
        scrollAlchemy.setData(records, false);
        // Moves the list to the newest record, which is the last.
        scrollAlchemy.Index = records.Count - 1;
        goNoRecords.Active = false;
    }

    void UpdateInfo()
    {
        const string green = UIData.StrColorDarkGreen, end = UIData.StrColorEnd;
        int left = Alchemy.RemainUseTimes;
        // Both forms leave a green span open, so that the limit after the slash is green too; the
        // next line closes it, and then the brown one around it.
        string uses = left < 1 ? $"{UIData.StrColorDarkRed}0{end}{green}" : $"{green}{left}";
        labLimitCount.Text = $"{UIData.StrColorBrown}（今日可用 {uses}/{Alchemy.UseLimit}{end}）{end}";
        // Offered only when the day's uses are gone and some VIP level would allow more; otherwise
        // the other tip takes its place.
        goVIPTip.Active = left < 1 && Client.VIP.LevelWithMore(static row => row.LimitAlchemy) is not null;
        goChangeTip.Active = !goVIPTip.Active;
        butOnce.SetGrey(left < 1);
        goBatchButton.Active = Alchemy.UseLimit > 1;
        goBatchButton.SetGrey(left < 1);
        labGemCount.Write(Alchemy.GetGemCost(1));
        labGoldCount.Write(Alchemy.GetGoldReward(1));
        // ModAlchemy never counts a bonus below 1, so only a greater one is worth showing.
        txtBonusTip.Text = Alchemy.Bonus > 1 ? $"当前\n{Alchemy.Bonus}倍" : "";
    }
}

/// <summary>Asks before several uses at once.</summary>
public sealed class GoldContinueDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GoldContinue, [BackGroundNoClick, "UI/Dialog/Alchemy/GoldContinueDialog"]);

    public Label labUseCount = null!, labGemCount = null!, labGoldCount = null!;

    Action<int>? use;
    /// <summary>
    /// Kept from the last drawing, so Confirm uses the number that the player was shown. Renew
    /// works it out again.
    /// </summary>
    int count;

    public static void Show(Action<int>? use) => UI.Dialog.ShowUI<GoldContinueDialog>(ThisInfo, dialog => dialog.use = use);

    public override void SetData()
    {
        // On a day without uses this is 4, or fewer if the limit is lower: with a limit of 2 it is
        // 2.
        count = Client.Alchemy.BatchUseCount;
        labUseCount.Write(count);
        labGemCount.Text = $"x{Client.Alchemy.GetGemCost(count)}";
        labGoldCount.Text = $"x{Client.Alchemy.GetGoldReward(count)}";
    }

    public override void Renew() => SetData();

    public void Confirm()
    {
        // Gems or uses may have gone since the dialog was drawn. A refusal leaves it open;
        // otherwise it closes before the uses begin.
        if (!GoldDialog.Allows(count)) return;
        CloseScreen();
        use?.Invoke(count);
    }
}

/// <summary>What one use has cost and brought.</summary>
public sealed class AlchemyItem : ListItem<AlchemyLog>
{
    public Label labGemCount = null!, labGoldCount = null!, labCritCount = null!;

    public override void RefreshData()
    {
        // Taken apart by position, so the names must follow the order of AlchemyLog's parameters.
        var (gems, gold, crit) = Info;
        labGemCount.Write(gems);
        labGoldCount.Write(gold);
        labCritCount.Text = crit == 0 ? "" : $"暴击x{crit}";
        // Up to 3 is green, 4 and 5 cyan, 6 and 7 magenta, and from 8 on red. A 0 falls under
        // green too, but its text is empty.
        labCritCount.LowerColor = crit switch { <= 3 => new(0, 1, 0), <= 5 => new(0, 1, 1), <= 7 => new(1, 0, 1), _ => new Color(1, 0, 0) };
    }
}

/// <summary>The way to alchemy.</summary>
public sealed class AlchemyName : MainEntry
{
    public override SystemFunc GetSystemFunc() => Client.Alchemy.GetFunc();
    public override void Show() => GoldDialog.Show();
}
