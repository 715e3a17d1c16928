using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;

namespace Realm.Services;

/// <summary>
/// The port at which one of a user's games serves them all. The others hold it, too: as soon as that game had ended, another user's program
/// could listen there, and their players would show it who they are. Only Linux shares a port among the programs of one user.
/// </summary>
static class SharedPort
{
    const int SocketLevel = 1, ReuseAddress = 2, ReusePort = 15;

    /// <summary>Gives a socket that can listen.</summary>
    public static Socket Bind(EndPoint place)
    {
        if (!OperatingSystem.IsLinux()) return SocketTransportOptions.CreateDefaultBoundListenSocket(place);
        var socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        Set(socket, ReusePort, true);
        socket.Bind(place);
        return socket;
    }

    /// <summary>Keeps others out until it is disposed; null where that can't be.</summary>
    public static IDisposable? Hold(int port)
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            var socket = Bind(new IPEndPoint(IPAddress.Loopback, port));
            Set(socket, ReuseAddress, false); // or whoever allows it as well could come in
            return socket;
        }
        catch (SocketException) { return null; } // the game that serves is of an earlier version, which shares nothing
    }

    static void Set(Socket socket, int option, bool value) =>
        socket.SetRawSocketOption(SocketLevel, option, BitConverter.GetBytes(value ? 1 : 0));
}
