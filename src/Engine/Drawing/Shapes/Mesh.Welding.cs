using System.Numerics;

namespace Engine;

// Meshes double their corners along seams and edges. Without a graphics card each costs as much as a triangle, so a pass that can't tell
// two of them apart draws a form in which they are one.
public sealed partial class Mesh
{
    const float PlaceSteps = 2000, NormalSteps = 200;

    Mesh? hull, seamless;
    bool isReshaped; // what changes, as trails do, isn't worth welding

    /// <summary>One corner for each place: enough for shadows and outlines.</summary>
    internal Mesh Hull => hull ??= Weld(static corner => Round(corner.Position, PlaceSteps));

    /// <summary>Without the corners that only a picture round it would need.</summary>
    internal Mesh Seamless => seamless ??= Weld(static corner =>
        (Round(corner.Position, PlaceSteps), Round(corner.Normal, NormalSteps), corner.Color, corner.Uv.Y));

    static (int, int, int) Round(Vector3 vector, float steps) =>
        ((int)MathF.Round(vector.X * steps), (int)MathF.Round(vector.Y * steps), (int)MathF.Round(vector.Z * steps));

    Mesh Weld<T>(Func<Corner, T> keyOf) where T : notnull
    {
        if (isReshaped) return this;
        Dictionary<T, ushort> numbers = [];
        List<Corner> kept = [];
        ushort[] renumbered = Array.ConvertAll(indices, index =>
        {
            var key = keyOf(corners[index]);
            if (numbers.TryAdd(key, (ushort)kept.Count)) kept.Add(corners[index]);
            return numbers[key];
        });
        return kept.Count < corners.Length ? new([.. kept], renumbered) : this;
    }
}
