using System.Collections.Concurrent;
using Raylib_cs;

namespace Engine;

/// <summary>Frees what nobody uses any more. The garbage collector has no window, so it leaves the ids here for the next frame.</summary>
static class GraphicsMemory
{
    static readonly ConcurrentQueue<(Action<uint> Free, uint Id)> released = new();
    static readonly Action<uint> freeArray = Rlgl.UnloadVertexArray, freeBuffer = Rlgl.UnloadVertexBuffer;
    static readonly Action<uint> freeTexture = Rlgl.UnloadTexture, freeTarget = Rlgl.UnloadFramebuffer, freeFilmed = SharedDepth.Free;

    public static void ReleaseArray(uint id) => Release(freeArray, id);
    public static void ReleaseBuffer(uint id) => Release(freeBuffer, id);
    public static void ReleaseTexture(uint id) => Release(freeTexture, id);
    public static void ReleaseTarget(uint id) => Release(freeTarget, id);
    public static void ReleaseFilmed(uint id) => Release(freeFilmed, id);

    public static void FreeReleased()
    {
        while (released.TryDequeue(out var item)) item.Free(item.Id);
    }

    static void Release(Action<uint> free, uint id) { if (id != 0) released.Enqueue((free, id)); }
}
