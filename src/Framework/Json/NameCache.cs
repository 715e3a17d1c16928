namespace OrvPlugin.Data.Json;

/// <summary>
/// Member names repeat thousands of times in one document; the cache hands out one text for each.
/// Threads may overwrite each other's entries, which costs no more than another text.
/// </summary>
internal static class NameCache
{
    const int Places = 1024;
    const int LongestName = 32;

    static readonly string?[] Names = new string?[Places];

    public static string Get(ReadOnlySpan<char> name)
    {
        if (name.Length is 0 or > LongestName) return name.ToString();
        var hash = (uint)name.Length;
        foreach (var character in name) hash = hash * 31 + character;
        ref var held = ref Names[hash % Places];
        var candidate = held;
        return candidate is not null && name.SequenceEqual(candidate) ? candidate : held = name.ToString();
    }
}
