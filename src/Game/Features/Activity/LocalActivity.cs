using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of the table "LocalActivity": an activity for newcomers, whose times count from the day on which they came.</summary>
public sealed class LocalActivityData(SqlReader row)
{
    readonly long showTimeBegin = row.GetValue<long>("ShowTimeBegin"), showTimeEnd = row.GetValue<long>("ShowTimeEnd"),
        startTime = row.GetValue<long>("StartTime"), endTime = row.GetValue<long>("EndTime");

    readonly JObject description = new()
    {
        ["ID"] = row.GetValue<int>("ID"), ["Version"] = 0, ["Tab"] = (int)ActivityShowTab.Newbie,
        ["Index"] = row.GetValue<int>("SortIndex"),
        ["Title"] = row.GetValue<string>("Title"), ["Detail"] = row.GetValue<string>("Detail"), ["IconID"] = row.GetValue<int>("Icon"),
        ["GotoBtnText"] = row.GetValue<string>("GotoBtnText"), ["GotoViewName"] = row.GetValue<string>("GotoViewName"),
        ["GotoViewArgs"] = row.GetValue<string>("GotoViewArgs"), ["DetailPicURL"] = row.GetValue<string>("Banner"),
    };

    public int ID { get; } = row.GetValue<int>("ID");
    public string Prefab { get; } = row.GetValue<string>("Prefab");
    public bool ShowInReview { get; } = row.GetValue<bool>("ShowInReview");
    public List<TaskData> TaskList { get; } = [];

    /// <summary>Both lie at a midnight, for the realm as well; an end of 0 stays none.</summary>
    public static long BeginOf(long createAt, long offset) => (createAt + offset).GetDayStart();
    public static long EndOf(long createAt, long offset) => offset == 0 ? 0 : BeginOf(createAt, offset);

    /// <summary>The activity of somebody who came at this time, in the form in which the server describes its own.</summary>
    public JObject Describe(long createAt) => description.Copy().AsObject().Merge(new()
    {
        ["ShowTimeBegin"] = BeginOf(createAt, showTimeBegin), ["ShowTimeEnd"] = EndOf(createAt, showTimeEnd),
        ["StartTime"] = BeginOf(createAt, startTime), ["EndTime"] = EndOf(createAt, endTime),
    });
}

public sealed class LocalActivityInfo : ActivityInfo
{
    readonly LocalActivityData data;

    public LocalActivityInfo(LocalActivityData data, bool isRead) : base(data.Describe(Client.Me.CreateAt))
    {
        this.data = data;
        IsRead = isRead;
        foreach (var task in data.TaskList) AddTask(new LocalActivityTaskInfo(this, task), new());
    }

    /// <summary>A store's reviewers aren't shown all of them.</summary>
    public bool IsAllowed => data.ShowInReview || !Client.Config.IsInReview;

    public override bool IsShow => IsAllowed && base.IsShow;
    public override string Prefab => data.Prefab;
    public override string Module => "LocalActivity";

    protected override void KeepAsRead() => Client.Activity.AddIsReadLocalActivity(ID);
}

/// <summary>Its claim names no kind of activity, so no <see cref="FinishTaskChecker"/> counts it.</summary>
public sealed class LocalActivityTaskInfo(ActivityInfo activity, TaskData data) : ActivityTaskInfo(activity, data)
{
    protected override void OnRewarded(JArray reply) => Client.EventMgr.Send(new ActivityRewarded(Activity.ID, Data.ID));
}
