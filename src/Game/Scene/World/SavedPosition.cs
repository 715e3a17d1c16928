using System.Globalization;
using System.Numerics;

namespace GameClient;

/// <summary>Where a player stood last, kept on this device as "x_z_y_region".</summary>
public readonly record struct SavedPosition(Vector3 Point, PortalEnum Region)
{
    public const string Originpos = "originPos";
    const string Latest = "latestRegion";

    /// <summary>The name under which it is kept for whoever plays now.</summary>
    public static string Key => KeyOf(Client.Me.PlayerID);

    /// <summary>Null when there is none, or none that makes sense.</summary>
    public static SavedPosition? Load() =>
        Read(Client.Me.PlayerID) is { } saved && Client.Scene.Regions.ContainsKey(saved.Region) ? saved : null;

    /// <summary>The same before the tables are there, which know whether there is such a region.</summary>
    public static SavedPosition? Read(string player) =>
        Array.ConvertAll(CommonUtil.GetDataString(KeyOf(player), "")!.Split('_'), Number) is [{ } x, { } z, { } y, { } region]
            ? new(new(x, y, z), (PortalEnum)region)
            : null;

    /// <summary>The region that somebody has left last on this device, where most players will come in again; or None.</summary>
    public static PortalEnum LatestRegion => (PortalEnum)CommonUtil.GetDataInt(Latest, (int)PortalEnum.None);

    public void Save(string key)
    {
        CommonUtil.SetDataString(key, string.Create(CultureInfo.InvariantCulture, $"{Point.X}_{Point.Z}_{Point.Y}_{(int)Region}"));
        if (LatestRegion != Region) CommonUtil.SetDataInt(Latest, (int)Region);
    }

    static string KeyOf(string player) => $"{Originpos}_{Client.Network.NowServer?.ID}_{player}";

    static float? Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;
}
