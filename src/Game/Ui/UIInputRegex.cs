namespace GameUI;

/// <summary>Cleans what players type.</summary>
public static class UIInputRegex
{
    /// <summary>The text without spaces and line breaks.</summary>
    public static string IgnoreSpecialCharacters(string text) => throw new NotImplementedException();
}
