using Microsoft.AspNetCore.Connections;
using Realm.Sockets;

namespace Realm.Services;

/// <summary>
/// All that are connected. Any program on this machine can open lines until the game has no more files and no memory, so only so many
/// stand at once: the oldest on which nobody plays gives way to the next, which has time enough to sign in.
/// </summary>
sealed class Lines
{
    const int Most = 1000;

    readonly LinkedList<Line> lines = [];

    /// <summary>Serves one to its end.</summary>
    public async Task Serve(ConnectionContext context, ConnectionDelegate serve)
    {
        var line = new Line(context);
        context.Features.Set(line);
        lock (lines)
        {
            if (lines.Count >= Most) lines.FirstOrDefault(static line => line.MayGo)?.End();
            lines.AddLast(line);
        }
        try { await serve(context); }
        finally { lock (lines) lines.Remove(line); }
    }

    /// <summary>Found among the features of each request that comes on it.</summary>
    public sealed class Line(ConnectionContext context)
    {
        bool hasEnded;

        /// <summary>What the game server makes of it.</summary>
        public Connection? Connection { get; set; }

        public bool MayGo => !hasEnded && Connection?.Session is null;

        public void End()
        {
            hasEnded = true;
            context.Abort();
        }
    }
}
