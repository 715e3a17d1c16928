using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The loudspeakers. They are opened on a thread of their own, since that may take a while; if there are none, it just stays closed.
/// </summary>
sealed unsafe class AudioDevice : IDisposable
{
    static volatile Mixer? mixer; // the device's thread calls a static function
    readonly Task opening;
    AudioStream stream;

    public AudioDevice(Mixer source)
    {
        mixer = source;
        opening = Task.Run(Open);
    }

    public bool IsOpen { get; private set; }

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
        var output = new Span<float>(buffer, (int)frames * 2);
        if (mixer is { } source) source.Mix(output);
        else output.Clear();
    }

    public void Dispose()
    {
        opening.Wait();
        mixer = null;
        if (!IsOpen) return;
        IsOpen = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
