using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using Engine;
using OrvPlugin.Http;

namespace OrvPlugin.Pack.Socket;

enum SocketEventKind { Opened, Message, Malformed, Closed }

/// <summary>Something that happened to a connection. A message comes with its length in characters, a fault with its exception.</summary>
readonly record struct SocketEvent(
    SocketConnection Source, SocketEventKind Kind, PackItem? Message = null, int Length = 0, Exception? Fault = null);

/// <summary>
/// One connection from its opening to its end, which also follows a failed opening. It lives on threads of its own
/// and reads messages there, since a player's whole document takes longer than a frame.
/// </summary>
sealed class SocketConnection
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20), farewellTime = TimeSpan.FromSeconds(1);

    readonly ClientWebSocket client = new();
    readonly CancellationTokenSource ending = new();
    readonly Action<SocketEvent> tell;
    readonly Func<string, PackItem> read;
    Task sending = Task.CompletedTask;

    /// <summary>Begins to open a connection; an opening or a ping that takes longer than the patience has failed.</summary>
    public SocketConnection(Uri address, TimeSpan pingInterval, Action<SocketEvent> tell, Func<string, PackItem> read)
    {
        this.tell = tell;
        this.read = read;
        if (!OwnServices.Has(address)) client.Options.Proxy = ServiceProxy.Instance;
        client.Options.KeepAliveInterval = pingInterval;
        client.Options.KeepAliveTimeout = patience;
        Background.Begin(() => Live(address));
    }

    /// <summary>How many texts have come.</summary>
    public int Heard { get; private set; }

    public bool IsOpen => client.State == WebSocketState.Open;

    /// <summary>Sends a text after those before it.</summary>
    public void Send(string text) => sending = SendAfter(sending, Encoding.UTF8.GetBytes(text));

    /// <summary>Says goodbye in the background and ends.</summary>
    public void Close() => _ = SayGoodbye();

    async Task Live(Uri address)
    {
        Exception? fault = null;
        try
        {
            await Open(address);
            tell(new(this, SocketEventKind.Opened));
            var message = new ArrayBufferWriter<byte>();
            for (; await Receive(message) is { } text; Heard++) tell(Read(text));
            await client.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ending.Token);
        }
        catch (Exception reason) { fault = reason; } // whatever it was, the connection is over
        client.Dispose();
        tell(new(this, SocketEventKind.Closed, Fault: fault));
    }

    async Task Open(Uri address)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        limit.CancelAfter(patience);
        await client.ConnectAsync(address, OwnServices.Has(address) ? OwnServices.Client : null, limit.Token);
    }

    async Task<string?> Receive(ArrayBufferWriter<byte> message)
    {
        message.ResetWrittenCount();
        while (true)
        {
            var part = await client.ReceiveAsync(message.GetMemory(4096), ending.Token);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            message.Advance(part.Count);
            if (part.EndOfMessage) return Encoding.UTF8.GetString(message.WrittenSpan);
        }
    }

    SocketEvent Read(string text)
    {
        try { return new(this, SocketEventKind.Message, read(text), text.Length); }
        catch (Exception fault) { return new(this, SocketEventKind.Malformed, null, text.Length, fault); }
    }

    async Task SendAfter(Task previous, byte[] message)
    {
        await previous;
        try { await client.SendAsync(message, WebSocketMessageType.Text, true, ending.Token); }
        catch (Exception) { ending.Cancel(); } // the end of the connection tells the rest
    }

    async Task SayGoodbye()
    {
        try
        {
            if (!IsOpen) ending.Cancel();
            ending.CancelAfter(farewellTime);
            await sending;
            await client.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ending.Token);
        }
        catch (Exception) { ending.Cancel(); }
    }
}
