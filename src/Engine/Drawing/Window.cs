using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The program's one window. Everything works without it too; then nothing is drawn.</summary>
public static class Window
{
    const Key FillingKey = Key.F11;
    const string NoDisplay = "No window can be opened: there is no display, or it doesn't answer";

    // Triangles. The software driver only takes note of them until it is told to draw, and most of its threads idle meanwhile. In portions
    // they draw one while it notes the next, and a picture of a whole region doesn't take 50 MB.
    const int MostNoted = 20_000;

    // From one picture to the next while the player is in a hurry: this many times what a picture takes, so that most of the time is the
    // world's, but no less and no more than these seconds.
    const double PicturesToAPause = 3, ShortestPause = 1 / 30.0, LongestPause = 1 / 12.0;

    // From one picture to the next. Where they come so seldom, the processor's cores are still drawing when the game could go on.
    static readonly TimeSpan longPicture = TimeSpan.FromMilliseconds(20);

    static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(5);

    static readonly FrameLimit limit = new();

    static int thread;
    static long frameBegan, pictureBegan;
    static double hurriedPause;
    static FilmPaces? paces;
    static bool keepsPlace;
    static bool isLong, isUnshown; // the picture that was drawn last
    static bool isToClose;
    static volatile bool isLost;

    /// <summary>Whether there is a window to draw into.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Whether it is open and this is the thread that draws.</summary>
    public static bool CanDraw => IsOpen && Environment.CurrentManagedThreadId == thread;

    /// <summary>Its width and height in pixels.</summary>
    public static Vector2 Size => IsOpen ? new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) : default;

    /// <summary>How many pixels the window library counts as one: two on fine displays of macOS.</summary>
    internal static Vector2 Fineness => Size / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>How often the graphics card has been called for this picture.</summary>
    public static int DrawCalls { get; private set; }

    /// <summary>How many triangles were drawn for this picture, hidden ones and those of shadows included.</summary>
    public static int Triangles { get; private set; }

    /// <summary>Runs after each call of the graphics card, with the shader that drew, for checks that ask the driver how it did.</summary>
    public static event Action<Shader>? Drew;

    /// <summary>
    /// Whether the player waits for the world to go on rather than to see it, as behind a loading screen: then frames follow each other at
    /// once, and only some of them are drawn.
    /// </summary>
    public static bool IsHurried { get; set; }

    /// <summary>Whether the player has asked to close it.</summary>
    public static bool ShouldClose => isLost || IsOpen && isToClose;

    /// <summary>Opens it, no larger than the display; the thread that does so is the one that draws from then on.</summary>
    /// <param name="keepsPlace">Whether the player finds it as it was left; the size is then that of the first time.</param>
    /// <param name="onRefusal">Runs before the program ends because the graphics driver can't draw into a window.</param>
    public static void Open(int width, int height, string title, bool resizable = true, bool smoothEdges = true, int framesPerSecond = 60,
        bool isHidden = false, bool keepsPlace = false, Action? onRefusal = null)
    {
        if (IsOpen) throw new InvalidOperationException("The window is open already");
        if (OperatingSystem.IsLinux() && !XServer.Answers) throw new InvalidOperationException(NoDisplay);
        if (!GraphicsCard.IsThere)
        {
            NativeHeap.KeepFreedMemory();
            DriverThread.Ask();
        }
        // Without the second the library waits for as long as the window is minimised.
        Raylib.SetConfigFlags((resizable ? ConfigFlags.ResizableWindow : 0) | ConfigFlags.AlwaysRunWindow
            | (smoothEdges ? ConfigFlags.Msaa4xHint : 0) | (isHidden || keepsPlace ? ConfigFlags.HiddenWindow : 0));
        WindowMaker.Make(width, height, title, onRefusal);
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException(NoDisplay);
        if (keepsPlace) Show(width, height);
        else if (!isHidden) WindowPlace.Fit(width, height);
        Raylib.SetExitKey(KeyboardKey.Null);
        limit.FramesPerSecond = framesPerSecond;
        IsOpen = true;
        Window.keepsPlace = keepsPlace;
        thread = Environment.CurrentManagedThreadId;
        if (OperatingSystem.IsLinux() && !isHidden) WindowListener.Begin(Raylib.GetScreenHeight());
    }

    static void Show(int width, int height)
    {
        WindowPlace.Restore(width, height);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        WindowPlace.RestoreFilling();
    }

    /// <summary>Has something done before the program ends because its display does, as when the player logs out of the computer.</summary>
    public static void BeforeLoss(Action farewell)
    {
        if (OperatingSystem.IsLinux()) XServer.BeforeItsEnd(() =>
        {
            isLost = true;
            if (Environment.CurrentManagedThreadId == thread) farewell();
            else Thread.Sleep(longestFarewell); // the thread that draws hears of it next
        });
    }

    /// <summary>Shows no more than so many frames a second.</summary>
    public static void LimitFrameRate(int framesPerSecond) { if (CanDraw) limit.FramesPerSecond = framesPerSecond; }

    /// <summary>Gives it another size.</summary>
    public static void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    /// <summary>
    /// Plays one frame of a world: hears the player, lets the time pass, draws and shows it. While the window is minimised, nothing is
    /// drawn, and game time stands still.
    /// </summary>
    public static void PlayFrame(World world)
    {
        var input = world.Get<Input>();
        var events = world.Get<AppEvents>();
        WindowInput.Read(input);
        events.Feed(Raylib.IsWindowMinimized(), Raylib.IsWindowFocused());
        world.Step(TakeFrameTime());
        if (input.WasPressed(FillingKey)) FillScreen();
        if (events.IsPaused || IsHurried && Stopwatch.GetElapsedTime(pictureBegan).TotalSeconds < hurriedPause)
        {
            ShowLast();
            Thread.Sleep(events.IsPaused ? 100 : 0);
            Listen();
            return;
        }
        BeginFrame();
        world.Get<Drawing>().Draw();
        world.Get<DebugWindows>().Draw();
        EndFrame();
        double pictureTook = Stopwatch.GetElapsedTime(pictureBegan).TotalSeconds;
        hurriedPause = Math.Clamp(pictureTook * PicturesToAPause, ShortestPause, LongestPause);
        FitFilm(world.Get<Drawing>());
    }

    /// <summary>Films as large as the machine can afford. Only what is played does so: single pictures have all the time.</summary>
    static void FitFilm(Drawing drawing)
    {
        if (!drawing.HasFilmedScreen) return; // it isn't the film that takes the time
        paces ??= new(byProcessor: !GraphicsCard.IsThere);
        var pace = paces.Of(drawing.World.SceneName, Size);
        pace.Add(Stopwatch.GetElapsedTime(frameBegan).TotalSeconds);
        drawing.FilmScale = pace.Scale;
    }

    static float TakeFrameTime()
    {
        long before = frameBegan;
        frameBegan = Stopwatch.GetTimestamp();
        return before == 0 ? 0 : (float)Stopwatch.GetElapsedTime(before, frameBegan).TotalSeconds;
    }

    static void FillScreen()
    {
        bool fills = !FullScreen.IsOn;
        if (keepsPlace && fills) WindowPlace.Keep(); // to go back to, also after the next start
        FullScreen.IsOn = fills;
        if (keepsPlace && !fills) WindowPlace.StayInSight();
    }

    /// <summary>Begins a picture.</summary>
    public static void BeginFrame()
    {
        ShowLast();
        bool isFirst = pictureBegan == 0; // which is shown at once: the player has seen nothing yet
        isLong = !GraphicsCard.IsThere && !isFirst && (IsHurried || Stopwatch.GetElapsedTime(pictureBegan) > longPicture);
        Tidying.RunWhenDue();
        GraphicsMemory.FreeReleased();
        Rehearsal.RenewNext();
        DrawCalls = 0;
        Triangles = 0;
        pictureBegan = Stopwatch.GetTimestamp();
        Raylib.BeginDrawing();
    }

    internal static void NoteCall(int triangles)
    {
        DrawCalls++;
        int before = Triangles;
        Triangles += triangles;
        if (!GraphicsCard.IsThere && Triangles / MostNoted > before / MostNoted) GraphicsDriver.DrawNoted();
        Drew?.Invoke(Shader.InUse!);
    }

    /// <summary>
    /// Shows the picture, hears the player's input, and waits for the time of the next one. Showing it waits until it is drawn; where a
    /// processor takes long for that, it is left for the beginning of the next picture, so that the world goes on meanwhile.
    /// </summary>
    public static void EndFrame()
    {
        isUnshown = true;
        if (!isLong)
        {
            ShowLast();
            return;
        }
        Rlgl.DrawRenderBatchActive();
        GraphicsDriver.DrawNoted();
    }

    // Step by step, since the library's own end of a picture also listens for F12: it would save the picture, or with Control film until
    // there is no memory left.
    static void ShowLast()
    {
        if (!isUnshown) return;
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        limit.Wait();
        Listen();
        isUnshown = false;
    }

    // In some frames twice, and each time the library forgets that the player has asked to close the window.
    static void Listen()
    {
        Raylib.PollInputEvents();
        isToClose |= Raylib.WindowShouldClose();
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
        if (keepsPlace && !isLost) WindowPlace.Keep();
        IsOpen = false;
        isUnshown = isToClose = false;
        Raylib.CloseWindow();
    }
}
