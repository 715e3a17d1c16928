using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed class WorldBossData : BossData
{
    public WorldBossData() { }
    public WorldBossData(SqlReader row) : base(row) { }

    /// <summary>What everybody wins who has hurt it, whatever their place.</summary>
    public List<ShareBossReward> ShareRewardList { get; } = [];

    public void AddShareReward(SqlReader row) => ShareRewardList.Add(new(row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 5)));
}

public sealed record ShareBossReward(List<ItemAmount> Rewards);
