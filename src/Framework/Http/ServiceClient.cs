using System.Diagnostics;
using System.IO.Pipes;
using System.Net;
using System.Net.Sockets;

namespace OrvPlugin.Http;

/// <summary>
/// Opens the lines to all services. Those within the user's own games listen at no port but at a socket, on Windows at a pipe, and the system
/// lets nobody else in.
/// </summary>
public static class ServiceClient
{
    /// <summary>Stands for the services within the user's own games; nothing on a network can have this address.</summary>
    public const string OwnServices = "http://localhost:0";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(2), pause = TimeSpan.FromMilliseconds(50);

    static readonly HttpClient own = Make(new() { UseProxy = false, ConnectCallback = static (_, cancellation) => WaitForOwn(cancellation) });
    static readonly HttpClient others = Make(new() { PooledConnectionLifetime = TimeSpan.FromMinutes(5) });

    /// <summary>The file that tells where these listen.</summary>
    public static string PlaceFile { get; set; } = "";

    /// <summary>Speaks to the services at this address.</summary>
    public static HttpClient For(Uri address) => address.Port == 0 ? own : others;

    /// <summary>Whether somebody listens there.</summary>
    public static bool FindsOwnServices()
    {
        try
        {
            Task.Run(static () => ConnectToOwn(default)).GetAwaiter().GetResult().Dispose();
            return true;
        }
        catch (Exception) { return false; } // they may only just be starting, and the file be of earlier ones
    }

    static HttpClient Make(SocketsHttpHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan }; // each request has its own

    // Another game may be taking over.
    static async ValueTask<Stream> WaitForOwn(CancellationToken cancellation)
    {
        for (long begun = Stopwatch.GetTimestamp(); ; await Task.Delay(pause, cancellation))
            try { return await ConnectToOwn(cancellation); }
            catch (Exception fault) when (fault is IOException or TimeoutException && Stopwatch.GetElapsedTime(begun) < patience) { }
    }

    static async Task<Stream> ConnectToOwn(CancellationToken cancellation)
    {
        using var file = new StreamReader(new FileStream(PlaceFile, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        string place = await file.ReadToEndAsync(cancellation);
        if (place.Length == 0) throw new IOException("The services are only just starting");
        var line = new NamedPipeClientStream(".", place, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        await line.ConnectAsync(TimeSpan.FromSeconds(0.2), cancellation);
        return line;
    }
}
