using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>What the window library doesn't tell or ask of the driver that draws; only for the thread that draws.</summary>
static partial class GraphicsDriver
{
    const int VersionText = 0x1F02;

    [SupportedOSPlatformGuard("linux")]
    static readonly bool isThere = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libGL.so.1", out _);

    /// <summary>Its name and version; "" if it can't be asked.</summary>
    public static string Version => isThere ? Marshal.PtrToStringUTF8(OpenGL.GetString(VersionText)) ?? "" : "";

    /// <summary>Has it free the memory of its compiler, which comes back with the next shader.</summary>
    public static void RestCompiler()
    {
        if (isThere) OpenGL.ReleaseShaderCompiler();
    }

    /// <summary>Has it draw what it has only taken note of so far.</summary>
    public static void DrawNoted()
    {
        if (isThere) OpenGL.Flush();
    }

    /// <summary>
    /// Clears the colors and depths of what is drawn into. The window keeps a depth and a stencil in the same bytes, which the software
    /// driver fills several times as fast when it may clear both.
    /// </summary>
    public static void Clear()
    {
        const int ColorDepthAndStencil = 0x4500;
        if (isThere) OpenGL.Clear(ColorDepthAndStencil);
        else Raylib_cs.Rlgl.ClearScreenBuffers();
    }

    /// <summary>Gives the bound texture another size, and its colors the order that the window has: blue, green, red.</summary>
    public static void SizeTexture(int width, int height)
    {
        const int Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401;
        MakeAnew(Rgba, width, height, Bgra, Bytes);
    }

    /// <summary>Has the bound square texture take two bytes a depth instead of four: fine enough for shadows.</summary>
    public static void CoarsenDepths(int side)
    {
        const int Depth16 = 0x81A5, Depth = 0x1902, Shorts = 0x1403;
        MakeAnew(Depth16, side, side, Depth, Shorts);
    }

    static void MakeAnew(int kept, int width, int height, int given, int type)
    {
        const int Flat = 0x0DE1;
        Debug.Assert(OperatingSystem.IsLinux()); // only its software driver is asked for this
        OpenGL.SetImage(Flat, 0, kept, width, height, 0, given, type, 0);
    }

    [SupportedOSPlatform("linux")]
    static partial class OpenGL
    {
        const string Library = "libGL.so.1";

        [LibraryImport(Library, EntryPoint = "glGetString")] public static partial nint GetString(int name);
        [LibraryImport(Library, EntryPoint = "glClear")] public static partial void Clear(int buffers);
        [LibraryImport(Library, EntryPoint = "glFlush")] public static partial void Flush();
        [LibraryImport(Library, EntryPoint = "glReleaseShaderCompiler")] public static partial void ReleaseShaderCompiler();

        [LibraryImport(Library, EntryPoint = "glTexImage2D")]
        public static partial void SetImage(
            int target, int level, int kept, int width, int height, int border, int given, int type, nint pixels);
    }
}
