using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// An upright rectangle to be drawn. Its texels name the point of the texture at its lower left and at its upper right corner.
/// Colors are packed and premultiplied, see <see cref="Ink"/>.
/// </summary>
public record struct UiQuad(Bounds Place, Bounds Texels, uint UpperColor, uint LowerColor, Paint Paint)
{
    /// <summary>Cuts off what sticks out of a room, and says whether anything is left.</summary>
    public bool Trim(in Bounds room)
    {
        var min = Vector2.Max(Place.Min, room.Min);
        var max = Vector2.Min(Place.Max, room.Max);
        if (min.X >= max.X || min.Y >= max.Y) return false;
        Vector2 from = (min - Place.Min) / Place.Size, to = (max - Place.Min) / Place.Size;
        Texels = new(Texels.Min + Texels.Size * from, Texels.Min + Texels.Size * to);
        (UpperColor, LowerColor) = (Ink.Mix(LowerColor, UpperColor, to.Y), Ink.Mix(LowerColor, UpperColor, from.Y));
        Place = new(min, max);
        return true;
    }

    /// <summary>Writes its four corners, from the lower left one on against the clock.</summary>
    public readonly void Write(Span<UiVertex> corners)
    {
        corners[3] = new(new(Place.Min.X, Place.Max.Y), new(Texels.Min.X, Texels.Max.Y), UpperColor, Paint);
        corners[2] = new(Place.Max, Texels.Max, UpperColor, Paint);
        corners[1] = new(new(Place.Max.X, Place.Min.Y), new(Texels.Max.X, Texels.Min.Y), LowerColor, Paint);
        corners[0] = new(Place.Min, Texels.Min, LowerColor, Paint);
    }
}

/// <summary>A corner as the graphics card gets it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct UiVertex(Vector2 Place, Vector2 Texel, uint Color, Paint Paint)
{
    public const int Bytes = 24;

    /// <summary>A point on the line between two corners.</summary>
    public static UiVertex Mix(in UiVertex a, in UiVertex b, float t) =>
        new(Vector2.Lerp(a.Place, b.Place, t), Vector2.Lerp(a.Texel, b.Texel, t), Ink.Mix(a.Color, b.Color, t), a.Paint);
}

/// <summary>How the texture and the color make up what is seen; the shader knows these numbers.</summary>
public enum PaintKind : byte { Plain, Picture, Outline }

/// <summary>
/// How a quad is painted: with which of the bound textures, and whether grey or as light added to what is behind. For an outline the last
/// tells instead how far to its left the letter itself is in the texture, in steps of <see cref="Glyph.Step"/>.
/// </summary>
public record struct Paint(byte Slot, PaintKind Kind, byte Grey = 0, byte Glow = 0);

/// <summary>Colors as the graphics card gets them: four bytes, multiplied with their opacity.</summary>
public static class Ink
{
    public static uint Pack(Color color)
    {
        float a = Math.Clamp(color.A, 0, 1);
        return new Color(color.R * a, color.G * a, color.B * a, a).Pack();
    }

    /// <summary>Makes a packed color fainter; the opacity goes from 0 to 256.</summary>
    public static uint Fade(uint color, uint opacity) =>
        (color & 0xff00ff) * opacity >> 8 & 0xff00ff | (color >> 8 & 0xff00ff) * opacity & 0xff00ff00;

    /// <summary>Makes a packed color darker; the brightness goes from 0 to 256.</summary>
    public static uint Shade(uint color, uint brightness) => Fade(color, brightness) & 0xffffff | color & 0xff000000;

    /// <summary>A packed color between two.</summary>
    public static uint Mix(uint a, uint b, float t)
    {
        if (a == b) return a;
        uint part = (uint)(Math.Clamp(t, 0, 1) * 256);
        return Fade(a, 256 - part) + Fade(b, part);
    }
}
