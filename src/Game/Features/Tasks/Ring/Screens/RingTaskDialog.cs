/*
 * Shows the player's current ring and turns presses into requests on RingTaskInfo. These are sent
 * without a callback: a reply changes the ring or puts another in its place, and OnFrame notices
 * by comparing Standing with what SetData last drew. Between such changes only the remaining time
 * is rewritten, and the locks when an item amount changes. SetData also passes the day's counts to
 * RingLanterns, which spreads them on an arc, while RingTaskRuleDialog lists the rewards by ring.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Where a ring is taken, frozen, thawed, given up or paid off. A circle of lanterns counts the day's rings.</summary>
public sealed class RingTaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RingTask, [BackGround, "UI/Dialog/RingTask/RingTaskDialog"]);

    public Label txtRingCount = null!, txtTitle = null!, txtContent = null!, txtRemainTime = null!, txtCounts = null!;
    public Label txtCurrency = null!, txtStartCost = null!, txtPauseCost = null!;
    public List<RewardListItem> RewardItems = [];
    public Node goRule = null!, goContent = null!, goNoTask = null!, goInTask = null!, goGetReward = null!;
    public Node goPauseButton = null!, goContinueButton = null!, goPauseNotice = null!;
    public Button btnStart = null!, btnFinishNow = null!;
    public RingLanterns lanterns = null!;
    public CharacterRotate figure = null!;

    (RingTaskInfo?, RingTaskState?, bool IsUsedUp) shown;
    int shownSeconds, shownHero;

    static ModRingTask Rings => Client.RingTask;
    static RingTaskInfo? info => Rings.CurTaskInfo;

    public static void Show()
    {
        if (!FeatureDoor.IsOpen(Rings.GetFunc())) return;
        // With no ring loaded it asks for one and calls itself again. The callback's null check
        // keeps a reply that brings no ring from asking over and over.
        if (info is not null) UI.Dialog.ShowUI<RingTaskDialog>(ThisInfo);
        else Rings.RefreshInfo(static isDone => { if (isDone && info is not null) Show(); });
    }

    public override void SetData()
    {
        // Noted before anything is drawn, so that OnFrame doesn't draw the same standing again in
        // the next frame.
        shown = Standing;
        if (info is not { State: var state } ring)
        {
            CloseScreen();
            return;
        }
        // A failed ring keeps its content on show and, through goNoTask, offers the start as well;
        // a locked one shows the rules instead.
        goContent.Active = state != RingTaskState.Locked && !Rings.IsUsedUp;
        goRule.Active = !goContent.Active;
        goNoTask.Active = state is RingTaskState.Locked or RingTaskState.Fail || Rings.IsUsedUp;
        goInTask.Active = ring.IsTaken;
        goGetReward.Active = state == RingTaskState.Completed;
        goPauseButton.Active = state == RingTaskState.Doing;
        goContinueButton.Active = state == RingTaskState.Pause;
        // Only closes the question. A redraw while the ring still runs leaves it open if the
        // player has just asked for it.
        if (state != RingTaskState.Doing) goPauseNotice.Active = false;
        btnStart.SetGrey(Rings.IsUsedUp);
        btnFinishNow.SetGrey(!ring.IsTaken);

        // The week's count plus one: with 7 rings done it shows 8, while the counts below still
        // say 7.
        txtRingCount.Text = $"第 {ring.Ring} 环";
        txtTitle.Text = ring.Data.Name;
        txtContent.Text = ring.TaskDescription;
        txtCounts.Text = $"今日 {Rings.RingTodayCount}/{Rings.MaxDailyCount}    本周 {Rings.RingCount}/{Rings.MaxWeekCount}";
        txtStartCost.Text = $"x{Rings.StartTaskCost}";
        txtPauseCost.Text = $"x{Rings.LockCost}";
        ShowLocks();
        RewardItems.ShowEach(ring.NowTaskReward, static (slot, reward) => slot.OnSetItemData(0, reward));
        lanterns.SetData(Rings.RingTodayCount, Rings.MaxDailyCount);
        ShowHost(goContent.Active ? ring.Data.TaskNPC : ModScene.DefaultNpcId);
        ShowTime(ring);
    }

    public override void Renew() => SetData();

    /// <summary>
    /// Gold has to be checked here, since the ring's own StartTask looks only at the limits and the
    /// state, and a refusal there shows no message.
    /// </summary>
    public void StartTask()
    {
        if (Rings.IsDayUsedUp) TextTip.Show("今日环任务次数已达上限");
        else if (Rings.IsWeekUsedUp) TextTip.Show("本周环任务次数已达上限");
        else if (Client.Me.Gold.Amount < Rings.StartTaskCost) GameUIInterface.ShowNoGoldTip();
        else info?.StartTask(null);
    }

    /// <summary>
    /// Sends nothing yet, only opens the question; DoPauseTask sends the request, and the ring then
    /// checks its state and the locks again.
    /// </summary>
    public void PauseTask()
    {
        if (Rings.RingTaskLock.Amount < Rings.LockCost) TextTip.Show($"{Rings.RingTaskLock.Data.Name}不足");
        else goPauseNotice.Active = true;
    }

    public void DoPauseTask() => info?.PauseTask(null);
    public void CancelPause() => goPauseNotice.Active = false;
    public void ContinueTask() => info?.ContinueTask(null);
    public void GetReward() => info?.GetReward(null);
    public void ShowRuleDialog() => RingTaskRuleDialog.Show();

    public void GiveUpTask() => NoticeTip.Show(new("是否放弃该环任务，放弃任务视为失败，需要重新交纳任务金方可继续任务？", 2, "暂时放弃", "永不言弃",
        static () => info?.GiveUpTask(null), null) { Kind = NoticeKind.Loss });

    public void GotoButton()
    {
        // GoOn would take a frozen ring for one that wants a decision and open this dialog again,
        // so it must be thawed first.
        if (info is { State: RingTaskState.Pause }) TextTip.Show("请先解冻任务");
        else if (info is not null) Game.UIInterface.LeaveScreens(static () =>
        {
            FocusManager.Ins.ForgetAll(); // the mark goes to the ring's paper
            RingRound.GoOn(); // its time may have run out while the city was loaded
        });
    }

    public void FinishNow()
    {
        // The payment dialog closes itself when its ring isn't taken, so it isn't opened for one.
        if (info is { IsTaken: true }) RingTaskFinishNowDialog.Show();
        else TextTip.Show("当前没有进行中的任务");
    }

    /// <summary>
    /// Lock amounts are no part of Standing, so OnFrame alone would miss a change in them.
    /// </summary>
    protected override void OnCreate() => this.Hear(ShowLocks, EventEnum.Item_AmountChange);

    // Replies, the clock and the turn of the day all change it.
    protected override void OnFrame()
    {
        if (shown != Standing) SetData();
        else if (info is { } ring && ring.RemainSecs != shownSeconds) ShowTime(ring);
    }

    /// <summary>
    /// The ring is compared by reference, so a new one in the same state still counts as a change.
    /// State follows the clock, so running out shows without a reply.
    /// </summary>
    static (RingTaskInfo?, RingTaskState?, bool IsUsedUp) Standing => (info, info?.State, Rings.IsUsedUp);

    void ShowLocks()
    {
        txtCurrency.Text = $"{Rings.RingTaskLock.Amount}";
        goPauseButton.SetGrey(Rings.RingTaskLock.Amount < Rings.LockCost);
    }

    void ShowTime(RingTaskInfo ring)
    {
        shownSeconds = ring.RemainSecs;
        txtRemainTime.Text = ring.RemainTimeDesc(ring.State == RingTaskState.Fail ? UIData.StrColorDarkRed : UIData.StrColorDarkGreen);
    }

    void ShowHost(int npc)
    {
        var hero = Client.Hero[npc] ?? Client.Hero[ModMainTask.Guide]!;
        // The figure is loaded only for another hero, as SetData runs at each change of standing.
        if (hero.ID != shownHero) figure.ShowSingleHero(hero);
        shownHero = hero.ID;
    }
}

/// <summary>Lanterns on an arc, one for each ring of the day; those that are done are lit.</summary>
public sealed class RingLanterns : Component
{
    /// <summary>The first lantern, of which the others are copies.</summary>
    public Node lantern = null!;
    public float radius, degrees;

    /// <summary>
    /// Copies stay from call to call, so only missing ones are made. With lit = 2, the lanterns at
    /// index 0 and 1 shine.
    /// </summary>
    public void SetData(int lit, int all)
    {
        while (Node.Children.Count < all) UI.CopySceneObject(Node, lantern);
        for (int i = 0; i < all; i++)
        {
            // Each lantern sits in the middle of its share of the arc, measured from the top. For
            // 4 lanterns over 180 degrees, the first is at 180 * (0.125 - 0.5) = -67.5 and the
            // last at 67.5.
            var (right, up) = MathF.SinCos(float.DegreesToRadians(degrees * ((i + 0.5f) / all - 0.5f)));
            var place = Node.Children[i];
            place.Position = new(radius * right, radius * up, 0);
            place.Find("Light")!.Active = i < lit;
        }
    }
}

/// <summary>Explains rings, and lists what each of the week's pays.</summary>
public sealed class RingTaskRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RingTaskRule, [BackGround, "UI/Dialog/RingTask/RingTaskRuleDialog"]);

    public ArenaRewardItem DefaultRewardItem = null!;
    readonly List<Node> copies = [];

    protected override string FuncName => "RingTask";

    public static void Show() => UI.Dialog.ShowUI<RingTaskRuleDialog>(ThisInfo);

    public override void SetData()
    {
        base.SetData();
        // SetData may run again, so the earlier copies go first or the rows would pile up. The
        // template isn't among them and survives.
        foreach (var copy in copies) copy.Destroy();
        copies.Clear();
        // Key 0 holds the default reward and fills the template itself; any other ring gets a copy
        // beside it.
        foreach (var (ring, goods) in Client.RingTask.TaskRewards)
            if (ring == 0) DefaultRewardItem.SetItemData(goods, "默认奖励：");
            else
            {
                copies.Add(UI.CopySceneObject(DefaultRewardItem.Node.Parent!, DefaultRewardItem.Node));
                copies[^1].Get<ArenaRewardItem>()!.SetItemData(goods, $"第{ring}环：");
            }
    }
}
