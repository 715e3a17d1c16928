using OrvPlugin.Pack;

namespace GameClient;

/// <summary>A task on either ladder of the guild's activity.</summary>
public abstract class GuildLadderTask : TaskInfo
{
    protected GuildLadderTask(TaskData data) : base(data) => CreateChecker();

    /// <summary>A box stands on the bar instead of in the list, and its goal is a number of points.</summary>
    public bool IsBox => Data.TaskParam != "" && int.Parse(Data.TaskParam) == 0;

    /// <summary>Whether there is nothing to claim.</summary>
    public bool AutoReward => Data is { TaskMode: TaskMode.WeeklyTask, TaskParam: "" };

    protected override TaskInfo? FindInFamily(int id) => Client.GuildActivity.Find(id);
}

public sealed class GuildActivityTaskInfo(TaskData data) : GuildLadderTask(data)
{
    /// <summary>The more active the guild is, the more its boxes hold.</summary>
    public override List<ItemAmount> RewardList =>
        IsBox && Client.Me.Guild is { } guild ? Data.RewardList.ConvertAll(reward => Enlarge(reward, guild)) : Data.RewardList;

    public override void Enable()
    {
        if (IsBox && Data.TaskMode == TaskMode.WeeklyTask) NotifyMark.SetParentNotify(Client.GuildActivity.GuildNotifyMark);
        base.Enable();
    }

    protected override ITaskStat Stat => GuildActivityStat.Create();

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("GuildActivity", "GetGuildReward", [Data.ID], onDone, onReply);

    // The guild may have become more active since the game last heard of it.
    protected override List<RewardItemInfo> TakeRewards(JArray reply) => Client.Bag.Receive(reply[0].AsArray(), reply[1]);

    ItemAmount Enlarge(ItemAmount reward, GuildInfo guild)
    {
        int place = Client.GuildActivity.GetGuildActivityTask_Box().IndexOf(this) + 1;
        return new(reward.Data, GuildActivityLevelData.Enlarge(reward.Amount, guild.ActivityLevelData.GetMulti(place)));
    }
}

public sealed class GuildPersonalActivityTaskInfo(TaskData data) : GuildLadderTask(data)
{
    public override void Enable()
    {
        NotifyMark.SetParentNotify(Client.GuildActivity.PersonalNotityMark);
        base.Enable();
    }

    protected override ITaskStat Stat => GuildPersonalActivityStat.Create();

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("GuildActivity", "GetPersonalReward", [Data.ID], onDone, onReply);

    protected override void OnRewarded(JArray reply) =>
        Client.EventMgr.Send(new GuildPointsEarned(Client.GuildActivity.personalProgress = reply[1].AsInt()));
}

/// <summary>The guild's counters, which only the realm writes.</summary>
public sealed class GuildActivityStat : ITaskStat
{
    static readonly GuildActivityStat ins = new();

    public JObject Root => Client.GuildActivity.guildStat;

    public static GuildActivityStat Create() => ins;

    public void SetStat(string key, object value) { }
    public object? GetStat(string key) => Root[key].GetInt();
}

public sealed class GuildPersonalActivityStat : ReportedTaskStat
{
    static readonly GuildPersonalActivityStat ins = new();

    public override JObject Root => Client.GuildActivity.personalStat;

    public static GuildPersonalActivityStat Create() => ins;

    protected override PackItem Report(string key, JToken value) => new() { M = "GuildActivity", A = "SetStat", P = [key, value] };
}
