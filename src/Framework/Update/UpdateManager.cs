using Engine;

namespace OrvPlugin.Update;

/// <summary>Asks the update service what is new, downloads it and checks every file.</summary>
public sealed class UpdateManager : Component
{
    public static UpdateManager Ins => throw new NotImplementedException();

    /// <summary>The version of the downloaded files; -1 before the first check.</summary>
    public int PatchVersionCode => throw new NotImplementedException();

    public void CheckUpdate(int versionCode, string url, IReadOnlyDictionary<string, object> customData, IUpdateListener listener) => throw new NotImplementedException();

    /// <summary>Opens the page with the new version of the program.</summary>
    public void GoToMainUpdate() => throw new NotImplementedException();

    /// <summary>Downloads what the last check found.</summary>
    public void GotoPatchUpdate() => throw new NotImplementedException();
}
