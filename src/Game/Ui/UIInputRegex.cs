using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>Cleans what players type.</summary>
public static partial class UIInputRegex
{
    /// <summary>The text without spaces and line breaks.</summary>
    public static string IgnoreSpecialCharacters(string text) => Blanks().Replace(text, "");

    [GeneratedRegex(@"[\r\n\s]")]
    private static partial Regex Blanks();
}
