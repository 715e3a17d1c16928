using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum GuildAcrossFightRewardStage { First = 1, Again, Final }

/// <summary>A row of "GuildAcross": the ground and the rule of one day.</summary>
public sealed class GuildAcrossFightData(SqlReader row) : DuelData(row)
{
    public int Day { get; } = row.GetValue<int>("Day");

    /// <summary>Heroes have to be one of these, as <see cref="HeroData.HeroType"/> says it; 0 lets all in.</summary>
    public int HeroType { get; } = row.GetValue<int>("HeroType");

    public string Advice { get; } = row.GetValue<string>("Advice");

    public static bool Admits(int wanted, int heroType) => wanted == 0 || (wanted & heroType) != 0;
}

/// <summary>A row of "GuildAcrossReward".</summary>
public sealed class GuildAcrossFightReward(SqlReader row)
{
    public GuildAcrossFightRewardStage Stage { get; } = (GuildAcrossFightRewardStage)row.GetValue<int>("Stage");

    /// <summary>The last place that gets this.</summary>
    public int Ranking { get; } = row.GetValue<int>("Ranking");

    public List<ItemAmount> Items { get; } = row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 3);
}
