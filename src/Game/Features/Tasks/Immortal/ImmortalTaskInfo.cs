namespace GameClient;

/// <summary>In the order in which tasks are listed; None is one that waits.</summary>
public enum ImmortalTaskState { Completed, Doing, None }

/// <summary>
/// One of the player's journeys. Whom it asks for and what it pays is drawn for each. Once paid, it waits again, or another takes its
/// place.
/// </summary>
public sealed class ImmortalTaskInfo : DispatchInfo
{
    public int Honour => Module.Rules.Honour(Data.Duration, HeroLevel, Module.GetHeroType(HeroType.ID).Honour, HeroCount);

    public ImmortalTaskState GetState() =>
        IsUnderWay ? ImmortalTaskState.Doing : CanGetReward ? ImmortalTaskState.Completed : ImmortalTaskState.None;

    public override bool KeepsFromFights => true;

    public override void CheckNotify() => Module.CheckNotify();

    internal void Read(JObject json)
    {
        Data = Module.GetTaskData(json["ID"].AsInt());
        var require = json["Require"];
        HeroLevel = require[0].AsInt();
        HeroType = Module.GetHeroType(require[1].AsInt());
        HeroCount = require[2].AsInt();
        int hours = ImmortalRules.HoursOf(Data.Duration);
        RewardList = [.. json["Reward"].AsArray().Select(static key => Module.TaskReward.GetValueOrDefault(key.AsInt()))
            .OfType<ItemAmount>().Select(hourly => new ItemAmount(hourly.Data.ID, hourly.Amount * hours))];
        ReadProgress(json);
    }

    protected override string Family => "Immortal";
    protected override DispatchRules Rules => Module.Rules;
    protected override (EventEnum, EventEnum) Events => (EventEnum.ImmortalTask_Start, EventEnum.ImmortalTask_GiveUp);

    protected override bool IsAway(HeroInfo hero) => hero.IsWorking;

    // [the task as it waits again, the player's honour, the one that takes its place]
    protected override void OnPaid(JToken[] rest, bool isHurried)
    {
        Read(rest[0].AsObject());
        Client.Me.ImmortalHonour = rest[1].AsInt();
        var what = isHurried ? EventEnum.ImmortalTask_FinishNow : EventEnum.ImmortalTask_GetTaskReward;
        Client.EventMgr.Send(new ImmortalTaskRewarded(Data.ID, Honour) { What = what });
        if (rest is [_, _, JObject next]) Read(next);
    }

    static ModImmortalTask Module => Client.ImmortalTask;
}
