using System.Globalization;

namespace Realm.Services;

/// <summary>The numbers on identity cards: six digits for the place, the birthday, three digits and a check digit.</summary>
static class IdentityCard
{
    const string CheckDigits = "10X98765432";
    static readonly int[] weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    /// <summary>The birthday in a number, or null when the number can't be right.</summary>
    public static DateOnly? ReadBirthday(string number)
    {
        if (number.Length != 18 || !number[..17].All(char.IsAsciiDigit)) return null;
        int sum = 0;
        for (int i = 0; i < weights.Length; i++) sum += (number[i] - '0') * weights[i];
        bool isDate = DateOnly.TryParseExact(number[6..14], "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None,
            out var birthday);
        return isDate && char.ToUpperInvariant(number[17]) == CheckDigits[sum % 11] ? birthday : null;
    }
}
