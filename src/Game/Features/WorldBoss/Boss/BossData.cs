using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A boss that can't be killed: the damage of all players only raises its level and their rewards.</summary>
public class BossData : MapData
{
    public BossData() { }

    public BossData(SqlReader row)
    {
        Boss = Client.Hero[row.GetValue<int>("ID")] ?? throw new InvalidDataException("The boss isn't in the table of heroes");
        SceneName = row.GetValue<string>("SceneName");
        BgMusic = row.GetValue<string>("BgMusic");
        Life = row.GetValue<long>("Life");
        UpgradeInterval = row.GetValue<float>("UpgradeInterval");
        LevelMin = row.GetValue<int>("LevelMin");
        LevelMax = row.GetValue<int>("LevelMax");
        if (Life <= 0 || UpgradeInterval <= 0) throw new InvalidDataException("Life and UpgradeInterval have to be above 0");
        SetLevelData(row.GetValue<string>("LevelData"));
    }

    public HeroData Boss { get; init; } = null!;

    /// <summary>The damage that makes one damage level.</summary>
    public long Life { get; init; }

    /// <summary>The boss's level without any damage, and its highest.</summary>
    public int LevelMin { get; init; }
    public int LevelMax { get; init; }

    /// <summary>How many lives of damage raise its level by one.</summary>
    public float UpgradeInterval { get; init; }

    /// <summary>The rewards by places, the best first.</summary>
    public List<BossReward> RewardList { get; } = [];

    public int GetLevelByDamage(long totalDamage) => (int)MathF.Min(LevelMax, LevelMin + (long)(totalDamage / (UpgradeInterval * Life)));

    public void AddReward(SqlReader row) => RewardList.Add(new(row));
}

/// <summary>What a band of places wins.</summary>
public sealed class BossReward
{
    const int Slots = 6;

    public BossReward(SqlReader row)
    {
        Ranking = row.GetValue<int>("Ranking");
        for (int slot = 1; slot <= Slots; slot++)
            if (row.GetNullable<int>($"Reward{slot}_ID") is { } item)
                Rewards.Add(new(item, row.GetValue<int>($"Reward{slot}_Amount"), row.GetValue<float>($"Reward{slot}_Extra")));
    }

    /// <summary>The band's last place.</summary>
    public int Ranking { get; }

    public List<BossRewardItem> Rewards { get; } = [];
}

/// <param name="extra">What each damage level above the first adds.</param>
public sealed class BossRewardItem(int itemID, int amount, float extra) : ItemAmount(itemID, amount)
{
    public float Extra => extra;

    public static int AmountAt(int damageLevel, int amount, float extra) => amount + (int)(extra * (damageLevel - 1));

    public int GetAmount(BossInfo info) => AmountAt(info.CurrentDamageLevel, Amount, Extra);
}
