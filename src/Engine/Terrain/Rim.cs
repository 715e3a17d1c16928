using System.Numerics;

namespace Engine;

/// <summary>A low rim round a plot, with a dark line at either foot; without it, a square lies on a lawn like cut paper.</summary>
/// <param name="build">Gets the rim, in the upper of its two colors.</param>
/// <param name="height">Where the ground lies that it encloses.</param>
/// <param name="isHidden">Whether other ground lies over a place, below which it ends.</param>
sealed class Rim(MeshBuilder build, float width, float rise, float height, Func<Vector2, bool> isHidden)
{
    const float Step = 0.4f, LongestSteps = 5, Foot = 0.14f, Sunk = 0.035f;

    public void Lay(Outline border)
    {
        for (int i = 0; i < border.Corners.Length; i++) LaySide(border, i);
    }

    void LaySide(Outline border, int corner)
    {
        var from = border[corner];
        var to = border[corner + 1];
        if (from == to) return;
        var outward = Outline.RightOf(to - from);
        int steps = Math.Max(1, (int)MathF.Round(Vector2.Distance(from, to) / Step));
        int begin = 0;
        for (int i = 0; i < steps; i++)
        {
            bool hidden = isHidden(At(i + 0.5f));
            int end = hidden ? i : i + 1;
            if (!hidden && end < steps && end - begin < LongestSteps) continue;
            if (end > begin) build.Strip(Across(begin), Across(end), 4);
            begin = i + 1;
        }

        Vector2 At(float step) => Vector2.Lerp(from, to, step / steps);
        int Across(int step) => AddRow(At(step), step == 0 ? Mitre(corner) : step == steps ? Mitre(corner + 1) : outward);
        Vector2 Mitre(int index) => border.Outward(index) / MathF.Max(0.5f, Vector2.Dot(border.Outward(index), outward));
    }

    /// <summary>Four points across the rim, from the inside outwards.</summary>
    int AddRow(Vector2 place, Vector2 outward)
    {
        int first = Add(-width / 2, height, 0.4f);
        Add(Foot / 2 - width / 2, height + rise, 0.94f);
        Add(width / 2, height + rise, 0.94f);
        Add(width / 2 + Foot, height - Sunk, 0.25f);
        return first;

        int Add(float aside, float up, float shade)
        {
            var at = place + outward * aside;
            return build.Point(new(at.X, up, at.Y), Vector3.UnitY, 1, 0, shade);
        }
    }
}
