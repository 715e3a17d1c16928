using System.Numerics;

namespace Engine;

/// <summary>Flagstones on a <see cref="Land"/>: in rows on a rectangle or a road, in rings on an ellipse.</summary>
public sealed class Paving : Plot
{
    const float Rise = 0.05f, KerbStone = 0.9f;

    Dice dice;
    Func<Vector2, bool> isPaved = null!;

    /// <summary>The color of the stones, and of those along the edge and in every few rings.</summary>
    public Color Color = new(0.66f, 0.6f, 0.56f), Second = new(0.5f, 0.47f, 0.47f);

    /// <summary>How large a stone is, and how wide a joint.</summary>
    public float Stone = 1.3f, Joint = 0.09f;

    /// <summary>From 0, for cut stones in mortar, to 1 for stones as they were found, with the land between them.</summary>
    public float Rough;

    /// <summary>Above 0 a rectangle or an ellipse has planks or bricks that are so long, in rows along X.</summary>
    public float Planks;

    /// <summary>How wide the kerb round a rectangle or an ellipse is.</summary>
    public float Kerb = 0.28f;

    // Where they overlap, rings lie over rectangles and these over roads.
    private protected override float Height => (Wide > 0 ? -0.045f : Round ? -0.012f : -0.028f) + Seed % 3 * 0.004f;

    protected internal override void OnCreate()
    {
        dice = new(Seed + 7);
        isPaved = FindPaved();
        var build = new MeshBuilder();
        if (Planks > 0) LayPlanks(build);
        else if (Round) LayRings(build);
        else if (Wide > 0) LayRows(build, RoadLine(Stone), Wide);
        else LayRows(build, Outline.Evenly([new(0, -Size.Y / 2), new(0, Size.Y / 2)], Stone), Size.X);
        if (Kerb > 0 && Wide == 0) new Rim(build, Kerb, Rise, Height, isPaved).Lay(Round ? new(Ellipse(KerbStone)) : Border);
        Draw("Stones", build.Build(), Color, Second, standsUp: false);
    }

    void LayRows(MeshBuilder build, Vector2[] line, float width)
    {
        int across = Math.Max(1, (int)MathF.Round(width / Stone / 1.3f));
        for (int row = 0; row + 1 < line.Length; row++)
            for (float from = row % 2 * -0.5f; from < across; from++)
            {
                float left = MathF.Max(0, from) / across - 0.5f, right = MathF.Min(across, from + 1) / across - 0.5f;
                bool isEdge = from <= 0 || from + 1 >= across;
                if (isEdge && Wide > 0 && dice.Next() < Rough * 0.3f) continue; // within a kerb none is missing
                Lay(build, [At(row, left), At(row, right), At(row + 1, right), At(row + 1, left)], isEdge && Wide > 0);
            }

        Vector2 At(int row, float side) => line[row] + RoadRight(line, row) * side * width;
    }

    void LayPlanks(MeshBuilder build)
    {
        int rows = Math.Max(1, (int)MathF.Round(Size.Y / Stone));
        for (int row = 0; row < rows; row++)
        {
            float reach = MathF.Max(HalfWidth(row), HalfWidth(row + 1));
            for (float x = (row * 0.4f % 1 - MathF.Ceiling(reach / Planks) - 1) * Planks; x < reach - Joint * 2; x += Planks)
                if (x + Planks > Joint * 2 - reach)
                    Lay(build, [At(x, row), At(x + Planks, row), At(x + Planks, row + 1), At(x, row + 1)], dice.Next() < 0.25f);
        }

        float Across(int row) => 2f * row / rows - 1;
        float HalfWidth(int row) => Size.X / 2 * (Round ? MathF.Sqrt(1.01f - Across(row) * Across(row)) : 1);
        Vector2 At(float x, int row) => new(Math.Clamp(x, -HalfWidth(row), HalfWidth(row)), Across(row) * Size.Y / 2);
    }

    void LayRings(MeshBuilder build)
    {
        int rings = Math.Max(2, (int)MathF.Round(Size.X / 2 / Stone));
        for (int ring = 0; ring < rings; ring++)
        {
            int count = 8 + ring * 4;
            for (float i = ring % 2 * 0.5f; i < count; i++)
                Lay(build, [At(ring + 0.001f, i), At(ring + 0.001f, i + 1), At(ring + 1, i + 1), At(ring + 1, i)],
                    (rings - 1 - ring) % 4 == 0);

            Vector2 At(float reach, float turn) =>
                Size / 2 * reach / rings * new Vector2(MathF.Cos(turn * MathF.Tau / count), MathF.Sin(turn * MathF.Tau / count));
        }
    }

    /// <summary>One stone in its place between four corners.</summary>
    void Lay(MeshBuilder build, ReadOnlySpan<Vector2> corners, bool isSecond)
    {
        var middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
        float shade = 0.9f + 0.1f * dice.Next(), color = isSecond ? 1 - 0.2f * dice.Next() : 0.25f * dice.Next();
        if (IsBelowOther(corners)) LayBed(build, corners);
        else if (Rough > 0) LayRough(build, corners, middle, color, shade);
        else LayCut(build, corners, middle, color, shade);
    }

    bool IsBelowOther(ReadOnlySpan<Vector2> corners)
    {
        foreach (var corner in corners) if (!isPaved(corner)) return false;
        return true;
    }

    // Stones below other paving would show through its joints. Cut ones leave a bed, since land has a hole below them.
    void LayBed(MeshBuilder build, ReadOnlySpan<Vector2> corners)
    {
        if (Rough > 0) return;
        int first = Mortar(build, corners[0], 0);
        for (int i = 1; i < 4; i++) Mortar(build, corners[i], 0);
        build.Quad(first, first + 1, first + 2, first + 3);
    }

    /// <summary>It has lost its corners.</summary>
    void LayRough(MeshBuilder build, ReadOnlySpan<Vector2> corners, Vector2 middle, float color, float shade)
    {
        int first = -1, last = -1;
        for (int i = 0; i < 4; i++)
        {
            Add(Vector2.Lerp(corners[i], corners[(i + 3) % 4], Rough * (0.1f + 0.3f * dice.Next())));
            Add(Vector2.Lerp(corners[i], corners[(i + 1) % 4], Rough * (0.1f + 0.3f * dice.Next())));
        }
        for (int i = first + 1; i < last; i++) build.Triangle(first, i, i + 1);

        void Add(Vector2 place)
        {
            last = build.Point(new Vector3(place.X, Height, place.Y) + Inward(middle - place, 0.7f), Vector3.UnitY, color, 0, shade);
            if (first < 0) first = last;
        }
    }

    /// <summary>It darkens towards the mortar, since sharp joints would come and go in the distance as the camera moves.</summary>
    void LayCut(MeshBuilder build, ReadOnlySpan<Vector2> corners, Vector2 middle, float color, float shade)
    {
        Span<int> stone = stackalloc int[4], edge = stackalloc int[4], mortar = stackalloc int[4];
        float beyond = Planks > 0 ? 1.02f : 1.15f; // in rounds the corners don't meet, above all those of rings, which leaves gaps
        for (int i = 0; i < 4; i++)
        {
            var place = new Vector3(corners[i].X, Height, corners[i].Y);
            stone[i] = build.Point(place + Inward(middle - corners[i], 1.2f), Vector3.UnitY, color, 0, shade);
            edge[i] = Mortar(build, corners[i], 0);
            if (Round) mortar[i] = Mortar(build, Vector2.Lerp(middle, corners[i], beyond), 0.002f);
        }
        build.Quad(stone[0], stone[1], stone[2], stone[3]);
        for (int i = 0; i < 4; i++) build.Quad(edge[i], edge[(i + 1) % 4], stone[(i + 1) % 4], stone[i]);
        if (Round) build.Quad(mortar[0], mortar[1], mortar[2], mortar[3]);
    }

    int Mortar(MeshBuilder build, Vector2 place, float deep) =>
        build.Point(new(place.X, Height - deep, place.Y), Vector3.UnitY, 0.5f, 0, 0.72f);

    Vector3 Inward(Vector2 way, float joints)
    {
        var step = (Planks > 0 ? Vector2.CopySign(new(0.7f), way) : Vector2.Normalize(way)) * Joint * joints;
        return new(step.X, 0, step.Y);
    }
}
