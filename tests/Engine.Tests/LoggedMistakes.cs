namespace Engine.Tests;

/// <summary>Collects what is logged as wrong, on any thread, until it is disposed.</summary>
public sealed class LoggedMistakes : IDisposable
{
    readonly List<string> lines = [];

    public LoggedMistakes() => Log.Written += Note;

    public string[] All { get { lock (lines) return [.. lines]; } }

    public void Dispose() => Log.Written -= Note;

    void Note(LogLevel level, string line) { if (level != LogLevel.Info) lock (lines) lines.Add(line); }
}
