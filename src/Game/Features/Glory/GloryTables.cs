using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed class GloryChestData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");

    /// <summary>Its model, which has a node "Lid".</summary>
    public string Prefab { get; } = row.GetValue<string>("Prefab");

    /// <summary>From which score on it can be opened.</summary>
    public int Score { get; } = row.GetValue<int>("Score");
}

/// <summary>A grade, with the ground on which its fights are held.</summary>
public sealed class GloryData(SqlReader row, Func<int, GloryChestData?> findChest) : DuelData(row)
{
    public const int ChestSlots = 3;

    public string GradeName { get; } = row.GetValue<string>("Name");

    /// <summary>The lowest that it takes.</summary>
    public int Score { get; } = row.GetValue<int>("Score");

    public SpriteData Icon { get; } = row.Sprite("Icon");

    /// <summary>Null for a slot that it leaves empty.</summary>
    public GloryChestData?[] Chests { get; } =
        [.. Enumerable.Range(1, ChestSlots).Select(slot => findChest(row.GetNullable<int>($"ChestID_{slot}") ?? 0))];
}
