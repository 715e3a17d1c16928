namespace GameClient;

/// <summary>Something that waits to be taken, such as a task's reward.</summary>
public interface IReward
{
    bool CanGetReward { get; }

    /// <param name="onDone">Hears whether it was granted, and what has come.</param>
    void GetReward(Action<bool, List<RewardItemInfo>?>? onDone);
}
