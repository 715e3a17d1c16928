/*
 * Maps a fixed set of color names to color values through a single switch.
 */
using Engine;

namespace OrvPlugin.Common;

/// <summary>
/// Gray and Grey are separate members with different numbers, 3 and 5, so they compare as unequal
/// although both give the same color.
/// </summary>
public enum ColorEnum { Black, Blue, Cyan, Gray, Green, Grey, Magenta, Red, White, Yellow }

public static class ColorEx
{
    /// <summary>The color of this name; clear for a number without one.</summary>
    public static Color GetColorByEnum(ColorEnum color) => color switch
    {
        ColorEnum.Black => new(0, 0, 0),
        ColorEnum.Blue => new(0, 0, 1),
        ColorEnum.Cyan => new(0, 1, 1),
        ColorEnum.Gray or ColorEnum.Grey => new(0.5f, 0.5f, 0.5f),
        ColorEnum.Green => new(0, 1, 0),
        ColorEnum.Magenta => new(1, 0, 1),
        ColorEnum.Red => new(1, 0, 0),
        ColorEnum.White => new(1, 1, 1),
        ColorEnum.Yellow => new(1, 235 / 255f, 4 / 255f),
        _ => new(0, 0, 0, 0),
    };
}
