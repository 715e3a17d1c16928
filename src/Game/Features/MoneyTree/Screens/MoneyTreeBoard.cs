/*
 * Shows the money tree's board and sends the player's prayers, shakes and pick-ups to
 * Client.MoneyTree. The buttons don't redraw the board themselves: the events of the tree come in
 * through OnChange, which plays the effects and calls Refresh to draw everything from Tree.Info.
 * Gold from shakes takes a longer way, as it is queued in tips and counted in goldInTheAir, so
 * that today's sum rises only as each gain floats up. MoneyTreeName is the entry that opens the
 * board and carries its notify mark.
 */
namespace GameUI;

/// <summary>The money tree: praying, shaking, and picking up what has fallen.</summary>
public sealed class MoneyTreeBoard : DialogUI
{
    const float FreePause = 0.5f, PaidPause = 0.6f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MoneyTreeBoard, [BackGroundNoClick, "UI/Dialog/MoneyTree/MoneyTreeBoard"]);

    static readonly EventEnum[] changes =
        [EventEnum.MoneyTree_GetMoney, EventEnum.MoneyTree_Shake, EventEnum.MoneyTree_Pray, EventEnum.MoneyTree_Reset];

    public CharacterStateShow tree = null!;
    public LevelBar level = null!;
    public GoldTips tips = null!;
    public Label labLuck = null!, labLuckEffect = null!, labToday = null!, labGold = null!, labShakes = null!, labShakeOne = null!;
    public Label labFallen = null!;
    public CostRow price = null!;
    public Button butPray = null!, butShakeOne = null!, butShakeMany = null!, butCollect = null!;
    public Motion luckPop = null!, luckLight = null!, coinsPop = null!;

    /// <summary>The dots of what the next free shake takes: first the prayer, then the shake.</summary>
    public Node goPrayDot = null!, goShakeDot = null!;

    /// <summary>
    /// -1 stands for nothing shown yet, so that even 0 coins differ from it.
    /// </summary>
    int shownCoins = -1;
    int goldInTheAir; // of shakes that haven't been shown yet

    static ModMoneyTree Tree => Client.MoneyTree;
    static bool HasPrayed => Tree.Info.AlreadyPrayCount > 0;

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Tree.GetFunc())) UI.Dialog.ShowUI<MoneyTreeBoard>(ThisInfo);
    }

    public override void SetData()
    {
        // The board is drawn at once from what is known, then again when the reply comes, by which
        // time it may have been destroyed.
        Refresh(run: false);
        Tree.QueryMoneyTreeInfo(_ => { if (!IsDestroyed) Refresh(run: false); });
    }

    public override void Renew() => Refresh(run: false);

    public void Pray()
    {
        // With prayers left it prays; otherwise the tip names the VIP level that grants more, or
        // says that today's are used up when there is none.
        if (Tree.Info.AlreadyPrayCount < Tree.PrayCountSum) Tree.Pray(null);
        else if (Client.VIP.LevelWithMore(static row => row.MoneyTreeCount_Pray) is { } vip) TextTip.Show($"再次祈福需要VIP{vip}");
        else TextTip.Show("今日祈福次数已用完");
    }

    public void GetMoney() => Tree.GetMoney(null);

    public void ShakeOne()
    {
        if (!CanShake()) return;
        // Free shakes go first. Without them the gems must cover the price, and an amount equal to
        // it is enough.
        if (Tree.RemainFreeShakeCount > 0) Tree.ShakeMoneyTreeFree(1, TellTasks);
        else if (Client.Me.Gem.Amount < Tree.CostGemOfShake) GameUIInterface.ShowNoGemTip();
        else Tree.ShakeMoneyTreePay(1, TellTasks);

        static void TellTasks(bool isDone) { if (isDone) Client.EventMgr.SendEvent(EventEnum.Task_UseMoneyTree, []); }
    }

    public void ShakeContinue()
    {
        if (CanShake()) MoneyTreeContinueDialog.Show();
    }

    public void ShowRuleDialog() => MoneyTreeRuleDialog.Show();
    public void RingForNewLevel() => AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);

    protected override void OnEnable()
    {
        foreach (var change in changes) Client.EventMgr.AddListener(change, OnChange);
    }

    protected override void OnDisable()
    {
        foreach (var change in changes) Client.EventMgr?.RemoveListener(change, OnChange);
        // GoldTips drops its queue when disabled, so the callbacks that would take this gold off
        // again may never run.
        goldInTheAir = 0;
    }

    protected override void OnFrame()
    {
        // Coins gather with time and without an event, so the count is checked each frame;
        // ShowFallen stores it, which ends the difference.
        if (Tree.RemainCoin != shownCoins) ShowFallen(pop: true);
    }

    static bool CanShake()
    {
        string? obstacle = !HasPrayed ? "先祈福才能摇钱" : Tree.RemainShakeCount < 1 ? "今日次数已用完" : null;
        if (obstacle is not null) TextTip.Show(obstacle);
        return obstacle is null;
    }

    void OnChange(EventEnum change, object[] args)
    {
        // Must come before Refresh, or ShowToday would briefly show the full sum with gold still
        // queued.
        if (Happening.Read(change, args) is MoneyTreeShaken shaken) ShowShakes(shaken);
        else if (change == EventEnum.MoneyTree_Pray) luckPop.Restart();
        else if (change == EventEnum.MoneyTree_GetMoney) AudioController.Instance?.SetAudio(AudioName.Audio_Get_Item);
        // Read before Refresh overwrites it: the light plays only when the prayer changed the
        // luck's name, not when the same one came again.
        string lot = labLuck.Text;
        Refresh(run: true);
        if (change == EventEnum.MoneyTree_Pray && labLuck.Text != lot) luckLight.Restart();
    }

    void ShowShakes(MoneyTreeShaken shaken)
    {
        bool isFree = shaken.Kind == MoneyTreeLogType.Free;
        var logs = isFree ? Tree.Info.CurrentFreeLogs : Tree.Info.CurrentPayLogs;
        float pause = isFree ? FreePause : PaidPause;
        foreach (var log in logs)
        {
            // A log of 500 gold with CritRate 3 holds back 1,500 from today's sum until its tip
            // appears, and then gives the same 1,500 back.
            goldInTheAir += log.Gold * log.CritRate;
            tips.Add(log.Gold, log.CritRate, pause, () =>
            {
                goldInTheAir -= log.Gold * log.CritRate;
                tree.Stage.Node.Find("Crown")!.Get<Motion>()!.Restart();
                ShowToday();
            });
        }
    }

    void Refresh(bool run)
    {
        var info = Tree.Info;
        var luck = Tree.LuckLevelList[Tree.Info.LuckLevel];
        level.Show(info.MoneyTreeLevel, run);
        (labLuck.Text, labLuckEffect.Text) = HasPrayed ? (luck.Name, luck.Description) : ("未求", "先祈福，再摇钱。");
        labGold.Text = $"{Tree.BaseCoinCount:#,0}";
        labShakes.Text = $"{Tree.RemainShakeCount}/{Tree.ShakeCountSum}";
        bool isShakeFree = Tree.RemainFreeShakeCount > 0;
        labShakeOne.Text = isShakeFree ? "免费" : "摇一次";
        butShakeOne.Get<Picture>()!.Wear(ButtonColors.ForOffer(isShakeFree, isSoldOut: false));
        price.SetData(Client.Item.Gem, Tree.CostGemOfShake);
        bool isFree = Tree.MoneyTreeNotifyMark;
        // The mark is split by whether the player has prayed, so at most one dot shows.
        goPrayDot.Active = isFree && !HasPrayed;
        goShakeDot.Active = isFree && HasPrayed;
        butPray.SetGrey(info.AlreadyPrayCount >= Tree.PrayCountSum);
        bool canShake = HasPrayed && Tree.RemainShakeCount > 0;
        butShakeOne.SetGrey(!canShake);
        butShakeMany.SetGrey(!canShake);
        ShowToday();
        ShowFallen(pop: run);
    }

    void ShowToday() => labToday.Text = $"{Math.Max(0, Tree.Info.AccumulatedGold - goldInTheAir):#,0}";

    void ShowFallen(bool pop)
    {
        // Compared before shownCoins is overwritten below; a redraw with the same count doesn't
        // pop.
        if (pop && Tree.RemainCoin != shownCoins) coinsPop.Restart();
        shownCoins = Tree.RemainCoin;
        labFallen.Text = $"{shownCoins:#,0}/{Tree.Info.MoneyTreeLevel.Data.MaxRemainCoin:#,0}";
        butCollect.SetGrey(shownCoins == 0);
        tree.Stage.Node.Find("Fallen")!.Active = shownCoins > 0;
    }
}

/// <summary>The way to the money tree.</summary>
public sealed class MoneyTreeName : MainEntry
{
    protected override NotifyMark Notify => Client.MoneyTree.MoneyTreeNotifyMark;

    public override SystemFunc GetSystemFunc() => Client.MoneyTree.GetFunc();
    public override void Show() => MoneyTreeBoard.Show();
}
