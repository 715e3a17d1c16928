/*
 * Lists today's tasks below their boxes and sends the player to where a task is done. Opening the
 * page, a watched video or a new day runs SetData, which hands each task to a row. The row's bar
 * runs to the true progress, marks it as seen and calls ShowBoxes, since only seen activity opens
 * boxes.
 */
namespace MergeBlock;

/// <summary>Today's tasks, whose bars catch up with what was done, below the boxes that they open.</summary>
public sealed class TaskDialog : UIBehaviour
{
    public BoxTrack track = null!;

    /// <summary>Its children are <see cref="TimeTaskItem"/>s.</summary>
    public Node taskItems = null!;

    static ModTask Task => ClientData.Task;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/TaskDialog");

    public void OnBoxClick(int index)
    {
        var box = Task.BoxTaskInfos[index];
        if (Task.AddAchievementBoxTask(box))
        {
            ShowBoxes();
            if (box.Reward is { } reward) OpenBoxPanel.Show(reward, track[index].Node.WorldPosition, true);
        }
        else BoxItem.Describe(box.Goal, box.Reward);
    }

    /// <summary>Leads to where a task is done.</summary>
    public void Go(TaskData task)
    {
        if (task.Type == TaskType.WatchAd)
        {
            // The callback is empty because VideoWatched does the work: ModTask counts the video
            // and this page, which stays open, redraws.
            Video.Show(null, null, static () => { });
            return;
        }
        Close();
        if (task.Type == TaskType.StopSpin) SpinDialog.Show();
        else PlayFor(task.GameType);
    }

    public override void OnUIShow()
    {
        Task.DoneID = 0; // its row tells it
        this.Hear(AdsModule.VideoWatched, SetData);
        this.Hear(EventManager.NewDayEvent, SetData);
        SetData();
    }

    /// <summary>
    /// A task for all modes takes RealMode, which is the normal or the endless game and not the
    /// tutorial.
    /// </summary>
    static void PlayFor(GameType type) => MainBoard.Play(type switch
    {
        GameType.Endless => GameMode.Endless,
        GameType.All => ClientData.Game.RealMode,
        _ => GameMode.Normal,
    });

    void SetData()
    {
        // The assignment in the condition hides the rows beyond the number of tasks and lets the
        // others be filled.
        foreach (var (i, row) in taskItems.Children.Index())
            if (row.Active = i < Task.GetAllTaskInfos.Count) row.Get<TimeTaskItem>()!.SetData(Task.GetAllTaskInfos[i], ShowBoxes);
        ShowBoxes();
    }

    void ShowBoxes() => track.Show(Task.TaskCompleteScore, Task.BoxTaskInfos.ConvertAll(static box => (box.Goal, Task.GetBoxStatus(box))));
}

/// <summary>A task in the list, or on the banner that announces it.</summary>
public sealed class TimeTaskItem : TaskLine
{
    const float BarSeconds = 0.3f;

    public Label rewardLabel = null!;

    MergeBlockTaskInfo info = null!;

    public void OnGetGoClick() => Node.GetAbove<TaskDialog>()!.Go(info.Data);

    /// <summary>The bar runs to the true progress, which then counts as seen.</summary>
    public void SetData(MergeBlockTaskInfo task, Action onSeen)
    {
        info = task;
        titleLabel.Text = task.Data.Des.ToLocalized(task.Target, task.Data.TargetType);
        rewardLabel.Text = $"+{task.Data.Score}";
        icon.Path = task.Data.Type switch
        {
            TaskType.UseProp => ClientData.Item.FindItem((ItemType)task.Data.TargetType).Icon,
            TaskType.WatchAd => "icons/feature/film",
            TaskType.StopSpin => "icons/feature/wheel",
            _ => "mergeblock/daily/blocks",
        };
        ShowCount(task.EndProgress, task.Target, task.IsComplete);
        // With a goal of 10, 3 seen and 7 done, the bar runs from 0.3 to 0.7.
        prosAni.SetData(task.StarRatio, task.EndRatio, BarSeconds);
        PlayBar(() =>
        {
            // This can make IsComplete true and so add the task's score to TaskCompleteScore. It
            // has to precede onSeen, or the boxes would be drawn with the old activity.
            task.Progress = task.EndProgress;
            ShowCount(task.Progress, task.Target, task.IsComplete);
            onSeen();
        });
    }
}
