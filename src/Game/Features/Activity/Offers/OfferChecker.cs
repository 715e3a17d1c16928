namespace GameClient;

/// <summary>A task that is bought instead of claimed, as often as its goal says. Only the server's replies move its progress.</summary>
public abstract class OfferChecker(string kind) : TaskChecker
{
    public ActivityTaskInfo Info { get; private set; } = null!;

    public override int TaskProgress => GetStat<int>(KeyOf(Info.Data.ID, kind));
    public bool IsSoldOut => TaskProgress >= TaskGoal;

    /// <summary>The counter, under which the realm keeps it as well.</summary>
    public static string KeyOf(int taskID, string kind) => $"{taskID}_{kind}";

    public override void OnInitTaskInfo(TaskInfo info, JObject json) => Info = (ActivityTaskInfo)info;

    /// <summary>Takes from the server how often it has been bought, and whether that is all.</summary>
    public virtual void Credit(int count, bool isRewarded)
    {
        TaskStat.Root[KeyOf(Info.Data.ID, kind)] = count;
        if (isRewarded) Info.SetState(TaskState.Rewarded);
    }
}

public enum ExchangeState { Limited, IsOwned, NoItem, CanExchange }

/// <summary>Items for the task's reward. Its parameter is their list: "[[31100,5],[10100,2000]]".</summary>
public sealed class ExchangeChecker() : OfferChecker(Kind)
{
    public const string Kind = "Exchange";

    public List<ItemAmount> CostList { get; private set; } = [];

    public override void SetTaskParam(string paramStr) =>
        CostList = JToken.Parse(paramStr)!.AsArray().ToList(static pair => new ItemAmount(pair[0].AsInt(), pair[1].AsInt()));

    // A festival offers its frame again each year.
    bool IsOwned => Info.Data.RewardList is [{ Data: { ItemType: ItemType.PlayerHeadFrame, NowAmount: > 0 } }];

    public ExchangeState GetExchangeState() => IsSoldOut ? ExchangeState.Limited
        : IsOwned ? ExchangeState.IsOwned
        : CostList.Exists(static cost => cost.Data.NowAmount < cost.Amount) ? ExchangeState.NoItem : ExchangeState.CanExchange;

    public void Exchange(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        if (GetExchangeState() != ExchangeState.CanExchange) onDone?.Invoke(false, null);
        else Info.Ask("Exchange", isDone => onDone?.Invoke(isDone, rewards), values =>
        {
            var reply = ServerReply.Read<ExchangeReply>(values);
            Credit(reply.Count, reply.IsAll);
            rewards = Info.Data.RewardList.ConvertAll(static item => new RewardItemInfo(item));
            Client.Bag.ApplyItemAmount(reply.Taken, null);
            Client.Bag.ApplyItemAmount(reply.Given, rewards);
        });
    }
}
