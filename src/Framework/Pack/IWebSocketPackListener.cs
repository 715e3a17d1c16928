namespace OrvPlugin.Pack.Socket;

/// <summary>Hears what happens to the connection and to every request.</summary>
public interface IWebSocketPackListener
{
    void OnConnected();
    void OnClose();

    /// <summary>The server has logged the player out.</summary>
    void OnDisconnected(string info);

    void OnRequest(PackItem pack);

    /// <summary>A request is settled; true holds its callbacks back, since the listener will send it again.</summary>
    bool OnResponse(int index, PackItem pack);
}
