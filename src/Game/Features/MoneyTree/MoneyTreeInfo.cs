using OrvPlugin.Data.SQLite;

namespace GameClient;

public enum MoneyTreeLogType { Sum, Free, Pay }

/// <summary>One shake; it has brought its gold so many times over.</summary>
public readonly record struct MoneyTreeLog(long Time, int Gold, int CritRate)
{
    public static MoneyTreeLog From(JToken log) => new(log[0].AsLong(), log[1].AsInt(), log[2].AsInt());
}

/// <summary>The player's tree, and what has been done there today.</summary>
public sealed class MoneyTreeInfo
{
    public int LuckLevel { get; set; } = 1;
    public int AlreadyPrayCount { get; set; }
    public int AlreadyFreeCount { get; set; }
    public int AlreadyPayCount { get; set; }
    public int AccumulatedGold { get; set; }
    public MoneyTreeLevel MoneyTreeLevel { get; set; } = new(1, 0);

    /// <summary>Null until the server has said it.</summary>
    public long? LastGetCoinTime { get; set; }

    /// <summary>All shakes of the day, and those of the latest free and the latest paid request.</summary>
    public List<MoneyTreeLog> Logs { get; set; } = [];
    public List<MoneyTreeLog> CurrentFreeLogs { get; set; } = [];
    public List<MoneyTreeLog> CurrentPayLogs { get; set; } = [];
}

/// <summary>How far the tree has grown.</summary>
public sealed class MoneyTreeLevel(int level, int exp) : LevelModel(level, exp)
{
    public override int MaxLevel => Client.Player.MaxLevel;
    public MoneyTreeLevelData Data => Client.MoneyTree.MoneyTreeLevelList.Reached(Level);

    public override int GetExpByLevel(int level)
    {
        if (Client.MoneyTree.MoneyTreeLevelList.TryGetValue(level, out var row)) return row.LuckPoint;
        Log.Error($"MoneyTree level {level} not exist!");
        return 0;
    }
}

public sealed class MoneyTreeLevelData(SqlReader row)
{
    /// <summary>The experience since level 1 at which the level is complete.</summary>
    public int LuckPoint { get; } = row.GetValue<int>("LuckPoint");

    /// <summary>The coins that fall in a minute, and the most that can lie there.</summary>
    public int DropCoin { get; } = row.GetValue<int>("DropCoin");
    public int MaxRemainCoin { get; } = row.GetValue<int>("MaxRemainCoin");

    /// <summary>What lies under a tree after so long; the realm reckons with it too.</summary>
    public static int Fallen(long seconds, int dropCoin, int most) => (int)Math.Clamp(seconds / 60 * dropCoin, 0, most);
}

/// <summary>What a prayer can bring.</summary>
public sealed class LuckLevelData(SqlReader row)
{
    public string Name { get; } = row.GetValue<string>("Name");
    public string Description { get; } = row.GetValue<string>("Description");
}
