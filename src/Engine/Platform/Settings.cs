using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values kept by name from one start of the program to the next. They are written by <see cref="Save"/>;
/// programs running at once may share a file, each adding what it changed. A damaged file is set aside, and all goes on as it stood when
/// the last run began.
/// </summary>
public sealed class Settings(string file)
{
    static readonly JsonSerializerOptions format = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(2); // for another program that writes and hangs
    static readonly Lazy<Settings> user = new(() => new(Path.Combine(DataFolder.User, "settings.json")));
    readonly Lock gate = new();
    readonly SortedDictionary<string, string?> changes = new(StringComparer.Ordinal); // null: deleted
    readonly string copy = file + ".copy";
    SortedDictionary<string, string>? values;
    bool isCopied;

    /// <summary>The settings in the user's data folder.</summary>
    public static Settings User => user.Value;

    public string GetString(string name, string otherwise = "") => Find(name) ?? otherwise;
    public int GetInt(string name, int otherwise = 0) =>
        int.TryParse(Find(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;
    public float GetFloat(string name, float otherwise = 0) =>
        float.TryParse(Find(name), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;
    public bool GetBool(string name, bool otherwise = false) => bool.TryParse(Find(name), out bool value) ? value : otherwise;

    public void Set(string name, string value) => Change(name, value);
    public void Set(string name, int value) => Change(name, value.ToString(CultureInfo.InvariantCulture));
    public void Set(string name, float value) => Change(name, value.ToString("R", CultureInfo.InvariantCulture));
    public void Set(string name, bool value) => Change(name, value ? "true" : "false");

    /// <summary>Whether there is a value of this name.</summary>
    public bool Has(string name) => Find(name) is not null;

    /// <summary>Removes a value.</summary>
    public void Delete(string name) => Change(name, null);

    /// <summary>Takes all values from the file again; changes that weren't saved are lost.</summary>
    public void Reload()
    {
        lock (gate)
        {
            changes.Clear();
            values = null;
        }
    }

    /// <summary>Takes in what other programs have saved since. Changes that weren't saved yet stay.</summary>
    public void Renew()
    {
        lock (gate)
        {
            try { values = Read(); }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return; } // all goes on as it was
            Apply(changes, values);
        }
    }

    /// <summary>Writes the changes to the file; false when that wasn't possible, which the log then explains.</summary>
    public bool Save()
    {
        lock (gate)
        {
            if (changes.Count == 0) return true;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
                using (FileLock.Take(file + ".lock", longestWait))
                {
                    var merged = Read(); // what other programs saved since
                    KeepCopy();
                    Apply(changes, merged);
                    WholeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(merged, format));
                    values = merged;
                }
                changes.Clear();
                return true;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Log.Error($"[Settings] {file} can't be written: {fault.Message}");
                return false;
            }
        }
    }

    SortedDictionary<string, string> Values => values ??= ReadOrEmpty();

    string? Find(string name) { lock (gate) return Values.GetValueOrDefault(name); }

    void Change(string name, string? value)
    {
        lock (gate)
        {
            if (Values.GetValueOrDefault(name) == value) return;
            changes[name] = value;
            if (value is null) Values.Remove(name); else Values[name] = value;
        }
    }

    static void Apply(SortedDictionary<string, string?> changes, SortedDictionary<string, string> to)
    {
        foreach (var (name, value) in changes)
            if (value is null) to.Remove(name); else to[name] = value;
    }

    SortedDictionary<string, string> ReadOrEmpty()
    {
        try { return Read(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Settings] {file} can't be read: {fault.Message}");
            return new(StringComparer.Ordinal);
        }
    }

    // An unreadable file is a fault and not an empty one: saving mustn't write over it.
    SortedDictionary<string, string> Read()
    {
        if (!File.Exists(file)) return new(StringComparer.Ordinal);
        try { return new(JsonSerializer.Deserialize<Dictionary<string, string>>(WholeFile.Read(file)) ?? [], StringComparer.Ordinal); }
        catch (JsonException)
        {
            string aside = $"{file}.damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}";
            File.Move(file, aside, true);
            bool hasCopy = File.Exists(copy);
            if (hasCopy) File.Move(copy, file);
            Log.Error($"[Settings] {file} is damaged; it now lies in {aside} and {(hasCopy ? "older" : "new")} settings begin");
            return Read();
        }
    }

    /// <summary>Once in each run, of a file that could just be read.</summary>
    void KeepCopy()
    {
        if (!isCopied && File.Exists(file)) File.Copy(file, copy, true);
        isCopied = true;
    }
}
