/*
 * Sends quads to the graphics card and draws them in runs that share a texture and a shader form.
 * Begin starts a frame at the first buffer; each Draw then cuts its vertices into parts, Send
 * appends a part behind what the frame has already sent, and UiRun parts it into calls. Buffers
 * stay for later frames, and the shader and indices are loaded at the first Draw that has a
 * window.
 */
using Raylib_cs;

namespace Engine;

/// <summary>The interface's vertex buffers and shader on the graphics card. Without a window it does nothing.</summary>
sealed unsafe class UiDevice : IDisposable
{
    /// <summary>How many textures the quads of one go may name.</summary>
    public const int Slots = 44;

    /// <summary>
    /// They all share the one index buffer.
    /// </summary>
    readonly List<(uint Array, uint Buffer)> buffers = [];
    uint indices;
    int current, filled; // the buffer that is being filled, and how many quads of this frame it holds
    Shader? shader;

    public void Begin()
    {
        current = 0;
        filled = 0;
    }

    public void Draw(ReadOnlySpan<UiVertex> vertices, UiSheet sheet, ReadOnlySpan<uint> pages, ReadOnlySpan<uint> loose)
    {
        if (!Window.CanDraw) return;
        if (shader is null) Prepare();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Fits the colors, which Ink has already multiplied with their opacity.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        if (shader is null) return;
        sheet.Use();

        // A part holds no more quads than one buffer, so Send can place it whole.
        for (int from = 0; from < vertices.Length; from += QuadIndices.Most * 4)
        {
            var part = vertices[from..Math.Min(from + QuadIndices.Most * 4, vertices.Length)];
            int start = Send(part);
            for (int first = 0; first < part.Length / 4;)
            {
                var run = UiRun.From(part, first);
                // Slots below MostPages are atlas pages, those from there on loose textures; a
                // negative slot reads none.
                uint texture = run.Slot < 0 ? 0 : run.Slot < Atlas.MostPages ? pages[run.Slot] : loose[run.Slot - Atlas.MostPages];
                // The run counts from the start of its part, the card from that of the buffer:
                // start 100 and first 20 give quad 120.
                Draw(run with { First = start + first }, sheet, texture);
                first += run.Count;
            }
        }

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableTexture();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Puts quads behind those that were sent in this frame, and gives the place of the first.</summary>
    int Send(ReadOnlySpan<UiVertex> vertices)
    {
        int quads = vertices.Length / 4;
        // A part is not split: with room for 10 quads, 12 go to the next buffer together. Quads
        // sent earlier in the frame are not overwritten.
        if (filled + quads > QuadIndices.Most)
        {
            current++;
            filled = 0;
        }
        if (current == buffers.Count) buffers.Add(MakeBuffer());
        var (array, buffer) = buffers[current];
        Rlgl.EnableVertexArray(array);
        fixed (UiVertex* first = vertices)
            Rlgl.UpdateVertexBuffer(buffer, first, vertices.Length * UiVertex.Bytes, filled * 4 * UiVertex.Bytes);
        filled += quads;
        return filled - quads;
    }

    void Draw(UiRun run, UiSheet sheet, uint texture)
    {
        var form = shader!.With(run.Form);
        if (!form.Use()) return;
        form.Set("size", sheet.Size);
        form.Set("up", sheet.Up);
        form.Set("picture", texture, 0);
        // Six indices make the two triangles of a quad.
        Rlgl.DrawVertexArrayElements(run.First * 6, run.Count * 6, null);
        Window.NoteCall(run.Count * 2);
    }

    void Prepare()
    {
        shader = Shader.Named("ui");
        // The shader may still be missing after a try, and then this runs again; the check keeps
        // the indices from being loaded twice.
        if (indices == 0) indices = QuadIndices.Load();
    }

    (uint, uint) MakeBuffer()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer = Rlgl.LoadVertexBuffer(null, QuadIndices.Most * 4 * UiVertex.Bytes, true);
        // Offsets and types must match UiVertex: place at 0, texel at 8, color at 16, paint at 20,
        // 24 bytes in all. Color bytes become 0 to 1, while those of paint keep their numbers.
        Attribute(0, 2, Rlgl.FLOAT, false, 0);
        Attribute(1, 2, Rlgl.FLOAT, false, 8);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, false, 20);
        // The vertex array remembers this binding, so it has to be enabled while the array is.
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
        foreach (var (array, buffer) in buffers)
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(buffer);
        }
        if (indices != 0) Rlgl.UnloadVertexBuffer(indices);
        // Emptied, so that a second call frees nothing twice.
        buffers.Clear();
        shader = null;
        indices = 0;
    }
}
