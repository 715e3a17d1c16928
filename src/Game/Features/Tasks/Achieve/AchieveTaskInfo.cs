/*
 * Ties achievements to the shared task machinery: a task's red dot hangs under its page's, its
 * completion is sent out as an event, and its reward sets the player's score. The counters live in
 * Client.Achieve.StatValue, and changes to them are packed for the server's "Achieve" module.
 */
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>An achievement: a task whose reward is a score.</summary>
public sealed class AchieveTaskInfo : TaskInfo
{
    public AchieveTaskInfo(TaskData data) : base(data) => CreateChecker();

    public override void Enable()
    {
        // MarkOf picks the page's mark by ChildMode; what is neither Adventure nor Culture lands
        // on the Activity mark.
        NotifyMark.SetParentNotify(Client.Achieve.MarkOf(Data.ChildMode));
        base.Enable();
    }

    public override void CheckState()
    {
        base.CheckState();
        // State is read after the base's check. A task that stays Completed is sent again at each
        // check, so listeners must bear repeats, as AchieveNews does with its saved mark.
        if (State == TaskState.Completed && Client.IsInited) Client.EventMgr.Send(new AchievementCompleted(this));
    }

    protected override ITaskStat Stat => AchieveTaskStat.Create();

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("Achieve", "GetAchieveReward", [Data.ID], onDone, onReply);

    /// <summary>
    /// The reply's second element replaces the score as a new total; it isn't added to the old one.
    /// </summary>
    protected override void OnRewarded(JArray reply) => Client.Achieve.AchieveInfo.CurrentScore = reply[1].OptInt(0);
}

/// <summary>The counters of achievements.</summary>
public sealed class AchieveTaskStat : ReportedTaskStat
{
    static readonly AchieveTaskStat ins = new();

    public override JObject Root => Client.Achieve.StatValue;

    public static AchieveTaskStat Create() => ins;

    protected override PackItem Report(string key, JToken value) => new() { M = "Achieve", A = "SetAchieveStat", P = [key, value] };
}

/// <summary>A player on the board of achievements.</summary>
public sealed class AchieveRankInfo : LeaderInfo
{
    public int Score { get; private set; }

    public override string RankingText => $"总声望：{Score:#,0}";

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Score = json["AchieveScore"].OptInt(0);
    }
}
