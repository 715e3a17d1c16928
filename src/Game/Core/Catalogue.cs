using System.Collections;
using OrvPlugin.Cache;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>Something that the server defines and a <see cref="Catalogue{T}"/> holds.</summary>
public interface ICatalogueEntry
{
    int ID { get; }
    int Version { get; }
    bool IsRead => false;

    /// <summary>It is replaced, removed or forgotten: its marks, timers and listeners have to go.</summary>
    void Drop() { }
}

/// <summary>
/// What the server defines, kept on this device so that only changes travel: a sealed file for each entry, and an index with what has
/// been read. A damaged file or a malformed entry costs that entry only, and is asked for again.
/// </summary>
/// <param name="folder">Its folder in the cache, and its name in the log.</param>
/// <param name="build">Makes an entry of the server's object, to which the index adds "IsRead". It may throw.</param>
[NotForScripts]
public sealed class Catalogue<T>(string folder, Func<JObject, T> build) : IReadOnlyCollection<T> where T : class, ICatalogueEntry
{
    readonly OrderedDictionary<int, T> entries = [];

    public int Count => entries.Count;
    public T? this[int id] => entries.GetValueOrDefault(id);

    /// <summary>What a query tells the server: [[number, version], ...].</summary>
    public JArray Versions => JArray.From(entries.Values, static entry => new JArray { entry.ID, entry.Version });

    /// <summary>Takes what the cache has in place of what is held; never throws.</summary>
    public void Load()
    {
        Clear();
        if (!CacheFile.IsFileExist(IndexFile)) return;
        CacheFile.Read(IndexFile, out string? text);
        if (JArray.OptParse(text, null) is { } index && index.All(static line => line is JObject && line["ID"] is JInt))
            foreach (var line in index) Load(line["ID"].AsInt(), line["IsRead"].OptBool(false));
        else
        {
            Log.Error($"Load local {folder} index failed! Clear all local cache.");
            CacheFile.DeleteDir(folder);
        }
    }

    /// <summary>Takes a query's reply: by their numbers the new and changed entries, and null for those that are gone.</summary>
    public void Update(JObject changes)
    {
        if (changes.Count == 0) return;
        foreach (string key in changes.Keys)
        {
            if (!int.TryParse(key, out int id)) Log.Error($"{folder} \"{key}\" is no number!");
            else if (changes[key] is JObject json) Replace(id, json);
            else if (!Remove(id)) Log.Info($"Remove{folder} id={id} not exists!"); // two queries were under way at once
        }
        SaveIndex();
    }

    /// <summary>Keeps which entries have been read.</summary>
    public void SaveIndex() => CacheFile.Save(IndexFile,
        JArray.From(entries.Values, static entry => new JObject { ["ID"] = entry.ID, ["IsRead"] = entry.IsRead }).ToString());

    /// <summary>Drops all entries; their files stay.</summary>
    public void Clear()
    {
        foreach (var entry in entries.Values) entry.Drop();
        entries.Clear();
    }

    public IEnumerator<T> GetEnumerator() => entries.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    string IndexFile => $"{folder}/Index";
    string FileOf(int id) => $"{folder}/{id}";

    void Load(int id, bool isRead)
    {
        if (entries.ContainsKey(id) || !CacheFile.IsFileExist(FileOf(id))) return;
        if (JObject.OptParse(CacheFile.ReadSealed(FileOf(id)), null) is { } json)
        {
            json["IsRead"] = isRead;
            if (TryAdd(id, json)) return;
        }
        Log.Error($"Load local {folder} [{id}] cache failed! Delete the cache.");
        CacheFile.DeleteFile(FileOf(id));
    }

    void Replace(int id, JObject json)
    {
        if (this[id] is { } held && held.Version == json["Version"].GetInt()) return;
        Remove(id);
        string text = json.ToString(); // as it came, whatever the entry does with it
        if (TryAdd(id, json)) CacheFile.SaveSealed(FileOf(id), text);
    }

    bool Remove(int id)
    {
        if (!entries.Remove(id, out var entry)) return false;
        entry.Drop();
        CacheFile.DeleteFile(FileOf(id));
        return true;
    }

    bool TryAdd(int id, JObject json)
    {
        try
        {
            entries.Add(id, build(json));
            return true;
        }
        catch (Exception fault)
        {
            Log.Exception($"[Client] {folder} [{id}] is malformed", fault);
            return false;
        }
    }
}
