/*
 * Turns a picture's quads into geometry for a UiBatch: a fill in progress, a cut outline, moved
 * corners or repeated copies. Straight fills and copies stay upright quads and are trimmed, while
 * the other shapes are built from vertices that take texels and colors from the quad. Nothing is
 * kept between calls, but Add overwrites the quads it is given.
 */
using System.Numerics;

namespace Engine;

/// <summary>Draws the filled part of a picture.</summary>
static class PictureFill
{
    public static void Add(UiBatch batch, Span<UiQuad> quads, Bounds place, in UiBrush brush, Picture picture)
    {
        if (picture.FillWay is FillWay.Clockwise or FillWay.Counterclockwise)
        {
            // A counterclockwise fill ends at FillStart instead of beginning there, so both ways
            // sweep clockwise: 0.75 from 0 gives 0 to 270, or -270 to 0.
            float turn = picture.Filled * 360, start = picture.FillStart - (picture.FillWay == FillWay.Counterclockwise ? turn : 0);
            // Only up to half a turn is a convex shape.
            AddWedge(batch, quads, place.Center, brush, start, start + Math.Min(turn, 180));
            if (turn > 180) AddWedge(batch, quads, place.Center, brush, start + 180, start + turn);
            return;
        }
        var min = place.Min;
        var max = place.Max;
        var part = place.Size * picture.Filled;
        switch (picture.FillWay)
        {
            case FillWay.Right: max.X = min.X + part.X; break;
            case FillWay.Left: min.X = max.X - part.X; break;
            case FillWay.Up: max.Y = min.Y + part.Y; break;
            case FillWay.Down: min.Y = max.Y - part.Y; break;
        }
        int count = 0;
        // Packs the quads that survive trimming to the front of the same span. The count never
        // passes the reading position, so no unread quad is overwritten.
        foreach (var quad in quads)
        {
            quads[count] = quad;
            if (quads[count].Trim(new(min, max))) count++;
        }
        batch.Add(quads[..count], brush);
    }

    /// <summary>Adds what lies inside an outline.</summary>
    public static void AddCut(UiBatch batch, ReadOnlySpan<UiQuad> quads, Bounds place, in UiBrush brush, PictureCut cut)
    {
        var outline = cut == PictureCut.Slanted ? SlantedCorners : CutCorners;
        int corners = cut == PictureCut.Round ? 48 : outline.Length;
        Span<UiVertex> slice = stackalloc UiVertex[4];
        // Each slice is the center and three successive outline points, so it spans two edges.
        // Corner counts must therefore be even, and the last slice wraps around: with six corners
        // it takes 4, 5 and 0.
        foreach (var quad in quads)
            for (int i = 0; i < corners; i += 2)
            {
                slice[0] = CornerAt(quad, place.Center);
                for (int j = 0; j < 3; j++)
                {
                    var (sin, cos) = MathF.SinCos((i + j) * MathF.Tau / corners);
                    var way = cut == PictureCut.Round ? new Vector2(cos, sin) : outline[(i + j) % corners];
                    slice[j + 1] = CornerAt(quad, place.Center + place.Size / 2 * way);
                }
                batch.AddShape(slice, brush);
            }
    }

    /// <summary>Adds a quad with its corners moved; the scale leads from their units to its own.</summary>
    public static void AddSkewed(UiBatch batch, in UiQuad quad, in UiBrush brush, Vector2[] skew, Vector2 scale)
    {
        var min = quad.Place.Min;
        var max = quad.Place.Max;
        Span<UiVertex> corners =
            [CornerAt(quad, min), CornerAt(quad, new(min.X, max.Y)), CornerAt(quad, max), CornerAt(quad, new(max.X, min.Y))];
        // Skew needs four entries: lower left, upper left, upper right, lower right. Texels were
        // set before the move, so the picture stretches along.
        for (int i = 0; i < corners.Length; i++) corners[i].Place += skew[i] * scale;
        batch.AddShape(corners, brush);
    }

    /// <summary>Covers a quad's place with as many copies of it as an excerpt takes.</summary>
    public static void AddRepeated(UiBatch batch, in UiQuad quad, in UiBrush brush, Vector4 excerpt)
    {
        // Without a positive extent the steps below would be infinite or run backwards.
        if (excerpt.Z <= 0 || excerpt.W <= 0) return;
        var size = quad.Place.Size / new Vector2(excerpt.Z, excerpt.W);
        // X and Y say where the excerpt begins, Z and W how many copies it spans. For 0.25 and 2
        // across a width of 100 from 0, copies are 50 wide and start at -12.5, 37.5 and 87.5; the
        // outer two are trimmed.
        var first = quad.Place.Min - size * (excerpt.AsVector2() - new Vector2(MathF.Floor(excerpt.X), MathF.Floor(excerpt.Y)));
        for (float y = first.Y; y < quad.Place.Max.Y; y += size.Y)
            for (float x = first.X; x < quad.Place.Max.X; x += size.X)
            {
                var copy = quad with { Place = new(new(x, y), new Vector2(x, y) + size) };
                if (copy.Trim(quad.Place)) batch.Add([copy], brush);
            }
    }

    static readonly Vector2[] SlantedCorners = [new(1, -1), new(1, 0.5f), new(0.5f, 1), new(-1, 1), new(-1, -0.5f), new(-0.5f, -1)];

    static readonly Vector2[] CutCorners =
        [new(1, -0.66f), new(1, 0.66f), new(0.66f, 1), new(-0.66f, 1), new(-1, 0.66f), new(-1, -0.66f), new(-0.66f, -1), new(0.66f, -1)];

    static UiVertex CornerAt(in UiQuad quad, Vector2 point)
    {
        var part = (point - quad.Place.Min) / quad.Place.Size;
        return new(point, quad.Texels.Min + part * quad.Texels.Size, Ink.Mix(quad.LowerColor, quad.UpperColor, part.Y), quad.Paint);
    }

    /// <summary>Adds what lies between two directions from the center, in degrees clockwise from the top.</summary>
    static void AddWedge(UiBatch batch, ReadOnlySpan<UiQuad> quads, Vector2 center, in UiBrush brush, float from, float to)
    {
        // The two buffers take turns, since a cut can't write into the shape it still reads. Both
        // cuts keep a half plane, and what they share is the wedge.
        Span<UiVertex> one = stackalloc UiVertex[Polygon.MostCorners], other = stackalloc UiVertex[Polygon.MostCorners];
        foreach (var quad in quads)
        {
            quad.Write(one);
            int count = CutAlong(one[..4], other, center, from, 1);
            count = CutAlong(other[..count], one, center, to, -1);
            if (count > 2) batch.AddShape(one[..count], brush);
        }
    }

    static int CutAlong(ReadOnlySpan<UiVertex> shape, Span<UiVertex> result, Vector2 center, float degrees, float side)
    {
        // The direction is (sin, cos), with Y upwards. Side 1 keeps what lies clockwise of it, -1
        // the opposite half: from 0 keeps the right, to 90 the top.
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return Polygon.Cut(shape, result, cos * side, -sin * side, (sin * center.Y - cos * center.X) * side);
    }
}
