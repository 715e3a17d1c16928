namespace GameUI;

/// <summary>Claims all that waits on a page and shows it together. It is there while several rewards wait.</summary>
public sealed class TakeAllButton : Component
{
    const int Several = 2;

    Func<IEnumerable<IReward>> rewards = static () => [];
    Action? onDone;
    string? title;
    bool isTaking;

    /// <param name="rewards">All of the page, boxes included, as they stand when they are asked for.</param>
    /// <param name="onDone">Shows the page anew.</param>
    /// <param name="title">What stands over the goods, if no tasks have brought them.</param>
    public void Show(Func<IEnumerable<IReward>> rewards, Action onDone, string? title = null)
    {
        this.rewards = rewards;
        this.onDone = onDone;
        this.title = title;
        Node.Active = !isTaking && rewards().Count(static reward => reward.CanGetReward) >= Several;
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
        if (rewards().FirstOrDefault(static reward => reward.CanGetReward) is not { } next)
        {
            Finish(taken);
            return;
        }
        next.GetReward((isDone, goods) =>
        {
            if (goods is not null) taken.AddRange(goods);
            if (isDone) TakeNext(taken);
            else Finish(taken);
        });
    }

    void Finish(List<RewardItemInfo> taken)
    {
        isTaking = false;
        if (!IsDestroyed) onDone?.Invoke();
        if (taken.Count == 0) return;
        if (title is null) GetItemDialog.Show("任务完成", RewardItemInfo.Sum(taken), GetItemDialog.strContentTips[1]);
        else GetItemDialog.Show(title, RewardItemInfo.Sum(taken));
    }
}
