using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine.Tests;

/// <summary>
/// Draws small scenes in a real window and gives back their pictures. All tests share the window, which has a thread of its own;
/// where there is no display, a virtual one is started.
/// </summary>
public static class DrawnFrames
{
    static readonly BlockingCollection<Action> work = [];
    static readonly Lazy<Thread> thread = new(Start);

    /// <summary>Whether the window smooths edges; to be set before anything is drawn.</summary>
    public static bool SmoothEdges { get; set; } = true;

    /// <summary>Builds a world, lets it run for a moment, draws it, and writes the picture to a file if one is named.</summary>
    public static Shot Draw(int width, int height, Action<World> build, string? file = null, float seconds = 0.1f) => Run(() =>
    {
        Resize(new(width, height)); // first, since what is built may ask where something is seen
        using var world = new World();
        build(world);
        world.Run(seconds);
        return Take(world, file);
    });

    /// <summary>Draws a world as it is, on the window's thread.</summary>
    public static Shot Take(World world, string? file = null)
    {
        file ??= Path.Combine(Path.GetTempPath(), $"frame-{Environment.ProcessId}.png");
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.SavePicture(file);
        Window.EndFrame();
        return Shot.Read(file);
    }

    /// <summary>Does something on the window's thread and waits for it.</summary>
    public static T Run<T>(Func<T> action)
    {
        _ = thread.Value;
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        work.Add(() =>
        {
            Luck.Join();
            try { done.SetResult(action()); }
            catch (Exception fault) { done.SetException(fault); }
        });
        return done.Task.GetAwaiter().GetResult();
    }

    /// <summary>Gives the window a size, on its thread. Whatever was drawn before has left it another.</summary>
    public static void Resize(Vector2 size)
    {
        if (Window.Size != size) Window.Resize((int)size.X, (int)size.Y);
        for (int frame = 0; Window.Size != size && frame < 100; frame++) // the display answers a frame or two later
        {
            Window.BeginFrame();
            Window.EndFrame();
        }
    }

    static Thread Start()
    {
        Resources.AddFolder(Path.Combine(RepositoryRoot(), "content"));
        var opened = new TaskCompletionSource();
        var made = new Thread(() =>
        {
            try
            {
                StartDisplay();
                Window.Open(320, 180, "tests", smoothEdges: SmoothEdges, framesPerSecond: 0);
                opened.SetResult();
            }
            catch (Exception fault) { opened.SetException(fault); return; }
            foreach (var action in work.GetConsumingEnumerable()) action();
        }) { IsBackground = true, Name = "Window" };
        made.Start();
        opened.Task.GetAwaiter().GetResult();
        return made;
    }

    static void StartDisplay()
    {
        if (!OperatingSystem.IsLinux()) return; // others always have one
        SetVariable("XMODIFIERS", "@im=tests", 1); // not the one of whoever runs them
        if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }) return;
        var start = new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp")
        {
            RedirectStandardOutput = true, RedirectStandardError = true
        };
        var display = Process.Start(start)!;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => display.Kill();
        SetVariable("DISPLAY", $":{display.StandardOutput.ReadLine()}", 1);
    }

    // The window library reads the real environment, which Environment.SetEnvironmentVariable doesn't touch.
    [SupportedOSPlatform("linux"), DllImport("libc", EntryPoint = "setenv")]
    static extern int SetVariable(string name, string value, int overwrite);

    public static string RepositoryRoot()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Legend.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("Where is the repository?");
        return folder;
    }
}

/// <summary>The pixels of a picture; X counts from the left and Y from the top.</summary>
public sealed class Shot(SkiaSharp.SKBitmap bitmap)
{
    public int Width => bitmap.Width;
    public int Height => bitmap.Height;

    public Color this[int x, int y]
    {
        get { var c = bitmap.GetPixel(x, y); return new(c.Red / 255f, c.Green / 255f, c.Blue / 255f, c.Alpha / 255f); }
    }

    public static Shot Read(string file) => new(SkiaSharp.SKBitmap.Decode(file));
}
