using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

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

    /// <summary>
    /// A profile of (radius, height) points swept round the upright axis, as on a potter's wheel. Depth squashes it from front to back.
    /// </summary>
    public static Mesh Turned(Vector2[] profile, float depth = 1, int sides = 20, bool faceted = false) =>
        Make([1, depth, sides, faceted ? 1 : 0, .. Flat(profile)], () =>
        {
            var mesh = RoundShapes.Turned(profile, depth, sides).Build(faceted);
            float radius = profile.Max(point => point.X) * MathF.Max(1, depth);
            return faceted ? mesh : WithFewerSides(mesh, sides, radius, fewer => Turned(profile, depth, fewer));
        });

    /// <summary>A ball or egg of a size, round its middle.</summary>
    public static Mesh Ball(Vector3 size, int sides = 20, bool faceted = false) =>
        Make([2, size.X, size.Y, size.Z, sides, faceted ? 1 : 0], () =>
        {
            var mesh = RoundShapes.Ball(size, sides).Build(faceted);
            return faceted ? mesh : WithFewerSides(mesh, sides, mesh.Radius, fewer => Ball(size, fewer));
        });

    /// <summary>A box round its middle; taper makes its top smaller, round softens its edges.</summary>
    public static Mesh Box(Vector3 size, float taper = 1, float round = 0) =>
        Make([3, size.X, size.Y, size.Z, taper, round], () =>
        {
            if (round <= 0) return BoxShapes.Sharp(size, taper).Build();
            var mesh = BoxShapes.Rounded(size, taper, round, steps: 3).Build();
            mesh.Coarser = (Bevelled, round * 0.3f);
            return mesh;

            Mesh Bevelled()
            {
                var bevelled = BoxShapes.Rounded(size, taper, round, steps: 1).Build();
                bevelled.Coarser = (() => Box(size, taper), round * 0.7f);
                return bevelled;
            }
        });

    /// <summary>
    /// A tube along points, from one thickness to another; its curve runs smoothly through them.
    /// Flat makes a band of it, that much broader than thick.
    /// </summary>
    public static Mesh Tube(Vector3[] points, float radius, float endRadius, float flat = 1, int sides = 10, bool faceted = false) =>
        Make([4, radius, endRadius, flat, sides, faceted ? 1 : 0, .. Flat(points)], () =>
        {
            const int Square = 4;
            var mesh = RoundShapes.Tube(points, radius, endRadius, flat, sides, steps: 5).Build(faceted);
            float thickest = MathF.Max(radius, endRadius), bend = points.Length == 2 ? 0 : 0.04f * mesh.Radius / (points.Length - 1);
            if (faceted || sides < Square) return mesh;
            mesh.Coarser = (() =>
                RoundShapes.Tube(points, radius, endRadius, flat, Square, steps: 2).Build(), Sag(thickest, Square) + bend);
            return mesh;
        });

    /// <summary>
    /// A hipped roof that stands on its eaves: its sides sag by the curve and its corners are lifted.
    /// The ridge is as long as the width exceeds the depth.
    /// </summary>
    public static Mesh Roof(Vector3 size, float curve = 1.6f, float lift = 0.3f, int rows = 12) =>
        Make([5, size.X, size.Y, size.Z, curve, lift, rows], () =>
        {
            var mesh = BoxShapes.Roof(size, curve, lift, rows, steps: 6).Build();
            mesh.Coarser = (() => BoxShapes.Roof(size, curve, lift, rows, steps: 3).Build(), size.Y * 0.025f);
            return mesh;
        });

    /// <summary>A blade that rises from its root, as wide, long and thick as the size says; bend leans its point sideways.</summary>
    public static Mesh Blade(Vector3 size, float taper = 0.7f, float bend = 0) =>
        Make([6, size.X, size.Y, size.Z, taper, bend], () => BoxShapes.Blade(size, taper, bend).Build(faceted: true));

    static Mesh Make(float[] recipe, Func<Mesh> build)
    {
        var key = new Recipe(recipe);
        return made.TryGetValue(key, out var mesh) ? mesh : made.GetOrAdd(key, build());
    }

    static Mesh WithFewerSides(Mesh mesh, int sides, float radius, Func<int, Mesh> make)
    {
        int fewer = sides switch { > 20 => 16, > 12 => 12, > 8 => 8, _ => 6 }; // few steps, so that equal parts still share calls
        if (fewer < sides) mesh.Coarser = (() => make(fewer), Sag(radius, fewer));
        return mesh;
    }

    /// <summary>How far the sides of a polygon lie inside its circle.</summary>
    static float Sag(float radius, int sides) => radius * (1 - MathF.Cos(MathF.PI / sides));

    static ReadOnlySpan<float> Flat<T>(T[] points) where T : struct => MemoryMarshal.Cast<T, float>(points);
}
