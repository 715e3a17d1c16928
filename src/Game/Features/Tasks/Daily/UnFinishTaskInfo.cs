namespace GameClient;

/// <summary>A daily task that wasn't claimed yesterday, or one of that day's boxes.</summary>
public sealed class UnFinishTaskInfo : RecurringTaskInfo
{
    public UnFinishTaskInfo(DailyTaskData data, JObject json) : base(data)
    {
        count = json["Count"].OptInt(0);
        State = json["Find"].OptBool(false) ? TaskState.Rewarded : TaskState.Doing;
        TaskChecker = TaskChecker.CreateChecker<FindScore>("", data.TaskGoal, null);
    }

    public DailyTaskData dailyTask => (DailyTaskData)Data;

    /// <summary>The steps that were missing; none where the task wasn't open yet.</summary>
    public int count { get; }

    public bool isFind { get => State == TaskState.Rewarded; set => State = value ? TaskState.Rewarded : TaskState.Doing; }
    public bool CanFind => !isFind && count > 0 && !Data.IsScoreBox;
    public bool CountsGems => Data.TaskType == "UseGem";

    /// <summary>How often the row's price is paid.</summary>
    public int PaidUnits => UnitsOf(Data.TaskType, count);

    public static int UnitsOf(string taskType, int count) => taskType == "UseGem" ? 1 : count;

    /// <summary>The kind of level that is replayed for a task, or null. The realm asks this too.</summary>
    public static CampaignType? ReplayedKindOf(string taskType) =>
        taskType switch { "PlayCampaign" => CampaignType.Normal, "PlayElite" => CampaignType.Elite, _ => null };

    public static int PriceOf(int fullPrice, bool isHalf) => isHalf ? (fullPrice + 1) / 2 : fullPrice;

    /// <summary>What finding it back brings: the drops of the best open level for each missing win, or else what its row says.</summary>
    public List<ItemAmount> RollReward()
    {
        if (BestLevel is not { } level) return dailyTask.findRewardList;
        var total = level.RollYesterday(count);
        List<ItemAmount> goods = [.. total.GetDroppedItemsList(), new(Client.Me.Gold.Data, total.GoldReward)];
        return goods.FindAll(static item => item.Amount > 0);
    }

    public override void Enable()
    {
        NotifyMark.SetParentNotify(Client.DailyTask.FindBackNotifyMark);
        base.Enable();
    }

    protected override TaskInfo? FindInFamily(int id) => null;

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("Task", "GetUnFindBoxReward", [Data.ID], onDone, onReply);

    // Levels that are won only once hold the presents of a first victory.
    SweepableInfo? BestLevel => Data.TaskType == "PlayTrial" ? Client.Trial.GetBestOfYesterday((TrialType)int.Parse(Data.TaskParam))
        : ReplayedKindOf(Data.TaskType) is { } kind
        ? Client.Campaign.GetAllChapters(kind).SelectMany(static chapter => chapter.Campaigns.Values)
            .LastOrDefault(static level => level is { Data.IsRepeat: true, Unlocked: true })
        : null;

    sealed class FindScore : TaskChecker, INotShowInTaskListButShowRedPoint
    {
        public override int TaskProgress => Client.DailyTask.FindProgress;
    }
}
