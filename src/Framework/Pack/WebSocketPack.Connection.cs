using System.Collections.Concurrent;
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace OrvPlugin.Pack.Socket;

// Opens the connection, opens it again after a loss, and hands out what comes in.
public sealed partial class WebSocketPack
{
    const int PING_INTERVAL = 5;
    const string ReplyName = "System.OnPackResponse", LogoutName = "System.OnLogout";

    static readonly TimeSpan quick = TimeSpan.FromMilliseconds(2), longestStay = TimeSpan.FromMilliseconds(15);

    readonly Dictionary<string, Action<JArray>> rpcMap = [];
    readonly ConcurrentQueue<SocketEvent> actionQuene = new();
    readonly AutoResetEvent arrival = new(false);
    SocketConnection? socket;
    bool isOpened;
    int connTry;
    double nextTry = double.PositiveInfinity;

    /// <summary>How many attempts to connect may fail in a row before it waits for the next request.</summary>
    public int ReconnectTry { get; set; } = 10;

    /// <summary>Seconds from a loss or a failed attempt to the next one.</summary>
    public float ReconnectInterval { get; set; } = 2;

    /// <summary>Whether the connection stands.</summary>
    public bool IsAlive => isOpened && socket!.IsOpen;

    /// <summary>Has messages of this name, such as "Mail.OnNewMail", handled.</summary>
    public void RegisterRPC(string rpcName, Action<JArray> func) => rpcMap[rpcName] = func;

    public void RemoveRPC(string rpcName) => rpcMap.Remove(rpcName);
    public void ClearRPC() => rpcMap.Clear();

    void Connect()
    {
        nextTry = double.PositiveInfinity;
        if (socket is not null) return;
        if (ServiceAddress.ForWebSocket(config.PackURL) is not { } address || !KnownServices.Has(address))
        {
            Log.Error($"[WebSocketPack] Incorrect URL:{config.PackURL}");
            Stop();
            return;
        }
        connTry++;
        Info($"Start connect URL:{config.PackURL}! (Try {connTry} times)");
        socket = new(address, TimeSpan.FromSeconds(PING_INTERVAL), NoteEvent, config.ReadMessage);
    }

    /// <summary>Ends the connection without trying again; the queues stay.</summary>
    void Stop()
    {
        nextTry = double.PositiveInfinity;
        connTry = 0;
        sendingPack = null;
        socket?.Close();
        socket = null;
        isOpened = false;
    }

    void NoteEvent(SocketEvent happened)
    {
        actionQuene.Enqueue(happened);
        arrival.Set();
    }

    // An answer to what is sent meanwhile is for the next frame, however long this one is held up.
    void HandleSocketEvents()
    {
        for (int left = actionQuene.Count; left > 0 && actionQuene.TryDequeue(out var happened); left--)
        {
            if (happened.Source != socket) continue; // the last words of a connection that was given up
            switch (happened.Kind)
            {
                case SocketEventKind.Opened: OnOpened(); break;
                case SocketEventKind.Message: OnMessage(happened.Message!); break;
                case SocketEventKind.Malformed:
                    Log.Exception($"[WebSocketPack] OnMessage format error! Length={happened.Length}", happened.Fault!);
                    break;
                case SocketEventKind.Closed: OnClosed(happened.Fault); break;
            }
        }
    }

    /// <summary>Stays until the next frame has something to deal with, but not for long. Says whether it has.</summary>
    public bool AwaitNews(TimeSpan longest)
    {
        arrival.Reset(); // from what was dealt with
        return !actionQuene.IsEmpty || arrival.WaitOne(longest);
    }

    /// <summary>
    /// Stays for the answers that come at once. After a login there are forty requests, and the loading screen waits for all of them: one a
    /// frame would take long.
    /// </summary>
    void AwaitQuickAnswers()
    {
        long began = Background.Clock.GetTimestamp();
        while (IsSending && IsAlive && Background.Clock.GetElapsedTime(began) < longestStay && AwaitNews(quick)) HandleSocketEvents();
    }

    void OnOpened()
    {
        Info("Connected to server");
        RegisterRPC(ReplyName, Pack_OnResponse);
        RegisterRPC(LogoutName, System_OnLogout);
        connTry = 0;
        isOpened = true;
        // What was lost with the old connection goes again before all that came later; it keeps its number, so it is done once.
        if (sendingPack is { } lost) packQueue.AddFirst(lost);
        sendingPack = null;
        listener?.OnConnected();
    }

    void OnClosed(Exception? fault)
    {
        Info(fault is null ? "Connection is Closed!" : $"Connection is Closed! {fault.Message}");
        socket = null;
        isOpened = false;
        bool givesUp = connTry >= ReconnectTry;
        if (givesUp) connTry = 0; else nextTry = RealTime.Now + ReconnectInterval;
        listener?.OnClose(); // may stop everything, or begin the next attempt at once
        if (givesUp && sendingPack is { } lost) Fail(lost);
    }

    void OnMessage(PackItem message)
    {
        string name = $"{message.M}.{message.A}";
        if (!rpcMap.TryGetValue(name, out var handler))
        {
            Log.Error($"[WebSocketPack] RPC [{name}] not found! P={Shown(name, message)}");
            return;
        }
        try
        {
            handler(message.P!);
            if (config.IsLogEnable && name is not (ReplyName or "Friend.OnUpdatePosition")) Info($"RPC [{name}], P={Shown(name, message)}");
        }
        catch (Exception fault)
        {
            Log.Exception($"[WebSocketPack] RPC Error! [{name}], P={Shown(name, message)}", fault);
        }
    }

    void Pack_OnResponse(JArray args)
    {
        int number = args[0].AsInt();
        if (sendingPack is not { } pack || pack.id != number)
        {
            Log.Error($"[WebSocketPack] Pack with ID {number} not found!");
            return;
        }
        pack.SetNetMsg(args[1].AsArray());
        pack.DoneAt = args.ElementAtOrDefault(2)?.GetLong();
        HandlePack(0, pack);
    }

    void System_OnLogout(JArray args) => listener?.OnDisconnected(args[0].OptString("您与服务器已断开连接！")!);

    // The last words of a connection that was given up say nothing of the next one.
    bool IsAwaited(SocketEvent happened) =>
        happened.Source == socket && (!isOpened || happened.Message is not { } message || IsAnswer(message));

    static bool IsAnswer(PackItem message) => $"{message.M}.{message.A}" is ReplyName or LogoutName;

    // Replies hold what the player owns; the requests themselves are logged by who sent them.
    static string Shown(string name, PackItem message) =>
        name == ReplyName || message.IsSecret ? "(not shown)" : PackItem.TextOf(message.P);

    void Info(string line)
    {
        if (config.IsLogEnable) Log.Info($"[WebSocketPack] {line}");
    }
}
