using System.Buffers.Binary;
using System.Globalization;

namespace Engine;

/// <summary>
/// Hears what players steer screens with on a game pad: the cross and the buttons that confirm and lead back. The window library looks at
/// pads once a frame and misses a tap within a long one; here all keeps its order. What is held rather than tapped is left to the library,
/// and so are old pads, which number their buttons as they like.
/// </summary>
public sealed class PadListener
{
    const int EventBytes = 24, Switches = 1, Axes = 3, CrossAside = 0x10, CrossUpright = 0x11, FirstOfPads = 0x130;
    static readonly TimeSpan pause = TimeSpan.FromSeconds(3);

    static readonly Dictionary<int, PadButton> buttons = new()
    {
        [FirstOfPads] = PadButton.FaceDown, [0x131] = PadButton.FaceRight, [0x13a] = PadButton.Select, [0x13b] = PadButton.Start,
        [0x13c] = PadButton.Guide, [0x220] = PadButton.Up, [0x221] = PadButton.Down, [0x222] = PadButton.Left, [0x223] = PadButton.Right,
    };
    static readonly HashSet<PadButton> heard = [.. buttons.Values];
    static int speaking; // some keyboards claim to be pads as well, and never tell anything

    readonly InputQueue queue;
    readonly HashSet<PadButton> down = [];
    bool hasSpoken;

    PadListener(InputQueue queue) => this.queue = queue;

    /// <summary>Whether a button is heard of here.</summary>
    internal static bool Hears(PadButton button) => Volatile.Read(ref speaking) > 0 && heard.Contains(button);

    /// <summary>Takes what a pad tells until it is unplugged.</summary>
    public static void Hear(Stream pad, InputQueue queue)
    {
        var listener = new PadListener(queue);
        Span<byte> told = stackalloc byte[EventBytes];
        try
        {
            while (pad.ReadAtLeast(told, EventBytes, throwOnEndOfStream: false) == EventBytes)
                listener.Take(BinaryPrimitives.ReadUInt16LittleEndian(told[16..]), BinaryPrimitives.ReadUInt16LittleEndian(told[18..]),
                    BinaryPrimitives.ReadInt32LittleEndian(told[20..]));
        }
        catch (IOException) { } // so ends what is unplugged
        foreach (var button in listener.down.ToArray()) listener.Set(button, false);
        if (listener.hasSpoken) Interlocked.Decrement(ref speaking);
    }

    /// <summary>Listens to all pads, also to those that are plugged in later.</summary>
    internal static void Begin(InputQueue queue)
    {
        if (Directory.Exists("/sys/class/input")) StartThread("Game pads", () => LookForPads(queue));
    }

    static void LookForPads(InputQueue queue)
    {
        for (var known = new HashSet<string>(); ; Thread.Sleep(pause))
        {
            string[] devices = Directory.GetFileSystemEntries("/sys/class/input", "event*");
            known.IntersectWith(devices);
            foreach (string device in devices)
                if (!known.Contains(device) && IsPad(device) && Open(device) is { } pad)
                {
                    known.Add(device);
                    StartThread("Game pad", () => { using (pad) Hear(pad, queue); });
                }
        }
    }

    // The system lists the keys of a device as the bits of long numbers, the last ones first. All pads say that they have one of these.
    static bool IsPad(string device)
    {
        const int bits = 64;
        try
        {
            string[] words = File.ReadAllText(Path.Combine(device, "device/capabilities/key")).Split(' ', StringSplitOptions.TrimEntries);
            return words.Length > FirstOfPads / bits && ulong.TryParse(words[^(FirstOfPads / bits + 1)], NumberStyles.HexNumber,
                CultureInfo.InvariantCulture, out ulong word) && (word >> FirstOfPads % bits & 1) != 0;
        }
        catch (IOException) { return false; } // just unplugged
    }

    static FileStream? Open(string device)
    {
        try { return new(Path.Combine("/dev/input", Path.GetFileName(device)), FileMode.Open, FileAccess.Read, FileShare.ReadWrite, 0); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return null; } // maybe not yet
    }

    static void StartThread(string name, Action work) => new Thread(() => work()) { IsBackground = true, Name = name }.Start();

    void Take(int kind, int code, int value)
    {
        if (kind == Switches && buttons.TryGetValue(code, out var button)) Set(button, value != 0);
        if (kind != Axes || code is not (CrossAside or CrossUpright)) return;
        var (back, ahead) = code == CrossAside ? (PadButton.Left, PadButton.Right) : (PadButton.Up, PadButton.Down);
        Set(back, value < 0);
        Set(ahead, value > 0);
    }

    void Set(PadButton button, bool isDown)
    {
        if (!(isDown ? down.Add(button) : down.Remove(button))) return;
        if (!hasSpoken) Interlocked.Increment(ref speaking);
        hasSpoken = true;
        queue.Add(new Stroke(Key.None, isDown, Button: button));
    }
}
