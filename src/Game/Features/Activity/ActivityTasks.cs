using OrvPlugin.Pack;

namespace GameClient;

/// <summary>A task of an activity; it is locked while that doesn't run.</summary>
public class ActivityTaskInfo : TaskInfo
{
    public ActivityTaskInfo(ActivityInfo activity, TaskData data) : base(data)
    {
        Activity = activity;
        CreateChecker();
    }

    public ActivityInfo Activity { get; }

    public override string WhyLocked => Activity.GetState() == ActivityState.Ended ? "已结束" : base.WhyLocked;

    /// <summary>A request that is about this task.</summary>
    public virtual PackItem Request(string action) => new() { M = Activity.Module, A = action, P = [Activity.ID, Data.ID] };

    public override void Enable()
    {
        NotifyMark.SetParentNotify(Activity.NotifyMark);
        base.Enable();
    }

    /// <summary>What was claimed stays so, also after the end.</summary>
    public override void Disable()
    {
        bool wasRewarded = State == TaskState.Rewarded;
        base.Disable();
        if (wasRewarded) State = TaskState.Rewarded;
    }

    public override void CheckState()
    {
        if (Activity.IsRunning) Enable();
        else Disable();
        // What had been noted as sold out may be offered more often by now, or the other way round.
        if (Activity.IsRunning && TaskChecker is OfferChecker offer) State = offer.IsSoldOut ? TaskState.Rewarded : TaskState.Doing;
        base.CheckState();
    }

    /// <summary>Sends a request about this task, as <see cref="ModDataPack.Ask"/> does.</summary>
    public void Ask(string action, Action<bool> onDone, Action<JArray> onReply)
    {
        var request = Request(action);
        Client.DataPack.Ask(request.M, action, request.P, onDone, onReply);
    }

    protected override ITaskStat Stat => Activity.Counters;
    protected override TaskInfo? FindInFamily(int id) => Activity.GetTaskInfo(id);
    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) => Ask("GetTaskReward", onDone, onReply);

    protected override void OnRewarded(JArray reply) =>
        Client.EventMgr.Send(new ActivityRewarded(Activity.ID, Data.ID, Activity.Type));
}

/// <summary>One that comes again each game day.</summary>
public sealed class ActivityDailyTaskInfo : ActivityTaskInfo
{
    public ActivityDailyTaskInfo(ActivityInfo activity, TaskData data) : base(activity, data) => State = StateOfToday;

    public bool IsRewarded
    {
        get => Claims[Data.ID].OptBool(false);
        private set => Claims[Data.ID] = value;
    }

    public override void SetState(TaskState state)
    {
        IsRewarded = state == TaskState.Rewarded;
        base.SetState(state);
    }

    public void BeginDay()
    {
        Disable();
        State = StateOfToday;
    }

    protected override ITaskStat Stat => Activity.DailyCounters;

    JObject Claims => ActivityDailyTaskStat.TodayOf(Activity).OpenObject("Reward");
    TaskState StateOfToday => IsRewarded ? TaskState.Rewarded : TaskState.Locked;
}

/// <summary>The counters of an activity, which stand still from the moment of its end.</summary>
public sealed class ActivityTaskStat(ActivityInfo activity) : ReportedTaskStat
{
    public override JObject Root => activity.StatValue;

    public override void SetStat(string key, object value)
    {
        if (activity.IsBegin) base.SetStat(key, value);
    }

    protected override PackItem Report(string key, JToken value) =>
        new() { M = activity.Module, A = "SetTaskStat", P = [activity.ID, key, value] };
}

/// <summary>Its counters of the day.</summary>
public sealed class ActivityDailyTaskStat(ActivityInfo activity) : ReportedTaskStat
{
    public override JObject Root => TodayOf(activity).OpenObject("Stat");

    public override void SetStat(string key, object value)
    {
        if (activity.IsBegin) base.SetStat(key, value);
    }

    public static JObject TodayOf(ActivityInfo activity) => Client.System.DailyValue.OpenObject("Activity").OpenObject(activity.ID);

    protected override PackItem Report(string key, JToken value) =>
        new() { M = "Activity", A = "SetDailyTaskStat", P = [activity.ID, key, value] };
}

/// <summary>Rewards claimed in activities of one kind, by the kind's name; without one, in the carnival.</summary>
public sealed class FinishTaskChecker : CountingChecker
{
    ActivityType typeActivity;

    public override string StatKey => KeyOf(typeActivity);
    public override EventEnum[] EventEnums => [EventEnum.Activity_GetTaskReward];

    public static string KeyOf(ActivityType type) => $"Finish{type}Task";

    public override void SetTaskParam(string paramStr) =>
        typeActivity = paramStr == "" ? ActivityType.OpenServer : Enum.Parse<ActivityType>(paramStr);

    protected override int Next(Happening? happening) =>
        Plus(happening is ActivityRewarded { Type: { } type } && type == typeActivity ? 1 : 0);
}
