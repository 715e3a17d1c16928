using System.Numerics;
using Engine.Tests;
using OrvPlugin.UI;
using SkiaSharp;

namespace Game.Tests;

/// <summary>An empty world before a window. Set something up, let time pass and shoot; the shots are laid side by side.</summary>
public sealed class Studio : IDisposable
{
    const int SheetWidth = 1920, SheetHeight = 1440;

    readonly List<(SKBitmap Picture, string Caption)> shots = [];
    SignedInStage? stage;

    Studio(LookOptions options)
    {
        Options = options;
        World = OpenWorld();
        Resize(options.Size.Width, options.Size.Height);
    }

    public LookOptions Options { get; }
    public World World { get; private set; }

    /// <summary>Gives the files that were written, a line each. Where nothing was shot, the end is.</summary>
    public static string Draw(string name, LookOptions options, Action<Studio> setUp) => DrawnFrames.Run(() =>
    {
        using var studio = new Studio(options);
        setUp(studio);
        if (studio.shots.Count == 0) studio.Shoot();
        return string.Join('\n', studio.Save(name));
    });

    /// <summary>Brings in the interface and the modules, with a player who is signed in: the test account unless --new is given.</summary>
    public SignedInStage SignIn(Account? account = null, TimeProvider? clock = null) =>
        stage = new(account ?? Options.Account, World, clock);

    /// <summary>Lets time pass; it stands still while a request is under way.</summary>
    public void Run(float seconds)
    {
        if (stage is null) World.Run(seconds);
        else stage.Run(seconds);
    }

    /// <summary>Takes a picture of what is seen now.</summary>
    public void Shoot(string caption = "")
    {
        var eye = Find<Camera>(World.Scene).Count == 0 ? new Node("Eye").Add<Camera>() : null; // clears the window
        DrawFrame();
        for (int frame = 0; frame < 600 && World.Get<PortraitGallery>().Waiting > 0; frame++) DrawFrame();
        string file = Path.Combine(DataFolder.Cache, "shot.png");
        DrawFrame(() => Window.SavePicture(file));
        shots.Add((SKBitmap.Decode(file), caption));
        eye?.Node.Destroy();
    }

    /// <summary>Takes pictures as time passes, each after so many seconds.</summary>
    public void Strip(int shots, float every)
    {
        for (int shot = 1; shot <= shots; shot++)
        {
            Run(every);
            Shoot($"{shot * every:0.0#} s");
        }
    }

    /// <summary>Sets the size of the shots; all of one sheet have the same.</summary>
    public void Resize(int width, int height)
    {
        DrawnFrames.Resize(new(width, height));
        World.Get<UiSystem>().WindowSize = new Vector2(width, height);
    }

    /// <summary>Begins again with an empty world; the shots stay.</summary>
    public void Clear()
    {
        EndWorld();
        World = OpenWorld();
    }

    /// <summary>All components of a kind that are switched on below a node.</summary>
    public static List<T> Find<T>(Node top) where T : Component
    {
        var found = new List<T>();
        top.GetAllBelow(found, withInactive: false);
        return found;
    }

    public void Dispose()
    {
        EndWorld();
        foreach (var (picture, _) in shots) picture.Dispose();
    }

    World OpenWorld()
    {
        var world = new World();
        if (Options.Sparing) world.Get<Drawing>().Quality = Quality.Low;
        return world;
    }

    void EndWorld()
    {
        if (stage is null) World.Dispose();
        else stage.Dispose();
        stage = null;
    }

    void DrawFrame(Action? whileDrawn = null)
    {
        World.Step(0);
        Window.BeginFrame();
        World.Get<Drawing>().Draw();
        World.Get<DebugWindows>().Draw();
        whileDrawn?.Invoke();
        Window.EndFrame();
    }

    IEnumerable<string> Save(string name)
    {
        var first = shots[0].Picture;
        int widest = shots.Count switch { 1 => first.Width, <= 4 => SheetWidth / 2, _ => SheetWidth / 3 };
        int width = Math.Min(first.Width, widest), height = first.Height * width / first.Width;
        int columns = Math.Clamp(SheetWidth / width, 1, shots.Count), perPage = columns * Math.Max(SheetHeight / height, 1);
        if (Options.Apart) (width, height, columns, perPage) = (first.Width, first.Height, 1, 1);
        string folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets")).FullName;
        foreach (var (page, some) in shots.Chunk(perPage).Index())
        {
            string file = Path.Combine(folder, page == 0 ? $"{name}.png" : $"{name}-{page + 1}.png");
            SavePage(some, new(width, height), columns, file);
            yield return file;
        }
    }

    static void SavePage((SKBitmap Picture, string Caption)[] shots, SKSizeI cell, int columns, string file)
    {
        using var sheet = new SKBitmap(columns * cell.Width, (shots.Length + columns - 1) / columns * cell.Height);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKFontManager.Default.MatchCharacter('文'), 15);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var edge = new SKPaint { Color = SKColors.Black, IsAntialias = true, IsStroke = true, StrokeWidth = 3 };
        canvas.Clear(SKColors.Black);
        foreach (var (i, (picture, caption)) in shots.Index())
        {
            var place = SKRect.Create(i % columns * cell.Width, i / columns * cell.Height, cell.Width, cell.Height);
            canvas.DrawBitmap(picture, place, new SKSamplingOptions(SKFilterMode.Linear));
            foreach (var paint in new[] { edge, ink })
                canvas.DrawText(caption, place.Left + 6, place.Top + 18, SKTextAlign.Left, font, paint);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
