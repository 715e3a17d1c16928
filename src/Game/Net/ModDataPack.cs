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
public sealed class ModDataPack : ClientModule, IWebSocketPackListener
{
    /// <summary>Whether the connection stands.</summary>
    [NotASetting] public bool Inited { get; private set; }

    /// <summary>Sets the connection up for the chosen server.</summary>
    public void InitPack() => throw new NotImplementedException();

    /// <summary>Queues a request.</summary>
    public void AddPack(PackItem pack) => throw new NotImplementedException();

    /// <summary>Releases the requests that wait.</summary>
    public void AddAllWait() => throw new NotImplementedException();

    /// <summary>Calls back once when all requests queued now are settled, and says whether all succeeded.</summary>
    public void AddCallBack(Action<bool>? callBack) => throw new NotImplementedException();

    public PackItem? FindPack(Predicate<PackItem> find) => throw new NotImplementedException();
    public void RemovePack(Predicate<PackItem> find) => throw new NotImplementedException();

    /// <summary>Has the server's own messages of this name, such as "Mail.OnNewMail", handled.</summary>
    public void RegisterRPC(string rpcName, Action<JArray> func) => throw new NotImplementedException();

    public void RemoveRPC(string rpcName) => throw new NotImplementedException();

    /// <summary>Closes the connection and forgets all requests.</summary>
    public void ClearPack() => throw new NotImplementedException();

    /// <summary>Shows a failed request's error as its type says.</summary>
    public void ShowError(PackItem pack) => throw new NotImplementedException();

    public void OnConnected() => throw new NotImplementedException();
    public void OnClose() => throw new NotImplementedException();
    public void OnDisconnected(string info) => throw new NotImplementedException();
    public void OnRequest(PackItem pack) => throw new NotImplementedException();
    public bool OnResponse(int index, PackItem pack) => throw new NotImplementedException();
}
