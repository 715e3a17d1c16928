using Engine;
using OrvPlugin.Http;

namespace OrvPlugin.Update;

/// <summary>Everything that is loaded by path. Downloaded files come before those that the game was shipped with.</summary>
public static class GameResources
{
    /// <summary>The template at a path, or null.</summary>
    public static Template? Load(string path) => Load<Template>(path);

    /// <summary>The resource at a path, or null.</summary>
    public static T? Load<T>(string path) where T : class => Resources.Load<T>(path);

    public static void LoadAsync<T>(string path, Action<T?> onDone) where T : class => Resources.LoadLater(path, onDone);

    /// <summary>The full name of a downloaded file, or null.</summary>
    public static string? ReqFile(string name) => throw new NotImplementedException();

    /// <summary>Whether a scene can be loaded now.</summary>
    public static bool ReqScene(string name) => throw new NotImplementedException();

    public static void ReqSceneAsync(string name, Action<bool> onDone) => throw new NotImplementedException();

    /// <summary>Reads one of the plain files beside the program.</summary>
    public static Transfer LoadPackagedFile(string path) => throw new NotImplementedException();

    /// <summary>Reads a picture or file from a link, or from the folder in which it was kept the last time.</summary>
    public static void LoadAssetAsync(string dir, string url, Action<Transfer> onDone) => throw new NotImplementedException();

    /// <summary>Keeps what came from a link.</summary>
    public static bool SaveAsset(string dir, string url, Transfer read) => throw new NotImplementedException();

    public static void RemoveAsset(string dir, string url) => throw new NotImplementedException();
}
