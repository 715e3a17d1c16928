using System.IO.Compression;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The pixels of a picture that nobody looks at, in a third of the room. Other threads pack and unpack them.</summary>
sealed unsafe class PackedPixels
{
    readonly int bytes;
    readonly Task<byte[]> packing;
    Task<nint>? unpacking;

    /// <summary>Takes over what the window library has allocated.</summary>
    public PackedPixels(void* pixels, int bytes)
    {
        this.bytes = bytes;
        packing = Task.Run(() => Pack((nint)pixels));
    }

    ~PackedPixels() => PutAway();

    /// <summary>Whether they can be taken without waiting; asking has them unpacked.</summary>
    public bool AreReady => (unpacking ??= packing.ContinueWith(Unpack)).IsCompleted;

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

    byte[] Pack(nint pixels)
    {
        var packed = new MemoryStream();
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest)) packer.Write(new ReadOnlySpan<byte>((void*)pixels, bytes));
        Raylib.MemFree((void*)pixels);
        return packed.ToArray();
    }

    nint Unpack(Task<byte[]> packed)
    {
        void* pixels = NativeMemory.Alloc((nuint)bytes);
        using var unpacker = new ZLibStream(new MemoryStream(packed.Result), CompressionMode.Decompress);
        unpacker.ReadExactly(new Span<byte>(pixels, bytes));
        return (nint)pixels;
    }
}
