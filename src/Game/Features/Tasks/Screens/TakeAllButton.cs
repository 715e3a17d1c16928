namespace GameUI;

/// <summary>Claims all that waits on a page and shows it together. It is there while several rewards wait.</summary>
public sealed class TakeAllButton : Component
{
    const int Several = 2;

    readonly List<IReward> granted = [];
    Func<IEnumerable<IReward>> rewards = static () => [];
    Func<List<IReward>, string>? line;
    Action? onDone;
    string? title;
    bool isTaking;

    /// <param name="rewards">All of the page, boxes included, as they stand when they are asked for.</param>
    /// <param name="onDone">Shows the page anew.</param>
    /// <param name="title">What stands over the goods, if no tasks have brought them.</param>
    /// <param name="line">Says below the title what those that were granted have brought besides goods.</param>
    public void Show(Func<IEnumerable<IReward>> rewards, Action onDone, string? title = null, Func<List<IReward>, string>? line = null)
    {
        this.rewards = rewards;
        this.onDone = onDone;
        this.title = title;
        this.line = line;
        Node.Active = !isTaking && rewards().Count(static reward => reward.CanGetReward) >= Several;
    }

    public void TakeAll()
    {
        if (isTaking) return;
        isTaking = UI.Interface.IsTakingRewards = true;
        granted.Clear();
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
            if (!isDone)
            {
                Finish(taken);
                return;
            }
            granted.Add(next);
            TakeNext(taken);
        });
    }

    void Finish(List<RewardItemInfo> taken)
    {
        isTaking = UI.Interface.IsTakingRewards = false;
        UI.Interface.ShowHeldNews();
        if (!IsDestroyed) onDone?.Invoke();
        if (taken.Count == 0) return;
        string usual = GetItemDialog.strContentTips[title is null ? 1 : 0];
        GetItemDialog.Show(title ?? "任务完成", RewardItemInfo.Sum(taken), line?.Invoke(granted) ?? usual);
    }
}
