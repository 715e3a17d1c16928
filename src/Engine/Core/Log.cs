namespace Engine;

public enum LogLevel { Info, Warning, Error, Exception }

/// <summary>The one log of the program. Lines start with a bracketed source tag such as "[World]".</summary>
public static class Log
{
    static readonly Lock gate = new();

    /// <summary>Hears every line that is written, from any thread.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Information lines are written only while this is on.</summary>
    public static bool InfoEnabled { get; set; } = true;

    /// <summary>Notes an ordinary event.</summary>
    public static void Info(string line) { if (InfoEnabled) Write(LogLevel.Info, line); }

    /// <summary>Notes something that looks wrong and does no harm.</summary>
    public static void Warning(string line) => Write(LogLevel.Warning, line);

    /// <summary>Notes something that went wrong but was handled.</summary>
    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>Notes a caught exception with what was being done.</summary>
    public static void Exception(string doing, Exception fault) => Write(LogLevel.Exception, $"{doing}: {fault}");

    static void Write(LogLevel level, string line)
    {
        try
        {
            lock (gate) (level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(line);
        }
        catch (IOException) { } // the disk that keeps it is full, or the terminal was closed; the program goes on
        Written?.Invoke(level, line);
    }
}
