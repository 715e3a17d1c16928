using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The main screen's paper of the ring that has been taken. A press on it starts the round.</summary>
public sealed class RingTaskButton : Component
{
    public Node goContent = null!;
    public Label txtTitle = null!, txtContent = null!;
    public FocusItem paper = null!;

    /// <summary>The sign that the round plays by itself.</summary>
    public Node RingTesk = null!;

    public UIEffect_Trail_Load trialLoad = null!;

    (RingTaskInfo?, RingTaskState, int Seconds, int Progress) shown;

    public void GotoNpc() => RingRound.GoOn();

    protected override void OnFrame()
    {
        var rings = Client.RingTask;
        var ring = rings.CurTaskInfo;
        goContent.Active = ring is { State: not RingTaskState.Locked } && rings.GetFunc() is { Unlocked: true } && !rings.IsUsedUp;
        RingTesk.Active = rings.AutoPlay && !Client.Scene.AutoPathing;
        MarkWhile(rings.AutoPlay);
        if (!goContent.Active) return;
        var now = (ring, ring!.State, ring.RemainSecs, ring.TaskChecker.TaskProgress);
        if (now == shown) return;
        shown = now;
        txtTitle.Text = $"第 {ring.Ring} 环 {ring.RemainTimeDescShort()}";
        txtContent.Text = ring.TaskDescription;
        if (trialLoad.IsOn != rings.IsInRingTask) trialLoad.SetIsOn(rings.IsInRingTask);
    }

    // With keys, the mark belongs here rather than on the story's paper, where one press too many on the way would lead elsewhere. It stays
    // when the round ends, as by a press on what a ring has brought.
    void MarkWhile(bool isRound)
    {
        if (isRound && !paper.FirstFocus) FocusManager.Ins.AddFirstFocus(paper);
        paper.FirstFocus = isRound;
        paper.IsChosen = isRound;
    }
}

/// <summary>A box that shows the ring's reward while it is held down.</summary>
public sealed class CheckRewardInfo : HeldDown
{
    public Node goList = null!;
    public List<RewardListItem> rewards = [];

    protected override bool IsShown => goList.Active;

    protected override void Begin()
    {
        goList.Active = true;
        rewards.ShowEach(Client.RingTask.CurTaskInfo!.NowTaskReward, static (slot, reward) => slot.OnSetItemData(0, reward));
    }

    protected override void End() => goList.Active = false;
}

public sealed class RingTaskName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.RingTask.GetFunc();
    public override void Show() => RingTaskDialog.Show();
}
