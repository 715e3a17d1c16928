using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModGuildTask GuildTask => Find<ModGuildTask>();
}

/// <summary>Errands for the guild on which heroes are sent: some the same every day, and some drawn.</summary>
public sealed class ModGuildTask : GuildModule
{
    const float LookSeconds = 2;

    readonly Dictionary<int, GuildTaskData> taskDataList = [];
    readonly Dictionary<int, GuildHeroType> guildHeroTypeList = [];
    readonly List<GuildTaskInfo> fixedTaskInfoList = [], randomTaskInfoList = [];

    public ModGuildTask()
    {
        FixedNotifyMark = MarkBelow();
        RandomNotifyMark = MarkBelow();
        ReadNotifyMark = MarkBelow();
    }

    /// <summary>Lit while a reward of that kind waits; and until the player has looked at today's tasks.</summary>
    public NotifyMark FixedNotifyMark { get; }
    public NotifyMark RandomNotifyMark { get; }
    public NotifyMark ReadNotifyMark { get; }

    public DispatchRules Rules { get; } = new("GuildTask", static key => Client.System.GetMiscValue(key));

    /// <summary>How often the random tasks have been drawn anew today, and what that costs.</summary>
    [NotASetting] public int RefreshCount { get; private set; }

    public ItemAmount RefreshCost =>
        new(Client.System.GetMiscValue<int>("GuildTask.ItemID"), Client.System.GetMiscValue<int>("GuildTask.ItemAmount"));

    public SystemFunc GetFunc() => Client.Guild.GetFunc();
    public GuildTaskData GetData(int id) => taskDataList[id];
    public GuildHeroType GetHeroType(int id) => guildHeroTypeList[id];
    public GuildTaskInfo? GetTaskInfo(int taskID) => All.FirstOrDefault(task => task.Data.ID == taskID);
    public bool IsWorkingHero(int heroId) => All.Any(task => task.IsWorkingHero(heroId));

    /// <summary>The completed ones, those under way and those that wait; not the rewarded.</summary>
    public List<GuildTaskInfo> GetFixedTaskList() => Listed(fixedTaskInfoList);
    public List<GuildTaskInfo> GetRandomTaskList() => Listed(randomTaskInfoList);

    /// <summary>Draws other random tasks for those that wait.</summary>
    public void UpdateInfo(Action<bool>? onDone) => Client.DataPack.Ask(Word, "RefreshTask", null, onDone, (GuildTasksReply reply) =>
    {
        Refill(randomTaskInfoList, reply.Tasks ?? [], RandomNotifyMark);
        RefreshCount = reply.Refreshes;
        Client.Bag.ApplyItemAmount(reply.Rows, null);
        CheckNotify();
    });

    public void Read()
    {
        if (!ReadNotifyMark) return;
        ReadNotifyMark.ChangeNotify(false);
        Client.DataPack.AddPack(new() { M = Word, A = "Read", NotShowWating = true });
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GuildTask", "ID", taskDataList, static row => new(row));
        db.ReadTable("GuildTaskHeroType", "ID", guildHeroTypeList, static row =>
            new(row.GetValue<int>("ID"), row.GetValue<string>("Description")));
    }

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Client.Timer.AddUpdateTimer(LookSeconds, CheckNotify);
    }

    public override void ResetData()
    {
        taskDataList.Clear();
        guildHeroTypeList.Clear();
    }

    /// <summary>Takes all errands over from what the realm has told.</summary>
    internal void Take(JObject state)
    {
        RefreshCount = state["RefreshCount"].OptInt(0);
        Refill(fixedTaskInfoList, state["FixedTask"].OptObject(), FixedNotifyMark);
        Refill(randomTaskInfoList, state["RandomTask"].OptObject(), RandomNotifyMark);
        foreach (var id in state["Reward"].OptArray()) GetTaskInfo(id.AsInt())?.IsRewarded = true;
        ReadNotifyMark.ChangeNotify(!state["IsRead"].OptBool(false));
        CheckNotify();
    }

    protected override string Word => "GuildTask";
    protected override EventEnum Renewed => EventEnum.GuildTask_Refresh;

    protected override void TakeState(JArray reply) => Take(reply[0].AsObject());
    protected override void Forget() => Take(new() { ["IsRead"] = true });

    IEnumerable<GuildTaskInfo> All => fixedTaskInfoList.Concat(randomTaskInfoList);

    NotifyMark MarkBelow() => NotifyMark.Below(NotifyMark);

    static List<GuildTaskInfo> Listed(List<GuildTaskInfo> tasks) =>
        [.. tasks.Where(static task => !task.IsRewarded).OrderByDescending(static task => (task.CanGetReward, task.IsUnderWay))];

    // A task that is still offered stays the same object: the player may be choosing its heroes.
    void Refill(List<GuildTaskInfo> tasks, JObject json, NotifyMark above)
    {
        var before = tasks.ToDictionary(static task => task.Data.ID);
        foreach (var task in tasks) task.NotifyMark.SetParentNotify(null);
        tasks.Clear();
        foreach (var row in json.Select(static task => task.AsObject()))
        {
            int id = row["ID"].AsInt();
            if (!KnownData.Has(taskDataList.GetValueOrDefault(id), "GuildTask", id)) continue;
            var task = before.GetValueOrDefault(id) ?? new(GetData(id));
            task.Update(row);
            task.NotifyMark.SetParentNotify(above);
            tasks.Add(task);
        }
    }

    void CheckNotify()
    {
        foreach (var task in All) task.CheckNotify();
    }
}
