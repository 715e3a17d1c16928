using OrvPlugin.Cache;
using OrvPlugin.Http;

namespace GameClient;

public sealed partial class Client
{
    public static ModNotice Notice => Find<ModNotice>();
}

/// <summary>What the operator tells players before they enter the game.</summary>
public sealed class ModNotice : ClientModule
{
    public const string Folder = "Notice";

    readonly Catalogue<NoticeInfo> noticeDict = new(Folder, static json => new(json));

    public int Count => noticeDict.Count;

    /// <summary>The notice of this number, or null.</summary>
    [NotASetting] public NoticeInfo? this[int id] => noticeDict[id];

    /// <summary>Takes from the list of servers where notices are found, and from the cache those that are known.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void Init(JObject info)
    {
        if (ServiceAddress.ForHttp(info["url"].OptString()) is { } address && KnownServices.Has(address))
            Client.Config.NoticeURL = address.OriginalString;
        CacheFile.RootDir = CommonInfo.CachePath; // until a server is entered, what is kept belongs to no player
        CacheFile.DeleteFile(Folder); // a file of that name would be in the folder's way
        noticeDict.Load();
    }

    /// <summary>Asks for the notices of today; says at the end whether they came.</summary>
    public void QueryNotice(Action<bool>? onDone)
    {
        var form = ModNetwork.AccountForm();
        form.Add("data", noticeDict.Versions.ToString());
        Client.Network.Post(Client.Config.NoticeURL, form, (error, reply) =>
        {
            var outcome = error is null ? TakeNotices(reply) : ErrorCode.NET_CONNECT_ERROR;
            // Whoever can't read notices may still play, so there is nothing to try again.
            if (outcome.Type == ErrorCodeType.Retry) outcome.Type = ErrorCodeType.Tip;
            Client.Network.ShowErrorDialog(outcome, () => onDone?.Invoke(outcome), null);
        });
    }

    /// <summary>Takes new and changed notices in and drops those that come as null.</summary>
    public void UpdateNoticeList(JObject result)
    {
        foreach (var old in noticeDict) if (old.Type == NoticeType.Pic && !result[old.ID].IsNone) old.RemovePic();
        noticeDict.Update(result);
    }

    /// <summary>The notices of a kind as players read them, the most important first.</summary>
    public List<NoticeInfo> GetNoticeList(NoticeType type) =>
    [
        .. noticeDict.Where(notice => notice.Type == type)
            .OrderBy(static notice => notice.Index).ThenByDescending(static notice => notice.ID),
    ];

    /// <summary>Lets go of the notices; their files stay.</summary>
    public void ReleaseNotices() => noticeDict.Clear();

    ErrorCode TakeNotices(string reply)
    {
        if (JObject.OptParse(reply, null) is not { } json) return ErrorCode.NET_MSG_ERROR;
        int code = json["code"].OptInt(-1);
        if (code != 0) return new(code, json["error"].OptObject());
        UpdateNoticeList(json["result"].OptObject());
        return ErrorCode.SUCCESS;
    }
}
