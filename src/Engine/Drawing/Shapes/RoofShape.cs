using System.Numerics;

namespace Engine;

/// <summary>Builds a hipped roof with rows of tiles, whose corners sweep upwards.</summary>
sealed class RoofShape
{
    const float ValleyShade = 0.8f, CeilingShade = 0.85f; // of every other row of tiles, and of what is seen from below
    const float CeilingFrom = 0.2f; // how far up the eaves rise inwards before they end in a flat ceiling
    const int CoarseSteps = 3; // so coarse a roof is flat throughout when it is seen from below

    readonly MeshBuilder build = new();
    readonly float height, curve, lift;
    readonly int steps;
    readonly Vector2 eaves, ridge;
    readonly Vector3 thickness;

    RoofShape(Vector3 size, float curve, float lift, int steps)
    {
        height = size.Y;
        this.curve = curve;
        this.lift = lift;
        this.steps = steps;
        eaves = new Vector2(size.X, size.Z) / 2;
        ridge = Vector2.Max(eaves - new Vector2(MathF.Min(eaves.X, eaves.Y)), new(0.02f));
        thickness = new(0, height * 0.07f, 0);
    }

    /// <param name="rows">How many rows of tiles the front has.</param>
    /// <param name="steps">In how many steps they lead from the eaves to the ridge.</param>
    public static MeshBuilder Build(Vector3 size, float curve, float lift, int rows, int steps)
    {
        var roof = new RoofShape(size, curve, lift, steps);
        for (int side = 0; side < 4; side++)
        {
            int columns = Math.Max(4, (int)(rows * (side % 2 == 0 ? 1 : size.Z / size.X)) / 2 * 2);
            for (int column = 0; column < columns; column++)
            {
                float from = column * 2f / columns - 1, to = (column + 1) * 2f / columns - 1;
                roof.AddTiles(side, from, to, column % 2 == 0 ? 1 : ValleyShade);
                roof.AddEdge(side, from, to);
                roof.AddCeiling(side, from, to);
            }
        }
        return roof.build;
    }

    void AddTiles(int side, float from, float to, float shade)
    {
        var outward = Outward(side);
        int before = -1;
        for (int i = 0; i <= steps; i++)
        {
            float up = (float)i / steps;
            var slope = At(side, from * 0.5f, MathF.Min(1, up + 0.05f)) - At(side, from * 0.5f, MathF.Max(0, up - 0.05f));
            var normal = Vector3.Normalize(new Vector3(0, MathF.Abs(Vector3.Dot(slope, outward)), 0) + outward * slope.Y);
            int first = build.Point(At(side, from, up), normal, up, 0, shade);
            build.Point(At(side, to, up), normal, up, 1, shade);
            if (i > 0) build.Strip(before, first, 2);
            before = first;
        }
    }

    void AddEdge(int side, float from, float to)
    {
        Vector3 a = At(side, from, 0), b = At(side, to, 0);
        build.Quad(Edge(a), Edge(b), Edge(b - thickness), Edge(a - thickness));

        int Edge(Vector3 point) => build.Point(point, Outward(side), 0);
    }

    void AddCeiling(int side, float from, float to)
    {
        Vector3 a = At(side, from, 0), b = At(side, to, 0);
        if (steps <= CoarseSteps)
        {
            build.Triangle(Under(a), Under(b), Under(Vector3.Zero));
            return;
        }
        int innerLeft = Under(At(side, from, CeilingFrom)), innerRight = Under(At(side, to, CeilingFrom));
        build.Quad(Under(a), Under(b), innerRight, innerLeft);
        build.Triangle(innerLeft, innerRight, Under(new(0, height * MathF.Pow(CeilingFrom, curve), 0)));

        int Under(Vector3 point) => build.Point(point - thickness, -Vector3.UnitY, 0, 0, CeilingShade);
    }

    static Vector3 Outward(int side) => side switch { 0 => Vector3.UnitZ, 1 => Vector3.UnitX, 2 => -Vector3.UnitZ, _ => -Vector3.UnitX };

    /// <summary>A point on one of the four sides: along it from -1 to 1, and up from the eaves to the ridge.</summary>
    Vector3 At(int side, float along, float up)
    {
        var half = Vector2.Lerp(eaves, ridge, up);
        float corner = MathF.Pow(MathF.Abs(along), 5) * (1 - up) * (1 - up);
        half *= 1 + 0.06f * corner;
        float y = height * MathF.Pow(up, curve) + lift * corner;
        return side switch
        {
            0 => new(along * half.X, y, half.Y),
            1 => new(half.X, y, -along * half.Y),
            2 => new(-along * half.X, y, -half.Y),
            _ => new(-half.X, y, along * half.Y),
        };
    }
}
