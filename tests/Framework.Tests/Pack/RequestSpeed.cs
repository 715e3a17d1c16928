/*
 * Compares the client's request rate with that of a plain WebSocket echoing a similar message on
 * the same server. Each round runs MeasureEcho and then Ask, and the best ratio of the rounds has
 * to reach a third. Both send the next message only after the last answer, so they measure round
 * trips and not bulk throughput.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using Xunit.Abstractions;

namespace OrvPlugin.Tests.Pack;

[Collection(nameof(Pack))]
public sealed class RequestSpeed(ITestOutputHelper output)
{
    const int Count = 2000, Rounds = 10;

    // A busy machine slows now the one, now the other; a request that waits for anything needless is slow in every round.
    [Fact]
    public void RequestsReachAThirdOfABareEcho()
    {
        using var server = new ScriptedServer();
        server.Pages["echo"] = async context =>
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            byte[] text = new byte[4096];
            while (await socket.ReceiveAsync(text, context.RequestAborted) is { MessageType: WebSocketMessageType.Text } read)
                await socket.SendAsync(text.AsMemory(0, read.Count), WebSocketMessageType.Text, true, default);
        };
        using var game = new Caller(server);
        double best = 0;
        // Stops at the first round that is good enough; 3000 requests against 9000 echoes would
        // do.
        for (int round = 0; round < Rounds && best < 1 / 3.0; round++)
        {
            double bare = MeasureEcho(new(server.SocketUrl.Replace("/game", "/echo"))), ours = Ask(game);
            best = Math.Max(best, ours / bare);
            output.WriteLine($"{ours:F0} requests and {bare:F0} bare echoes a second: {ours / bare:P0}");
        }
        Assert.InRange(best, 1 / 3.0, double.MaxValue);
    }

    static double Ask(Caller game)
    {
        int done = 0;
        // Each callback queues the next request, so one is pending at a time. The count rises
        // before the check, so the last callback queues nothing.
        void Next()
        {
            var pack = new OrvPlugin.Pack.PackItem { M = "Bag", A = "Use", P = [1, 2, 3] };
            pack.CallBack = _ => { if (++done < Count) Next(); };
            game.Pack.AddPack(pack);
        }
        long start = Stopwatch.GetTimestamp();
        Next();
        game.Until(() => done == Count);
        return Count / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    static double MeasureEcho(Uri address)
    {
        // Echo takes its own time, so polling every 10 ms does not distort the rate.
        var echoing = Task.Run(() => Echo(address));
        while (!echoing.IsCompleted) Thread.Sleep(10);
        return echoing.Result;
    }

    static async Task<double> Echo(Uri address)
    {
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(address, default);
        byte[] text = Encoding.UTF8.GetBytes("""{"id":1000,"M":"Bag","A":"Use","P":[1,2,3]}"""), reply = new byte[4096];
        // The clock starts after the handshake, which is no part of the rate.
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Count; i++)
        {
            await socket.SendAsync(text, WebSocketMessageType.Text, true, default);
            await socket.ReceiveAsync(reply, default);
        }
        return Count / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
