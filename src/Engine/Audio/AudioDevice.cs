using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The loudspeakers. They are opened on a thread of their own, since that may take a while; if there are none, it just stays closed.
/// </summary>
sealed unsafe class AudioDevice : IDisposable
{
    const double LongestSilence = 4; // seconds; some ask for two at once
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    static volatile Mixer? mixer; // the device's thread calls a static function
    static long lastAsked; // when it wanted sound last

    readonly Task opening;
    AudioStream stream;

    public AudioDevice(Mixer source)
    {
        mixer = source;
        opening = Task.Run(Open);
    }

    /// <summary>
    /// Whether it plays. When the sound server has gone nobody tells so: it only asks for nothing any more. The library can't open it
    /// again, so it stays silent until the next start.
    /// </summary>
    public bool IsOpen
    {
        get => field && Stopwatch.GetElapsedTime(Interlocked.Read(ref lastAsked)).TotalSeconds < LongestSilence;
        private set;
    }

    void Open()
    {
        if (!HasLoudspeakers())
        {
            Log.Info("[Audio] This machine has no loudspeakers");
            return;
        }
        try
        {
            Raylib.InitAudioDevice();
            if (!Raylib.IsAudioDeviceReady()) return;
            stream = Raylib.LoadAudioStream(Stereo.Rate, 32, 2);
            Raylib.SetAudioStreamCallback(stream, &Fill);
            Raylib.PlayAudioStream(stream);
            Interlocked.Exchange(ref lastAsked, Stopwatch.GetTimestamp());
            IsOpen = true;
        }
        catch (Exception fault) when (fault is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"[Audio] No sound on this machine: {fault.Message}");
        }
    }

    /// <summary>Looks for a sound server or card first, since the system's libraries complain at length when there is none.</summary>
    static bool HasLoudspeakers()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null) return true;
        string? runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");
        return runtime is not null && File.Exists(Path.Combine(runtime, "pulse/native"))
            || Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        Interlocked.Exchange(ref lastAsked, Stopwatch.GetTimestamp());
        var output = new Span<float>(buffer, (int)frames * 2);
        if (mixer is { } source) source.Mix(output);
        else output.Clear();
    }

    // With a sound server that has gone, as when the player logs out of the computer, the library would wait for ever.
    public void Dispose() => Task.Run(Close).Wait(patience);

    void Close()
    {
        opening.Wait();
        mixer = null;
        if (!IsOpen) return;
        IsOpen = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
