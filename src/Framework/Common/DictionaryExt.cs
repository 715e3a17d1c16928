namespace OrvPlugin.Common;

/// <summary>Short ways to read maps.</summary>
public static class DictionaryExt
{
    /// <summary>The value, or the type's empty value when there is none.</summary>
    public static TValue? Get<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> map, TKey key) where TKey : notnull => throw new NotImplementedException();

    /// <summary>The value, made and kept when there is none.</summary>
    public static TValue Opt<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key) where TKey : notnull where TValue : new() => throw new NotImplementedException();
}
