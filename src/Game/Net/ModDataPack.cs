using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;

namespace GameClient;

public sealed partial class Client
{
    public static ModDataPack DataPack => Find<ModDataPack>();
}

/// <summary>
/// The features' way to the game server. A request's callback reads <c>pack.Success</c> and <c>pack.Msg</c>;
/// errors have been shown to the player by then.
/// </summary>
public sealed partial class ModDataPack : ClientModule
{
    static bool isUnasked, isPatient, isQuiet;
    static List<PackItem>? asked;

    /// <summary>Whether the connection stands.</summary>
    [NotASetting] public bool Inited { get; private set; }

    static bool IsSent(PackItem pack) => pack.id >= 0;
    static bool CanWait => isPatient || PackItem.NowInvokingPack is { CanWait: true };

    /// <summary>Whether the player hasn't asked for what happens right now: something in <see cref="Unasked"/>, or a reply to it.</summary>
    public static bool IsUnasked => isUnasked || PackItem.NowInvokingPack is { IsUnasked: true };

    /// <summary>Whether any request waits for its answer.</summary>
    public bool IsSending => WebSocketPack.Ins.IsSending;

    /// <summary>Whether the server may have done something of which the game doesn't know yet.</summary>
    public bool IsBehind => IsSending || undecided.Count > 0 || FindPack(IsSent) is not null;

    /// <summary>Sets the connection up for the chosen server.</summary>
    public void InitPack()
    {
        isSignedIn = false;
        hasLeft = false;
        reConnect = null;
        WebSocketPack.Ins.Init(new()
        {
            PackURL = Client.Network.NowServer!.URL,
            UserID = Client.Login.Info.UserID,
            Token = Client.Login.Info.Token,
            IsEncrypt = Client.Config.IsPackEncrypt,
            IsLogEnable = Client.Config.IsLogEnable,
        }, this);
    }

    /// <summary>
    /// Does something for which the player hasn't asked, at a set time or because the server said so: what it requests keeps no clicks
    /// away, nor does what follows from the replies. Only where a dialog goes by it, clicks that come too late are ignored.
    /// </summary>
    /// <param name="canWait">Whether requests that the player makes meanwhile go first.</param>
    public static void Unasked(Action action, bool canWait = false)
    {
        var before = (isUnasked, isPatient);
        isUnasked = true;
        isPatient = canWait;
        try { action(); }
        finally { (isUnasked, isPatient) = before; }
    }

    /// <summary>Does something whose requests run in the background, for another attempt at what has failed before.</summary>
    public static void Quietly(Action action)
    {
        bool before = isQuiet;
        isQuiet = true;
        try { action(); }
        finally { isQuiet = before; }
    }

    /// <summary>
    /// Does something and calls back once when all that it has asked for is settled, and says whether all succeeded. Others' requests
    /// don't count.
    /// </summary>
    public static void Await(Action action, Action<bool> onDone)
    {
        var before = asked;
        var own = new List<PackItem>();
        asked = own;
        try { action(); }
        finally { asked = before; }
        before?.AddRange(own);
        BatchSendCallback.Await(own, onDone);
    }

    /// <summary>Queues a request. After a logout it fails at once: it would connect to the server that the player has left.</summary>
    /// <param name="first">Before all others, which may rely on it.</param>
    public void AddPack(PackItem pack, bool first = false)
    {
        pack.IsUnasked |= IsUnasked;
        pack.CanWait |= CanWait;
        pack.NotShowWating |= isQuiet;
        if (!hasLeft)
        {
            asked?.Add(pack);
            WebSocketPack.Ins.AddPack(pack, first);
            return;
        }
        pack.RetCode = ErrorCode.IS_LOGOUT;
        pack.InvokeCallback();
    }

    /// <summary>
    /// Asks the server for something and uses its answer if it agrees; whoever wanted it hears afterwards whether it did:
    /// <c>Ask("Bag", "UseItem", [id, amount], onDone, reply => SetAmount(reply[0].AsInt()))</c>
    /// </summary>
    public void Ask(string module, string action, JArray? parameters, Action<bool>? onDone, Action<JArray>? onSuccess = null) =>
        AddPack(new()
        {
            M = module, A = action, P = parameters, OnDone = onDone,
            CallBack = pack => { if (pack.Success) onSuccess?.Invoke(pack.Msg); },
        });

    /// <summary>The same for an answer whose values have names.</summary>
    public void Ask<T>(string module, string action, JArray? parameters, Action<bool>? onDone, Action<T> onSuccess) where T : ServerReply =>
        Ask(module, action, parameters, onDone, reply => onSuccess(ServerReply.Read<T>(reply)));

    /// <summary>
    /// The same in the background: the player neither waits for it nor hears of a failure. What fails is asked again up to five times
    /// within a minute; <paramref name="onDone"/> hears false when the last attempt has failed, too.
    /// </summary>
    public void AskQuietly(string module, string action, JArray? parameters, Action<bool>? onDone, Action<JArray>? onSuccess = null) =>
        AddPack(new()
        {
            M = module, A = action, P = parameters, OnDone = onDone, NotShowWating = true,
            CallBack = pack => { if (pack.Success) onSuccess?.Invoke(pack.Msg); },
        });

    /// <inheritdoc cref="Ask{T}"/>
    public void AskQuietly<T>(string module, string action, JArray? parameters, Action<bool>? onDone, Action<T> onSuccess)
        where T : ServerReply =>
        AskQuietly(module, action, parameters, onDone, reply => onSuccess(ServerReply.Read<T>(reply)));

    /// <summary>
    /// Tells the server in the background how something stands. Of many reports on the same thing that wait only the last one is sent.
    /// </summary>
    /// <param name="subject">How many of the parameters say what the report is on; all but the last if nothing else is said.</param>
    public void Report(PackItem report, int? subject = null)
    {
        report.Subject = subject ?? report.P!.Count - 1;
        report.NotShowWating = true;
        // One that was lost with the line waits ahead of those that came since.
        if (WebSocketPack.Ins.FindLast(report.IsOnSameAs) is not { } waiting) AddPack(report);
        else
        {
            waiting.P = report.P;
            waiting.id = -1; // the server may have done the older one, and would only say so again
            waiting.OnDone += report.OnDone;
        }
    }

    /// <summary>Releases the requests that wait. Without a connection there are none, and a world that ends can't make one.</summary>
    public void AddAllWait() => Singleton<WebSocketPack>.Ins?.AddAllWait();

    /// <summary>
    /// Calls back once when all requests queued now are settled, and says whether all succeeded. What the player has asked for doesn't
    /// wait for those that can.
    /// </summary>
    public void AddCallBack(Action<bool>? callBack) => WebSocketPack.Ins.AddBatchCallback(callBack, CanWait);

    public PackItem? FindPack(Predicate<PackItem> find) => WebSocketPack.Ins.Find(find);
    public void RemovePack(Predicate<PackItem> find) => WebSocketPack.Ins.RemoveAll(find);

    /// <summary>Has the server's own messages of this name, such as "Mail.OnNewMail", handled.</summary>
    public void RegisterRPC(string rpcName, Action<JArray> func) =>
        WebSocketPack.Ins.RegisterRPC(rpcName, message => Unasked(() => func(message)));

    public void RemoveRPC(string rpcName) => WebSocketPack.Ins.RemoveRPC(rpcName);

    // A program that is put aside may never come back.
    protected override void OnEnable()
    {
        World.Get<AppEvents>().Paused += AddAllWait;
        World.Get<AppEvents>().Quitting += AddAllWait;
    }

    protected override void OnDisable()
    {
        World.Get<AppEvents>().Paused -= AddAllWait;
        World.Get<AppEvents>().Quitting -= AddAllWait;
    }

    /// <summary>Closes the connection and forgets all requests.</summary>
    public void ClearPack()
    {
        isSignedIn = false;
        hasLeft = true;
        reConnect = null;
        undecided.Clear();
        awaited.Clear();
        WebSocketPack.Ins.ResetClient();
        OnClose();
    }
}
