using OrvPlugin.Pack;

namespace GameClient;

public enum GodOrderTaskMode { NONE, DAILY, WEEKLY }

/// <summary>A task of the god order; its first reward is the experience.</summary>
public sealed class GodOrderTaskInfo : TaskInfo
{
    readonly GodOrderTaskStat family;

    public GodOrderTaskInfo(GodOrderTaskStat family, TaskData data) : base(data)
    {
        this.family = family;
        CreateChecker();
        OnGetReward += NoteRewarded; // also when the state has come anew in between
    }

    public GodOrderTaskMode TaskMode => family.Mode;

    public override void Enable()
    {
        NotifyMark.SetParentNotify(family.NotifyMark);
        State = family.Rewarded[Data.ID].OptBool(false) ? TaskState.Rewarded : TaskState.Locked;
        base.Enable();
    }

    protected override ITaskStat Stat => family;
    protected override TaskInfo? FindInFamily(int id) => Client.GodOrder[id];

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("GodOrder", "GetTaskReward", [Data.ID], onDone, onReply);

    // A server may leave the experience out of its item rows; where they have it, they say how much there is in all.
    void NoteRewarded()
    {
        family.Rewarded[Data.ID] = true;
        SetState(TaskState.Rewarded);
        Client.GodOrder.SetExp(Client.GodOrder.Exp + Data.RewardList[0].Amount);
    }
}

/// <summary>What the daily or the weekly tasks share: their counters, what was claimed, and a red dot.</summary>
public sealed class GodOrderTaskStat(GodOrderTaskMode mode) : ReportedTaskStat
{
    public GodOrderTaskMode Mode => mode;
    public NotifyMark NotifyMark { get; } = new();

    /// <summary>As the server sent it.</summary>
    public JObject State { get; set; } = new();

    public override JObject Root => State.OpenObject("Stat");
    public JObject Rewarded => State.OpenObject("Reward");

    public void Reset()
    {
        State = new();
        NotifyMark.Reset();
    }

    protected override PackItem Report(string key, JToken value) =>
        new() { M = "GodOrder", A = mode == GodOrderTaskMode.DAILY ? "SetDailyTaskStat" : "SetWeeklyTaskStat", P = [key, value] };
}
