using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of "GuildLevel".</summary>
public sealed class GuildLevelData(SqlReader row)
{
    /// <summary>The experience at which the level is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    public int MemberLimit { get; } = row.GetValue<int>("MemberLimit");

    /// <summary>The salary: two items, or none.</summary>
    public List<ItemAmount> DailyReward { get; } =
        row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 2) is [_, _] both ? both : [];

    public GuildPrayInfo GoldPrayInfo { get; } = ReadPrayer(row, 1);
    public GuildPrayInfo GemPrayInfo { get; } = ReadPrayer(row, 2);
    public GuildPrayInfo BestPrayInfo { get; } = ReadPrayer(row, 3);

    static GuildPrayInfo ReadPrayer(SqlReader row, int kind) => new(
        new(row.GetValue<int>($"Currency{kind}_ID"), row.GetValue<int>($"Currency{kind}_Amount")),
        [.. row.ItemAmounts("PrayReward{0}_ID", $"PrayReward{{0}}{kind}_Amount", 1, 2)]);
}

/// <summary>A row of "GuildActivityLevel".</summary>
public sealed class GuildActivityLevelData(SqlReader row)
{
    public const int GuildRewardBox_Count = 5;

    readonly float[] rewardMulti =
        [.. Enumerable.Range(1, GuildRewardBox_Count).Select(box => row.GetValue<float>($"ActivityReward_{box}"))];

    public int Level { get; } = row.GetValue<int>("Level");

    /// <summary>The experience at which the level is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    /// <summary>By how much the reward of a box, from 1, is multiplied.</summary>
    public float GetMulti(int index) => rewardMulti[index - 1];

    /// <summary>How much of an item that makes. The realm reckons with it too.</summary>
    public static int Enlarge(int amount, float multi) => (int)MathF.Round(amount * multi);
}

public sealed class GuildLevel(int level, int exp) : LevelModel(level, exp)
{
    public override int MaxLevel => Client.Guild.MaxLevel;

    public override int GetExpByLevel(int level)
    {
        if (Client.Guild.Levels.TryGetValue(level, out var data)) return data.Exp;
        Log.Error($"Guild level {level} not exist!");
        return 0;
    }
}

public sealed class GuildActivityLevel(int level, int exp) : LevelModel(level, exp)
{
    public override int MaxLevel => Client.Guild.ActivityLevels.Count;

    public override int GetExpByLevel(int level)
    {
        if (Client.Guild.ActivityLevels.TryGetValue(level, out var data)) return data.Exp;
        Log.Error($"Guild Activity level {level} not exist!");
        return 0;
    }
}
