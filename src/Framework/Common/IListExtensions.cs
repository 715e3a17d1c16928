namespace Vexa;

/// <summary>Chance in lists.</summary>
public static class IListExtensions
{
    /// <summary>One of them at random, or the type's empty value when there are none.</summary>
    public static T? Random<T>(this IList<T>? list) => throw new NotImplementedException();

    /// <summary>Puts them in a random order.</summary>
    public static void Shuffle<T>(this IList<T> list) => throw new NotImplementedException();

    public static bool IsNullOrEmpty<T>(this IList<T>? list) => throw new NotImplementedException();
}
