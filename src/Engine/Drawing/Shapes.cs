using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// The shaped parts from which figures and places are put together. Equal recipes share one mesh.
/// Each part has a height from 0 to 1 that leads from its lower to its upper color.
/// </summary>
public static class Shapes
{
    readonly struct Recipe(float[] numbers) : IEquatable<Recipe>
    {
        readonly float[] numbers = numbers;
        public bool Equals(Recipe other) => numbers.AsSpan().SequenceEqual(other.numbers);
        public override bool Equals(object? other) => other is Recipe recipe && Equals(recipe);
        public override int GetHashCode()
        {
            var hash = new HashCode();
            foreach (float number in numbers) hash.Add(number);
            return hash.ToHashCode();
        }
    }

    static readonly ConcurrentDictionary<Recipe, Mesh> made = new();

    /// <summary>A profile of (radius, height) points swept round the upright axis, as on a potter's wheel. Depth squashes it from front to back.</summary>
    public static Mesh Turned(Vector2[] profile, float depth = 1, int sides = 20, bool faceted = false) =>
        Make([1, depth, sides, faceted ? 1 : 0, .. Flat(profile)], () => RoundShapes.Turned(profile, depth, sides).Build(faceted));

    /// <summary>A ball or egg of a size, round its middle.</summary>
    public static Mesh Ball(Vector3 size, int sides = 20, bool faceted = false) =>
        Make([2, size.X, size.Y, size.Z, sides, faceted ? 1 : 0], () => RoundShapes.Ball(size, sides).Build(faceted));

    /// <summary>A box round its middle; taper makes its top smaller, round softens its edges.</summary>
    public static Mesh Box(Vector3 size, float taper = 1, float round = 0) =>
        Make([3, size.X, size.Y, size.Z, taper, round], () => (round > 0 ? BoxShapes.Rounded(size, taper, round) : BoxShapes.Sharp(size, taper)).Build());

    /// <summary>A tube along points, from one thickness to another; its curve runs smoothly through them. Flat makes a band of it, that much broader than thick.</summary>
    public static Mesh Tube(Vector3[] points, float radius, float endRadius, float flat = 1, int sides = 10, bool faceted = false) =>
        Make([4, radius, endRadius, flat, sides, faceted ? 1 : 0, .. Flat(points)], () => RoundShapes.Tube(points, radius, endRadius, flat, sides).Build(faceted));

    /// <summary>A hipped roof that stands on its eaves: its sides sag by the curve and its corners are lifted. The ridge is as long as the width exceeds the depth.</summary>
    public static Mesh Roof(Vector3 size, float curve = 1.6f, float lift = 0.3f, int rows = 12) =>
        Make([5, size.X, size.Y, size.Z, curve, lift, rows], () => BoxShapes.Roof(size, curve, lift, rows).Build());

    /// <summary>A blade that rises from its root, as wide, long and thick as the size says; bend leans its point sideways.</summary>
    public static Mesh Blade(Vector3 size, float taper = 0.7f, float bend = 0) =>
        Make([6, size.X, size.Y, size.Z, taper, bend], () => BoxShapes.Blade(size, taper, bend).Build(faceted: true));

    static Mesh Make(float[] recipe, Func<Mesh> build)
    {
        var key = new Recipe(recipe);
        return made.TryGetValue(key, out var mesh) ? mesh : made.GetOrAdd(key, build());
    }

    static IEnumerable<float> Flat(Vector2[] points) { foreach (var p in points) { yield return p.X; yield return p.Y; } }
    static IEnumerable<float> Flat(Vector3[] points) { foreach (var p in points) { yield return p.X; yield return p.Y; yield return p.Z; } }
}
