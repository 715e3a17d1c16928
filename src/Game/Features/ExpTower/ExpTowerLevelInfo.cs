using Game;

namespace GameClient;

/// <summary>A floor of the tower: who is kept there, and what they leave. It opens when its keeper has been beaten.</summary>
public sealed class ExpTowerLevelInfo(ExpTowerLevelData data)
{
    const int AllKills = 999;

    public ExpTowerLevelData Data { get; } = data;

    /// <summary>Multiplies the attack of its keeper.</summary>
    public required float KeeperAttack { get; init; }

    public List<ExpTowerEnemy> normalEnemies { get; } = [];
    public List<ExpTowerEnemy> bossEnemies { get; } = [];
    public List<ExpTowerRewardData> towerRewardDatas { get; } = [];

    public bool Unlock => Client.ExpTower.CurrentTower >= Data.Level;

    public void Add(ExpTowerEnemy enemy) => (enemy.IsBoss ? bossEnemies : normalEnemies).Add(enemy);

    public List<ExpTowerEnemy> GetEnemies() => Unlock ? normalEnemies : bossEnemies;
    public HeroData? GetBossEnemyData() => bossEnemies.FirstOrDefault()?.HeroData;

    /// <summary>What can be found there, each item once.</summary>
    public List<ItemData> GetReward() => [.. towerRewardDatas.Select(static row => row.item.Data).Distinct()];

    /// <summary>The next wave; on a locked floor its keepers.</summary>
    public List<ExpTowerEnemy> GetRandomEnemies() =>
        Unlock ? [.. Enumerable.Range(0, ModExpTower.EMENY_COUNT).Select(_ => DrawEnemy())] : bossEnemies;

    /// <summary>What a kill leaves, if anything, after these have dropped in the run.</summary>
    public ExpTowerRewardData? getRandomRewards(ExpTowerType type, List<ExpTowerRewardData> dropped)
    {
        if (MapInfo.Chance.Next(1, AllKills + 1) > Data.dropProbability) return null;
        var rows = GetRewardByType(type);
        return DrawReward(rows.FindAll(HasMore));

        bool HasMore(ExpTowerRewardData row)
        {
            int most = rows.Where(other => IsSame(other, row)).Sum(static same => same.total);
            int taken = dropped.Where(other => IsSame(other, row)).Sum(static same => same.item.Amount);
            return taken < most;
        }

        static bool IsSame(ExpTowerRewardData one, ExpTowerRewardData other) =>
            one.enemiesType == other.enemiesType && one.item.Data == other.item.Data;
    }

    /// <summary>What a sweep brings for the floor's best run. It knows no caps.</summary>
    public List<ItemAmount> getSweepReward(int record)
    {
        List<ExpTowerRewardData> drawn = [];
        foreach (var kind in (ExpTowerType[])[ExpTowerType.Normal, ExpTowerType.Hero])
            for (int draws = Data.SweepDraws(record, kind); draws > 0; draws--)
                if (DrawReward(GetRewardByType(kind)) is { } reward) drawn.Add(reward);
        return Sum(drawn);
    }

    /// <summary>Each item once with its amount, in the order in which they first came.</summary>
    public static List<ItemAmount> Sum(IEnumerable<ExpTowerRewardData> drops) => [.. drops.GroupBy(static drop => drop.item.Data)
        .Select(static same => new ItemAmount(same.Key, same.Sum(static drop => drop.item.Amount)))];

    List<ExpTowerRewardData> GetRewardByType(ExpTowerType type) => towerRewardDatas.FindAll(row => row.enemiesType == type);

    static ExpTowerRewardData? DrawReward(List<ExpTowerRewardData> rows) =>
        Draw(rows, static row => row.probability, MapInfo.Chance.Next);

    ExpTowerEnemy DrawEnemy() =>
        Draw(normalEnemies, static enemy => enemy.Probability, BattleRandom.Range, headStart: 1) ?? normalEnemies[0];

    // The tables' weights are made for a lot that has one number less than their sum. That goes from the last row, or with a head start
    // of 1 from the first.
    static T? Draw<T>(List<T> rows, Func<T, int> weight, Func<int, int, int> roll, int headStart = 0) where T : class
    {
        int lot = roll(1, Math.Max(2, rows.Sum(weight))) + headStart;
        return rows.Find(row => (lot -= weight(row)) <= 0);
    }
}
