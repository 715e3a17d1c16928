using Raylib_cs;

namespace Engine;

/// <summary>Which corners make the two triangles of each quad, for all that is drawn in quads of four corners.</summary>
static class QuadIndices
{
    /// <summary>The most quads of one call, counted with 16 bits.</summary>
    public const int Most = 16384;

    /// <summary>Gives a buffer that holds them.</summary>
    public static unsafe uint Load()
    {
        var indices = new ushort[Most * 6];
        ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
        for (int i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + order[i % 6]);
        fixed (ushort* first = indices) return Rlgl.LoadVertexBuffer(first, indices.Length * sizeof(ushort), false);
    }
}
