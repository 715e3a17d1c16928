namespace GameUI;

/// <summary>What every entry of a list of tasks shows: picture, name, words, progress, rewards, and a seal once it is paid.</summary>
public abstract class TaskSlip : ListItem<TaskInfo>
{
    const float GapBeforeGoods = 14;

    public Label labName = null!, txtDescription = null!, labProgress = null!;
    public Picture sprItemIcon = null!;
    public ProgressBar sliProgress = null!;
    public List<RewardListItem> rewards = [];
    public TaskGoToButton goToButton = null!;
    public Node receiveButton = null!, ImgRewarded = null!;

    protected override string KnownAs => LayoutParts.TextOf(Info.Data.ID);

    public override void RefreshData()
    {
        var data = Info.Data;
        var state = Info.State;
        sprItemIcon.Show(data.Icon);
        labName.Text = data.Name;
        txtDescription.Text = data.Description;
        labProgress.Text = state switch { TaskState.Locked => Info.WhyLocked, TaskState.Rewarded => "已领取", _ => Info.ProgressStr };
        sliProgress.Value = state switch { TaskState.Locked => 0, TaskState.Rewarded => 1, _ => Info.Ratio };
        rewards.ShowEach(Info.RewardList, static (slot, reward) => slot.OnSetItemData(0, reward));
        goToButton.SetData(data.GotoViewName, data.GotoViewArgs, data.GotoBtnText);
        goToButton.SetShown(state is TaskState.Locked or TaskState.Doing && goToButton.LeadsSomewhere);
        goToButton.SetGrey(state == TaskState.Locked);
        receiveButton.Active = state == TaskState.Completed;
        ImgRewarded.Active = state == TaskState.Rewarded;
    }

    /// <summary>Claims the reward.</summary>
    public abstract void Receive();

    /// <summary>What the words may reach up to, however wide that is; null where the layout says how far they go.</summary>
    protected virtual UiRect? EndOfWords => rewards[0].Node.Parent!.Rect;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (EndOfWords is { } goods) goods.Resized += () => GiveWordsRoomUpTo(goods);
    }

    void GiveWordsRoomUpTo(UiRect goods)
    {
        var words = txtDescription.Node.Rect!;
        float left = words.AnchoredPosition.X - words.SizeDelta.X / 2, right = goods.Size.X - goods.AnchoredPosition.X + GapBeforeGoods;
        words.SizeDelta = words.SizeDelta with { X = -left - right };
        words.AnchoredPosition = words.AnchoredPosition with { X = (left - right) / 2 };
    }

    /// <summary>Claims a task's reward and shows it; the screen below draws itself anew when that is closed.</summary>
    /// <param name="before">What plays before the reward is shown.</param>
    public static void Claim(TaskInfo task, Action? onDone = null, Suspense? before = null) => task.GetReward((isDone, rewards) =>
    {
        onDone?.Invoke();
        if (!isDone || rewards!.Count == 0) return;
        if (before is null) Show();
        else before.Then(Show);

        void Show() => GetItemDialog.Show($"完成任务：{task.Data.Name}", rewards);
    });
}
