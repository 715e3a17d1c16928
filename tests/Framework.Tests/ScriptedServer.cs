using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Pack;

namespace OrvPlugin.Tests;

/// <summary>
/// A server on this computer that does what a test tells it: it answers game requests over a WebSocket and web requests
/// by their path. What it is told to do runs on its own threads.
/// </summary>
public sealed class ScriptedServer : IDisposable
{
    WebApplication? host;
    int port;

    public ScriptedServer() => Start();

    public string SocketUrl => $"ws://127.0.0.1:{port}/game";
    public string WebUrl => $"http://127.0.0.1:{port}/";

    /// <summary>What it does with a request; at first it answers each with success and the request's own parameters.</summary>
    public Action<Line, PackItem> OnRequest { get; set; } = static (line, request) => line.Succeed(request, [.. request.P ?? []]);

    /// <summary>Turns new connections away.</summary>
    public bool Refuses { get; set; }

    /// <summary>What it does with web requests, by path without the first slash.</summary>
    public ConcurrentDictionary<string, Func<HttpContext, Task>> Pages { get; } = new();

    /// <summary>All requests that came, in order.</summary>
    public ConcurrentQueue<PackItem> Requests { get; } = new();

    /// <summary>All connections that were opened, in order.</summary>
    public ConcurrentQueue<Line> Lines { get; } = new();

    /// <summary>Starts again at the same address.</summary>
    public void Start()
    {
        var builder = WebApplication.CreateEmptyBuilder(new()); // one with settings would watch all files below the current folder
        builder.Services.AddSingleton<IHostLifetime, TestLifetime>();
        builder.WebHost.UseKestrelCore().UseUrls($"http://127.0.0.1:{port}");
        host = builder.Build();
        host.UseWebSockets();
        host.Run(Serve);
        host.StartAsync().GetAwaiter().GetResult();
        port = new Uri(host.Urls.First()).Port;
    }

    /// <summary>Breaks all connections off.</summary>
    public void Stop()
    {
        host?.StopAsync(new CancellationToken(true)).GetAwaiter().GetResult();
        (host as IDisposable)?.Dispose();
        host = null;
    }

    public void Dispose() => Stop();

    async Task Serve(HttpContext context)
    {
        if (Refuses) context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        else if (Pages.TryGetValue(context.Request.Path.Value![1..], out var page)) await page(context);
        else if (context.WebSockets.IsWebSocketRequest)
        {
            var line = new Line(context, await context.WebSockets.AcceptWebSocketAsync());
            Lines.Enqueue(line);
            try { await line.Listen(this); }
            catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or IOException) { } // broken off
        }
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>Without it the server would catch what ends the tests, such as Ctrl+C, and they would go on.</summary>
    sealed class TestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }

    /// <summary>One connection to a game.</summary>
    public sealed class Line(HttpContext context, WebSocket socket)
    {
        public bool IsOpen => socket.State == WebSocketState.Open;

        public void Succeed(PackItem request, params JToken[] result) => Reply(request, [0, new JArray(result)]);

        public void Fail(PackItem request, int code, ErrorCodeType type, string info) =>
            Reply(request, [code, new JArray { (int)type, info, info }]);

        public void Reply(PackItem request, JArray reply) => Push("System", "OnPackResponse", [request.id, reply]);

        public void Push(string module, string action, JArray parameters) =>
            Send(new JObject { ["M"] = module, ["A"] = action, ["P"] = parameters }.ToString());

        public void Send(string text) =>
            socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default).GetAwaiter().GetResult();

        /// <summary>Breaks the connection off without a word.</summary>
        public void Drop() => context.Abort();

        internal async Task Listen(ScriptedServer server)
        {
            using var message = new MemoryStream();
            byte[] part = new byte[64 * 1024];
            while (true)
            {
                var read = await socket.ReceiveAsync(part, context.RequestAborted);
                if (read.MessageType == WebSocketMessageType.Close) break;
                message.Write(part, 0, read.Count);
                if (!read.EndOfMessage) continue;
                var json = JObject.OptParse(Encoding.UTF8.GetString(message.ToArray()));
                message.SetLength(0);
                var request = new PackItem
                {
                    id = json["id"].OptInt(-1), M = json["M"].OptString(), A = json["A"].OptString(), P = json["P"].GetArray()
                };
                server.Requests.Enqueue(request);
                server.OnRequest(this, request);
            }
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
    }
}
