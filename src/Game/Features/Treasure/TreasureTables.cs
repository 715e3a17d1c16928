using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What a place is for: a chest stands there, a treasure map leads there, or a task does.</summary>
public enum PlaceUse { Chest, Map, Task }

/// <summary>A place in one of the city's regions where something is to be found.</summary>
public sealed class RewardBoxPos(SqlReader row)
{
    public int PosID { get; } = row.GetValue<int>("PosID");
    public PortalEnum Scene { get; } = (PortalEnum)row.GetValue<int>("SceneID");
    public Vector3 Position { get; } = row.Numbers("Position") is [var x, var y, var z] ? new(x, y, z) : default;
    public PlaceUse Use { get; } = Enum.Parse<PlaceUse>(row.GetValue<string>("Use"));
}

/// <summary>Something that a chest may hold.</summary>
public sealed class RewardBoxItem(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public ItemAmount Item { get; } = new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount"));
}
