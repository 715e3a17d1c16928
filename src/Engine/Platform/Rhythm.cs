using System.Diagnostics;

namespace Engine;

/// <summary>Comes again and again after the same time on the clock, however the game's own time passes.</summary>
sealed class Rhythm(TimeSpan pause)
{
    long last = Stopwatch.GetTimestamp();

    /// <summary>Whether its time has come; then the next pause begins.</summary>
    public bool Comes()
    {
        if (Stopwatch.GetElapsedTime(last) < pause) return false;
        last = Stopwatch.GetTimestamp();
        return true;
    }
}
