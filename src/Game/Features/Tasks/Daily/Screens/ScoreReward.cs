namespace GameUI;

/// <summary>A score on a bar, with a box and a lantern wherever there is a reward.</summary>
public sealed class ScoreReward : Component
{
    const float RunSeconds = 0.5f;

    public List<DailyScoreRewardItem> items = [];
    public ProgressBar progressSilider = null!;
    public Label txtProgress = null!;
    Tween? running;

    /// <param name="boxes">In rising order; without any there is no bar.</param>
    public void Show(IReadOnlyList<TaskInfo> boxes, int score)
    {
        Node.Active = boxes.Count > 0;
        if (boxes.Count == 0) return;
        int fullScale = boxes[^1].Goal;
        items.ShowEach(boxes, (item, box) => item.InitData(box, fullScale));
        txtProgress.Text = $"{UIData.StrColorDarkGreen}{score}{UIData.StrColorEnd}";
        float part = Math.Min(1, (float)score / fullScale);
        running?.Kill();
        if (part <= progressSilider.Value) progressSilider.Value = part;
        else running = Tween.Number(this, progressSilider.Value, part, RunSeconds, value => progressSilider.Value = value);
    }
}

/// <summary>A box on a bar: out of reach, ready, or open.</summary>
public sealed class DailyScoreRewardItem : Component
{
    public Picture goNormal = null!, lantern = null!;
    public Node goOpen = null!, goOpenEffect = null!;
    public TimedMotion aniOpen = null!;
    public Label scoreTip = null!;
    TaskInfo info = null!;

    public void InitData(TaskInfo info, int maxScore)
    {
        this.info = info;
        scoreTip.Write(info.Goal);
        var rect = Node.Rect!;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = Node.Parent!.Rect!.Size.X * info.Goal / maxScore };
        Refresh();
    }

    public void Refresh()
    {
        bool isReady = info.State == TaskState.Completed, isOpen = info.State == TaskState.Rewarded;
        goNormal.Show(info.Data.Icon);
        goNormal.SetShown(!isOpen);
        lantern.SetGrey(!isReady && !isOpen);
        (goOpen.Active, goOpenEffect.Active, aniOpen.Enabled) = (isOpen, isReady, isReady);
        if (!isReady) aniOpen.Progress = 0.5f; // half way it stands upright
    }

    public void OpenBox()
    {
        switch (info.State)
        {
            case TaskState.Locked: TextTip.Show("任务尚未开启"); break;
            case TaskState.Doing: GetItemPreviewDialog.Show("提示", info.Data.RewardList, info.Data.Description); break;
            case TaskState.Completed: info.GetReward(ShowRewards); break;
            default: TextTip.Show("已领取该奖励"); break;
        }
    }

    static void ShowRewards(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (!isDone) return;
        DailyTaskDialog.instance?.UpdateTaskInfo();
        GetItemDialog.Show("任务完成", rewards!, GetItemDialog.strContentTips[1]);
    }
}
