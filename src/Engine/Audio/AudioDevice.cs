using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The loudspeakers. They are opened on a thread of their own, since that may take a while; if there are none, it just stays closed.</summary>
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
