using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The kinds of what members do for their guild: tasks, and the three prayers.</summary>
public enum GuildTaskType { None, Physic, Magic, Armor, GoldPray, GemPray, BestPray, Adventure, Shopping }

public enum GuildTaskState { None, Completed, Rewarded, Doing }

/// <summary>A row of "GuildTaskHeroType".</summary>
public sealed record GuildHeroType(int ID, string Description) : DispatchHeroType(ID, Description);

/// <summary>A row of "GuildTask".</summary>
public sealed class GuildTaskData(SqlReader row) : DispatchData(row)
{
    public int HeroCount { get; } = row.GetValue<int>("HeroCount");
    public int HeroType { get; } = row.GetValue<int>("HeroType");
    public int HeroLevel { get; } = row.GetValue<int>("HeroLevel");
    public GuildTaskType GuildTaskType { get; } = row.GetValue<GuildTaskType>("TaskType");

    /// <summary>Whether it is offered every day; the others are drawn.</summary>
    public bool IsFixed { get; } = row.GetValue<bool>("IsFixed");

    public List<ItemAmount> RewardList { get; } = row.ItemAmounts("RewardID_{0}", "RewardAmount_{0}", 1, 3);
}

/// <summary>One of the day's errands for the guild. It pays once; one of an earlier day then leaves its place to today's.</summary>
public sealed class GuildTaskInfo : DispatchInfo
{
    public GuildTaskInfo(GuildTaskData row)
    {
        Data = row;
        RewardList = row.RewardList;
        GuildTaskType = row.GuildTaskType;
        HeroLevel = row.HeroLevel;
        HeroType = Client.GuildTask.GetHeroType(row.HeroType);
        HeroCount = row.HeroCount;
    }

    public GuildTaskType GuildTaskType { get; }
    public bool IsRewarded { get; set; }

    /// <summary>Lit while the reward waits.</summary>
    public NotifyMark NotifyMark { get; } = new();

    public override bool IsUnderWay => !IsRewarded && base.IsUnderWay;
    public override bool CanGetReward => !IsRewarded && base.CanGetReward;

    public GuildTaskState GetState() => IsRewarded ? GuildTaskState.Rewarded
        : IsUnderWay ? GuildTaskState.Doing : CanGetReward ? GuildTaskState.Completed : GuildTaskState.None;

    public void Update(JObject json)
    {
        IsRewarded = false;
        ReadProgress(json);
    }

    public override bool KeepsFromFights => false;

    public override void CheckNotify() => NotifyMark.ChangeNotify(CanGetReward);

    protected override string Family => "GuildTask";
    protected override DispatchRules Rules => Client.GuildTask.Rules;
    protected override (EventEnum, EventEnum) Events => (EventEnum.GuildTask_Start, EventEnum.GuildTask_GiveUp);

    protected override bool IsAway(HeroInfo hero) => Client.GuildTask.IsWorkingHero(hero.Data.ID);

    protected override void OnPaid(JToken[] rest, bool isHurried)
    {
        IsRewarded = true;
        var what = isHurried ? EventEnum.GuildTask_FinishNow : EventEnum.GuildTask_GetTaskReward;
        Client.EventMgr.Send(new DispatchChanged(Data.ID) { What = what });
        if (rest is [JObject state]) Client.GuildTask.Take(state);
    }
}
