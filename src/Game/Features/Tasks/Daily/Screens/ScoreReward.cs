/*
 * Draws a score as a bar with reward boxes along it and answers a tap on a box. `Show` measures
 * bar and boxes by one scale, the goal of the last box, and hands each item its task. An item
 * keeps that task and picks both its look and its answer to a tap from the task's state. A claim
 * that succeeds refreshes the daily dialog before the goods are shown.
 */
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
        // Relies on the rising order: with goals 50 and 100 the scale is 100, and a score of 120
        // is cut to a full bar below.
        int fullScale = boxes[^1].Goal;
        items.ShowEach(boxes, (item, box) => item.InitData(box, fullScale));
        txtProgress.Text = $"{UIData.StrColorDarkGreen}{score}{UIData.StrColorEnd}";
        float part = Math.Min(1, (float)score / fullScale);
        // A run still going would keep writing its own values over the new one.
        running?.Kill();
        // Only a rise is animated; a fall, say from 0.6 to 0.2, is set at once.
        if (part <= progressSilider.Value) progressSilider.Value = part;
        else running = Tween.Number(this, progressSilider.Value, part, RunSeconds, value => progressSilider.Value = value);
    }
}

/// <summary>A box that a score opens.</summary>
public sealed class DailyScoreRewardItem : BarBox
{
    TaskInfo info = null!;

    public void InitData(TaskInfo info, int maxScore)
    {
        this.info = info;
        StandAt(info.Goal, maxScore, LayoutParts.TextOf(info.Goal));
        Refresh();
    }

    public void Refresh()
    {
        goNormal.Show(info.Data.Icon);
        ShowState(info.State == TaskState.Completed, info.State == TaskState.Rewarded);
    }

    public override void OpenBox()
    {
        switch (info.State)
        {
            case TaskState.Locked: TextTip.Show("任务尚未开启"); break;
            case TaskState.Doing: GetItemPreviewDialog.Show("提示", info.RewardList, info.Data.Description); break;
            case TaskState.Completed: info.GetReward(ShowRewards); break;
            default: TextTip.Show("已领取该奖励"); break;
        }
    }

    static void ShowRewards(bool isDone, List<RewardItemInfo>? rewards)
    {
        // Leaving here on failure is what lets `rewards!` below count on a list.
        if (!isDone) return;
        DailyTaskDialog.instance?.UpdateTaskInfo();
        GetItemDialog.Show("任务完成", rewards!, GetItemDialog.strContentTips[1]);
    }
}
