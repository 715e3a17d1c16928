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

    /// <summary>What is paid of a whole price, and given of a whole amount. Half of one is one.</summary>
    public static int PartOf(int whole, bool isHalf) => isHalf ? (whole + 1) / 2 : whole;

    /// <summary>What finding it back will bring, in words: the goods, or the level whose drops they are.</summary>
    public string Promise(bool isHalf)
    {
        var level = BestLevel;
        var goods = dailyTask.findRewardList;
        string what = level is not null ? $"{NameOf(level)}获胜{count}次的掉落"
            : string.Join('、', goods.Select(some => $"{some.Data.Name}x{PartOf(some.Amount, isHalf)}"));
        bool isCut = isHalf && (level is not null || goods.Exists(static some => some.Amount > 1));
        bool keepsSingles = isHalf && (level is not null || goods.Exists(static some => some.Amount == 1));
        return $"可得{(isCut ? "一半" : "")}：{what}{(keepsSingles ? "，单件不减" : "")}";
    }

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

    static string NameOf(SweepableInfo level) => level switch
    {
        TrialInfo trial => $"{trial.Data.Chapter.Name}-{trial.Data.MapName}",
        CampaignInfo { Data.Chapter: { } chapter } place => $"{(place.IsElite ? "精英" : "")}{chapter.Name}-{place.Data.MapName}",
        _ => level.Data.MapName,
    };

    sealed class FindScore : TaskChecker, INotShowInTaskListButShowRedPoint
    {
        public override int TaskProgress => Client.DailyTask.FindProgress;
    }
}
