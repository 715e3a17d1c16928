/*
 * Holds the task rows of both activity ladders, the tasks built from them, and the points and
 * counters that the tasks' checkers read. InitData loads the rows, InitInfo then builds the tasks,
 * and TakeState fills in a full server state and enables them. Between full states,
 * RefreshGuildActivity takes pushed changes to the guild's side and announces them by events.
 * ResetData empties both dictionaries and drops the push handler again.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModGuildActivity GuildActivity => Find<ModGuildActivity>();
}

/// <summary>Two ladders of tasks whose points open boxes: the whole guild's, which the realm counts, and the member's own.</summary>
public sealed class ModGuildActivity : GuildModule
{
    const string Push = "GuildActivity.RefreshGuildActivity";

    /// <summary>
    /// Rows of both tables land in this one dictionary, so an ID must not occur in both tables.
    /// </summary>
    readonly OrderedDictionary<int, TaskData> taskDatas = [];
    readonly OrderedDictionary<int, GuildLadderTask> tasks = [];

    public ModGuildActivity()
    {
        GuildNotifyMark = NotifyMark.Below(NotifyMark);
        PersonalNotityMark = NotifyMark.Below(NotifyMark);
    }

    public NotifyMark GuildNotifyMark { get; }
    public NotifyMark PersonalNotityMark { get; }

    /// <summary>The points and the counters of each ladder.</summary>
    [NotASetting] public int guildProgress { get; private set; }
    [NotASetting] public JObject guildStat { get; private set; } = new();
    /// <summary>
    /// Set from a full state, and also by GuildPersonalActivityTaskInfo when the reply to a claim
    /// brings the new total, hence the internal setter.
    /// </summary>
    [NotASetting] public int personalProgress { get; internal set; }
    [NotASetting] public JObject personalStat { get; private set; } = new();

    /// <summary>All activity that the guild has ever had.</summary>
    [NotASetting] public int totalActivity { get; private set; }

    public TaskData? GetData(int taskId) => taskDatas.GetValueOrDefault(taskId);
    /// <summary>
    /// Null for an unknown ID and also for an ID on the personal ladder.
    /// </summary>
    public GuildActivityTaskInfo? GetGuildInfo(int taskId) => tasks.GetValueOrDefault(taskId) as GuildActivityTaskInfo;
    public GuildPersonalActivityTaskInfo? GetPersonalInfo(int taskId) => tasks.GetValueOrDefault(taskId) as GuildPersonalActivityTaskInfo;

    public List<GuildLadderTask> GetGuildActivityTask() => Of<GuildActivityTaskInfo>(areBoxes: false);
    public List<GuildLadderTask> GetGuildActivityTask_Box() => Of<GuildActivityTaskInfo>(areBoxes: true);
    public List<GuildLadderTask> GetPersonalActivityTask() => Of<GuildPersonalActivityTaskInfo>(areBoxes: false);
    public List<GuildLadderTask> GetPersonalActivityTask_Box() => Of<GuildPersonalActivityTaskInfo>(areBoxes: true);

    /// <summary>A task's rewards with a tenth more, rounded up.</summary>
    public static List<ItemAmount> GetGuildReward(TaskData data) =>
        data.RewardList.ConvertAll(static reward => new ItemAmount(reward.Data, (int)((11L * reward.Amount + 9) / 10)));

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GuildActivityTask", "ID", taskDatas, static row => new(row));
        db.ReadTable("GuildPersonalActivityTask", "ID", taskDatas, static row => new(row));
        Client.DataPack.RegisterRPC(Push, RefreshGuildActivity);
    }

    public override void InitInfo(JObject json)
    {
        // The mode alone picks the ladder: a daily task becomes a personal one, any other a guild
        // one.
        foreach (var (id, data) in taskDatas)
            tasks[id] = data.TaskMode == TaskMode.DailyTask ? new GuildPersonalActivityTaskInfo(data) : new GuildActivityTaskInfo(data);
        base.InitInfo(json);
    }

    public override void ResetData()
    {
        taskDatas.Clear();
        tasks.Clear();
        Client.DataPack.RemoveRPC(Push);
    }

    protected override string Word => "GuildActivity";
    protected override EventEnum Renewed => EventEnum.GuildActivity_Guild;

    // Every state is taken anew, so that a new week opens the boxes of the last one again.
    protected override void TakeState(JArray values)
    {
        // The tasks are disabled first, so that none is live while the counters beneath it are
        // replaced.
        Forget();
        var reply = ServerReply.Read<GuildActivityReply>(values);
        JObject guild = reply.Guild ?? [], personal = reply.Personal ?? [];
        guildProgress = guild["Progress"].OptInt(0);
        guildStat = guild["TaskProgress"].OptObject();
        personalProgress = personal["Progress"].OptInt(0);
        personalStat = personal["TaskProgress"].OptObject();
        totalActivity = reply.Activity;
        // Each ladder's reply carries its own claims: for task 12 the flag is "Reward.12", and a
        // missing flag counts as unclaimed.
        foreach (var (id, task) in tasks)
            if ((task is GuildActivityTaskInfo ? guild : personal).Get($"Reward.{id}").OptBool(false)) task.SetState(TaskState.Rewarded);
        // Enabling comes last, when points, counters and claimed states are all in place.
        foreach (var task in tasks.Values) task.Enable();
    }

    protected override void Forget()
    {
        foreach (var task in tasks.Values) task.Disable();
        guildProgress = 0;
        guildStat = new();
        personalProgress = 0;
        personalStat = new();
        totalActivity = 0;
    }

    internal TaskInfo? Find(int taskId) => tasks.GetValueOrDefault(taskId);

    /// <summary>
    /// Keeps the order in which the tasks were added. GuildActivityTaskInfo relies on it: a box's
    /// place in its list, counted from 1, picks the multiplier for its rewards.
    /// </summary>
    List<GuildLadderTask> Of<T>(bool areBoxes) => [.. tasks.Values.Where(task => task is T && task.IsBox == areBoxes)];

    void RefreshGuildActivity(JArray args)
    {
        if (Client.Me.Guild is not { } guild) return;
        var news = ServerReply.Read<GuildActivityNews>(args);
        // Level, points and counters are all stored before the events go out, since listeners such
        // as the dialog read them from here.
        guild.InitActivity(news.Level);
        guildProgress = news.Points;
        guildStat = news.Counters;
        Client.EventMgr.Send(new GuildActivityChanged(guildProgress, guildStat));
        Client.EventMgr.SendEvent(EventEnum.GuildActivity_Guild, []);
        // Boxes are left out of this check, because a completed box waits for the player to claim
        // it.
        if (GetGuildActivityTask().Exists(static task => task.State == TaskState.Completed)) RenewState(); // the realm has paid it
    }
}
