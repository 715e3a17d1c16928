using System.Globalization;

namespace OrvPlugin.Common;

/// <summary>Several numbers in one text, as cells of the game data hold them.</summary>
public static class NumberText
{
    /// <summary>The numbers of "1|2.5|3".</summary>
    public static T[] Numbers<T>(this string text, char between = '|') where T : IParsable<T> =>
        Array.ConvertAll(text.Split(between), static part => T.Parse(part, CultureInfo.InvariantCulture));
}
