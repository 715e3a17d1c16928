using System.Globalization;
using System.Text;

namespace Realm.Players;

/// <summary>Letters that make what a player writes unreadable for others.</summary>
static class Letters
{
    const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0"; // count as letters or signs, and show nothing

    /// <summary>Such characters let one name pass for another, or turn the text behind it round.</summary>
    public static bool IsUnseen(Rune letter) => Blanks.Contains(letter.ToString()) || Rune.GetUnicodeCategory(letter)
        is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned;

    /// <summary>What can be seen of a text, without blanks. Names have nothing else, so it can be looked for among them.</summary>
    public static string Seen(string text) =>
        string.Concat(text.EnumerateRunes().Where(static letter => !Rune.IsWhiteSpace(letter) && !IsUnseen(letter)));

    /// <summary>Whether a text looks empty.</summary>
    public static bool ShowNothing(string text) => Seen(text) == "";

    /// <summary>Line breaks, and marks that turn the text round.</summary>
    public static bool IsDisturbing(char letter) =>
        char.IsControl(letter) || letter is >= '\u2028' and <= '\u202E' or >= '\u2066' and <= '\u2069';
}
