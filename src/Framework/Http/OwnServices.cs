using System.Diagnostics;
using System.IO.Pipes;
using Engine;

namespace OrvPlugin.Http;

/// <summary>
/// The services that run within the user's own games. They listen at no port but at a socket, on Windows at a pipe, and the system lets
/// nobody else in.
/// </summary>
public static class OwnServices
{
    /// <summary>Stands for them; nothing on a network can have this address.</summary>
    public const string Address = "http://localhost:0";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(5), pause = TimeSpan.FromMilliseconds(50);
    static readonly TimeSpan longestTry = 4 * pause, longestAnswer = 10 * pause;

    /// <summary>Speaks to them; each request has its own limit of time.</summary>
    public static HttpClient Client { get; } = new(new SocketsHttpHandler
    {
        UseProxy = false,
        ConnectCallback = static (_, cancellation) => ConnectPatiently(cancellation),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>The file that names the socket or pipe; one for the whole program, which plays on one folder.</summary>
    public static string PlaceFile { get; set; } = "";

    public static bool Has(Uri address) => address.Port == 0;
    public static bool Has(string address) => address.StartsWith(Address + "/", StringComparison.Ordinal);

    /// <summary>Whether somebody answers there. Where a game has been suspended, its socket still takes whoever comes.</summary>
    public static bool AreAnswering()
    {
        using var limit = new CancellationTokenSource(longestAnswer);
        using var question = new HttpRequestMessage(HttpMethod.Get, Address);
        question.Headers.ConnectionClose = true; // in a copy of the user's files these may be the first ones' services, not ours
        try
        {
            Task.Run(() => Client.SendAsync(question, limit.Token)).GetAwaiter().GetResult().Dispose();
            return true;
        }
        catch (Exception) { return false; } // they may only just be starting, and the file be of earlier ones
    }

    /// <summary>Shows a page in the browser. It can't reach one of these services, which therefore lend it a port for a minute.</summary>
    public static void Browse(string page)
    {
        if (!Has(page)) Browser.Open(page);
        else HttpManager.SimplePost(page, [], (error, transfer) =>
        {
            if (error is null) Browser.Open(transfer.Text, page);
            else World.Current.Get<AppEvents>().TellUnopened(page);
        });
    }

    // Another game may be taking over.
    static async ValueTask<Stream> ConnectPatiently(CancellationToken cancellation)
    {
        for (long begun = Stopwatch.GetTimestamp(); ; await Task.Delay(pause, cancellation))
            try { return await Connect(cancellation); }
            catch (Exception fault) when (fault is IOException or TimeoutException && Stopwatch.GetElapsedTime(begun) < patience) { }
    }

    static async Task<Stream> Connect(CancellationToken cancellation)
    {
        string place = await File.ReadAllTextAsync(PlaceFile, cancellation);
        var line = new NamedPipeClientStream(".", place, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        await line.ConnectAsync(longestTry, cancellation);
        return line;
    }
}
