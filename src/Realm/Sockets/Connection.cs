using System.Buffers;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using OrvPlugin.Security;

namespace Realm.Sockets;

/// <summary>A game's line to the game server. Texts leave in the order in which they were queued, from whatever thread.</summary>
sealed class Connection(WebSocket socket, CipherKey? key, CancellationToken ending)
{
    const int LongestMessage = 1 << 20, LongestOfStrangers = 1 << 14;
    const int MostUnread = 32 << 20;

    readonly ConcurrentQueue<string> outgoing = [];
    readonly ArrayBufferWriter<byte> incoming = new();
    int isSending, unread;

    /// <summary>Who speaks here, once they have signed in.</summary>
    public Session? Session { get; set; }

    /// <summary>Whoever reads nothing loses the line; on the next one they get the replies that they ask for again.</summary>
    public void Queue(string text)
    {
        outgoing.Enqueue(text);
        if (Interlocked.Add(ref unread, text.Length) > MostUnread) socket.Abort();
    }

    /// <summary>Sends what is queued, unless somebody else is doing so.</summary>
    public async Task Flush()
    {
        while (!outgoing.IsEmpty && Interlocked.Exchange(ref isSending, 1) == 0)
        {
            try
            {
                while (outgoing.TryDequeue(out string? text))
                {
                    await Send(text);
                    Interlocked.Add(ref unread, -text.Length);
                }
            }
            catch (Exception fault) when (fault is WebSocketException or OperationCanceledException or ObjectDisposedException)
            {
                outgoing.Clear(); // the reading side notices the end
            }
            finally { Volatile.Write(ref isSending, 0); }
        }
    }

    /// <summary>The next message, or null at the end.</summary>
    public async ValueTask<string?> Receive()
    {
        incoming.ResetWrittenCount();
        while (incoming.WrittenCount <= (Session is null ? LongestOfStrangers : LongestMessage))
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

    ValueTask Send(string text)
    {
        if (key is not null) text = AESUtil.Encrypt(text, key.Key, key.IV);
        return socket.SendAsync(Encoding.UTF8.GetBytes(text).AsMemory(), WebSocketMessageType.Text, true, ending);
    }
}
