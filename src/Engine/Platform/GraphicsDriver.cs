using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the window library doesn't tell or ask of the driver that draws; only for the thread that draws.</summary>
static partial class GraphicsDriver
{
    const string Library = "libGL.so.1";
    const int VersionText = 0x1F02;

    static readonly bool isThere = NativeLibrary.TryLoad(Library, out _);

    /// <summary>Its name and version; "" if it can't be asked.</summary>
    public static string Version => isThere ? Marshal.PtrToStringUTF8(GetString(VersionText)) ?? "" : "";

    /// <summary>Has it free the memory of its compiler, which comes back with the next shader.</summary>
    public static void RestCompiler()
    {
        if (isThere) ReleaseShaderCompiler();
    }

    [LibraryImport(Library, EntryPoint = "glGetString")] private static partial nint GetString(int name);
    [LibraryImport(Library, EntryPoint = "glReleaseShaderCompiler")] private static partial void ReleaseShaderCompiler();
}
