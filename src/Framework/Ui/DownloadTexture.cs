using Engine;

namespace OrvPlugin.UI;

/// <summary>A picture from a link, kept on this device once it has come.</summary>
public sealed class DownloadTexture(string dir, string url)
{
    public string Dir => dir;
    public string URL => url;

    /// <summary>The picture, or null until it has come.</summary>
    public Image? Pic => throw new NotImplementedException();

    public void LoadAsync(Action? onDone = null) => throw new NotImplementedException();
}
