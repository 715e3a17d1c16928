using System.Numerics;

namespace Engine;

/// <summary>Lays a picture with slice borders into a rectangle as up to nine quads: corners as painted, the rest stretched.</summary>
static class Slices
{
    public const int Most = 9;
    const int Steps = 16; // how finely corners shrink in rectangles too small for them

    public static int Lay(
        Span<UiQuad> quads, Atlas atlas, Image image, Bounds place, in Sharpness sharpness, float pixelsPerUnit, uint ink, byte glow)
    {
        var slice = image.Slice;
        if (slice.Top + slice.Bottom >= image.Size.Y) place = KeepRound(place);
        var room = place.Size * pixelsPerUnit / sharpness.Scale;
        float shrink = Math.Min(1, Math.Min(room.X / (slice.Left + slice.Right + 0.01f), room.Y / (slice.Top + slice.Bottom + 0.01f)));
        shrink = Math.Max(1, MathF.Floor(shrink * Steps)) / Steps;

        var form = new AtlasForm(sharpness.Pixels(image.Size.X * shrink), sharpness.Pixels(image.Size.Y * shrink));
        var region = atlas.Find(image, form);
        var pixels = new Vector2(form.Width, form.Height);
        float scale = sharpness.Scale * shrink;
        Vector2 lower = Sharpness.Whole(new Vector2(slice.Left, slice.Bottom) * scale),
            upper = Sharpness.Whole(new Vector2(slice.Right, slice.Top) * scale);

        Span<Vector2> columns = stackalloc Vector2[6], rows = stackalloc Vector2[6];
        Edges(columns, place.Min.X, place.Max.X, lower.X, upper.X, pixels.X, pixelsPerUnit);
        Edges(rows, place.Min.Y, place.Max.Y, lower.Y, upper.Y, pixels.Y, pixelsPerUnit);

        var corner = region.Texels.Min;
        var texel = region.Texels.Size / pixels;
        int count = 0;
        for (int y = 0; y < 6; y += 2)
            for (int x = 0; x < 6; x += 2)
            {
                Vector2 min = new(columns[x].X, rows[y].X), max = new(columns[x + 1].X, rows[y + 1].X);
                if (min.X >= max.X || min.Y >= max.Y) continue;
                Vector2 from = new(columns[x].Y, rows[y].Y), to = new(columns[x + 1].Y, rows[y + 1].Y);
                quads[count++] = new(new(min, max), new(corner + from * texel, corner + to * texel), ink, ink,
                    new(region.Page, PaintKind.Picture, Glow: glow));
            }
        return count;
    }

    /// <summary>A bar whose ends are half circles begins as a growing dot, where it would be a thin upright line.</summary>
    static Bounds KeepRound(Bounds place)
    {
        float spare = Math.Max(0, place.Size.Y - place.Size.X) / 2;
        return new(place.Min + new Vector2(0, spare), place.Max - new Vector2(0, spare));
    }

    /// <summary>Both ends of the three parts along one axis: X on the screen, Y in the picture, in pixels.</summary>
    static void Edges(Span<Vector2> edges, float min, float max, float lower, float upper, float pixels, float pixelsPerUnit)
    {
        float from = min + lower / pixelsPerUnit, to = Math.Max(from, max - upper / pixelsPerUnit);
        // A stretched middle keeps half a pixel away from the corners, else their color would bleed into it.
        float middle = pixels - upper - lower, inset = (to - from) * pixelsPerUnit == middle ? 0 : Math.Min(0.5f, middle / 2);
        edges[0] = new(min, 0);
        edges[1] = new(from, lower);
        edges[2] = new(from, lower + inset);
        edges[3] = new(to, pixels - upper - inset);
        edges[4] = new(to, pixels - upper);
        edges[5] = new(max, pixels);
    }
}
