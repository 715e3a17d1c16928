using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Text;

namespace Engine;

/// <summary>
/// Loads what lies in the content folders, by path without ending: "sounds/ui/click". Folders added later come first,
/// so that downloaded files take the place of shipped ones. Whatever is missing or malformed is logged and gives null.
/// </summary>
public static class Resources
{
    static readonly ConcurrentDictionary<Type, (string Ending, Func<ResourceFile, object> Load)[]> kinds = new();
    static readonly ConcurrentDictionary<(Type, string), Lazy<object?>> cache = new();
    static Dictionary<string, string> files = [];
    static readonly List<string> folders = [];

    /// <summary>Told after the folders were looked at again.</summary>
    public static event Action? Refreshed;

    /// <summary>Says how a kind of resource is read, and the ending of its files, such as ".sound"; a kind may have several.</summary>
    public static void DefineKind<T>(string ending, Func<ResourceFile, T> load) where T : class
    {
        kinds.AddOrUpdate(typeof(T), [(ending, load)], (_, known) => [.. known.Where(k => k.Ending != ending), (ending, load)]);
    }

    /// <summary>Adds a folder whose files come before those of the folders added so far.</summary>
    public static void AddFolder(string folder) => AddFolders(folder);

    /// <summary>The same for several, the first of which comes last.</summary>
    public static void AddFolders(params ReadOnlySpan<string> added)
    {
        lock (folders)
            foreach (string folder in added)
            {
                folders.Remove(folder);
                folders.Add(folder);
            }
        Refresh();
    }

    /// <summary>Finds files that have come to one of the folders since. What is known stays, so others may load meanwhile.</summary>
    public static void FindNew(string folder)
    {
        var found = new Dictionary<string, string>(files, StringComparer.OrdinalIgnoreCase);
        foreach (string file in FilesBelow(folder)) found.TryAdd(NameIn(folder, file), file);
        files = found;
    }

    /// <summary>Looks at the folders again, after files came or went, and forgets what was loaded.</summary>
    public static void Refresh()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        lock (folders)
            foreach (string folder in folders)
                if (Directory.Exists(folder))
                    foreach (string file in FilesBelow(folder))
                        found[NameIn(folder, file)] = file;
        files = found;
        cache.Clear();
        Refreshed?.Invoke();
    }

    /// <summary>
    /// The files of a folder and those below it, without hidden ones: some editors keep their own beside what is being written.
    /// </summary>
    public static IEnumerable<string> FilesBelow(string folder, string pattern = "*") =>
        Directory.EnumerateFiles(folder, pattern, new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false });

    /// <summary>The resource at a path, or null when it is missing or malformed, which the log then says.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(typeof(T), path);

    /// <summary>The same for a kind that is only known at run time.</summary>
    public static object? Load(Type kind, string path) =>
        cache.GetOrAdd((kind, path.ToLowerInvariant()), static key => new(() => Read(key.Item1, key.Item2))).Value;

    /// <summary>Whether this class is a kind of resource.</summary>
    public static bool IsKind(Type type)
    {
        if (type.IsClass) RuntimeHelpers.RunClassConstructor(type.TypeHandle); // kinds make themselves known there
        return kinds.ContainsKey(type);
    }

    /// <summary>Loads on another thread and hands the result over on the world's own thread.</summary>
    public static void LoadLater<T>(string path, Action<T?> done) where T : class => Later(() => Load<T>(path), done);

    /// <summary>The same for anything else that is read.</summary>
    public static void Later<T>(Func<T> read, Action<T> done)
    {
        var world = World.Current;
        Background.Run(() =>
        {
            var loaded = read();
            world.Post(() => done(loaded));
        });
    }

    /// <summary>Whether there is a file for this resource.</summary>
    public static bool Exists<T>(string path) where T : class =>
        IsKind(typeof(T)) && kinds[typeof(T)].Any(kind => files.ContainsKey(path + kind.Ending));

    /// <summary>All paths of this kind that begin in some way, in order of their names.</summary>
    public static IEnumerable<string> All<T>(string beginning = "") where T : class
    {
        var endings = IsKind(typeof(T))
            ? kinds[typeof(T)].Select(kind => kind.Ending)
            : throw new InvalidOperationException($"{typeof(T).Name} is no kind of resource");
        return endings.SelectMany(ending =>
            files.Keys.Where(f => f.StartsWith(beginning, StringComparison.OrdinalIgnoreCase)
                && f.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).Select(f => f[..^ending.Length]))
                .Order(StringComparer.Ordinal);
    }

    /// <summary>The full name of a file with its ending, such as "shaders/lit.glsl", or null.</summary>
    public static string? FindFile(string pathWithEnding) => files.GetValueOrDefault(pathWithEnding);

    /// <summary>Forgets one resource, so that its memory goes once nothing uses it any more.</summary>
    public static void Release<T>(string path) where T : class => cache.TryRemove((typeof(T), path.ToLowerInvariant()), out _);

    static string NameIn(string folder, string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');

    static object? Read(Type type, string path)
    {
        if (!IsKind(type) || !kinds.TryGetValue(type, out var endings))
            throw new InvalidOperationException($"No kind of resource is defined for {type.Name}");
        string? file = null;
        var kind = Array.Find(endings, kind => files.TryGetValue(path + kind.Ending, out file));
        if (file is null)
        {
            Log.Error($"[Resources] There is no \"{path}{endings[0].Ending}\"");
            return null;
        }
        try { return kind.Load(new(path, file)); }
        catch (Exception fault) when (fault is ContentException or IOException)
        {
            Log.Error($"[Resources] {fault.Message}");
            return null;
        }
        catch (Exception fault)
        {
            Log.Exception($"[Resources] {file} can't be loaded", fault);
            return null;
        }
    }
}

/// <summary>A file that holds a resource: its path without ending, and where it lies.</summary>
public sealed record ResourceFile(string Path, string File)
{
    /// <summary>Its whole text. A reader would leave 10 KB more behind for each file, of which a screen may need a hundred.</summary>
    public string ReadText()
    {
        byte[] bytes = System.IO.File.ReadAllBytes(File);
        bool mayBeMarked = bytes is [>= 0xEF, ..]; // some editors put the encoding's mark before the text, which only a reader knows
        return mayBeMarked ? System.IO.File.ReadAllText(File) : Encoding.UTF8.GetString(bytes);
    }
}

/// <summary>A mistake in a content file, told with its place.</summary>
public sealed class ContentException(string file, int line, string message) : Exception($"{file}({line}): {message}")
{
    /// <summary>The line with the mistake, from 1.</summary>
    public int Line => line;
}
