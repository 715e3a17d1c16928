using OrvPlugin.Cache;

namespace GameClient;

public sealed partial class Client
{
    public static ModNotice Notice => Find<ModNotice>();
}

/// <summary>What the operator tells players before they enter the game.</summary>
public sealed class ModNotice : ClientModule
{
    readonly SortedDictionary<int, NoticeInfo> noticeDict = [];

    public int Count => noticeDict.Count;

    /// <summary>The notice of this number, or null.</summary>
    [NotASetting] public NoticeInfo? this[int id] => noticeDict.GetValueOrDefault(id);

    /// <summary>Takes from the list of servers where notices are found.</summary>
    public void Init(JObject info)
    {
        Client.Config.NoticeURL = info["url"].OptString();
        CacheFile.RootDir = CommonInfo.CachePath; // until a server is entered, what is kept belongs to no player
    }

    /// <summary>Asks for the notices of today; says at the end whether they came.</summary>
    public void QueryNotice(Action<bool>? onDone)
    {
        var form = ModNetwork.AccountForm();
        form.Add("data", "[]"); // none are kept here
        Client.Network.Post(Client.Config.NoticeURL, form, (error, reply) =>
        {
            var outcome = error is null ? TakeNotices(reply) : ErrorCode.NET_CONNECT_ERROR;
            // Whoever can't read notices may still play, so there is nothing to try again.
            if (outcome.Type == ErrorCodeType.Retry) outcome.Type = ErrorCodeType.Tip;
            Client.Network.ShowErrorDialog(outcome, () => onDone?.Invoke(outcome), null);
        });
    }

    /// <summary>Takes new and changed notices in and drops those that come without a text.</summary>
    public void UpdateNoticeList(JObject result)
    {
        foreach (string id in result.Keys)
            if (result[id].GetObject() is { } notice) noticeDict[int.Parse(id)] = NoticeInfo.Read(notice);
            else noticeDict.Remove(int.Parse(id));
    }

    /// <summary>The notices of a kind as players read them, the most important first.</summary>
    public List<NoticeInfo> GetNoticeList(NoticeType type) =>
        [.. noticeDict.Values.Where(notice => notice.Type == type).OrderBy(static notice =>
            notice.Index).ThenByDescending(static notice => notice.ID)];

    ErrorCode TakeNotices(string reply)
    {
        var json = JObject.OptParse(reply);
        int code = json["code"].OptInt(-1);
        if (code != 0) return new(code, json["error"].OptObject());
        try
        {
            noticeDict.Clear();
            UpdateNoticeList(json["result"].OptObject());
            return ErrorCode.SUCCESS;
        }
        catch (Exception fault) when (fault is JsonException or FormatException)
        {
            Log.Exception("[Client] The notices are malformed", fault);
            return ErrorCode.NET_MSG_ERROR;
        }
    }
}
