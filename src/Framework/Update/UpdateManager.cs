using System.Globalization;
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace OrvPlugin.Update;

/// <summary>What the update service found.</summary>
public enum UpdateType { NoUpdate, MainPak, Patch }

/// <summary>Asks the update service what is new, downloads it and checks every file.</summary>
public sealed partial class UpdateManager : Singleton<UpdateManager>
{
    const float CheckTimeOut = 15;

    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    int versionCode;
    string checkUpdateUrl = "";
    string? packageUrl;
    IReadOnlyDictionary<string, object> customData = new Dictionary<string, object>();
    IUpdateListener listener = null!;
    PatchIndex? local, offered;

    /// <summary>The one in charge, made when it is first needed.</summary>
    public static new UpdateManager Ins => Singleton<UpdateManager>.Ins ?? Make();

    /// <summary>The version of the downloaded files; -1 before the first check.</summary>
    public int PatchVersionCode => local?.PatchVersion ?? -1;

    static string IndexFile => ResManager.Ins.FullDownloadDir + ".patchIndex";

    /// <summary>Looks for updates. After each download it looks again, until everything is here and sound.</summary>
    public void CheckUpdate(int versionCode, string url, IReadOnlyDictionary<string, object> customData, IUpdateListener listener)
    {
        this.versionCode = versionCode;
        checkUpdateUrl = url;
        this.customData = customData;
        this.listener = listener;
        CheckUpdate();
    }

    /// <summary>Lets the downloaded files take the place of shipped ones, if they belong to this version of the program.</summary>
    public static void UseDownloads(int versionCode)
    {
        OpenIndex(versionCode);
        ResManager.Ins.ReadDownloadDir();
    }

    /// <summary>Opens the page with the new version of the program.</summary>
    public void GoToMainUpdate()
    {
        if (packageUrl is not null && !Browser.Open(packageUrl)) listener.OnError(ErrorCode.NET_MSG_ERROR);
    }

    static UpdateManager Make()
    {
        var node = new Node("UpdateManager(AUTO)");
        node.KeepAcrossScenes();
        return node.Add<UpdateManager>();
    }

    void CheckUpdate()
    {
        local = OpenIndex(versionCode);
        var data = new JObject { ["Version"] = versionCode, ["PatchVersion"] = local.PatchVersion };
        foreach (var (name, value) in customData) data[name] = Convert.ToString(value, CultureInfo.InvariantCulture);
        HttpManager.Post(checkUpdateUrl, new() { { "Data", data.ToString() } }, OnReply, null, CheckTimeOut);
    }

    // What was downloaded for another version of the program, or what nobody can account for, is of no use.
    static PatchIndex OpenIndex(int versionCode)
    {
        if (LoadIndex(versionCode) is { } index) return index;
        string folder = ResManager.Ins.FullDownloadDir;
        // Of windows that open at once, one makes it; they would delete it under each other's hands.
        using var turn = FileLock.TryTake(Path.TrimEndingDirectorySeparator(folder) + ".lock", longestWait);
        if (LoadIndex(versionCode) is { } made) return made;
        try { if (Directory.Exists(folder)) Directory.Delete(folder, true); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Exception("[Update] Old downloads can't be deleted", fault);
        }
        ResManager.Ins.ReadDownloadDir();
        var fresh = new PatchIndex { Version = versionCode };
        fresh.Save(IndexFile);
        return fresh;
    }

    static PatchIndex? LoadIndex(int versionCode) =>
        PatchIndex.Load(IndexFile, versionCode) is { } index && index.Version == versionCode ? index : null;

    void OnReply(string? error, Transfer transfer)
    {
        if (error is not null)
        {
            listener.OnError(ErrorCode.NET_CONNECT_ERROR);
            return;
        }
        var reply = JObject.OptParse(transfer.Text);
        int code = reply["code"].OptInt(-1);
        if (code != 0) listener.OnError(new(code, reply["error"].OptObject()));
        else if (!TryRead(reply)) listener.OnError(ErrorCode.NET_MSG_ERROR);
        else Follow(reply, reply["Type"].OptEnum(UpdateType.NoUpdate));
    }

    bool TryRead(JObject reply)
    {
        try
        {
            offered = PatchIndex.Read(reply, versionCode);
            return true;
        }
        catch (Exception fault) when (fault is JsonException or InvalidDataException)
        {
            Log.Exception("[Update] The service's reply is malformed", fault);
            return false;
        }
    }

    void Follow(JObject reply, UpdateType type)
    {
        switch (type)
        {
            case UpdateType.MainPak:
                packageUrl = offered!.PatchBaseURL;
                listener.OnFindMainUpdate(offered.PatchInfo);
                break;
            case UpdateType.Patch:
                if (Want(offered!.Patches.Where(IsNew))) listener.OnFindPatchUpdate(offered.PatchInfo, Size(offered.Patches), reply);
                break;
            case UpdateType.NoUpdate:
                listener.OnVerifyStart();
                if (!Want(local!.Patches.Where(IsBad))) return;
                if (wanted.Count > 0)
                {
                    listener.OnFindPatchUpdate(offered!.PatchInfo, Size(wanted), null);
                    listener.OnVerifyFail();
                    return;
                }
                listener.OnVerifySuccess();
                listener.OnPassUpdate(reply);
                break;
            default:
                Log.Error($"[Update] The service answered with the unknown type {type}");
                listener.OnError(ErrorCode.NET_MSG_ERROR);
                break;
        }
    }

    static float Size(IEnumerable<KeyValuePair<string, Patch>> patches) => patches.Sum(static p => p.Value.NeedDelete ? 0 : p.Value.Size);
}
