using System.Diagnostics;
using System.IO.Pipes;
using Engine;

namespace OrvPlugin.Http;

/// <summary>
/// Opens the lines to all services. Those within the user's own games listen at no port but at a socket, on Windows at a pipe, and the
/// system lets nobody else in.
/// </summary>
public static class ServiceClient
{
    /// <summary>Stands for the services within the user's own games; nothing on a network can have this address.</summary>
    public const string OwnServices = "http://localhost:0";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(5), pause = TimeSpan.FromMilliseconds(50), longestTry = 4 * pause;

    static readonly HttpClient others =
        Make(new() { Proxy = ServiceProxy.Instance, PooledConnectionLifetime = TimeSpan.FromMinutes(5) });

    /// <summary>Speaks to those within the user's own games.</summary>
    public static HttpClient Own { get; } =
        Make(new() { UseProxy = false, ConnectCallback = static (_, cancellation) => WaitForOwn(cancellation) });

    /// <summary>The file that names the socket or pipe; one for the whole program, which plays on one folder.</summary>
    public static string PlaceFile { get; set; } = "";

    public static bool IsOwn(string address) => address.StartsWith(OwnServices + "/", StringComparison.Ordinal);

    /// <summary>Speaks to the services at this address.</summary>
    public static HttpClient For(Uri address) => address.Port == 0 ? Own : others;

    /// <summary>Whether somebody listens for the user's own games.</summary>
    public static bool FindsOwnServices()
    {
        try
        {
            Task.Run(static () => ConnectToOwn(default)).GetAwaiter().GetResult().Dispose();
            return true;
        }
        catch (Exception) { return false; } // they may only just be starting, and the file be of earlier ones
    }

    /// <summary>Shows a page in the browser. For one of the own services, which it can't reach, they open a port for a minute.</summary>
    public static void Browse(string page)
    {
        if (!IsOwn(page)) Browser.Open(page);
        else HttpManager.SimplePost(page, [], (error, transfer) =>
        {
            if (error is null) Browser.Open(transfer.Text, page);
            else World.Current.Get<AppEvents>().TellUnopened(page);
        });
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
        string place = await File.ReadAllTextAsync(PlaceFile, cancellation);
        var line = new NamedPipeClientStream(".", place, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        await line.ConnectAsync(longestTry, cancellation);
        return line;
    }
}
