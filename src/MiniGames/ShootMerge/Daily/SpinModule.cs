using OrvPlugin.Data.SQLite;

namespace ShootMerge;

/// <summary>A row of ShootMergeSpin; the grid is its sector, from 1.</summary>
public sealed record SpinData(int Grid, int Weight, int RewardId);

/// <summary>The lucky wheel, and how often it was stopped today.</summary>
public sealed class SpinModule() : SavedModule("Spin")
{
    public List<SpinData> SpinDatas { get; } = [];

    public int StopNum
    {
        get => TimeUtil.IsOver(this["Stamp"].OptLong(0)) ? 0 : this["Stop"].OptInt(0);
        private set
        {
            this["Stamp"] = TimeUtil.TodayStamp;
            this["Stop"] = value;
        }
    }

    /// <summary>Null when there is no limit.</summary>
    public static int? Limit => ModMenu.Config.SpinWatchAdTimes >= 0 ? ModMenu.Config.SpinWatchAdTimes : null;

    public bool CheckUseSpin() => Limit is not { } limit || StopNum < limit;

    /// <summary>Draws a sector and gives its reward at once, so that nothing is lost while the wheel runs out.</summary>
    public (SpinData Won, Dictionary<ItemType, int> Rewards) StopSpin()
    {
        var won = Random.Shared.Draw(SpinDatas, static row => row.Weight);
        StopNum++;
        EventManager.TaskTrigger(TaskType.StopSpin);
        return (won, ModMenu.Bag.GetRewards([won.RewardId]));
    }

    public override void Init(Action cb)
    {
        for (var row = Client.Tables.ReadFullTable("ShootMergeSpin"); row.Read();)
            SpinDatas.Add(new(row.GetValue<int>("Grid"), row.GetValue<int>("Weight"), row.GetValue<int>("RewardId")));
        cb();
    }
}
