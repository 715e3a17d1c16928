using System.Text;

namespace Engine;

/// <summary>
/// Keeps the newest mistakes of the log, for where nobody sees what a program writes. Programs that run at once may share the file, and
/// where it can't be written, they go on without.
/// </summary>
public sealed class LogFile(string file)
{
    const int Largest = 1 << 18; // bytes; then the older half goes

    static readonly TimeSpan longestWait = TimeSpan.FromMilliseconds(200); // for another program that writes

    readonly HashSet<int> known = [];

    /// <summary>Writes down a mistake, once: some come back in every frame. To be added to <see cref="Log.Written"/>.</summary>
    public void Note(LogLevel level, string line)
    {
        if (level == LogLevel.Info) return;
        lock (known)
        {
            if (!known.Add(line.GetHashCode())) return;
            try { Add($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}\n"); }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
        }
    }

    void Add(string text)
    {
        using var kept = FileLock.TryTake(file, longestWait);
        if (kept is null) return;
        if (kept.Length > Largest) DropOlderHalf(kept);
        kept.Seek(0, SeekOrigin.End);
        kept.Write(Encoding.UTF8.GetBytes(text));
    }

    static void DropOlderHalf(Stream kept)
    {
        byte[] newer = new byte[Largest / 2];
        kept.Seek(-newer.Length, SeekOrigin.End);
        kept.ReadExactly(newer);
        kept.SetLength(0);
        kept.Write(newer.AsSpan(newer.IndexOf((byte)'\n') + 1));
    }
}
