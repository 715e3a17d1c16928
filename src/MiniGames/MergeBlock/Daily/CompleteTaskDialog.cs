namespace MergeBlock;

/// <summary>A banner that drops in to say that a task is done. The player goes on below it as if it weren't there.</summary>
public sealed class CompleteTaskDialog : UIBehaviour
{
    const float DropSeconds = 0.3f, StaySeconds = 1;

    public TimeTaskItem line = null!;

    public static void Show(TaskData task) => Host.Tip.Overlay<CompleteTaskDialog>(["UI/CompleteTaskDialog"], banner =>
        banner.line.SetData(new(task, task.Goal) { Progress = 0 }, banner.ProgressAniEnd));

    /// <summary>Announces the task that was completed last, once.</summary>
    public static void ShowIfDue()
    {
        var tasks = ClientData.Task;
        if (tasks.DoneID == 0) return;
        Show(tasks.GetTaskInfoByID(tasks.DoneID).Data);
        tasks.DoneID = 0;
        EventManager.CheckRedPointChange.Trigger();
    }

    public override void OnUIShow() => Sound.Play(MusicEnum.TaskComplete);

    public override void OnBackKey()
    {
        Close();
        (Host.Tip.Top ?? Host.Menu.Top)?.Page?.OnBackKey();
    }

    void ProgressAniEnd() => After(DropSeconds + StaySeconds, () => Get<TweenOnUIShow>()!.ReverseUI(Close));
}
