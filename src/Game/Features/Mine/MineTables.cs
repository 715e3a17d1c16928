using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A row of the table "Mine": what all mines of one level are like. Times are seconds.</summary>
public sealed class MineData : DuelData
{
    public MineData(SqlReader row) : base(row)
    {
        Level = row.GetValue<int>("Level");
        MapName = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        OutPut = row.GetValue<int>("Output");
        Attack = row.Numbers("Attack")[0];
        OwnTime = row.GetValue<int>("OwnTime");
        SafeTime = row.GetValue<int>("SafeTime");
    }

    public int Level { get; }
    public string Name => MapName;
    public SpriteData Icon { get; }

    /// <summary>Coins a minute.</summary>
    public int OutPut { get; }

    /// <summary>The share of what is left that a robbery takes.</summary>
    public float Attack { get; }

    /// <summary>How long an occupation lasts, and how long nobody may attack after its beginning.</summary>
    public int OwnTime { get; }
    public int SafeTime { get; }
}

/// <summary>A row of the table "MineMap": one mine, in a field (Page0) and one of its areas (Page1).</summary>
public sealed class MineMapData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public int Page0 { get; } = row.GetValue<int>("Page0");
    public int Page1 { get; } = row.GetValue<int>("Page1");
    public MineData MineData { get; } = Client.Mine.MineDatas[row.GetValue<int>("Level")];
}

/// <summary>What lies in a mine, as the game and the realm reckon it.</summary>
/// <param name="Count">All that it has brought forth since it was last emptied.</param>
public readonly record struct MineYield(long Count, float Attack, int RobCount)
{
    /// <summary>Each robbery takes its share of what those before it have left.</summary>
    public int Loss => (int)(Count - MathF.Pow(1 - Attack, RobCount) * Count);

    public int RobProfit => (int)(Attack * (Count - Loss));

    /// <summary>Only whole minutes count. An occupation that is over has at least one coin, so that it can be collected.</summary>
    public static long CountAt(long now, long since, long endTime, int output) => endTime != 0 && endTime < now
        ? Math.Max(1, output * ((endTime - since) / 60))
        : Math.Max(0, output * ((now - since) / 60));
}
