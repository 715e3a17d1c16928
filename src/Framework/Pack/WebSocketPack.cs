using Engine;
using OrvPlugin.Common;

namespace OrvPlugin.Pack.Socket;

/// <summary>The connection to the game server: sends one request after the other and hands over what the server says by itself.</summary>
public sealed partial class WebSocketPack : Singleton<WebSocketPack>
{
    readonly LinkedList<PackItem> packQueue = [], waitQueue = [];
    readonly Queue<PackItem> dropped = [];
    PackConfig config = new();
    IWebSocketPackListener? listener;
    PackItem? sendingPack;
    int nowPackID;

    /// <summary>The one in charge, made when it is first needed.</summary>
    public static new WebSocketPack Ins => Singleton<WebSocketPack>.Ins ?? Make();

    /// <summary>Seconds that a request may wait for a connection, and then again for its reply.</summary>
    public float TimeOut { get; set; } = 20;

    /// <summary>Whether a request is under way.</summary>
    public bool IsSending => sendingPack is not null;

    /// <summary>
    /// Whether the connection, the answer to the request or word of a loss is still on its way. News of the server may be there by then:
    /// whoever wants the same to happen in the same frame each time waits for the answer itself.
    /// </summary>
    public bool IsUnderWay => socket is not null && (!isOpened || IsSending || !socket.IsOpen) && !actionQuene.Any(IsAwaited);

    /// <summary>How many texts have come on this line.</summary>
    public int Heard => socket?.Heard ?? 0;

    /// <summary>Whether there are requests to send or to be answered, and a connection for them.</summary>
    public bool IsBusy => IsAlive && (IsSending || packQueue.Count > 0);

    /// <summary>Says where to connect to when the next request comes, and who listens.</summary>
    public void Init(PackConfig config, IWebSocketPackListener listener)
    {
        this.config = config;
        this.listener = listener;
        Stop();
    }

    /// <summary>
    /// Queues a request; first puts it at the head, isTry begins a new row of attempts to connect, in which all that wait have their time
    /// again.
    /// </summary>
    public void AddPack(PackItem pack, bool first = false, bool isTry = false)
    {
        if (!IsAlive)
        {
            if (isTry)
            {
                connTry = 0;
                GiveTimeAnew();
            }
            Connect();
        }
        var queue = pack.NotAutoSend ? waitQueue : packQueue;
        bool isKnown = queue.Remove(pack) && pack.IsOpen;
        if (first) queue.AddFirst(pack);
        else if (!pack.IsUnasked && FirstThatCanWait(queue) is { } place) queue.AddBefore(place, pack);
        else queue.AddLast(pack);
        if (pack.NotAutoSend) return;
        pack.Reopen();
        if (!isKnown) listener?.OnRequest(pack);
    }

    /// <summary>Releases the requests that wait.</summary>
    public void AddAllWait()
    {
        while (waitQueue.First is { Value: var pack }) Release(pack);
    }

    /// <summary>Releases one of them, unless it has gone out already or was dropped.</summary>
    public void Release(PackItem pack)
    {
        if (!waitQueue.Remove(pack)) return;
        pack.NotAutoSend = false;
        AddPack(pack);
    }

    /// <summary>Lets a request that has failed wait for another attempt.</summary>
    public void Postpone(PackItem pack)
    {
        packQueue.Remove(pack);
        if (pack.IsAnswered) pack.id = -1; // under its old number the server would only repeat the answer
        pack.NotAutoSend = true;
        waitQueue.AddLast(pack);
    }

    /// <summary>Calls back once when all requests queued now are settled, and says whether all succeeded.</summary>
    /// <param name="canWait">Whether they include those that let others go first.</param>
    public void AddBatchCallback(Action<bool>? onDone, bool canWait = false)
    {
        if (onDone is not null) BatchSendCallback.Await([.. packQueue.Where(pack => canWait || !pack.CanWait)], onDone);
    }

    /// <summary>The first queued or waiting request of this kind.</summary>
    public PackItem? Find(Predicate<PackItem> find) => packQueue.Concat(waitQueue).FirstOrDefault(pack => find(pack));

    /// <summary>The last one.</summary>
    public PackItem? FindLast(Predicate<PackItem> find) => packQueue.Concat(waitQueue).LastOrDefault(pack => find(pack));

    /// <summary>
    /// Drops the queued and waiting requests of this kind, which are never called back; nobody waits for them any longer who waits for
    /// all that is queued. One that is under way isn't tried again.
    /// </summary>
    public void RemoveAll(Predicate<PackItem> find)
    {
        if (sendingPack is { } sent && find(sent)) sent.FailsAtOnce = true;
        RemoveAll(packQueue, find);
        RemoveAll(waitQueue, find);
    }

    /// <summary>Closes the connection and forgets all requests and handlers.</summary>
    public void ResetClient()
    {
        Stop();
        ClearRPC();
        packQueue.Clear();
        waitQueue.Clear();
        dropped.Clear();
        nowPackID = 0;
    }

    protected override void OnFrame()
    {
        HandleSocketEvents();
        while (dropped.TryDequeue(out var pack)) pack.Dropped?.Invoke();
        if (RealTime.Now >= nextTry) Connect();
        DoSendPack();
        if (Window.IsHurried && Window.CanDraw) AwaitQuickAnswers();
        FindTimeOutPack();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Stop();
    }

    void DoSendPack()
    {
        if (IsSending || !IsAlive) return;
        if (packQueue.First is { Value: { id: < 0, IsGreeting: false } }) HurryOldest();
        if (packQueue.First is not { Value: var pack }) return;
        packQueue.RemoveFirst();
        bool hadFailed = !pack.IsOpen; // while there was no connection
        if (pack.id < 0) pack.id = nowPackID++;
        pack.Reopen();
        pack.SendTimes++;
        sendingPack = pack;
        if (hadFailed) listener?.OnRequest(pack);
        socket!.Send(config.WriteMessage(pack));
    }

    // What waits for another attempt may have been done, so it goes before the server forgets its number.
    void HurryOldest()
    {
        if (Find(pack => pack.id >= 0 && nowPackID - pack.id >= PackItem.Remembered) is not { } oldest) return;
        packQueue.Remove(oldest);
        waitQueue.Remove(oldest);
        packQueue.AddFirst(oldest);
        oldest.NotAutoSend = false;
    }

    // Without a connection only the one that has waited longest fails, so that the player isn't told once for each request. The head may be
    // one that comes back there after each failure.
    void FindTimeOutPack()
    {
        var pack = sendingPack ?? (packQueue.Count > 0 ? packQueue.MinBy(static waiting => waiting.StartTime) : null);
        if (pack is not null && pack.IsOpen && RealTime.Now > pack.StartTime + TimeOut) Fail(pack);
    }

    void Fail(PackItem pack)
    {
        if (pack == sendingPack) GiveTimeAnew(); // in the queue it would have kept the others from failing as well
        pack.RetCode = ErrorCode.NET_CONNECT_ERROR;
        HandlePack(0, pack);
    }

    // Else all that have waited as long would fail at once, one after the other.
    void GiveTimeAnew()
    {
        foreach (var waiting in packQueue) waiting.StartTime = RealTime.Now;
    }

    void HandlePack(int index, PackItem pack)
    {
        try
        {
            if (listener?.OnResponse(index, pack) == true) return; // the listener sends it again
            packQueue.Remove(pack);
            pack.InvokeCallback();
        }
        finally
        {
            sendingPack = null;
            DoSendPack();
        }
    }

    static LinkedListNode<PackItem>? FirstThatCanWait(LinkedList<PackItem> queue)
    {
        var place = queue.First;
        while (place is { Value.CanWait: false }) place = place.Next;
        return place;
    }

    void RemoveAll(LinkedList<PackItem> queue, Predicate<PackItem> find)
    {
        for (var place = queue.First; place is not null;)
        {
            var next = place.Next;
            if (find(place.Value))
            {
                queue.Remove(place);
                dropped.Enqueue(place.Value);
            }
            place = next;
        }
    }

    static WebSocketPack Make()
    {
        var node = new Node("WebSocketPack(AUTO)");
        node.KeepAcrossScenes();
        return node.Add<WebSocketPack>();
    }
}
