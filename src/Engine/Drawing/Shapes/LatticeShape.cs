using System.Numerics;

namespace Engine;

/// <summary>Builds a paper window: panes side by side, each with a well of bars before it. The bars are the paint's own color in the shade.</summary>
sealed class LatticeShape(Vector3 size)
{
    /// <summary>How wide a bar is.</summary>
    public const float Bar = 0.06f;

    const float PaneWidth = 0.95f, WellAcross = 0.44f, WellUp = 0.6f, Before = 0.015f;
    const float BarShade = 0.3f, FarShade = 0.8f; // of a bar, and of paper whose bars are too far away to be seen

    readonly MeshBuilder build = new();

    public Mesh Build(bool withBars)
    {
        foreach (int side in new[] { 1, -1 })
        {
            Sheet(side, 0, 0, size.X, size.Y, withBars ? 1 : FarShade);
            if (withBars) AddBars(side);
        }
        return build.Build();
    }

    void AddBars(int side)
    {
        int panes = Math.Max(1, (int)MathF.Round(size.X / PaneWidth));
        float wide = size.X / panes, well = WellAcross * wide / 2;
        for (int pane = 0; pane <= panes; pane++)
        {
            float edge = pane * wide - size.X / 2;
            Upright(edge);
            if (pane == panes) break;
            Upright(edge + wide / 2 - well);
            Upright(edge + wide / 2 + well);
        }
        foreach (float up in new[] { -1, -WellUp, WellUp, 1 }) Sheet(side, 0, up * size.Y / 2, size.X + Bar, Bar, BarShade);

        void Upright(float across) => Sheet(side, across, 0, Bar, size.Y, BarShade);
    }

    void Sheet(int side, float x, float y, float wide, float high, float shade)
    {
        float z = side * (size.Z / 2 + (shade == BarShade ? Before : 0));
        build.Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));

        int Corner(int right, int up)
        {
            var place = new Vector3(x + right * wide / 2, y + up * high / 2, z);
            return build.Point(place, new(0, 0, side), place.Y / size.Y + 0.5f, 0, shade);
        }
    }
}
