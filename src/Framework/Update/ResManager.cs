using Engine;

namespace OrvPlugin.Update;

/// <summary>
/// The folder of downloaded files. Each lies there under the path of the shipped file whose place it takes;
/// the update service writes such a path as one name, with "_!_" for every "/".
/// </summary>
public sealed class ResManager
{
    const string DIR_SPLIT = "_!_";

    ResManager() { }

    public static ResManager Ins { get; } = new();

    public string FullDownloadDir => DataFolder.Cache + "/update/";

    /// <summary>Looks at the folder again, after files came or went; what was loaded is loaded anew from now on.</summary>
    public void ReadDownloadDir()
    {
        Directory.CreateDirectory(FullDownloadDir);
        Resources.AddFolder(FullDownloadDir);
    }

    /// <summary>Where a file of the update service lies or would lie. Names that lead elsewhere are refused.</summary>
    internal string PlaceOf(string name) =>
        Array.TrueForAll(name.Split(DIR_SPLIT), IsFileName) ? FullDownloadDir + name.Replace(DIR_SPLIT, "/")
        : throw new InvalidDataException("A downloaded file has an unsafe name");

    static bool IsFileName(string part) =>
        part.Length > 0 && part[0] != '.' && !part.Contains("..") && part.AsSpan().IndexOfAny('/', '\\', '\0') < 0;
}
