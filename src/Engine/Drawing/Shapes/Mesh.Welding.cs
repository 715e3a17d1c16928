using System.Numerics;

namespace Engine;

// Meshes double their corners along seams and edges. Without a graphics card each costs as much as a triangle, so a pass that can't tell
// two of them apart draws a form in which they are one.
public sealed partial class Mesh
{
    const float PlaceSteps = 2000, NormalSteps = 200;

    Mesh? hull, seamless;
    bool isReshaped; // what changes, as trails do, isn't worth welding
    bool isWelded; // nobody asks for its corners again once it is in the graphics memory

    /// <summary>One corner for each place: enough for shadows and outlines.</summary>
    internal Mesh Hull => hull ??= Weld(static corner => Round(corner.Position, PlaceSteps));

    /// <summary>Without the corners that only a picture round it would need.</summary>
    internal Mesh Seamless => seamless ??= Weld(static corner =>
        (Round(corner.Position, PlaceSteps), Round(corner.Normal, NormalSteps), corner.Color, corner.Uv.Y));

    /// <summary>Whether its <see cref="Hull"/>, or else its <see cref="Seamless"/> form, has yet to be made; it takes a moment.</summary>
    internal bool Lacks(bool isHull) => !isReshaped && (isHull ? hull : seamless) is null;

    static (int, int, int) Round(Vector3 vector, float steps) =>
        ((int)MathF.Round(vector.X * steps), (int)MathF.Round(vector.Y * steps), (int)MathF.Round(vector.Z * steps));

    Mesh Weld<T>(Func<Corner, T> keyOf) where T : unmanaged, IEquatable<T>
    {
        if (isReshaped) return this;
        using var firsts = new FirstAlike<T>(corners.Length);
        var places = new ushort[corners.Length];
        int count = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            int first = firsts.Find(i, keyOf(corners[i]));
            places[i] = first == i ? (ushort)count++ : places[first];
        }
        if (count == corners.Length) return this;
        var kept = new Corner[count];
        for (int i = corners.Length - 1; i >= 0; i--) kept[places[i]] = corners[i]; // so the first of those that are one stays
        return new(kept, Array.ConvertAll(indices, index => places[index])) { isWelded = true };
    }
}
