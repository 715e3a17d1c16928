using Engine;
using OrvPlugin.Http;

namespace OrvPlugin.Update;

/// <summary>Everything that is loaded by path. Downloaded files come before those that the game was shipped with.</summary>
public static partial class GameResources
{
    /// <summary>The template at a path, or null.</summary>
    public static Template? Load(string path) => Load<Template>(path);

    /// <summary>The resource at a path, or null.</summary>
    public static T? Load<T>(string path) where T : class => Resources.Load<T>(path);

    public static void LoadAsync<T>(string path, Action<T?> onDone) where T : class => Resources.LoadLater(path, onDone);

    /// <summary>The full name of a downloaded file, or null.</summary>
    public static string? ReqFile(string name)
    {
        string file = ResManager.Ins.PlaceOf(name);
        return File.Exists(file) ? file : null;
    }

    /// <summary>Whether a scene can be loaded now.</summary>
    public static bool ReqScene(string name) => Resources.Exists<Template>($"scenes/{name}");

    /// <summary>Reads a scene ahead, on another thread, and says whether it can be loaded.</summary>
    public static void ReqSceneAsync(string name, Action<bool> onDone)
    {
        if (ReqScene(name)) LoadAsync<Template>($"scenes/{name}", scene => onDone(scene is not null));
        else onDone(false);
    }

    /// <summary>Reads a plain file by its path with ending; a downloaded one comes first here as well.</summary>
    public static Transfer LoadPackagedFile(string path) =>
        Resources.FindFile(path) is { } file ? ReadFile(file) : new() { IsDone = true, Error = $"There is no \"{path}\"" };

    public static void LoadPackagedFileAsync(string path, Action<Transfer> onDone) => Resources.Later(() => LoadPackagedFile(path), onDone);

    static Transfer ReadFile(string file)
    {
        try { return new() { IsDone = true, Progress = 1, Bytes = File.ReadAllBytes(file) }; }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return new() { IsDone = true, Error = fault.Message };
        }
    }
}
