namespace OrvPlugin.Common;

/// <summary>Short ways to read maps.</summary>
public static class DictionaryExt
{
    /// <summary>The value, or the type's empty value when there is none.</summary>
    public static TValue? Get<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> map, TKey key) where TKey : notnull =>
        map.TryGetValue(key, out var value) ? value : default;

    /// <summary>The value, made and kept when there is none.</summary>
    public static TValue Opt<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key) where TKey : notnull where TValue : new()
    {
        if (!map.TryGetValue(key, out var value) || value is null) map[key] = value = new();
        return value;
    }
}

/// <summary>A map of maps: <c>map[chapter][level]</c>. The inner maps are made when they are first asked for.</summary>
public class MultiKeyDictionary<K1, K2, V> : Dictionary<K1, Dictionary<K2, V>> where K1 : notnull where K2 : notnull
{
    public new Dictionary<K2, V> this[K1 key]
    {
        get => this.Opt(key);
        set => base[key] = value;
    }

    public bool ContainsKey(K1 k1, K2 k2) => TryGetValue(k1, out var inner) && inner.ContainsKey(k2);
}
