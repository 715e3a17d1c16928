using System.Diagnostics;

namespace Engine;

/// <summary>For what only one program may do at a time. The system lets go of it even when its owner crashes.</summary>
public static class FileLock
{
    const int Pause = 10; // ms
    const int HeldOnLinux = 11, HeldOnMac = 35, HeldOnWindows = unchecked((int)0x80070020);

    /// <summary>Keeps others out until it is disposed; throws an IOException when somebody else holds it for longer than we wait.</summary>
    public static IDisposable Take(string file, TimeSpan patience = default) =>
        TryTake(file, patience) ?? throw new IOException($"Another program holds {file}");

    /// <summary>As <see cref="Take"/>, but gives null when somebody else holds it. A file that can't be made throws at once.</summary>
    /// <returns>The file, which its holder may also write.</returns>
    public static Stream? TryTake(string file, TimeSpan patience = default)
    {
        for (long begun = Stopwatch.GetTimestamp(); ; Thread.Sleep(Pause))
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException fault) when (IsHeld(fault))
            {
                if (Stopwatch.GetElapsedTime(begun) >= patience) return null;
            }
    }

    static bool IsHeld(IOException fault) => fault.HResult is HeldOnLinux or HeldOnMac or HeldOnWindows;
}
