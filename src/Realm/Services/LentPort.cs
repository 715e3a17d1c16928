using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>
/// Shows a page to the player's browser, which can't reach the services. Everybody on this computer can read it meanwhile, and nothing
/// else.
/// </summary>
static class LentPort
{
    const int MostReaders = 50;

    /// <summary>By then the slowest browser has opened.</summary>
    public static TimeSpan Time { get; set; } = TimeSpan.FromMinutes(1);

    /// <summary>Gives the address at which the page stands until the time is over or the services end.</summary>
    public static async Task<string> Show(string page, CancellationToken ending)
    {
        var server = EmbeddedServer.Make(static kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, 0);
            kestrel.Limits.MaxConcurrentConnections = MostReaders;
        });
        server.Run(context =>
        {
            context.Response.ContentType = "text/html; charset=utf-8";
            return context.Response.WriteAsync(page);
        });
        await server.StartAsync(ending);
        string address = server.Urls.First();
        _ = EndLater();
        return address;

        async Task EndLater()
        {
            await Task.Delay(Time, ending).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            await server.DisposeAsync();
        }
    }
}
