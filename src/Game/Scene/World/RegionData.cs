using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>The regions of the city, each with the number of its scene. The central one has a second scene for the night.</summary>
public enum PortalEnum { None = -1, ZhuCheng = 6, LongGong = 17, PengLaiXianJing = 18, LiangJieShan = 19, Xiyu = 20, HuoYanShan = 21 }

/// <summary>A region of the city.</summary>
public sealed class RegionData(SqlReader row)
{
    public PortalEnum ID { get; } = (PortalEnum)row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public int Icon { get; } = row.GetValue<int>("Icon");

    /// <summary>The lands of the road to the west that are reached from it.</summary>
    public string Lands { get; } = row.GetValue<string>("Lands");

    /// <summary>The template of its ground and buildings.</summary>
    public string Place { get; } = row.GetValue<string>("Place");

    /// <summary>The height at which one walks.</summary>
    public float Ground { get; } = row.GetValue<float>("Ground");

    /// <summary>Where somebody stands who came by no way.</summary>
    public Vector3 Start { get; } = row.Spot("Start", row.GetValue<float>("Ground"));

    /// <summary>The middle of its map, and the place that stands for it on the map of the world.</summary>
    public Vector3 Middle { get; } = row.Spot("Middle", row.GetValue<float>("Ground"));
    public Vector3 Landmark { get; } = row.Spot("Landmark", row.GetValue<float>("Ground"));

    /// <summary>How much its map shows from side to side.</summary>
    public float MapWidth { get; } = row.GetValue<float>("MapWidth");

    public List<PortalData> Portals { get; } = [];
}

/// <summary>A portal in a region, which leads to its neighbour.</summary>
public sealed class PortalData(SqlReader row, RegionData region)
{
    public PortalEnum To { get; } = (PortalEnum)row.GetValue<int>("ToScene");
    public Vector3 Position { get; } = row.Spot("Place", region.Ground);

    /// <summary>Where those stand who have come through it.</summary>
    public Vector3 SpawnPos { get; } = row.Spot("SpawnPos", region.Ground);
}

public static class SpotCells
{
    /// <summary>The place of "x|z" on ground of a height.</summary>
    public static Vector3 Spot(this SqlReader row, string column, float ground) => row.Numbers(column) is [var x, var z]
        ? new(x, ground, z) : throw new FormatException($"{column} has to be two numbers parted by \"|\"");
}
