using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The program's one window. Everything works without it too; then nothing is drawn.</summary>
public static class Window
{
    static int thread;

    /// <summary>Whether there is a window to draw into.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Whether it is open and this is the thread that draws.</summary>
    public static bool CanDraw => IsOpen && Environment.CurrentManagedThreadId == thread;

    /// <summary>Its width and height in pixels.</summary>
    public static Vector2 Size => IsOpen ? new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) : default;

    /// <summary>How often the graphics card has been called for this picture.</summary>
    public static int DrawCalls { get; internal set; }

    /// <summary>Whether the player has asked to close it.</summary>
    public static bool ShouldClose => IsOpen && Raylib.WindowShouldClose();

    /// <summary>Opens it, no larger than the display; the thread that does so is the one that draws from then on.</summary>
    public static void Open(int width, int height, string title, bool resizable = true, bool smoothEdges = true, int framesPerSecond = 60,
        bool isHidden = false)
    {
        if (IsOpen) throw new InvalidOperationException("The window is open already");
        if (!GraphicsCard.IsThere)
        {
            NativeHeap.KeepFreedMemory();
            DriverThread.Ask();
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags((resizable ? ConfigFlags.ResizableWindow : 0) | (smoothEdges ? ConfigFlags.Msaa4xHint : 0)
            | (isHidden ? ConfigFlags.HiddenWindow : 0));
        string folder = Environment.CurrentDirectory;
        Environment.CurrentDirectory = Path.GetTempPath(); // the library puts a picture there at each F12, and takes note of the folder now
        Raylib.InitWindow(width, height, title);
        Environment.CurrentDirectory = folder;
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException("No window can be opened: is there a display?");
        if (!isHidden) FitDisplay(width, height);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetTargetFPS(framesPerSecond);
        (IsOpen, thread) = (true, Environment.CurrentManagedThreadId);
        ShortClicks.Listen();
    }

    /// <summary>Shows no more than so many frames a second.</summary>
    public static void LimitFrameRate(int framesPerSecond) { if (CanDraw) Raylib.SetTargetFPS(framesPerSecond); }

    /// <summary>Gives it another size.</summary>
    public static void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    /// <summary>Plays one frame of a world: hears the player, lets the time pass, draws and shows it.</summary>
    public static void PlayFrame(World world)
    {
        WindowInput.Read(world.Get<Input>());
        world.Get<AppEvents>().Feed(Raylib.IsWindowMinimized(), Raylib.IsWindowFocused());
        world.Step(Raylib.GetFrameTime());
        BeginFrame();
        world.Get<Drawing>().Draw();
        world.Get<DebugWindows>().Draw();
        EndFrame();
    }

    /// <summary>Begins a picture.</summary>
    public static void BeginFrame()
    {
        Tidying.RunWhenDue();
        GraphicsMemory.FreeReleased();
        Rehearsal.RenewNext();
        DrawCalls = 0;
        Raylib.BeginDrawing();
    }

    /// <summary>Shows the picture, hears the player's input, and waits for the time of the next one.</summary>
    public static void EndFrame() => Raylib.EndDrawing();

    // The library only knows the display's size once the window is open, and then has centered it with its edges outside.
    static void FitDisplay(int width, int height)
    {
        int display = Raylib.GetCurrentMonitor(), widest = Raylib.GetMonitorWidth(display), highest = Raylib.GetMonitorHeight(display);
        if (widest <= 0 || highest <= 0 || width <= widest && height <= highest) return;
        (width, height) = (Math.Min(width, widest), Math.Min(height, highest));
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(display);
        Raylib.SetWindowPosition((int)corner.X + (widest - width) / 2, (int)corner.Y + (highest - height) / 2);
    }

    /// <summary>Writes what has been drawn in this frame to a PNG file.</summary>
    public static void SavePicture(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        try { if (!Raylib.ExportImage(image, file)) throw new IOException($"{file} can't be written"); }
        finally { Raylib.UnloadImage(image); }
    }

    /// <summary>Closes it with all that lies in its graphics memory.</summary>
    public static void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        Raylib.CloseWindow();
    }
}
