using System.IO.Compression;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The pixels of a picture that nobody looks at, in a third of the room. Other threads pack and unpack them. They lie outside of the
/// managed memory, where such large things leave holes that are closed too seldom.
/// </summary>
sealed unsafe class PackedPixels
{
    readonly int bytes;
    readonly Task<(nint Start, int Length)> packing;
    Task<nint>? unpacking;

    /// <summary>Takes over what the window library has allocated.</summary>
    public PackedPixels(void* pixels, int bytes)
    {
        this.bytes = bytes;
        packing = Background.Run(() => Pack((nint)pixels));
    }

    ~PackedPixels()
    {
        PutAway();
        if (packing.IsCompletedSuccessfully) NativeMemory.Free((void*)packing.Result.Start);
    }

    /// <summary>Whether they can be taken without waiting; asking has them unpacked.</summary>
    public bool AreReady => (unpacking ??= Background.Run(Unpack)).IsCompleted;

    /// <summary>Hands them over for a moment.</summary>
    public void Take(Action<nint> use)
    {
        _ = AreReady;
        use(unpacking!.Result);
        PutAway();
    }

    /// <summary>Frees what was unpacked, but not taken after all.</summary>
    public void PutAway()
    {
        if (unpacking is not { IsCompletedSuccessfully: true }) return;
        NativeMemory.Free((void*)unpacking.Result);
        unpacking = null;
    }

    (nint, int) Pack(nint pixels)
    {
        int room = bytes + bytes / 100 + 1024; // what can't be packed grows a little
        byte* packed = (byte*)NativeMemory.Alloc((nuint)room);
        using var target = new UnmanagedMemoryStream(packed, 0, room, FileAccess.Write);
        using (var packer = new ZLibStream(target, CompressionLevel.Fastest, leaveOpen: true))
            packer.Write(new ReadOnlySpan<byte>((void*)pixels, bytes));
        Raylib.MemFree((void*)pixels);
        int length = (int)target.Length;
        return ((nint)NativeMemory.Realloc(packed, (nuint)length), length);
    }

    nint Unpack()
    {
        var (packed, length) = packing.Result; // it has begun before, so there is little to wait for
        void* pixels = NativeMemory.Alloc((nuint)bytes);
        using var unpacker = new ZLibStream(new UnmanagedMemoryStream((byte*)packed, length), CompressionMode.Decompress);
        unpacker.ReadExactly(new Span<byte>(pixels, bytes));
        GC.KeepAlive(this); // or what is being read might be freed
        return (nint)pixels;
    }
}
