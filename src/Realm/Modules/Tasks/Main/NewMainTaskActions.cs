namespace Realm.Modules;

/// <summary>The chain of main tasks: each is left for the next once its condition is met, and pays once.</summary>
sealed partial class NewMainTaskActions : ModuleActions
{
    /// <summary>The one number in "TaskOperate" of which the realm keeps a count; the other operations are believed.</summary>
    const string AltarCall = "2";

    public void SetTaskStat(string key, JToken value) => Stat.Keep(key, value);

    /// <summary>Gives the next task.</summary>
    public JArray UploadTaskProcess(string id)
    {
        Finish(id);
        return [CurrentID];
    }

    public MainTaskReply GetTaskReward(string id)
    {
        Finish(id);
        return new(Bag.Rows, CurrentID, Me.Profile.AdvancedLevel, Me.Profile.AdvancedExp);
    }

    JObject Stat => Me["MainTask"].OpenObject("Stat");

    string CurrentID =>
        MainTaskRules.Resume(Me["MainTask"]["TaskId"].GetString(), Me.Profile.Level, id => Tables.Find<NewMainTask>(id) is not null);

    void Finish(string id)
    {
        var tasks = Tables.All<NewMainTask>();
        string current = CurrentID;
        int now = Array.FindIndex(tasks, task => task.ID == current);
        if (now > 0 && tasks[now - 1].ID == id) return; // the game has missed the reply, and only has to hear where it stands
        Check(now >= 0 && now < tasks.Length - 1 && tasks[now].ID == id, "这不是当前的任务");
        Check(IsMet(tasks[now]), "任务尚未完成");
        Me["MainTask"]["TaskId"] = tasks[now + 1].ID;
        Me["MainTask"]["Stat"] = new JObject();
        if (tasks[now].IsFinal) Bag.Give(tasks[now].Reward);
        if (now == tasks.Length - 2) SayFarewell();
    }

    /// <summary>The story has ended: everybody hears of it, and a letter says what else there is to do.</summary>
    void SayFarewell()
    {
        My<BroadcastActions>().Praise(Tables.Text("Story.EndNews"));
        My<MailActions>().Send(Tables.Text("Story.EndTitle"), Tables.Text("Story.EndText"), sender: Tables.Text("Story.EndSender"));
    }

    bool IsMet(NewMainTask task)
    {
        var conditions = new Condition(Me, Tables, Now);
        var seen = Me.Deeds.Of(Period.Ever);
        return task.TaskType switch
        {
            "TaskCampaign" => conditions.Progress("WinCampaign", task.TaskParam, task.TaskGoal) >= task.TaskGoal,
            "TaskCampaignTalk" => HasWonBattleOf(task.ID),
            "TravelDay" when LevelBehind(task) is { } level && conditions.Progress("WinCampaign", level.TaskParam, 1) > 0 => true,
            "TaskOperate" when task.TaskParam == AltarCall && seen["AltarCall"].OptInt(0) == 0 => false,
            _ => conditions.Progress(task.TaskType, task.TaskParam, task.TaskGoal, new(Stat, seen)) >= task.TaskGoal,
        };
    }

    /// <summary>The next level that waits for the story.</summary>
    NewMainTask? LevelBehind(NewMainTask task) => Tables.All<NewMainTask>().SkipWhile(other => other != task)
        .FirstOrDefault(static other => other is { TaskType: "TaskCampaign", DoTaskType: "1" });

    sealed record NewMainTask(string ID, string TaskType, string TaskParam, int TaskGoal, string DoTaskType, bool IsFinal, Goods[] Reward);
}
