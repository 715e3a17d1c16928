using OrvPlugin.Pack;
using OrvPlugin.Security;

namespace GameClient;

/// <summary>Locked is a ring that waits to be taken, Fail one that was given up or has run out and can be taken again.</summary>
public enum RingTaskState { Locked, Doing, Pause, Completed, Fail }

/// <summary>The player's current ring: how it stands, and what it says of itself.</summary>
public sealed partial class RingTaskInfo
{
    readonly RingTaskStat stat;
    RingTaskState state;

    public RingTaskInfo(RingTaskData data, JObject json, JObject counters)
    {
        Data = data;
        stat = new(this, counters);
        state = json["State"].AsEnum<RingTaskState>();
        EndTime = json["EndTime"].OptLong(0);
        PauseTime = json["PauseTime"].OptLong(0);
        if (data.IsSpecificCampaignTask) CampaignTaskID = KeptOrDrawnLevel();
        TaskChecker = TaskChecker.CreateChecker(data.TaskType, data.IsSpecificCampaignTask ? $"{CampaignTaskID}" : data.TaskParam,
            data.TaskGoal, stat);
        TaskChecker.OnTaskComplete += OnMet;
    }

    public RingTaskData Data { get; }
    public TaskChecker TaskChecker { get; }

    /// <summary>By the server's clock: when it runs out, and when it was frozen.</summary>
    public long EndTime { get; private set; }
    public long PauseTime { get; private set; }

    /// <summary>The level that was drawn for it; 0 when it asks for none, or none could be drawn.</summary>
    public int CampaignTaskID { get; }

    /// <summary>
    /// Where it can be fought for: for a win anywhere the level that is best swept. Null if it asks for no fight, or the player has won
    /// none that can be fought again.
    /// </summary>
    public CampaignInfo? Level =>
        Data.IsSpecificCampaignTask ? Client.Campaign[CampaignTaskID] : Data.IsCampaignTask ? Client.Campaign.GetLevelToSweep() : null;

    public RingTaskState State => state == RingTaskState.Doing && Client.System.NowTimeStamp >= EndTime ? RingTaskState.Fail : state;
    public bool IsTaken => State is RingTaskState.Doing or RingTaskState.Pause;

    /// <summary>Its number in this week.</summary>
    public int Ring => Client.RingTask.RingCount + 1;

    public List<ItemAmount> NowTaskReward => Client.RingTask.CheckRingReward(Ring);

    public int RemainSecs => (int)(State switch
    {
        RingTaskState.Pause => EndTime - PauseTime,
        RingTaskState.Doing => EndTime - Client.System.NowTimeStamp,
        _ => Client.RingTask.TaskTime,
    });

    public string TaskDescription =>
        Data.IsSpecificCampaignTask ? $"{string.Format(Data.Description, LevelName)} ({TaskChecker.ProgressStr})"
        : Data.IsCampaignTask ? $"{Data.Description} ({TaskChecker.ProgressStr})" : Data.Description;

    /// <param name="color">A color's opening tag.</param>
    public string RemainTimeDesc(string color)
    {
        var (minutes, seconds) = Math.DivRem(RemainSecs, 60);
        string text = State switch
        {
            RingTaskState.Doing => $"{minutes}分{seconds}秒",
            RingTaskState.Pause => $"{minutes}分{seconds}秒 （冻结中）",
            RingTaskState.Completed => "已完成",
            RingTaskState.Fail => "任务失败",
            _ => Client.RingTask.IsDayUsedUp ? "达到今日上限" : Client.RingTask.IsWeekUsedUp ? "达到本周上限" : "未领取",
        };
        return $"{(State == RingTaskState.Doing ? "倒计时：" : "")}{color}{text}{UIData.StrColorEnd}";
    }

    public string RemainTimeDescShort() => State switch
    {
        RingTaskState.Doing => $"( {RemainSecs}秒 )",
        RingTaskState.Pause => "(冻结中)",
        RingTaskState.Completed => "(已完成)",
        RingTaskState.Fail => "(失败)",
        _ => Client.RingTask.IsUsedUp ? "" : "(未领取)",
    };

    /// <summary>Lets it follow the game if it runs; it may be done at once.</summary>
    internal void Begin() => TaskChecker.Enabled = State == RingTaskState.Doing;

    internal void End() => TaskChecker.Enabled = false;

    static string LevelSetting => $"RingTask.CampaignID_{Client.Me.PlayerID}";

    string LevelName => Client.Campaign[CampaignTaskID]?.Data is { } level ? $"{level.Chapter!.Name}-{level.MapName}" : "打过的头目关卡";

    // Kept on the device, so that signing in again draws no other.
    static int KeptOrDrawnLevel()
    {
        int level = SettingsAES.GetInt(LevelSetting, 0);
        if (Client.Campaign[level] is not { ClearRank: > 0 }) SettingsAES.SetInt(LevelSetting, level = Client.Campaign.GetRandomCampaign());
        return level;
    }

    void OnMet()
    {
        if (State != RingTaskState.Doing) return;
        ChangeTo(RingTaskState.Completed);
        GetReward(null);
    }

    void ChangeTo(RingTaskState next)
    {
        state = next;
        Client.EventMgr.Send(new RingTaskChanged(next));
        Begin();
    }
}

/// <summary>A ring's counters, which stand still while it doesn't run.</summary>
public sealed class RingTaskStat(RingTaskInfo ring, JObject counters) : ReportedTaskStat
{
    public override JObject Root => counters;

    public override void SetStat(string key, object value)
    {
        if (ring.State == RingTaskState.Doing) base.SetStat(key, value);
    }

    protected override PackItem Report(string key, JToken value) =>
        new() { M = "RingTask", A = "SetTaskStat", P = [ring.Data.ID, key, value] };
}
