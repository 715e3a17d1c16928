using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The shaped parts from which figures and places are put together. Equal recipes share one mesh.
/// Each part has a height from 0 to 1 that leads from its lower to its upper color.
/// </summary>
public static class Shapes
{
    /// <summary>
    /// A profile of (radius, height) points swept round the upright axis, as on a potter's wheel. Depth squashes it from front to back,
    /// folds let it hang like cloth.
    /// </summary>
    public static Mesh Turned(Vector2[] profile, float depth = 1, int sides = 20, bool faceted = false, float folds = 0) =>
        KnownShapes.Get([1, depth, sides, faceted ? 1 : 0, folds, .. Flat(profile)], () =>
        {
            var mesh = TurnedShape.Build(profile, depth, sides, folds).Build(faceted);
            float radius = profile.Max(point => point.X) * MathF.Max(1, depth);
            return faceted ? mesh : WithFewerSides(mesh, sides, radius, fewer => Turned(profile, depth, fewer, folds: folds));
        });

    /// <summary>A ball or egg of a size, round its middle.</summary>
    public static Mesh Ball(Vector3 size, int sides = 20, bool faceted = false) =>
        KnownShapes.Get([2, size.X, size.Y, size.Z, sides, faceted ? 1 : 0], () =>
        {
            var mesh = RoundShapes.Ball(size, sides).Build(faceted);
            return faceted ? mesh : WithFewerSides(mesh, sides, mesh.Radius, fewer => Ball(size, fewer));
        });

    /// <summary>A box round its middle; taper makes its top smaller, round softens its edges.</summary>
    public static Mesh Box(Vector3 size, float taper = 1, float round = 0) =>
        KnownShapes.Get([3, size.X, size.Y, size.Z, taper, round], () =>
        {
            if (round <= 0) return BoxShapes.Sharp(size, taper).Build();
            return WithCoarser(Form(3), (() => Form(1), round * 0.3f), (() => Box(size, taper), round * 0.7f));

            Mesh Form(int steps) => BoxShapes.Rounded(size, taper, round, steps).Build();
        });

    /// <summary>
    /// A tube along points, from one thickness to another; its curve runs smoothly through them.
    /// Flat makes a band of it, that much broader than thick.
    /// </summary>
    public static Mesh Tube(Vector3[] points, float radius, float endRadius, float flat = 1, int sides = 10, bool faceted = false) =>
        KnownShapes.Get([4, radius, endRadius, flat, sides, faceted ? 1 : 0, .. Flat(points)], () =>
        {
            const int Square = 4;
            var mesh = Form(sides, steps: 5);
            if (faceted || sides < Square) return mesh;
            float sag = sides == Square ? 0 : Sag(MathF.Max(radius, endRadius), Square);
            return WithCoarser(mesh, (() => Form(Square, 2), sag + RoundShapes.Stray(points, 2)),
                (() => Form(Square, 1), sag + RoundShapes.Stray(points, 1)));

            Mesh Form(int sides, int steps) => RoundShapes.Tube(points, radius, endRadius, flat, sides, steps).Build(faceted);
        });

    /// <summary>
    /// A hipped roof that stands on its eaves: its sides sag by the curve and its corners are lifted.
    /// The ridge is as long as the width exceeds the depth.
    /// </summary>
    public static Mesh Roof(Vector3 size, float curve = 1.6f, float lift = 0.3f, int rows = 12) =>
        KnownShapes.Get([5, size.X, size.Y, size.Z, curve, lift, rows], () =>
        {
            return WithCoarser(Form(6), (() => Form(3), size.Y * 0.025f), (() => Form(2), size.Y * 0.05f));

            Mesh Form(int steps) => RoofShape.Build(size, curve, lift, rows, steps).Build();
        });

    /// <summary>A blade that rises from its root, as wide, long and thick as the size says; bend leans its point sideways.</summary>
    public static Mesh Blade(Vector3 size, float taper = 0.7f, float bend = 0) =>
        KnownShapes.Get([6, size.X, size.Y, size.Z, taper, bend], () =>
        {
            float error = MathF.Max(size.X, size.Z) * 0.12f + MathF.Abs(bend) * 0.16f;
            return WithCoarser(Form([0, 0.125f, 0.25f, 0.375f, 0.5f, 0.625f, 0.75f, 0.875f, 1]),
                (() => Form([0, 0.4f, 0.78f, 0.9f, 1]), error / 3), (() => Form([0, 0.8f, 1]), error));

            Mesh Form(ReadOnlySpan<float> rings) => BoxShapes.Blade(size, taper, bend, rings).Build(faceted: true);
        });

    /// <summary>A paper window behind wooden bars, seen from the front and from the back.</summary>
    public static Mesh Lattice(Vector3 size) =>
        KnownShapes.Get([7, size.X, size.Y, size.Z], () => WithCoarser(LatticeShape.Fine(size),
            (() => LatticeShape.Coarse(size), 0.07f), (() => LatticeShape.Plain(size), 0.2f)));

    /// <summary>Gives a mesh two coarser forms, which are made when they are first drawn.</summary>
    static Mesh WithCoarser(Mesh mesh, (Func<Mesh> Make, float Error) coarse, (Func<Mesh> Make, float Error) coarsest)
    {
        mesh.Coarser = (MakeCoarse, coarse.Error);
        return mesh;

        Mesh MakeCoarse()
        {
            var made = coarse.Make();
            made.Coarser = coarsest;
            return made;
        }
    }

    static Mesh WithFewerSides(Mesh mesh, int sides, float radius, Func<int, Mesh> make)
    {
        int fewer = sides switch { > 20 => 16, > 12 => 12, > 8 => 8, > 6 => 6, _ => 4 }; // few steps: equal parts share calls
        float error = fewer > 4 ? Sag(radius, fewer) : radius / 2; // a square looks thinner too
        if (fewer < sides) mesh.Coarser = (() => make(fewer), error);
        return mesh;
    }

    /// <summary>How far the sides of a polygon lie inside its circle.</summary>
    static float Sag(float radius, int sides) => radius * (1 - MathF.Cos(MathF.PI / sides));

    static ReadOnlySpan<float> Flat<T>(T[] points) where T : struct => MemoryMarshal.Cast<T, float>(points);
}
