using System.Text;
using OrvPlugin.Cache;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>Where an activity is shown. Notices and loading pictures are found by their pictures, whatever their kind.</summary>
public enum ActivityType { OpenServer = -1, Normal, FirstPay, LuckyCat, Festival, Notice, Loading }

public enum ActivityShowTab { Newbie, TimeLimit, Daily }

/// <summary>An activity with its tasks. They stay locked until the player's progress has come.</summary>
public class ActivityInfo : ActivityInfoBase
{
    /// <summary>A poster is an activity of its own, so far behind the one that it tells of.</summary>
    public const int PosterOffset = 10000;

    bool wasRunning;

    /// <param name="carnivalDay">The counters of the day, when it is an entry of a carnival.</param>
    public ActivityInfo(JObject json, CarnivalTaskInfoStat? carnivalDay = null) : base(json)
    {
        Index = json["Index"].OptInt(0);
        Type = (ActivityType)json["Type"].OptInt((int)ActivityType.Normal);
        Tab = (ActivityShowTab)json["Tab"].OptInt((int)ActivityShowTab.Daily);
        Icon = Client.Icon[json["IconID"].OptInt(0)];
        GotoBtnText = json["GotoBtnText"].OptString();
        GotoViewName = json["GotoViewName"].OptString();
        GotoViewArgs = FillInLink(json["GotoViewArgs"].OptString());
        NoticePic = PictureAt("PicURL");
        DetailPic = PictureAt("DetailPicURL");
        LoadingPic = PictureAt("LoadingPicURL");
        Counters = carnivalDay ?? (ITaskStat)new ActivityTaskStat(this);
        DailyCounters = new ActivityDailyTaskStat(this);
        ExecLua();
        try { foreach (var task in json["Task"].OptObject()) ReadTask(task.AsObject(), carnivalDay); }
        catch
        {
            base.Drop(); // its script has run
            throw;
        }
        ReadNotifyMark = NotifyMark.Below(NotifyMark);

        DownloadTexture PictureAt(string key) => new($"{CacheFile.RootDir}{ModActivity.Folder}/", json[key].OptString());
    }

    /// <summary>The smaller, the further up it is listed.</summary>
    public int Index { get; }
    public ActivityType Type { get; }
    public ActivityShowTab Tab { get; }
    public SpriteData Icon { get; }

    public ActivityInfo? Poster => Client.Activity[ID + PosterOffset];

    /// <summary>A script takes down the poster of what has nothing more to offer.</summary>
    public bool IsTakenDown { get; set; }

    /// <summary>The button that leads to where it takes place. Its script may take the words away, and so the button.</summary>
    public string GotoBtnText { get; set; }
    public string GotoViewName { get; }
    public string GotoViewArgs { get; }

    public DownloadTexture NoticePic { get; }
    public DownloadTexture DetailPic { get; }
    public DownloadTexture LoadingPic { get; }

    /// <summary>The layout of its page; empty for the usual one.</summary>
    public virtual string Prefab => "";

    /// <summary>The module word of its requests.</summary>
    public virtual string Module => "Activity";

    public OrderedDictionary<int, ActivityTaskInfo> TaskList { get; } = [];

    /// <summary>Its counters, and the stores through which its lasting and its daily tasks keep theirs.</summary>
    public JObject StatValue { get; private set; } = new();
    public ITaskStat Counters { get; }
    public ITaskStat DailyCounters { get; }

    /// <summary>Lit until the player has looked at it.</summary>
    public NotifyMark ReadNotifyMark { get; }

    /// <summary>Whether the player's progress has come.</summary>
    public bool InfoInited { get; private set; }

    /// <summary>Whether its tasks follow the game.</summary>
    public bool IsRunning => InfoInited && IsBegin;

    public override bool IsShow => base.IsShow && !IsGetAllRewards && !IsTakenDown;

    /// <summary>One without an end is over when all its tasks are.</summary>
    public bool IsGetAllRewards =>
        IsForever && TaskList.Count > 0 && TaskList.Values.All(static task => task.State is TaskState.Rewarded or TaskState.Fail);

    public ActivityTaskInfo? GetTaskInfo(int taskID) => TaskList.GetValueOrDefault(taskID);

    /// <summary>Its tasks by their numbers, as they stand now.</summary>
    public List<ActivityTaskInfo> GetTaskList()
    {
        CheckAllTask();
        return [.. TaskList.Values.OrderBy(static task => task.Data.ID)];
    }

    public void CheckAllTask()
    {
        foreach (var task in TaskList.Values) task.CheckState();
    }

    /// <summary>Follows the clock.</summary>
    public void Update()
    {
        if (wasRunning == IsRunning) return;
        wasRunning = IsRunning;
        CheckAllTask();
    }

    public void BeginDay()
    {
        foreach (var task in TaskList.Values.OfType<ActivityDailyTaskInfo>()) task.BeginDay();
        CheckAllTask();
    }

    /// <summary>Takes the player's progress, once: {"Stat": counters, "Reward": true by the numbers of the tasks claimed}.</summary>
    public void UpdateState(JObject? json)
    {
        if (InfoInited) return;
        json ??= new();
        StatValue = json["Stat"].OptObject();
        foreach (var claim in json["Reward"].OptObject())
        {
            if (int.TryParse(claim.Name, out int id) && GetTaskInfo(id) is { } task)
                task.SetState(claim.OptBool(false) ? TaskState.Rewarded : TaskState.Locked);
            else Log.Error($"UpdateActivityTask task id={claim.Name} not exists!");
        }
        InfoInited = true;
        CheckAllTask(); // twice, as a task may wait for one further down
        Update();
    }

    /// <summary>The progress as <see cref="UpdateState"/> takes it.</summary>
    public JObject DumpState()
    {
        var claimed = new JObject();
        foreach (var (id, task) in TaskList) if (task is { State: TaskState.Rewarded } and not ActivityDailyTaskInfo) claimed[id] = true;
        return new() { ["Stat"] = StatValue.Copy(), ["Reward"] = claimed };
    }

    /// <summary>The player has looked at it.</summary>
    public void Read()
    {
        if (IsRead) return;
        IsRead = true;
        ReadNotifyMark.ChangeNotify(false);
        KeepAsRead();
    }

    public void CheckNotify() => ReadNotifyMark.ChangeNotify(!IsRead && IsShow);

    public override void Drop()
    {
        InfoInited = false;
        foreach (var task in TaskList.Values) task.Disable();
        base.Drop();
    }

    protected virtual void KeepAsRead()
    {
        if (Client.Activity[ID] == this) Client.Activity.SaveIndex();
    }

    protected void AddTask(ActivityTaskInfo task, JObject json)
    {
        TaskList.Add(task.Data.ID, task);
        task.TaskChecker.OnInitTaskInfo(task, json);
    }

    void ReadTask(JObject json, CarnivalTaskInfoStat? carnivalDay)
    {
        if (!json["TaskMode"].IsNumber) json["TaskMode"] = (int)TaskMode.ActivityTask;
        var data = new TaskData(json);
        switch (data.TaskMode)
        {
            case TaskMode.ActivityTask: AddTask(new(this, data), json); break;
            case TaskMode.ActivityDailyTask: AddTask(new ActivityDailyTaskInfo(this, data), json); break;
            case TaskMode.CarnivalTask when carnivalDay is not null: AddTask(new CarnivalTaskInfo(this, data, carnivalDay), json); break;
            default: Log.Error($"Not Support TaskMode:{(int)data.TaskMode}"); break;
        }
    }

    // Some pages want to know who comes: "sc:|https://...?player={0}&server={1}&activity={2}".
    string FillInLink(string args) => GotoViewName == "url" && args.Split('|') is ["sc:" or "bd:", var format, ..]
        ? string.Format(format, Convert.ToBase64String(Encoding.UTF8.GetBytes(Client.Me.PlayerID)), Client.Network.NowServer?.UUID, ID)
        : args;
}
