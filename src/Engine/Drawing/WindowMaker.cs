using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Has the window library make the window. Where it can't, as without OpenGL 3.3, it says so and then crashes, which the program's end
/// forestalls.
/// </summary>
static unsafe class WindowMaker
{
    // That there is no OpenGL, none that is new enough, or no way to show its pictures
    static readonly string[] refusals = ["Failed to initialize", "Error: 65542", "Error: 65543", "Error: 65545"];

    static Action? beforeEnd;

    /// <param name="onRefusal">Tells the player before the program ends.</param>
    public static void Make(int width, int height, string title, Action? onRefusal)
    {
        beforeEnd = onRefusal;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        if (OperatingSystem.IsLinux()) InputMethod.HideFrom(() => Raylib.InitWindow(width, height, title));
        else Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* line, sbyte* values)
    {
        string said = Logging.GetLogMessage((nint)line, (nint)values);
        if (!refusals.Any(said.Contains)) return;
        Log.Error($"[Window] No window can be opened. {said}");
        beforeEnd?.Invoke();
        Environment.Exit(1);
    }
}
