using System.Numerics;

namespace Engine;

public enum PartShape { Turned, Ball, Box, Tube, Roof, Blade, Lattice }

/// <summary>A shaped part of a figure or place, with a color at its foot and one at its top.</summary>
public sealed class Part : MeshDrawer
{
    public PartShape Shape;

    /// <summary>The outline of a turned part: radius and height of each point, from the foot up.</summary>
    public Vector2[] Profile = [];

    /// <summary>The points that a tube runs through.</summary>
    public Vector3[] Points = [];

    /// <summary>The thickness of a tube at its start and end.</summary>
    public Vector2 Thickness = new(0.1f, 0.1f);

    /// <summary>The whole width, height and depth of a ball, box, roof, blade or lattice.</summary>
    public Vector3 Size = Vector3.One;

    /// <summary>How wide a box or blade is at its top beside its foot.</summary>
    public float Taper = 1;

    /// <summary>The radius of a box's edges.</summary>
    public float Round;

    /// <summary>How deep a turned part is beside its width, or how broad a tube is beside its thickness.</summary>
    public float Flat = 1;

    /// <summary>
    /// How deep the folds of a turned part are at its foot, as a share of its radius: a robe's 0.2. Each takes two sides.
    /// </summary>
    public float Folds;

    /// <summary>How much a roof sags (1 is straight), or how far a blade leans to the side.</summary>
    public float Curve;

    /// <summary>How far the corners of a roof rise.</summary>
    public float Lift = 0.3f;

    /// <summary>How many sides a round part has, or how many rows of tiles a roof; 0 chooses by its size.</summary>
    public int Sides;

    /// <summary>Whether its flat faces show.</summary>
    public bool Faceted;

    /// <summary>The color of all of it, which is shaded from its foot to its top.</summary>
    public Color Color { get; set { field = value; Paint(); } } = Color.White;

    /// <summary>The shade at its foot, or with a white <see cref="Color"/> the color there.</summary>
    public Color Low { get; set { field = value; Paint(); } } = new(0.7f, 0.66f, 0.78f);

    /// <summary>The shade at its top.</summary>
    public Color High { get; set { field = value; Paint(); } } = new(1.14f, 1.1f, 1.04f);

    public Part() => Paint();

    /// <summary>Takes on its shape; needed again only when that changes later.</summary>
    public void Reshape() => Mesh = Shape switch
    {
        PartShape.Turned => Shapes.Turned(Profile, Flat, Or(Widest()), Faceted, Folds),
        PartShape.Ball => Shapes.Ball(Size, Or(MathF.Max(Size.X, Size.Z) / 2), Faceted),
        PartShape.Box => Shapes.Box(Size, Taper, Round),
        PartShape.Tube => Shapes.Tube(Points, Thickness.X, Thickness.Y, Flat, Or(MathF.Max(Thickness.X, Thickness.Y)), Faceted),
        PartShape.Roof => Shapes.Roof(Size, Curve == 0 ? 1.6f : Curve, Lift, Sides > 0 ? Sides : 16),
        PartShape.Lattice => Shapes.Lattice(Size),
        _ => Shapes.Blade(Size, Taper, Curve),
    };

    protected internal override void OnCreate() => Reshape();

    void Paint() => Paint(Low * Color, High * Color);

    // Small parts look as round with fewer sides.
    int Or(float radius) => Sides > 0 ? Sides : Math.Clamp((int)(9 + 42 * radius), 8, 28) / 2 * 2;

    float Widest()
    {
        float radius = 0;
        foreach (var point in Profile) radius = MathF.Max(radius, point.X);
        return radius;
    }
}
