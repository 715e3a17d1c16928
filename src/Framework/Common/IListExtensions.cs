using System.Diagnostics.CodeAnalysis;
using Chance = System.Random;

namespace Vexa;

/// <summary>Chance in lists.</summary>
public static class IListExtensions
{
    /// <summary>One of them at random, or the type's empty value when there are none.</summary>
    public static T? Random<T>(this IList<T>? list) => list.IsNullOrEmpty() ? default : list[Chance.Shared.Next(list.Count)];

    /// <summary>Puts them in a random order.</summary>
    public static void Shuffle<T>(this IList<T> list) => list.ShuffleRange(0, list.Count - 1);

    /// <summary>Puts those from one place to another, both included, in a random order.</summary>
    public static void ShuffleRange<T>(this IList<T> list, int startIndex, int endIndex)
    {
        for (; startIndex < endIndex; endIndex--) list.Swap(Chance.Shared.Next(startIndex, endIndex + 1), endIndex);
    }

    public static void Swap<T>(this IList<T> list, int firstIndex, int secondIndex) =>
        (list[firstIndex], list[secondIndex]) = (list[secondIndex], list[firstIndex]);

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IList<T>? list) => list is null || list.Count == 0;
}

public static class ArrayExtension
{
    /// <summary>Mixes an array up a little: some of them may well stay where they are.</summary>
    public static void Unset<T>(this T[] array)
    {
        for (int i = 0; i < array.Length; i++) array.Swap(Chance.Shared.Next(array.Length), Chance.Shared.Next(array.Length));
    }
}

public static class IntegerExtensions
{
    /// <summary>1st, 2nd, 3rd, 4th.</summary>
    public static string GetOrdinal(this int value) =>
        value <= 0 ? $"{value}" : value + (value % 100 is 11 or 12 or 13 ? "th" : (value % 10) switch
        {
            1 => "st",
            2 => "nd",
            3 => "rd",
            _ => "th",
        });
}
