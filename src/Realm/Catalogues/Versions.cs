using System.Security.Cryptography;
using System.Text;

namespace Realm.Catalogues;

/// <summary>The realm's half of a <see cref="Catalogue{T}"/>. A version is a digest of its entry, so nobody has to count it up.</summary>
static class Versions
{
    /// <summary>
    /// What a game that holds [[number, version, ...], ...] has to be told: new and changed entries, null for those gone.
    /// </summary>
    public static JObject Changes(JArray held, IEnumerable<JObject> entries, string idKey = "ID", string versionKey = "Version")
    {
        var theirs = new Dictionary<int, int?>();
        foreach (var pair in held)
            if (pair is JArray { Count: >= 2 } && pair[0].GetInt() is { } id) theirs[id] = pair[1].GetInt();
        var changes = new JObject();
        foreach (var entry in entries)
        {
            int id = entry[idKey].AsInt(), version = Of(entry);
            if (theirs.Remove(id, out int? known) && known == version) continue;
            entry[versionKey] = version;
            changes[id] = entry;
        }
        foreach (int id in theirs.Keys) changes[id] = null;
        return changes;
    }

    /// <summary>The version of an entry that doesn't hold one yet; never 0.</summary>
    public static int Of(JObject entry) =>
        BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(entry.ToString()))) & int.MaxValue | 1;
}
