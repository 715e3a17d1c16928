/*
 * Gathers requests in a waiting list and posts them as one JSON array, one batch under way at a
 * time. OnFrame calls Send while a waiting request asks for it, and the answer comes back through
 * OnResponse, which settles each request, runs the callbacks of those that succeeded and lets the
 * listener queue the others again. The identity of sendList marks the batch under way, so
 * replacing that list voids a late answer. Init has to run before the first Send, which reads
 * config and listener.
 */
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace OrvPlugin.Pack.Http;

/// <summary>Sends requests without a standing line: all that wait go in one form, and one answer holds all their replies.</summary>
public sealed class HttpPack : Component
{
    readonly List<PackItem> waitList = [];
    List<PackItem> sendList = [];
    PackConfig config = null!;
    IHttpPackListener listener = null!;
    int nowPackID = 1;

    public static HttpPack Ins => field.OrNull() ?? (field = new Node("HttpPack(AUTO)", World.Current.Kept).Add<HttpPack>());

    public bool IsSending { get; private set; }

    /// <summary>How many of the waiting requests want a batch to leave.</summary>
    public int AutoSendPacks { get; private set; }

    public void Init(PackConfig config, IHttpPackListener listener)
    {
        this.config = config;
        this.listener = listener;
    }

    public PackItem? GetPackItem(int id) => waitList.Find(pack => pack.id == id);
    public IReadOnlyList<PackItem> GetWaitList() => waitList;
    public int GetNowPackID() => nowPackID;
    public int GetNextPackID() => nowPackID++;

    public void AddPack(PackItem pack)
    {
        // Only an unnumbered request, with -1, draws a number; one that already has its own keeps
        // it.
        if (pack.id == -1) pack.id = GetNextPackID();
        if (GetPackItem(pack.id) is not null)
        {
            Log.Error($"[HttpPack] pack id {pack.id} already exist!");
            return;
        }
        waitList.Add(pack);
        if (!pack.NotAutoSend) AutoSendPacks++;
    }

    /// <summary>Calls back once when all requests that wait now are settled; never if none waits.</summary>
    public void AddBatchCallback(Action<bool> onDone) => waitList.ForEach(new BatchSendCallback(onDone).AddPack);

    /// <summary>Forgets all requests, also those under way.</summary>
    public void Clear()
    {
        waitList.Clear();
        // A new list, not an emptied one: the comparisons with sendList in Send and OnResponse
        // then fail for the old batch.
        sendList = [];
        AutoSendPacks = 0;
        IsSending = false;
    }

    public void Send()
    {
        // Returns before the count is reset, so requests added during a batch still trigger
        // OnFrame once it has ended.
        if (IsSending) return;
        AutoSendPacks = 0;
        if (waitList.Count == 0) return;
        var batch = sendList = [.. waitList];
        waitList.Clear();
        IsSending = true;
        foreach (var pack in batch)
        {
            pack.Reopen();
            pack.SendTimes++;
        }
        string content = JArray.From(batch, config.ToJson).ToString();
        if (config.IsLogEnable) Log.Info($"[HttpPack] SendContent:{string.Join(", ", batch)}");
        listener.OnStartSend(batch);
        var form = new HttpForm { { "player_id", config.UserID }, { "token", config.Token }, { "pack", config.Seal(content) } };
        HttpManager.SimplePost(config.PackURL, form, (error, transfer) =>
        {
            if (batch == sendList) OnResponse(error, transfer); // else it was cleared meanwhile
        });
    }

    protected override void OnFrame()
    {
        if (AutoSendPacks > 0) Send();
    }

    void OnResponse(string? error, Transfer transfer)
    {
        var batch = sendList;
        listener.OnEndSend(batch);
        if (error is null) ReadReplies(batch, transfer.Text);
        else
        {
            Log.Error($"[HttpPack] network error: {error}  Pack={string.Join(", ", batch)}");
            batch.ForEach(static pack => pack.RetCode = ErrorCode.NET_CONNECT_ERROR);
        }
        // Holds requests with a failure code and also those whose callback threw, as that replaces
        // their success code.
        var errorList = batch.FindAll(pack => !Finish(pack));
        var again = new List<PackItem>();
        foreach (var (index, pack) in errorList.Index())
            if (listener.OnErrorResponse(index, pack)) again.Add(pack);
            else pack.InvokeCallback();
        // A callback or the listener may have called Clear, and even Send after it; the lists and
        // IsSending then belong to the newer state.
        if (batch != sendList) return;
        // Goes ahead of what was queued meanwhile, but leaves AutoSendPacks alone, so these wait
        // for the next Send.
        waitList.InsertRange(0, again);
        sendList = [];
        IsSending = false;
    }

    void ReadReplies(List<PackItem> batch, string text)
    {
        if (Parse(text) is not { } replies)
        {
            Log.Error($"[HttpPack] json err! content={(batch.Exists(static pack => pack.IsSecret) ? "" : text)}");
            batch.ForEach(static pack => pack.RetCode = ErrorCode.NET_MSG_ERROR);
            return;
        }
        // Replies are keyed by request number, and each is a string that itself holds a JSON
        // array: "7": "[0, [5]]" settles request 7 as a success with Msg [5].
        foreach (var pack in batch)
            if (JArray.OptParse(replies[$"{pack.id}"].OptString(), null) is { } reply) pack.SetNetMsg(reply);
            else pack.RetCode = ErrorCode.NET_PACK_NO_REPLY;
        if (config.IsLogEnable) Log.Info($"[HttpPack] ResponseContent:{string.Join(", ", batch.Select(p => p.ResponseToString()))}");
    }

    JObject? Parse(string text)
    {
        try { return JObject.OptParse(config.Unseal(text), null); }
        catch (Exception fault) when (fault is FormatException or System.Security.Cryptography.CryptographicException) { return null; }
    }

    bool Finish(PackItem pack)
    {
        // A failed request stops at the first test, so its callbacks stay unrun until the listener
        // has declined to queue it again.
        if (!pack.Success || !pack.InvokeCallback()) return false;
        listener.OnFinish(pack);
        return true;
    }
}
