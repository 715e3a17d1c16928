using System.Numerics;
using ImGuiNET;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Plain windows over the picture for those who build the game: any code adds one and fills it with ImGui calls.
/// F12 shows and hides them all; while hidden they cost nothing.
/// </summary>
public sealed class DebugWindows : WorldService
{
    const int InARow = 3;

    static readonly Vector2 place = new(20, 20), size = new(400, 320), margin = new(15, 15);

    readonly List<(string Title, Action Fill)> windows = [];
    DebugPainter? painter;

    /// <summary>The key that shows and hides them.</summary>
    public Key Key { get; set; } = Key.F12;

    /// <summary>Whether they are shown.</summary>
    public bool Shown { get; set; }

    /// <summary>Whether the key may show them now; they go as soon as it may not. Without a rule it always may.</summary>
    public Func<bool>? IsAllowed { get; set; }

    /// <summary>What the rule says now.</summary>
    public bool MayBeShown => IsAllowed?.Invoke() != false;

    /// <summary>Draws windows of its own, also while the others are hidden.</summary>
    public Action? Overlay { get; set; }

    /// <summary>Hears that they can't be drawn here: Windows doesn't bring along the C++ runtime that their library needs.</summary>
    public Action? Undrawable { get; set; }

    /// <summary>Whether the pointer is over one of them, which keeps it from what lies behind.</summary>
    internal bool HasPointer => (Shown || Overlay is not null) && painter is { IsTouched: true };

    /// <summary>Adds a window; the call fills it anew in each frame in which it is open.</summary>
    public void Add(string title, Action fill) => windows.Add((title, fill));

    /// <summary>Takes a window away again.</summary>
    public void Remove(string title) => windows.RemoveAll(w => w.Title == title);

    protected internal override void BeforeFrame()
    {
        if (World.Get<Input>().WasPressed(Key)) Shown = !Shown;
        if (Shown && !MayBeShown) Shown = false;
    }

    /// <summary>Draws them over the finished picture; the window calls it last in each frame.</summary>
    public void Draw()
    {
        if (!Shown && Overlay is null) return;
        try { painter ??= new(); }
        catch (DllNotFoundException fault)
        {
            GiveUp(fault);
            return;
        }
        painter.Begin(World.Get<Input>(), World.Time.RealDelta);
        Overlay?.Invoke();
        for (int i = 0; Shown && i < windows.Count; i++)
        {
            ImGui.SetNextWindowPos(place + (size + margin) * new Vector2(i % InARow, i / InARow), ImGuiCond.FirstUseEver);
            ImGui.SetNextWindowSize(size, ImGuiCond.FirstUseEver);
            if (ImGui.Begin(windows[i].Title))
                try { windows[i].Fill(); }
                catch (Exception fault) { ImGui.TextWrapped(fault.ToString()); }
            ImGui.End();
        }
        painter.End();
    }

    protected internal override void End() => painter?.Dispose();

    void GiveUp(DllNotFoundException fault)
    {
        Log.Error($"[DebugWindows] {fault.Message}");
        Shown = false;
        Overlay = null;
        if (Undrawable is { } told) World.Post(told);
    }
}

/// <summary>Gives ImGui its input and paints what it made.</summary>
sealed unsafe class DebugPainter : IDisposable
{
    const float FontSize = 20;

    static readonly (Key Ours, ImGuiKey Theirs)[] editingKeys =
    [
        (Key.Tab, ImGuiKey.Tab), (Key.Left, ImGuiKey.LeftArrow), (Key.Right, ImGuiKey.RightArrow), (Key.Up, ImGuiKey.UpArrow),
        (Key.Down, ImGuiKey.DownArrow), (Key.Home, ImGuiKey.Home), (Key.End, ImGuiKey.End), (Key.Delete, ImGuiKey.Delete),
        (Key.Backspace, ImGuiKey.Backspace), (Key.Enter, ImGuiKey.Enter), (Key.Escape, ImGuiKey.Escape),
        (Key.LeftControl, ImGuiKey.ImGuiMod_Ctrl), (Key.LeftShift, ImGuiKey.ImGuiMod_Shift), (Key.A, ImGuiKey.A), (Key.C, ImGuiKey.C),
        (Key.V, ImGuiKey.V), (Key.X, ImGuiKey.X), (Key.Z, ImGuiKey.Z),
    ];
    readonly nint context = ImGui.CreateContext();
    readonly Texture2D font;

    public DebugPainter()
    {
        ImGui.SetCurrentContext(context);
        var io = ImGui.GetIO();
        io.NativePtr->IniFilename = null;
        AddGameFont(io.Fonts);
        io.Fonts.GetTexDataAsRGBA32(out byte* pixels, out int width, out int height);
        font = Raylib.LoadTextureFromImage(new Raylib_cs.Image
        {
            Data = pixels, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8
        });
        io.Fonts.SetTexID((nint)font.Id);
    }

    // The one that is built in has no Chinese. The atlas frees the copy.
    static void AddGameFont(ImFontAtlasPtr atlas)
    {
        using var file = FontFace.Find("sans", false).OpenFile(out int index);
        if (file is null) return;
        nint copy = ImGui.MemAlloc((uint)file.Length);
        file.Read(copy, file.Length);
        ImFontConfigPtr settings = ImGuiNative.ImFontConfig_ImFontConfig();
        settings.FontNo = index;
        settings.OversampleH = 1;
        atlas.AddFontFromMemoryTTF(copy, file.Length, FontSize, settings, atlas.GetGlyphRangesChineseFull());
        settings.Destroy();
    }

    /// <summary>Whether the pointer was over a window in the last frame, or drags one.</summary>
    public bool IsTouched { get; private set; }

    public void Begin(Input input, float seconds)
    {
        ImGui.SetCurrentContext(context);
        var io = ImGui.GetIO();
        io.DisplaySize = new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        io.DeltaTime = Math.Max(seconds, 0.0001f);
        var pointer = input.PointerPosition / Window.Fineness;
        io.AddMousePosEvent(pointer.X, io.DisplaySize.Y - pointer.Y);
        // What was pressed and let go within this frame is told as both; ImGui keeps the second for its next frame.
        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
        {
            if (input.WasPressed(button)) io.AddMouseButtonEvent((int)button, true);
            io.AddMouseButtonEvent((int)button, input.IsDown(button));
        }
        io.AddMouseWheelEvent(input.Wheel.X, input.Wheel.Y);
        foreach (var (ours, theirs) in editingKeys)
        {
            if (input.WasPressed(ours)) io.AddKeyEvent(theirs, true);
            io.AddKeyEvent(theirs, input.IsDown(ours));
        }
        if (input.Text.Length > 0) io.AddInputCharactersUTF8(input.Text);
        ImGui.NewFrame();
        IsTouched = io.WantCaptureMouse;
    }

    public void End()
    {
        ImGui.Render();
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableBackfaceCulling();
        var data = ImGui.GetDrawData();
        for (int i = 0; i < data.CmdListsCount; i++) Paint(data.CmdListsRange[i]);
        Raylib.EndScissorMode();
        Rlgl.SetTexture(0);
        Rlgl.EnableBackfaceCulling();
    }

    static void Paint(ImDrawListPtr list)
    {
        for (int c = 0; c < list.CmdBuffer.Size; c++)
        {
            var command = list.CmdBuffer[c];
            Vector4 clip = command.ClipRect;
            Raylib.BeginScissorMode((int)clip.X, (int)clip.Y, (int)(clip.Z - clip.X), (int)(clip.W - clip.Y));
            for (uint i = 0; i < command.ElemCount; i += 3)
            {
                Rlgl.CheckRenderBatchLimit(3);
                Rlgl.Begin(DrawMode.Triangles);
                Rlgl.SetTexture((uint)command.TextureId);
                for (uint corner = 0; corner < 3; corner++)
                {
                    var vertex = list.VtxBuffer[list.IdxBuffer[(int)(command.IdxOffset + i + corner)] + (int)command.VtxOffset];
                    Rlgl.Color4ub((byte)vertex.col, (byte)(vertex.col >> 8), (byte)(vertex.col >> 16), (byte)(vertex.col >> 24));
                    Rlgl.TexCoord2f(vertex.uv.X, vertex.uv.Y);
                    Rlgl.Vertex2f(vertex.pos.X, vertex.pos.Y);
                }
                Rlgl.End();
            }
            Rlgl.DrawRenderBatchActive();
        }
    }

    public void Dispose()
    {
        ImGui.DestroyContext(context);
        if (Window.IsOpen) Raylib.UnloadTexture(font);
    }
}
