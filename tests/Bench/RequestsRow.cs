/*
 * Measures how many requests a second the game's services answer, beside a plain echo over a web
 * socket, with a goal of at least a third of its rate. Measure starts a realm in a temporary
 * folder, signs in a new player and opens an Echo, then has PerSecond time both in turn. Each
 * round trip ends before the next begins, so the figures show waiting time and not parallel load.
 */
using System.Net.WebSockets;
using System.Text;
using Game.Tests;
using OrvPlugin.Tests;
using Realm;

namespace Bench;

/// <summary>
/// Requests through the game's transport to its own services and back, one at a time, beside texts that a server only sends back.
/// </summary>
sealed class RequestsRow : Measurement
{
    const int Requests = 500, Rounds = 9;

    public override IEnumerable<Line> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            using var realm = new RealmHost(TestServices.In(folder));
            using var player = new BarePlayer("register");
            using var echo = new Echo();
            // An uncounted round for each side, so that first-time costs stay out of the nine that
            // count.
            player.AskAll(Requests);
            echo.SendAll(Requests);
            var (ours, bare) = (new double[Rounds], new double[Rounds]);
            // The two sides take turns, so that a slow spell of the machine falls on both.
            for (int i = 0; i < Rounds; i++) (ours[i], bare[i]) = (PerSecond(player.AskAll), PerSecond(echo.SendAll));
            double here = Timing.Median(ours), directly = Timing.Median(bare);
            yield return new("requests a second to the game's services", $"{here:0}", $"{directly:0}", here / directly, " x",
                Goal.AtLeast, 1 / 3.0);
        }
        finally { Directory.Delete(folder, true); }
    }

    /// <summary>
    /// The time is in milliseconds: 500 requests in 250 ms are 2,000 a second.
    /// </summary>
    static double PerSecond(Action<int> requests) => Requests / Timing.Elapsed(() => requests(Requests)) * 1000;

    sealed class Echo : IDisposable
    {
        readonly ScriptedServer server = new();
        readonly ClientWebSocket socket = new();
        readonly byte[] text = Encoding.UTF8.GetBytes("""{"id":1000,"M":"System","A":"TimeStamp","P":[]}"""), reply = new byte[4096];

        public Echo()
        {
            // The page must be there before the socket connects to it below.
            server.Pages["echo"] = static async context =>
            {
                using var line = await context.WebSockets.AcceptWebSocketAsync();
                byte[] heard = new byte[4096];
                // Each text goes back as it came; the first message of another kind, such as a
                // close, ends the loop.
                while (await line.ReceiveAsync(heard, context.RequestAborted) is { MessageType: WebSocketMessageType.Text } read)
                    await line.SendAsync(heard.AsMemory(0, read.Count), WebSocketMessageType.Text, true, default);
            };
            socket.ConnectAsync(new(server.SocketUrl.Replace("/game", "/echo")), default).Wait();
        }

        /// <summary>
        /// Runs on the thread pool and blocks the caller until the last reply, so that the whole
        /// exchange falls within the measured time.
        /// </summary>
        public void SendAll(int count) => Task.Run(async () =>
        {
            while (count-- > 0)
            {
                await socket.SendAsync(text, WebSocketMessageType.Text, true, default);
                await socket.ReceiveAsync(reply, default);
            }
        }).Wait();

        public void Dispose()
        {
            socket.Dispose();
            server.Dispose();
        }
    }
}
