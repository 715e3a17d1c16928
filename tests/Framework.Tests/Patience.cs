using System.Diagnostics;
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Pack.Socket;

namespace OrvPlugin.Tests;

/// <summary>Waits for what happens on other threads, such as a server's answer, while a world goes on.</summary>
static class Patience
{
    const int Seconds = 60; // a busy machine may take twenty for the first battle

    static readonly TimeSpan moment = TimeSpan.FromMilliseconds(2);

    /// <summary>Fails when it takes too long, and tells what is known by then.</summary>
    public static void StepUntil(this World world, Func<bool> isSo, Func<string>? known = null, float frame = 0.001f)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); world.Step(frame))
        {
            if (watch.Elapsed.TotalSeconds > Seconds) throw new TimeoutException($"Waited in vain; {known?.Invoke()}");
            if (Singleton<WebSocketPack>.Ins is { IsUnderWay: true } line) line.AwaitNews(moment);
            else Thread.Yield();
        }
    }
}
