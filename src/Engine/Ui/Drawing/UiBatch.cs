using System.Numerics;

namespace Engine;

/// <summary>
/// Gathers the quads of the interface and draws them in as few calls as can be. It counts in pixels from the lower left corner.
/// Letters and pictures share the pages of an atlas; a call goes on for as long as the quads are on one page.
/// </summary>
public sealed class UiBatch : IDisposable
{
    const int FirstLooseSlot = Atlas.MostPages;
    const int MostParts = 3; // of a quad that fades away at both ends
    readonly UiDevice device = new();
    readonly UiSheet sheet = new();
    readonly FlatEffectPainter effects = new();
    readonly uint[] looseTextures = new uint[UiDevice.Slots - FirstLooseSlot];
    UiVertex[] vertices = new UiVertex[4096];
    int count, drawn, looseCount;

    public UiBatch() => Atlas = new(Flush);

    /// <summary>The letters and pictures that have been drawn lately.</summary>
    public Atlas Atlas { get; }

    /// <summary>How many pixels a unit of the canvas has that is drawn now.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The size of what is drawn on, in pixels.</summary>
    public Vector2 Size => sheet.Size;

    /// <summary>All corners of this frame, four a quad; there without a window as well.</summary>
    public ReadOnlySpan<UiVertex> Corners => vertices.AsSpan(0, count);

    /// <summary>Starts a frame on a picture or window of this size in pixels.</summary>
    public void Begin(int width, int height)
    {
        count = drawn = looseCount = 0;
        device.Begin();
        sheet.Begin(width, height);
        Atlas.Begin();
    }

    /// <summary>Draws what was gathered. Without a window nothing is drawn.</summary>
    public void End()
    {
        Flush();
        sheet.End();
    }

    /// <summary>The slot of a texture that isn't in the atlas, such as a filmed picture.</summary>
    public byte SlotOf(uint texture)
    {
        int slot = looseTextures.AsSpan(0, looseCount).IndexOf(texture);
        if (slot >= 0) return (byte)(FirstLooseSlot + slot);
        if (looseCount == looseTextures.Length)
        {
            Flush();
            looseCount = 0;
        }
        looseTextures[looseCount] = texture;
        return (byte)(FirstLooseSlot + looseCount++);
    }

    /// <summary>Adds a rectangle of one color, given in a node's own space.</summary>
    public void AddPlain(in UiBrush brush, in Bounds place, Color color)
    {
        uint ink = Ink.Pack(color);
        Add([new(place, default, ink, ink, new(0, PaintKind.Plain))], brush);
    }

    /// <summary>Adds quads given in the space that the brush leads to the screen; what its clip leaves out is cut off.</summary>
    public void Add(ReadOnlySpan<UiQuad> quads, in UiBrush brush)
    {
        uint opacity = Of256(brush.Opacity), shade = Of256(brush.Shade);
        if (opacity == 0) return;
        Reserve(quads.Length * 4 * MostParts);
        var m = brush.ToScreen;
        var clip = brush.Clip;
        bool upright = m.M12 == 0 && m.M21 == 0 && m.M11 > 0 && m.M22 > 0;
        byte grey = brush.Grey ? (byte)1 : (byte)0;
        Span<UiVertex> corners = stackalloc UiVertex[4];
        foreach (ref readonly var given in quads)
        {
            var quad = given;
            if (!upright)
            {
                quad.Write(corners);
                AddShape(corners, brush);
                continue;
            }
            quad.Place = new(new(quad.Place.Min.X * m.M11 + m.M31, quad.Place.Min.Y * m.M22 + m.M32),
                new(quad.Place.Max.X * m.M11 + m.M31, quad.Place.Max.Y * m.M22 + m.M32));
            if ((quad.Place.Min.X < clip.Min.X || quad.Place.Min.Y < clip.Min.Y || quad.Place.Max.X > clip.Max.X
                || quad.Place.Max.Y > clip.Max.Y) && !quad.Trim(clip))
                continue;
            if (grey != 0) quad.Paint = quad.Paint with { Grey = grey };
            if (shade != 256)
            {
                quad.UpperColor = Ink.Shade(quad.UpperColor, shade);
                quad.LowerColor = Ink.Shade(quad.LowerColor, shade);
            }
            if (opacity != 256)
            {
                quad.UpperColor = Ink.Fade(quad.UpperColor, opacity);
                quad.LowerColor = Ink.Fade(quad.LowerColor, opacity);
            }
            if (brush.Edges.Reach(quad.Place)) AddFading(quad, brush.Edges);
            else Write(quad);
        }
    }

    /// <summary>Adds what fades away at an edge in parts, since a color only changes evenly from the foot of a quad to its top.</summary>
    void AddFading(in UiQuad quad, in FadingEdges edges)
    {
        var (from, to) = edges.Clear;
        Add(quad, edges, float.MinValue, from);
        Add(quad, edges, from, to);
        Add(quad, edges, to, float.MaxValue);
    }

    void Add(UiQuad part, in FadingEdges edges, float from, float to)
    {
        if (!part.Trim(new(new(float.MinValue, from), new(float.MaxValue, to)))) return;
        part.UpperColor = Ink.Fade(part.UpperColor, edges.OpacityAt(part.Place.Max.Y));
        part.LowerColor = Ink.Fade(part.LowerColor, edges.OpacityAt(part.Place.Min.Y));
        Write(part);
    }

    void Write(in UiQuad quad)
    {
        quad.Write(vertices.AsSpan(count, 4));
        count += 4;
    }

    /// <summary>Adds a convex shape of up to six corners, given in the space that the brush leads to the screen.</summary>
    public void AddShape(ReadOnlySpan<UiVertex> corners, in UiBrush brush)
    {
        uint opacity = Of256(brush.Opacity), shade = Of256(brush.Shade);
        Span<UiVertex> one = stackalloc UiVertex[Polygon.MostCorners], other = stackalloc UiVertex[Polygon.MostCorners];
        for (int i = 0; i < corners.Length; i++)
        {
            one[i] = corners[i] with
            {
                Place = Vector2.Transform(corners[i].Place, brush.ToScreen), Color = Ink.Fade(Ink.Shade(corners[i].Color, shade), opacity)
            };
            if (brush.Grey) one[i].Paint = one[i].Paint with { Grey = 1 };
        }
        var shape = Polygon.Clip(one, other, corners.Length, brush.Clip);
        Reserve(shape.Length * 2);
        int first = count;
        for (int i = 1; i + 1 < shape.Length; i += 2) // a fan of quads round the first corner
        {
            vertices[count++] = shape[0];
            vertices[count++] = shape[i];
            vertices[count++] = shape[i + 1];
            vertices[count++] = shape[Math.Min(i + 2, shape.Length - 1)];
        }
        if (brush.Edges.Strip <= 0) return;
        foreach (ref var corner in vertices.AsSpan(first, count - first))
            corner.Color = Ink.Fade(corner.Color, brush.Edges.OpacityAt(corner.Place.Y));
    }

    /// <summary>
    /// Whether anything of a rectangle, given in the space that the brush leads to the screen, lies inside the brush's clip.
    /// </summary>
    public static bool Sees(in UiBrush brush, in Bounds place)
    {
        var m = brush.ToScreen;
        var center = Vector2.Transform(place.Center, m);
        var half = place.Size / 2;
        var reach = new Vector2(MathF.Abs(m.M11) * half.X + MathF.Abs(m.M21) * half.Y,
            MathF.Abs(m.M12) * half.X + MathF.Abs(m.M22) * half.Y);
        return center.X + reach.X > brush.Clip.Min.X && center.Y + reach.Y > brush.Clip.Min.Y && center.X - reach.X < brush.Clip.Max.X
            && center.Y - reach.Y < brush.Clip.Max.Y;
    }

    /// <summary>Draws live shapes over what was gathered so far; the brush leads from the world to the screen.</summary>
    internal void AddEffects(List<LiveShape> shapes, in UiBrush brush, Color tint, float time)
    {
        if (!effects.Build(shapes, brush) || !Window.CanDraw) return;
        Flush();
        effects.Paint(brush, tint, sheet, time);
    }

    static uint Of256(float part) => (uint)(Math.Clamp(part, 0, 1) * 256 + 0.5f);

    void Reserve(int more)
    {
        if (count + more > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, count + more));
    }

    void Flush()
    {
        Atlas.Finish();
        if (count > drawn) device.Draw(vertices.AsSpan(drawn, count - drawn), sheet, Atlas.Textures, looseTextures.AsSpan(0, looseCount));
        drawn = count;
    }

    /// <summary>Gives back what it holds on the graphics card.</summary>
    public void Dispose()
    {
        device.Dispose();
        Atlas.Dispose();
    }
}
