using System.Numerics;

namespace Engine;

/// <summary>What sets the drawing of one member of a batch apart from that of the next.</summary>
[Flags]
enum Manner : byte
{
    Usual = 0,

    /// <summary>Its faces turn the other way.</summary>
    Mirrored = 1,

    /// <summary>Some of its pixels are left out; a shader that can do so can't skip what is hidden, so others do without.</summary>
    Fading = 2,

    Outlined = 4,

    /// <summary>Its corners lie so close together that light reckoned there will do.</summary>
    LitAtCorners = 8,
}

/// <summary>A drawer as it is seen: in which form and manner, where, and how large its radius is in the world.</summary>
readonly record struct Sighting(Mesh Mesh, Manner Manner, Vector3 Center, float Radius);

/// <summary>Decides what a camera or the sun sees, and how finely that is drawn.</summary>
/// <param name="toClip">From the world to the picture.</param>
/// <param name="layers">The layers that are seen, a bit for each.</param>
/// <param name="pixelSize">World units that a pixel covers at a depth of 1; 0 draws everything at its finest.</param>
readonly struct Viewpoint(in Matrix4x4 toClip, int layers, float pixelSize)
{
    // In pixels: how far a coarser mesh may stray, and the radii from which a part is drawn, outlined, and may be lit pixel by pixel.
    const float MostError = 1.3f, LeastDrawn = 0.7f, LeastOutlined = 4, LeastBroad = 40;

    // How many times coarser things may be that the mist hides wholly, and things that aren't figures, at which nobody looks so closely.
    const float MistyCoarseness = 5, SceneryCoarseness = 1.5f;

    readonly Frustum frustum = new(toClip);
    readonly Vector4 toDepth = new(toClip.M14, toClip.M24, toClip.M34, toClip.M44);

    /// <summary>See <see cref="Camera.LayerReach"/>.</summary>
    public float[]? LayerReach { get; init; }

    /// <summary>How large the picture is beside the one that is seen in the end: eyes stay where it is filmed smaller.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The light in which things are seen; the sun's own view has none.</summary>
    public SceneLight? Light { get; init; }

    public bool Sees(LiveShape shape) => IsOnLayers(shape.Node) && Reaches(shape.Node, shape.Center, shape.Radius);

    public bool Sees(MeshDrawer drawer, out Sighting seen)
    {
        seen = default;
        if (!IsOnLayers(drawer.Node) || drawer.Look.Low.A <= 0) return false;
        var mesh = drawer.Mesh!;
        ref readonly var world = ref drawer.Node.WorldMatrix;
        Vector3 x = world.X.AsVector3(), y = world.Y.AsVector3(), z = world.Z.AsVector3();
        float scale = MathF.Sqrt(MathF.Max(x.LengthSquared(), MathF.Max(y.LengthSquared(), z.LengthSquared())));
        var center = Vector3.Transform(mesh.Center, world);
        float radius = mesh.Radius * scale;
        if (!Reaches(drawer.Node, center, radius)) return false;

        var manner = Manner.Usual;
        if (Vector3.Dot(Vector3.Cross(x, y), z) < 0) manner |= Manner.Mirrored;
        if (drawer.IsFading) manner |= Manner.Fading;
        if (drawer.Outline && drawer.Coat.Material is null) manner |= Manner.Outlined;
        seen = new(mesh, manner, center, radius);
        return pixelSize <= 0 || Spare(drawer, scale, ref seen);
    }

    /// <summary>How far ahead a point is; the same everywhere without perspective.</summary>
    public float DepthOf(Vector3 point) => Vector4.Dot(new(point, 1), toDepth);

    bool Reaches(Node node, Vector3 center, float radius)
    {
        if (!frustum.Sees(center, radius)) return false;
        float reach = LayerReach?[node.Layer] ?? 0;
        return reach <= 0 || DepthOf(center) - radius <= reach;
    }

    bool IsOnLayers(Node node) => (layers & 1 << node.Layer) != 0;

    /// <summary>Leaves out what wouldn't show at its size in the picture; false if that is all of it.</summary>
    bool Spare(MeshDrawer drawer, float scale, ref Sighting seen)
    {
        var (mesh, manner, center, radius) = seen;
        float nearest = DepthOf(center) - radius * toDepth.AsVector3().Length();
        float pixel = pixelSize * MathF.Max(0.01f, nearest) * float.Lerp(1, MistyCoarseness, Light?.MistAt(center.Y, nearest) ?? 0);
        pixel *= drawer.Coarseness;
        float seenPixel = pixel * Scale;
        if (radius < LeastDrawn * seenPixel) return false;
        if (drawer.IsAnimated) pixel = seenPixel; // eyes follow figures, whose shapes and outlines mustn't change with the film

        if (radius < LeastOutlined * pixel || !drawer.IsAnimated) manner &= ~Manner.Outlined;
        if (radius < LeastBroad * pixel || Light?.IsEvenOver(mesh.LongestEdge * scale, center, radius) != false)
            manner |= Manner.LitAtCorners;
        float error = MostError * pixel * (drawer.IsAnimated ? 1 : SceneryCoarseness);
        seen = new(mesh.CoarsestWithin(error / scale), manner, center, radius);
        return true;
    }
}
