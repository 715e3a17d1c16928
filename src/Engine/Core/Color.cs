using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A color with parts from 0 to 1; it may shine brighter than 1 in 3D.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);

    /// <summary>A color of its four parts: red, green, blue and opacity.</summary>
    public Color(Vector4 parts) : this(parts.X, parts.Y, parts.Z, parts.W) { }

    public Vector4 Parts => new(R, G, B, A);

    /// <summary>The same color with another opacity.</summary>
    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>A darker (below 1) or brighter (above 1) shade of it.</summary>
    public Color Shade(float factor) => new(R * factor, G * factor, B * factor, A);

    /// <summary>A color between two, 0 giving the first and 1 the second.</summary>
    public static Color Mix(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>Both colors multiplied, part by part.</summary>
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Its parts as bytes, red first.</summary>
    public uint Pack()
    {
        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
        return Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    }

    /// <summary>Reads "#rgb", "#rrggbb" or "#rrggbbaa".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text is not ['#', .. var digits]
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        switch (digits.Length)
        {
            case 3: color = new((value >> 8 & 15) / 15f, (value >> 4 & 15) / 15f, (value & 15) / 15f); return true;
            case 6: value = value << 8 | 255; break;
            case 8: break;
            default: return false;
        }
        color = new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>Writes it as "#rrggbb", or "#rrggbbaa" when it isn't opaque.</summary>
    public override string ToString()
    {
        uint packed = System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(Pack());
        return A >= 1 ? $"#{packed >> 8:x6}" : $"#{packed:x8}";
    }
}
