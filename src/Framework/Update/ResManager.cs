using Engine;

namespace OrvPlugin.Update;

/// <summary>The folder of downloaded files.</summary>
public sealed class ResManager : Component
{
    public static ResManager Ins => throw new NotImplementedException();

    public string FullDownloadDir => throw new NotImplementedException();

    /// <summary>Looks at the folder again, after files came or went.</summary>
    public void ReadDownloadDir() => throw new NotImplementedException();
}
