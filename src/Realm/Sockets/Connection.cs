using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using OrvPlugin.Security;

namespace Realm.Sockets;

/// <summary>A game's line to the game server. Texts leave in the order in which they were queued, from whatever thread.</summary>
sealed class Connection(WebSocket socket, CipherKey? key, CancellationToken ending)
{
    const int LongestMessage = 1 << 20, MostUnread = 32 << 20;

    readonly Queue<string> outgoing = [];
    readonly ArrayBufferWriter<byte> incoming = new();
    Task sending = Task.CompletedTask;
    bool isSending;
    int unread;

    /// <summary>How many texts were queued.</summary>
    public int Told { get; private set; }

    /// <summary>Who speaks here, once they have signed in.</summary>
    public Session? Session { get; set; }

    /// <summary>Whoever reads nothing loses the line; on the next one they get the replies that they ask for again.</summary>
    public void Queue(string text)
    {
        lock (outgoing)
        {
            outgoing.Enqueue(text);
            Told++;
            unread += text.Length;
        }
        if (unread > MostUnread) socket.Abort();
    }

    /// <summary>Ends when all that is queued has gone, whoever sends it: nothing more is done for those who don't read replies.</summary>
    public Task Flush()
    {
        lock (outgoing)
        {
            if (!isSending)
            {
                isSending = true;
                sending = SendAll();
            }
            return sending;
        }
    }

    /// <summary>The next message, or null at the end.</summary>
    public async ValueTask<string?> Receive()
    {
        incoming.ResetWrittenCount();
        while (incoming.WrittenCount <= LongestMessage)
        {
            var part = await socket.ReceiveAsync(incoming.GetMemory(4096), ending);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            incoming.Advance(part.Count);
            if (!part.EndOfMessage) continue;
            string text = Encoding.UTF8.GetString(incoming.WrittenSpan);
            return key is null ? text : AESUtil.Decrypt(text, key.Key, key.IV);
        }
        return null;
    }

    async Task SendAll()
    {
        try
        {
            while (Next() is { } text)
            {
                await Send(text);
                lock (outgoing) unread -= text.Length;
            }
        }
        catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            lock (outgoing)
            {
                outgoing.Clear(); // the reading side notices the end
                isSending = false;
            }
        }
    }

    string? Next()
    {
        lock (outgoing)
        {
            isSending = outgoing.TryDequeue(out string? text);
            return text;
        }
    }

    ValueTask Send(string text)
    {
        if (key is not null) text = AESUtil.Encrypt(text, key.Key, key.IV);
        return socket.SendAsync(Encoding.UTF8.GetBytes(text).AsMemory(), WebSocketMessageType.Text, true, ending);
    }
}
