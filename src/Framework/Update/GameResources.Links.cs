using System.Security.Cryptography;
using System.Text;
using Engine;
using OrvPlugin.Http;

namespace OrvPlugin.Update;

// Pictures and files from links, each kept in a folder that the caller names.
public static partial class GameResources
{
    /// <summary>Reads a picture or file from a link, or from the folder in which it was kept the last time.</summary>
    public static void LoadAssetAsync(string dir, string url, Action<Transfer> onDone)
    {
        string file = AssetFile(dir, url);
        if (File.Exists(file)) Resources.Later(() => ReadFile(file), onDone);
        else HttpManager.SimpleGet(url, (_, transfer) => onDone(transfer));
    }

    /// <summary>The same for routines: the read is done when it says so. Nothing waits for a link on the game's own thread.</summary>
    public static Transfer LoadAsset(string dir, string url)
    {
        var read = new Transfer();
        LoadAssetAsync(dir, url, done =>
        {
            read.Bytes = done.Bytes;
            read.Error = done.Error;
            read.Progress = 1;
            read.IsDone = true;
        });
        return read;
    }

    /// <summary>Keeps what came from a link. What is there already stays.</summary>
    public static bool SaveAsset(string dir, string url, Transfer read)
    {
        string file = AssetFile(dir, url);
        try
        {
            if (!File.Exists(file)) WholeFile.Write(file, read.Bytes);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Exception($"[GameResources] {file} can't be written", fault);
            return false;
        }
    }

    /// <summary>Forgets what came from a link, as when it turns out to be damaged.</summary>
    public static void RemoveAsset(string dir, string url)
    {
        if (File.Exists(AssetFile(dir, url))) File.Delete(AssetFile(dir, url));
    }

    static string AssetFile(string dir, string url) =>
        Path.Combine(dir, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url))));
}
