using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The interface's vertex buffers and shader on the graphics card. Without a window it does nothing.</summary>
sealed unsafe class UiDevice : IDisposable
{
    /// <summary>How many textures are bound at once.</summary>
    public const int Slots = 8;

    readonly List<(uint Array, uint Buffer)> buffers = [];
    uint indices;
    int used;
    Shader? shader;

    public void Begin() => used = 0;

    public void Draw(ReadOnlySpan<UiVertex> vertices, Vector2 size, ReadOnlySpan<uint> pages, ReadOnlySpan<uint> loose)
    {
        if (!Window.CanDraw) return;
        if (shader is null) Prepare();
        Rlgl.DrawRenderBatchActive(); // what the window library still holds back comes first
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        if (shader?.Use() != true) return;
        shader.Set("size", size);
        Bind(pages, 0);
        Bind(loose, Atlas.MostPages);

        for (int from = 0; from < vertices.Length; from += QuadIndices.Most * 4)
            DrawPart(vertices[from..Math.Min(from + QuadIndices.Most * 4, vertices.Length)]);

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        for (int slot = Slots - 1; slot >= 0; slot--) { Rlgl.ActiveTextureSlot(slot); Rlgl.DisableTexture(); }
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    void DrawPart(ReadOnlySpan<UiVertex> vertices)
    {
        if (used == buffers.Count) buffers.Add(MakeBuffer());
        var (array, buffer) = buffers[used++];
        Rlgl.EnableVertexArray(array);
        fixed (UiVertex* first = vertices) Rlgl.UpdateVertexBuffer(buffer, first, vertices.Length * UiVertex.Bytes, 0);
        Rlgl.DrawVertexArrayElements(0, vertices.Length / 4 * 6, null);
        Window.DrawCalls++;
    }

    static void Bind(ReadOnlySpan<uint> textures, int firstSlot)
    {
        for (int i = 0; i < textures.Length; i++)
        {
            Rlgl.ActiveTextureSlot(firstSlot + i);
            Rlgl.EnableTexture(textures[i]);
        }
    }

    void Prepare()
    {
        shader = Shader.Named("ui");
        if (shader?.Use() != true) return;
        for (int slot = 0; slot < Slots; slot++) shader.Set($"textures[{slot}]", slot);

        Rlgl.DisableVertexArray();
        indices = QuadIndices.Load();
    }

    (uint, uint) MakeBuffer()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer = Rlgl.LoadVertexBuffer(null, QuadIndices.Most * 4 * UiVertex.Bytes, true);
        Attribute(0, 2, Rlgl.FLOAT, false, 0);
        Attribute(1, 2, Rlgl.FLOAT, false, 8);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, false, 20);
        Rlgl.EnableVertexBufferElement(indices);
        return (array, buffer);
    }

    static void Attribute(uint index, int parts, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, parts, type, normalized, UiVertex.Bytes, offset);
        Rlgl.EnableVertexAttribute(index);
    }

    public void Dispose()
    {
        if (!Window.CanDraw) return;
        foreach (var (array, buffer) in buffers) { Rlgl.UnloadVertexArray(array); Rlgl.UnloadVertexBuffer(buffer); }
        if (indices != 0) Rlgl.UnloadVertexBuffer(indices);
        buffers.Clear();
        (shader, indices) = (null, 0);
    }
}
