using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Room for work that is over in a moment, empty at first. It leaves no garbage, nor arrays that each thread would keep.</summary>
readonly unsafe ref struct Scratch<T>(int length) where T : unmanaged
{
    readonly T* start = (T*)NativeMemory.AllocZeroed((nuint)length, (nuint)sizeof(T));

    public Span<T> Items => new(start, length);

    public void Dispose() => NativeMemory.Free(start);
}
