using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>Lets no more than so many pictures a second follow each other.</summary>
sealed class FrameLimit
{
    double shortest; // seconds from one picture to the next
    long begun;

    /// <summary>0 for as many as the computer can draw.</summary>
    public int FramesPerSecond { set => shortest = value > 0 ? 1.0 / value : 0; }

    /// <summary>Waits for the time of the next picture; to be called once the last is shown, which may have taken a while itself.</summary>
    public void Wait()
    {
        double rest = shortest - Stopwatch.GetElapsedTime(begun).TotalSeconds;
        if (rest > 0) Raylib.WaitTime(rest); // Thread.Sleep knows only whole milliseconds
        begun = Stopwatch.GetTimestamp();
    }
}
