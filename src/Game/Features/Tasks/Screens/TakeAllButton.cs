namespace GameUI;

/// <summary>Claims all rewards of a list of tasks and shows them together. It is there while several wait.</summary>
public sealed class TakeAllButton : Component
{
    const int Several = 2;

    Func<IEnumerable<TaskInfo>> tasks = static () => [];
    Action? onDone;
    bool isTaking;

    /// <param name="tasks">The page's tasks and boxes as they stand when they are asked for.</param>
    /// <param name="onDone">Shows the page anew.</param>
    public void Show(Func<IEnumerable<TaskInfo>> tasks, Action onDone)
    {
        (this.tasks, this.onDone) = (tasks, onDone);
        Node.Active = !isTaking && tasks().Count(static task => task.CanGetReward) >= Several;
    }

    public void TakeAll()
    {
        if (isTaking) return;
        isTaking = true;
        TakeNext([]);
    }

    // One reward may complete the next task, as scores open boxes.
    void TakeNext(List<RewardItemInfo> taken)
    {
        if (tasks().FirstOrDefault(static task => task.CanGetReward) is not { } task)
        {
            Finish(taken);
            return;
        }
        task.GetReward((isDone, rewards) =>
        {
            if (rewards is not null) taken.AddRange(rewards);
            if (isDone) TakeNext(taken);
            else Finish(taken);
        });
    }

    void Finish(List<RewardItemInfo> taken)
    {
        isTaking = false;
        if (!IsDestroyed) onDone?.Invoke();
        if (taken.Count > 0) GetItemDialog.Show("任务完成", RewardItemInfo.Sum(taken), GetItemDialog.strContentTips[1]);
    }
}
