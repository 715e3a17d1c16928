using System.Numerics;

namespace Engine;

/// <summary>
/// Ground of any outline, mottled in two colors, with cliffs round it: an island, a table mountain, a lawn, a sea of lava.
/// </summary>
public sealed class Land : Plot
{
    const float Sunk = 0.07f; // leaves room for lawns and paving under the feet
    const float Lip = 0.5f, EdgeMargin = 0.7f, MostCells = 6000;
    const int CliffRows = 4, TileCells = 10;

    public Color Color = new(0.42f, 0.54f, 0.3f), Second = new(0.52f, 0.6f, 0.32f);

    /// <summary>How large the patches of the two colors are.</summary>
    public float Patches = 7;

    /// <summary>How high the patches of the second color rise; for ground on which nobody walks.</summary>
    public float Hills;

    /// <summary>How much it shines by itself.</summary>
    public float Glow;

    /// <summary>How far down its cliffs reach; without any it lies flat on other land.</summary>
    public float Depth;

    /// <summary>The color of the cliffs at their top and at their foot.</summary>
    public Color Cliff = new(0.6f, 0.56f, 0.52f), Foot = new(0.3f, 0.28f, 0.32f);

    /// <summary>How far the cliffs jut out; 0 makes them walls.</summary>
    public float Rough = 0.8f;

    /// <summary>How wide its foot is beside its top.</summary>
    public float Taper = 1;

    /// <summary>Whether agents walk on it, or it stands in the way of those who walk at its foot.</summary>
    public bool Walk, Solid;

    protected internal override void OnCreate()
    {
        foreach (var tile in Top()) Draw("Top", tile, Color, Second, standsUp: false).Glow = Glow;
        if (Depth > 0) Draw("Cliffs", Cliffs(), Foot, Cliff, standsUp: true).CastsShadow = Solid;
        if (Walk) Node.Add<WalkArea>(area => area.Corners = Border.Grown(-EdgeMargin));
        if (Solid) new Node("Foot", Node) { Position = new(0, -Depth, 0) }
            .Add<WalkObstacle>(foot =>
                (foot.Corners, foot.Height) = ([.. Border.Grown(Rough).Select(corner => Tapered(corner, 1))], Depth));
    }

    /// <summary>
    /// A grid whose points outside the border are drawn in to it. It comes in tiles, so that those out of sight cost nothing,
    /// and lacks the cells that paving hides.
    /// </summary>
    IEnumerable<Mesh> Top()
    {
        var size = Border.Max - Border.Min;
        float cell = MathF.Max(Math.Clamp(Patches / 4, 1.2f, 1.8f), MathF.Sqrt(size.X * size.Y / MostCells));
        int columns = (int)(size.X / cell) + 2, rows = (int)(size.Y / cell) + 2;
        var places = Enumerable.Range(0, columns * rows).Select(Place).ToArray();
        bool[] inside = Array.ConvertAll(places, Border.Contains);
        var lids = Lids();
        var cells = Enumerable.Range(0, columns * (rows - 1)).Where(i => i % columns < columns - 1 && IsSeen(CornersOf(i)));
        foreach (var tile in cells.GroupBy(i => (i % columns / TileCells, i / columns / TileCells)))
        {
            var build = new MeshBuilder();
            var points = tile.SelectMany(CornersOf).Distinct()
                .ToDictionary(i => i, i => AddTopPoint(build, inside[i] ? places[i] : Border.Nearest(places[i])));
            foreach (int[] at in tile.Select(CornersOf)) build.Quad(points[at[0]], points[at[1]], points[at[2]], points[at[3]]);
            yield return build.Build();
        }

        Vector2 Place(int i) => Border.Min + size * new Vector2(i % columns / (columns - 1f), i / columns / (rows - 1f));
        int[] CornersOf(int i) => [i, i + 1, i + columns + 1, i + columns];
        bool IsSeen(int[] corners) => corners.Any(i => inside[i]) && !lids.Exists(lid => corners.All(i => lid.Contains(InWorld(i))));
        Vector2 InWorld(int i) => Outline.Flat(Node.ToWorld(new(places[i].X, 0, places[i].Y)));
    }

    /// <summary>Where stones in mortar lie on it, through which nothing of it shows.</summary>
    List<Outline> Lids() =>
    [
        .. InScene<Paving>()
            .Where(paving => paving.Rough == 0 && Hills == 0 && paving.Node.WorldPosition.Y - Node.WorldPosition.Y is >= 0 and < 0.1f)
            .Select(static paving => new Outline(paving.Border.Grown(-Lip)).InWorld(paving.Node)),
    ];

    int AddTopPoint(MeshBuilder build, Vector2 place)
    {
        float patch = Patch(place), top = Depth > 0 ? -Sunk : -Sunk * 0.8f;
        var slope = Hills * new Vector2(Patch(place + Vector2.UnitX) - patch, Patch(place + Vector2.UnitY) - patch);
        return build.Point(new(place.X, top + Hills * patch, place.Y), new(-slope.X, 1, -slope.Y), Math.Clamp(patch * 2.2f - 0.6f, 0, 1));
    }

    float Patch(Vector2 place) => Mottle.At(place / Patches, Seed) * 0.7f + Mottle.At(place / Patches * 2.7f, Seed + 1) * 0.3f;

    Mesh Cliffs()
    {
        var build = new MeshBuilder();
        var dice = new Dice(Seed);
        int count = Border.Corners.Length, before = 0;
        for (int row = -1; row <= CliffRows; row++) // the first is the inner edge of the lip, which hides where top and cliffs meet
        {
            float down = MathF.Max(0, row) / CliffRows, firstJut = dice.Next();
            int first = 0;
            for (int i = 0; i <= count; i++)
            {
                float jut = i % count == 0 ? firstJut : dice.Next();
                var outward = Border.Outward(i);
                var place = Tapered(Border[i] + outward * (row < 0 ? -Lip : row == 0 ? 0 : Rough * jut), down);
                float sag = row is > 0 and < CliffRows ? (jut - 0.5f) * MathF.Min(1, Rough) * 0.6f / CliffRows : 0;
                var normal = row < 0 ? Vector3.UnitY : new(outward.X, row == 0 ? 0.3f : 0, outward.Y);
                int at = build.Point(new(place.X, -Depth * (down + sag), place.Y), normal, 1 - down, 0, row > 0 ? 0.85f + 0.15f * jut : 1);
                if (i == 0) first = at;
            }
            if (row >= 0) build.Strip(before, first, count + 1);
            before = first;
        }
        return build.Build(faceted: true);
    }

    Vector2 Tapered(Vector2 place, float down) => Vector2.Lerp((Border.Min + Border.Max) / 2, place, float.Lerp(1, Taper, down * down));
}
