using Engine;
using OrvPlugin.Update;

namespace OrvPlugin.UI;

/// <summary>
/// A picture from a link, kept on this device once it has come. A link such as "art:banners/new-year" names one of our own.
/// </summary>
public sealed class DownloadTexture(string dir, string url)
{
    const string OwnArt = "art:";

    public string Dir => dir;
    public string URL => url;

    /// <summary>The picture, or null until it has come.</summary>
    public Image? Pic { get; private set; }

    /// <summary>Fetches it if need be; calls back when it is there or can't be had.</summary>
    public void LoadAsync(Action? onDone = null)
    {
        bool isOwn = url.StartsWith(OwnArt, StringComparison.Ordinal);
        if (isOwn) Pic ??= Image.Load(url[OwnArt.Length..]);
        if (Pic is not null || isOwn || url == "")
        {
            onDone?.Invoke();
            return;
        }
        GameResources.LoadAssetAsync(dir, url, read =>
        {
            Pic = read.Error == "" ? PixelImage.FromFile(read.Bytes) : null;
            if (Pic is not null) GameResources.SaveAsset(dir, url, read);
            else
            {
                Log.Error($"Download Texture Fail! Error:{(read.Error == "" ? "no picture" : read.Error)}");
                if (read.Error == "") GameResources.RemoveAsset(dir, url); // a damaged one would come back for ever
            }
            onDone?.Invoke();
        });
    }
}
