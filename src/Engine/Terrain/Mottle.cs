using System.Numerics;

namespace Engine;

/// <summary>Soft patches, about 1 across, that are the same for a seed every time.</summary>
static class Mottle
{
    /// <summary>From 0 to 1.</summary>
    public static float At(Vector2 place, int seed)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y);
        var part = place - new Vector2(x, y);
        part *= part * (new Vector2(3) - 2 * part);
        return float.Lerp(Row(y), Row(y + 1), part.Y);

        float Row(int row) => float.Lerp(Knot(x, row, seed), Knot(x + 1, row, seed), part.X);
    }

    static float Knot(int x, int y, int seed)
    {
        uint mixed = (uint)(x * 374761393 + y * 668265263 + seed * 1442695041);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return ((mixed ^ mixed >> 16) & 0xffff) / 65535f;
    }
}
