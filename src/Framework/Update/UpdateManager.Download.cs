using System.Globalization;
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Http;
using OrvPlugin.Security;

namespace OrvPlugin.Update;

// Which files are missing, and how they come here: one after the other.
public sealed partial class UpdateManager
{
    List<KeyValuePair<string, Patch>> wanted = [];
    int handled;
    bool isDownloading;

    /// <summary>Downloads what the last check found, unless that is under way.</summary>
    public void GotoPatchUpdate()
    {
        if (offered is null || isDownloading) return;
        isDownloading = true;
        handled = 0;
        DownloadNext();
    }

    /// <summary>Whether every downloaded file is as it should be.</summary>
    public bool VerifyPatches() => local is null || !local.Patches.Any(IsBad);

    bool IsNew(KeyValuePair<string, Patch> offer) =>
        offer.Value.NeedDelete || !local!.Patches.TryGetValue(offer.Key, out var held) || held.Version < offer.Value.Version;

    static bool IsBad(KeyValuePair<string, Patch> entry)
    {
        string? file = GameResources.ReqFile(entry.Key);
        return entry.Value.NeedDelete ? file is not null : file is null || !MD5Util.GetMD5ForFile(file).EqualIgnoreCase(entry.Value.MD5);
    }

    // Without a link there is no way to the files, so the player has to hear of it.
    bool Want(IEnumerable<KeyValuePair<string, Patch>> patches)
    {
        wanted = [.. patches];
        if (offered!.PatchBaseURL.Length > 0 || wanted.TrueForAll(static p => p.Value.NeedDelete)) return true;
        Log.Error("[Update] The service gave no link to its files");
        listener.OnError(ErrorCode.NET_MSG_ERROR);
        return false;
    }

    void DownloadNext()
    {
        while (handled < wanted.Count)
        {
            var (name, patch) = wanted[handled++];
            if (!patch.NeedDelete)
            {
                Download(name, patch, handled);
                return;
            }
            if (!Try(() => { if (GameResources.ReqFile(name) is { } file) File.Delete(file); })) return;
            Record(name, patch);
        }
        local!.PatchVersion = offered!.PatchVersion;
        local.Save(IndexFile);
        isDownloading = false;
        ResManager.Ins.ReadDownloadDir();
        listener.OnPatchDownloadFinish();
        CheckUpdate();
    }

    void Download(string name, Patch patch, int number)
    {
        string url = offered!.PatchBaseURL.Replace("{0}", Uri.EscapeDataString(name))
            .Replace("{1}", patch.Version.ToString(CultureInfo.InvariantCulture));
        HttpManager.Get(url, OnDone, OnProgress, -1);

        void OnProgress(float progress)
        {
            if (isDownloading && progress < 1) listener.OnPatchDownloadProgress(name, progress, number, wanted.Count);
        }

        void OnDone(string? error, Transfer transfer)
        {
            if (error is not null)
            {
                Log.Error($"下载补丁包出错{name}  {error}  url:{url}");
                Stop(error);
                return;
            }
            // A file that arrived damaged is never used: the next check misses it and asks for it again.
            if (!MD5Util.GetMD5(transfer.Bytes).EqualIgnoreCase(patch.MD5)) Log.Error($"[Update] {name} arrived damaged");
            else if (!Try(() => WholeFile.Write(ResManager.Ins.PlaceOf(name), transfer.Bytes))) return;
            Record(name, patch);
            DownloadNext();
        }
    }

    // The index always lists what is here, so that a later start goes on where this one ended.
    void Record(string name, Patch patch)
    {
        listener.OnPatchDownloadProgress(name, 1, handled, wanted.Count);
        local!.Patches[name] = patch;
        local.Save(IndexFile);
    }

    bool Try(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Exception("[Update] A file can't be changed", fault);
            Stop(fault.Message);
            return false;
        }
    }

    void Stop(string error)
    {
        isDownloading = false;
        listener.OnPatchDownloadFail(error);
    }
}
