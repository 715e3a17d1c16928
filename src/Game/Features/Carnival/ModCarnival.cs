/*
 * Holds the one carnival, keeps it in step with the server and caches it on disk. InitInfo puts up
 * the cached carnival, and Sync or GetCarnival then asks the server, telling it what is held.
 * TakeCarnival takes the answer: first the carnival, if it changed, then the player's progress,
 * and at last an event for the screens. Whatever replaces the carnival goes through Hold, which
 * also clears counters and Inited, so progress must be taken after it.
 */
using OrvPlugin.Cache;

namespace GameClient;

public sealed partial class Client
{
    public static ModCarnival Carnival => Find<ModCarnival>();
}

/// <summary>The carnival, of which there is at most one.</summary>
public sealed class ModCarnival : ClientModule
{
    const string TargetFile = "Carnival/CarnivalActivity";

    [NotASetting] public CarnivalActivity? Activity { get; private set; }

    /// <summary>Whether the player's progress in it has come.</summary>
    [NotASetting] public bool Inited { get; private set; }

    /// <summary>The counters, by the days' numbers.</summary>
    [NotASetting] public JObject StatValue { get; private set; } = new();

    /// <summary>The red dot of whichever carnival is on.</summary>
    public NotifyMark NotifyMark { get; } = new();

    public bool CanShow => Activity is { IsShow: true } && GetFunc() is { Unlocked: true };

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Carnival");

    public void GetCarnival(Action<bool>? onDone) => Client.DataPack.Ask("Carnival", "GetCarnival", [Held], onDone, TakeCarnival);

    /// <param name="values">A <see cref="CarnivalReply"/>.</param>
    public void TakeCarnival(JArray values)
    {
        var reply = ServerReply.Read<CarnivalReply>(values);
        if (reply.IsOn)
        {
            // The carnival comes before the progress, since holding a new one clears the counters
            // and its tasks start unclaimed. Without a change the empty object leaves the held one
            // in place.
            UpdateActivityList(reply.Changed ?? []);
            UpdateActivityTask(reply.Progress ?? []);
        }
        else
        {
            Hold(null);
            CacheFile.DeleteFile(TargetFile);
        }
        Client.EventMgr.SendEvent(EventEnum.System_CarnivalInited, []);
    }

    public ActivityTaskInfo? GetTaskInfo(int day, int index, int taskindex)
    {
        var task = Activity?.DayActivites.Where(some => some.Day == day).SelectMany(static some => some.ActivityInfos)
            .FirstOrDefault(entry => entry.ID == index)?.GetTaskInfo(taskindex);
        if (task is null) Log.Error($"No such task that  day={day}index = {index}taskindex ={taskindex}");
        return task;
    }

    public override void InitInfo(JObject json)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        if (CacheFile.IsFileExist(TargetFile)) TryHold(JObject.OptParse(CacheFile.ReadSealed(TargetFile)));
        Hear(CheckTasks, EventEnum.Player_LevelUp);
        Client.Timer.AddUpdateTimer(1, FollowClock);
    }

    public override void Sync() => Client.DataPack.AskQuietly("Carnival", "GetCarnival", [Held], null, TakeCarnival);

    public override void ResetInfo() => Hold(null);

    IEnumerable<ActivityInfo> Entries => Activity?.Entries ?? [];

    /// <summary>
    /// What the server is told of the state here. With carnival 7 in version 3 it is [7, 3] once
    /// the progress has come, [7, 3, 1] before that, and [] when none is held.
    /// </summary>
    JArray Held => Activity is not { } held ? [] : Inited ? [held.ID, held.Version] : [held.ID, held.Version, 1];

    void UpdateActivityList(JObject json)
    {
        // Written out before the carnival is built, so the cache gets the JSON as it came. It is
        // saved only if a carnival could be built from it.
        string text = json.ToString();
        if (json.Count > 0 && TryHold(json)) CacheFile.SaveSealed(TargetFile, text);
    }

    // What was claimed stands under "day|entry|task".
    void UpdateActivityTask(JObject json)
    {
        if (Activity is null) return;
        // Empty or missing counters leave the present ones as they are.
        if (json["Stat"] is JObject { Count: > 0 } counters) StatValue = counters;
        foreach (var claim in json["Reward"].OptObject().Where(static claim => claim.OptBool(false)))
        {
            // "Main" is the main reward; "2|5|1" marks task 1 of entry 5 on day 2 as rewarded. An
            // unknown task is logged and skipped.
            if (claim.Name == "Main") Activity.HasGetReward = true;
            else if (claim.Name!.Split('|') is [var day, var entry, var task])
                GetTaskInfo(int.Parse(day), int.Parse(entry), int.Parse(task))?.SetState(TaskState.Rewarded);
        }
        // Set before the entries update their states, which come after the claims so that they
        // find them in place.
        Inited = true;
        foreach (var entry in Entries) entry.UpdateState(null);
        FollowClock();
    }

    bool TryHold(JObject json)
    {
        try
        {
            // The constructor runs before Hold does, so JSON that can't be read leaves the former
            // carnival held. The cache is deleted in that case.
            Hold(new(json));
            return true;
        }
        catch (Exception fault)
        {
            Log.Exception("活动数据解析错误", fault);
            CacheFile.DeleteFile(TargetFile);
            return false;
        }
    }

    void Hold(CarnivalActivity? carnival)
    {
        // The old carnival is dropped while it is still held, then all that belonged to it is
        // cleared. Null leaves none.
        Activity?.Drop();
        Activity = carnival;
        StatValue = new();
        Inited = false;
        carnival?.NotifyMark.SetParentNotify(NotifyMark);
    }

    void FollowClock()
    {
        foreach (var entry in Entries) entry.Update();
        Activity?.CheckNotify();
    }

    void CheckTasks()
    {
        foreach (var entry in Entries) entry.CheckAllTask();
    }
}
