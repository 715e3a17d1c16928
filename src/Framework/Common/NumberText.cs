using System.Globalization;

namespace OrvPlugin.Common;

/// <summary>Several numbers in one text, as cells of the game data hold them.</summary>
public static class NumberText
{
    /// <summary>The numbers of "1|2.5|3". A mistake is told with the whole text, by which its cell is found.</summary>
    public static T[] Numbers<T>(this string text, char between = '|') where T : IParsable<T> =>
        Array.ConvertAll(text.Split(between), part => T.TryParse(part, CultureInfo.InvariantCulture, out var number)
            ? number : throw new FormatException($"\"{part}\" in \"{text}\" is no number"));
}
