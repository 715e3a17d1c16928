using Engine;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Pack.Socket;

/// <summary>The connection to the game server: sends one request after the other and hands over what the server says by itself.</summary>
public sealed class WebSocketPack : Component
{
    public static WebSocketPack Ins => throw new NotImplementedException();

    public bool IsAlive => throw new NotImplementedException();
    public bool IsSending => throw new NotImplementedException();

    public void Init(PackConfig config, IWebSocketPackListener listener) => throw new NotImplementedException();

    /// <summary>Queues a request; first puts it at the head, isTry begins a new row of attempts to connect.</summary>
    public void AddPack(PackItem pack, bool first = false, bool isTry = false) => throw new NotImplementedException();

    /// <summary>Releases the requests that wait.</summary>
    public void AddAllWait() => throw new NotImplementedException();

    /// <summary>Calls back once when all requests queued now are settled, and says whether all succeeded.</summary>
    public void AddBatchCallback(Action<bool>? onDone) => throw new NotImplementedException();

    public PackItem? Find(Predicate<PackItem> find) => throw new NotImplementedException();
    public void RemoveAll(Predicate<PackItem> find) => throw new NotImplementedException();

    /// <summary>Has messages of this name, such as "Mail.OnNewMail", handled.</summary>
    public void RegisterRPC(string rpcName, Action<JArray> func) => throw new NotImplementedException();

    public void RemoveRPC(string rpcName) => throw new NotImplementedException();
    public void ClearRPC() => throw new NotImplementedException();

    /// <summary>Closes the connection and forgets all requests and handlers.</summary>
    public void ResetClient() => throw new NotImplementedException();
}
