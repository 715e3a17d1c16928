/*
 * Listens to Window.Drew and turns the OpenGL state at each draw into a line of text: shader,
 * target, depth, blending and the shape of the pictures it reads. Equal lines fall together in a
 * set, so All holds each way once. The state is asked from OpenGL itself, so Note depends on the
 * shader still being in use when the event comes. Dispose ends the listening.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

/// <summary>
/// Notes the ways in which things are drawn, as far as the software driver compiles a shader anew for each. Use it on the window's thread.
/// </summary>
public sealed partial class DrawnWays : IDisposable
{
    const string Library = "libGL.so.1";
    const int Program = 0x8B8D, Target = 0x8CA6, Blends = 0x0BE2, BlendColor = 0x80C8, BlendColorBefore = 0x80C9;
    const int TestsDepth = 0x0B71, WritesDepth = 0x0B72;
    const int ActiveSlot = 0x84E0, FirstSlot = 0x84C0, Flat = 0x0DE1, Width = 0x1000, Height = 0x1001;

    static readonly string[] samplers = ["picture", "shadowMap", "frame", "glow"];

    readonly HashSet<string> all = [];

    public DrawnWays() => Window.Drew += Note;

    public IReadOnlySet<string> All => all;

    public void Dispose() => Window.Drew -= Note;

    void Note(Shader shader)
    {
        string target = Get(Target) == 0 ? "the window" : "a picture";
        // \"depth kept\" means that depth is tested but not written.
        string depth = Get(TestsDepth) == 0 ? "no depth" : Get(WritesDepth) == 0 ? "depth kept" : "depth";
        string blend = Get(Blends) == 0 ? "solid" : $"blend {Get(BlendColor):x} {Get(BlendColorBefore):x}";
        // Only samplers that the shader has are looked up, so each one asked for has a place in
        // the program.
        all.Add($"{shader} into {target}, {depth}, {blend}{string.Concat(samplers.Where(shader.Has).Select(Size))}");
    }

    /// <summary>Pictures whose sides are powers of two are read in another way.</summary>
    static string Size(string sampler)
    {
        int program = Get(Program), active = Get(ActiveSlot);
        // A sampler's value is the number of its texture slot. That slot must be active for its
        // size to be read, and the former one is restored so that later texture calls of the
        // drawing still reach theirs. A picture of 2048 x 180 is noted as \"even x odd\".
        GetUniform(program, GetUniformLocation(program, sampler), out int slot);
        ActivateSlot(FirstSlot + slot);
        GetSize(Flat, 0, Width, out int width);
        GetSize(Flat, 0, Height, out int height);
        ActivateSlot(active);
        return $", {sampler} {(int.IsPow2(width) ? "even" : "odd")} x {(int.IsPow2(height) ? "even" : "odd")}";
    }

    static int Get(int name)
    {
        Get(name, out int value);
        return value;
    }

    [LibraryImport(Library, EntryPoint = "glGetIntegerv")] private static partial void Get(int name, out int value);
    [LibraryImport(Library, EntryPoint = "glActiveTexture")] private static partial void ActivateSlot(int slot);
    [LibraryImport(Library, EntryPoint = "glGetUniformiv")] private static partial void GetUniform(int program, int place, out int value);

    [LibraryImport(Library, EntryPoint = "glGetTexLevelParameteriv")]
    private static partial void GetSize(int target, int level, int name, out int value);

    [LibraryImport(Library, EntryPoint = "glGetUniformLocation", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int GetUniformLocation(int program, string name);
}
