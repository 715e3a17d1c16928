using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>The environment as libraries see it that aren't .NET's; the runtime keeps its own changes to itself.</summary>
public static partial class NativeEnvironment
{
    const int Never = 0, Always = 1;

    /// <summary>
    /// Adds all that this engine ever sets. To be called before other threads run: a library that reads the environment while it grows
    /// ends the program. What the player has set stays.
    /// </summary>
    public static void Prepare()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out _)) return;
        SetVariable(InputMethod.Named, "", Never);
        if (GraphicsCard.IsThere) return;
        SetVariable("mesa_glthread", "true", Never); // the software driver gets a thread of its own
        SetVariable("MESA_DEBUG", "silent", Never); // or it tells the player of the line above
        SetVariable("mesa_glthread_app_profile", "1", Never); // newer ones do so all the same unless their own lists agree with it
    }

    [SupportedOSPlatform("linux")]
    internal static string Read(string name) => Marshal.PtrToStringUTF8(GetVariable(name)) ?? "";

    /// <summary>Only for what <see cref="Prepare"/> has added.</summary>
    [SupportedOSPlatform("linux")]
    internal static void Replace(string name, string value) => SetVariable(name, value, Always);

    [SupportedOSPlatform("linux")]
    [LibraryImport("libc.so.6", EntryPoint = "getenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetVariable(string name);

    [SupportedOSPlatform("linux")]
    [LibraryImport("libc.so.6", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int replace);
}
