using System.Numerics;

namespace Engine;

/// <summary>Builds a paper window behind wooden bars, in the paint's own color in the shade. From afar they make a plain cross.</summary>
sealed class LatticeShape(Vector3 size)
{
    const float PaneWidth = 0.95f, WellAcross = 0.22f, WellUp = 0.3f, Thin = 0.06f, Thick = 0.12f, Before = 0.015f;
    const float BarShade = 0.3f, FarShade = 0.85f; // of a bar, and of paper whose bars are too small to be seen

    readonly MeshBuilder build = new();

    /// <summary>Panes side by side, each with a well of bars.</summary>
    public static Mesh Fine(Vector3 size) => new LatticeShape(size).Build(1, (side, lattice) =>
    {
        int panes = Math.Max(1, (int)MathF.Round(size.X / PaneWidth));
        float wide = size.X / panes;
        for (int pane = 0; pane <= panes; pane++)
        {
            float edge = pane * wide - size.X / 2;
            lattice.Upright(side, edge, Thin);
            if (pane == panes) break;
            lattice.Upright(side, edge + wide * (0.5f - WellAcross), Thin);
            lattice.Upright(side, edge + wide * (0.5f + WellAcross), Thin);
        }
        foreach (float up in new[] { -0.5f, -WellUp, WellUp, 0.5f }) lattice.Across(side, up * size.Y, Thin);
    });

    public static Mesh Coarse(Vector3 size) => new LatticeShape(size).Build(1, (side, lattice) =>
    {
        lattice.Upright(side, 0, Thick);
        lattice.Across(side, size.Y * 0.1f, Thick);
    });

    public static Mesh Plain(Vector3 size) => new LatticeShape(size).Build(FarShade, static (_, _) => { });

    Mesh Build(float shade, Action<int, LatticeShape> addBars)
    {
        foreach (int side in new[] { 1, -1 })
        {
            Sheet(side, 0, 0, size.X, size.Y, shade);
            addBars(side, this);
        }
        return build.Build();
    }

    void Upright(int side, float x, float wide) => Sheet(side, x, 0, wide, size.Y, BarShade, Before);

    void Across(int side, float y, float high) => Sheet(side, 0, y, size.X + Thin, high, BarShade, Before);

    void Sheet(int side, float x, float y, float wide, float high, float shade, float before = 0)
    {
        build.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));

        int Corner(int right, int up)
        {
            var place = new Vector3(x + right * wide / 2, y + up * high / 2, side * (size.Z / 2 + before));
            return build.Point(place, new(0, 0, side), place.Y / size.Y + 0.5f, 0, shade);
        }
    }
}
