using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The kinds of a floor's enemies. The first two leave rewards of their own kind.</summary>
public enum ExpTowerType { Normal, Hero, Boss }

/// <summary>Somebody who is kept on a floor.</summary>
public sealed class ExpTowerEnemy : EnemyDef
{
    public ExpTowerEnemy(SqlReader row)
    {
        ID = row.GetValue<int>("HeroID");
        Rank = row.GetValue<int>("Rank");
        Rating = row.GetValue<int>("Rating");
        Level = row.GetValue<int>("Level");
        FixedLife = row.GetValue<int>("Life");
        TowerLevel = row.GetValue<int>("TowerID");
        Probability = row.GetValue<int>("Probability");
        Type = row.GetValue<ExpTowerType>("Type");
        BossType = Type == ExpTowerType.Boss ? BossType.Nightmare : BossType.Normal;
    }

    public int TowerLevel { get; }

    /// <summary>Its weight when a wave is drawn.</summary>
    public int Probability { get; }

    public ExpTowerType Type { get; }
}

/// <summary>A floor's numbers, and the experience that comes of them. Realm reckons with it as well.</summary>
/// <param name="Level">The floor's number, from 1.</param>
/// <param name="Exp">What one kill gives.</param>
/// <param name="maxExp">Once the whole tower has given so much in a day, this floor gives less.</param>
/// <param name="dropProbability">How many of 999 kills leave something.</param>
/// <param name="Setting">Reads a value of "Misc".</param>
public sealed record ExpTowerLevelData(int Level, string Name, int RecommendLevel, int Exp, int maxExp, int dropProbability,
    Func<string, float> Setting)
{
    const int NormalDrawsPercent = 9, HeroDrawsPercent = 1;

    public int Exp { get; } = Exp > 0 ? Exp : throw new InvalidDataException("A kill has to give some experience");

    float GainExp => Setting("ExpTower.GainExp");
    float DeBuffExp => Setting("ExpTower.DeBuffExp");

    /// <summary>What a kill gives after the day and the run have given so much.</summary>
    public float KillExp(int playerLevel, int gained, bool useCard) =>
        (gained > maxExp ? DeBuffExp * Exp : Exp + GainExp * Math.Max(0, Level - playerLevel) * Exp) * (useCard ? 2 : 1);

    /// <summary>What a sweep gives for the floor's best run, after the day has given so much.</summary>
    public int SweepExp(int record, int playerLevel, int gained, bool useCard)
    {
        float exp = Math.Min(record, maxExp) * (useCard ? 2 : 1);
        exp += GainExp * exp * Math.Max(0, RecommendLevel - playerLevel);
        float over = Math.Clamp(exp + gained - maxExp, 0, exp);
        return (int)(exp - over + over * DeBuffExp);
    }

    /// <summary>How many rewards of a kind such a sweep draws.</summary>
    public int SweepDraws(int record, ExpTowerType kind) =>
        Math.Min(record, maxExp) / Exp * (kind == ExpTowerType.Normal ? NormalDrawsPercent : HeroDrawsPercent) / 100;
}

/// <summary>Something that a floor's enemies of one kind may leave.</summary>
public sealed class ExpTowerRewardData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public int TowerID { get; } = row.GetValue<int>("TowerID");
    public ExpTowerType enemiesType { get; } = row.GetValue<ExpTowerType>("Type");

    /// <summary>Its weight among those of its floor and kind, and the most of it that one run drops.</summary>
    public int probability { get; } = row.GetValue<int>("Probability");
    public int total { get; } = row.GetValue<int>("Total");

    public ItemAmount item { get; } = new(row.GetValue<int>("RewardID"), row.GetValue<int>("RewardAmount"));
}
