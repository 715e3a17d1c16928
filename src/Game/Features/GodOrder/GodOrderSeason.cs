namespace GameClient;

/// <summary>A season as the server defines it; without one, a season that never begins.</summary>
public sealed class GodOrderSeason
{
    public GodOrderSeason() { }

    public GodOrderSeason(JObject json)
    {
        ID = json["ID"].OptInt(0);
        Version = json["Version"].OptInt(0);
        Title = json["Title"].AsString();
        StartTime = json["StartTime"].AsLong();
        EndTime = json["EndTime"].AsLong();
        PayData = new(json);
        RewardData = new(json["Levels"].AsObject());
    }

    public int ID { get; }
    public int Version { get; }
    public string Title { get; } = "";

    /// <summary>An end of 0 is none.</summary>
    public long StartTime { get; }
    public long EndTime { get; }

    public GodOrderPayData PayData { get; } = new(0, 0, [], []);
    public GodOrderLevelRewardData RewardData { get; } = new(new());
}

/// <summary>The two packages: their prices in jade, what either gives, and what the advanced one adds.</summary>
public sealed record GodOrderPayData(
    int CommonPrice, int AdvancePrice, List<ItemAmount> AdvanceRewardList, List<ItemAmount> AdvanceTxtRewadList)
{
    public GodOrderPayData(JObject json) : this(json["CommonPrice"].AsInt(), json["AdvancePrice"].AsInt(),
        ItemAmount.ReadList(json["AdvanceReward"]), ItemAmount.ReadList(json["AdvanceExtReward"])) { }
}

/// <summary>The rewards of both tracks by level.</summary>
public sealed class GodOrderLevelRewardData
{
    public const int FreeTrack = 0, PaidTrack = 1;

    public GodOrderLevelRewardData(JObject levels)
    {
        foreach (string key in levels.Keys)
        {
            var (level, track) = ReadKey(key);
            (track == FreeTrack ? commonRewardDic : advanceRewardDic)[level] = ItemAmount.ReadList(levels[key]);
        }
    }

    public Dictionary<int, List<ItemAmount>> commonRewardDic { get; } = [];
    public Dictionary<int, List<ItemAmount>> advanceRewardDic { get; } = [];

    /// <summary>How game and realm name a reward: "12_1".</summary>
    public static string KeyOf(int level, int track) => $"{level}_{track}";

    public static (int Level, int Track) ReadKey(string key) => key.Split('_') is [var level, var track]
        ? (int.Parse(level), int.Parse(track)) : throw new FormatException($"\"{key}\" is no level with a track");
}
