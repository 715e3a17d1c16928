using OrvPlugin.Cache;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>One thing that the server defines, kept in a sealed file; a <see cref="Catalogue{T}"/> holds many.</summary>
/// <param name="build">Makes it of the server's object. It may throw.</param>
[NotForScripts]
public sealed class CachedCopy<T>(string file, Func<JObject, T> build) where T : class
{
    public T? Value { get; private set; }

    /// <summary>Takes what the cache has; never throws. A damaged file is deleted, and the log gets this line.</summary>
    public void Load(string damaged)
    {
        if (!CacheFile.IsFileExist(file)) return;
        if (JObject.OptParse(CacheFile.ReadSealed(file), null) is { } json && TryHold(json)) return;
        Log.Error(damaged);
        CacheFile.DeleteFile(file);
    }

    /// <summary>Takes what the server has sent; false when that is malformed, which leaves everything as it was.</summary>
    public bool Replace(JObject json)
    {
        if (!TryHold(json)) return false;
        CacheFile.SaveSealed(file, json.ToString());
        return true;
    }

    /// <summary>Drops it; its file stays.</summary>
    public void Clear() => Value = null;

    bool TryHold(JObject json)
    {
        try
        {
            Value = build(json);
            return true;
        }
        catch (Exception fault)
        {
            Log.Exception($"[Client] {file} is malformed", fault);
            return false;
        }
    }
}
