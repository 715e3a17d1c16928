/*
 * Renders models and scenes into PNG files for people to look through; nothing about the pictures
 * is asserted. Film lists the templates below a folder and splits them into pages, and Draw has
 * Build set up each model, then copies the result as a cell onto the page. Scenes goes another
 * way: each scene is drawn large by its own camera, and Time measures its frames. The path filter
 * from SHEETS holds for both ways.
 */
using System.Numerics;
using SkiaSharp;
using Xunit.Abstractions;

namespace Engine.Tests;

/// <summary>
/// Films every model into pictures that are good to look through: <c>dotnet test tests/Engine.Tests --filter ContactSheets</c>
/// writes them to artifacts/sheets/. With SHEETS=models/hero/Ling only the models whose paths begin so are filmed, and larger.
/// </summary>
public sealed class ContactSheets(ITestOutputHelper output)
{
    static readonly string only = Environment.GetEnvironmentVariable("SHEETS") ?? "";

    /// <summary>
    /// Turn is in degrees about the upright axis. An empty State plays nothing, and Seconds is how
    /// far the animators are moved on before the picture.
    /// </summary>
    record struct View(string State, float Seconds, float Turn);

    [Theory]
    [InlineData("models/hero")]
    [InlineData("models/enemy")]
    [InlineData("models/pet")]
    [InlineData("models/mount")]
    [InlineData("parts/places")]
    public void Standing(string folder) => Film(folder, "", [new("", 0, 180), new("", 0, 140)]);

    [Theory]
    [InlineData("models/hero")]
    [InlineData("models/enemy")]
    [InlineData("models/pet")]
    [InlineData("models/mount")]
    public void Moving(string folder) => Film(folder, "-moves", [new("run", 0.3f, 125), new("attack0", 0.4f, 140), new("death", 3, 100)]);

    /// <summary>Each scene as its own camera sees it after some seconds (SECONDS), with the time that a frame takes.</summary>
    [Fact]
    public void Scenes()
    {
        DrawnFrames.Run(() => 0);
        float seconds = float.Parse(Environment.GetEnvironmentVariable("SECONDS") ?? "1");
        foreach (string path in Resources.All<Template>().Where(path => path.StartsWith("scenes/", StringComparison.OrdinalIgnoreCase) && path.StartsWith(only, StringComparison.OrdinalIgnoreCase)))
        {
            string file = Path.Combine(Target(), $"{path.Replace('/', '-')}.png"), size = "";
            double frame = 0;
            DrawnFrames.Draw(1280, 720, world =>
            {
                size = Size(Template.Build(path)!);
                world.Run(seconds, 0.1f);
                frame = Time(world);
            }, file);
            output.WriteLine($"{path}: {size} parts and triangles, {frame:0} ms a frame");
        }
    }

    /// <summary>
    /// Takes the best of four frames, each with a step of the world and its drawing, so that work
    /// done only in the first or a chance delay doesn't count.
    /// </summary>
    static double Time(World world)
    {
        Window.Resize(1280, 720);
        double best = double.MaxValue;
        for (int i = 0; i < 4; i++)
        {
            long start = System.Diagnostics.Stopwatch.GetTimestamp();
            world.Step(1 / 60f);
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
            Window.EndFrame();
            best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return best;
    }

    static string Target() => Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets")).FullName;

    void Film(string folder, string kind, View[] views)
    {
        // Two views without a filter give cells of 180 by 240, 1800 / 360 = 5 columns and below
        // 1250 / 240 = 5 rows, so 25 models a page. With a filter it is 300 by 400, with 3 columns
        // and 3 rows.
        int width = only == "" ? 180 : 300, height = width * 4 / 3, columns = 1800 / (width * views.Length);
        DrawnFrames.Run(() => 0); // the content folder is known from here on
        var models = Resources.All<Template>().Where(path => path.StartsWith($"{folder}/", StringComparison.OrdinalIgnoreCase) && path.StartsWith(only, StringComparison.OrdinalIgnoreCase)).Order().ToArray();
        int page = 0;
        foreach (var some in models.Chunk(columns * (1250 / height)))
        {
            // The name starts after the folder's first slash: parts/places gives places-1.png.
            string file = Path.Combine(Target(), $"{folder[(folder.IndexOf('/') + 1)..]}{kind}-{++page}.png");
            Draw(some, views, width, height, columns, file);
            output.WriteLine($"{some.Length} models: {file}");
        }
    }

    static void Draw(string[] models, View[] views, int width, int height, int columns, string file)
    {
        // A page with fewer models than columns is only as wide as they need, and rows are rounded
        // up: 7 models in 5 columns give (7 + 4) / 5 = 2.
        using var sheet = new SKBitmap(Math.Min(columns, models.Length) * width * views.Length, (models.Length + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 15);
        for (int i = 0; i < models.Length; i++)
        {
            string size = "";
            // The page's own file holds each cell for a moment: it is written, decoded and copied
            // before the next model overwrites it, and the finished sheet replaces the last one.
            DrawnFrames.Draw(width * views.Length, height, world => size = Build(models[i], views), file, 0);
            using var cell = SKBitmap.Decode(file);
            int x = i % columns * width * views.Length, y = i / columns * height;
            canvas.DrawBitmap(cell, x, y, SKSamplingOptions.Default);
            canvas.DrawText($"{models[i][(models[i].LastIndexOf('/') + 1)..]}  {size}", x + 6, y + 18, SKTextAlign.Left, font, paint);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>Sets up the model once for each view, far from each other, and a camera before each.</summary>
    static string Build(string model, View[] views)
    {
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        string size = "";
        for (int i = 0; i < views.Length; i++)
        {
            var at = new Vector3(i * 100, 0, 0);
            // A model that can't be built leaves its strip without figure, floor and camera; the
            // other views go on.
            if (Template.Build(model) is not { } figure) continue;
            (figure.Position, figure.Angles) = (at, new(0, views[i].Turn, 0));
            if (i == 0) size = Size(figure);
            var animators = new List<Animator>();
            figure.GetAllBelow(animators);
            foreach (var animator in animators) animator.Step(0.1f);
            if (views[i].State != "" && figure.Get<Animator>() is { } moves)
            {
                // The switch has no number but the state does: "attack0" sets "attack" and plays
                // "attack0".
                moves.SetBool(views[i].State.TrimEnd('0'), true);
                moves.Play(views[i].State);
            }
            // Moves the animators on by hand in twentieths of a second, so 0.3 seconds take about
            // six steps.
            for (float time = 0; time < views[i].Seconds; time += 0.05f) foreach (var animator in animators) animator.Step(0.05f);
            // The box is 0.1 thick and its middle lies 0.05 below the figure's origin, so its top
            // is level with that origin.
            new Node("Floor") { Position = at - new Vector3(0, 0.05f, 0) }.Add<Part>(part => (part.Shape, part.Size, part.Color, part.Outline) = (PartShape.Box, new(40, 0.1f, 40), new(0.62f, 0.58f, 0.57f), false));
            // Measured only after the animators have moved, so that a figure lying dead is framed
            // as it lies.
            var (low, high) = Bounds(figure);
            // The height to be framed. A cell is 4/3 as high as wide, so a figure 3 wide and 2
            // high needs 4; the least is 1.8, so that small figures look small.
            float wide = MathF.Max(1.8f, MathF.Max(high.Y - low.Y, (high.X - low.X) * 4 / 3));
            var middle = (low + high) / 2;
            // Half the depth is added, so that the distance counts from the figure's front.
            var eye = new Node("Camera") { Position = middle + new Vector3(0, wide * 0.3f, -wide * 2.5f - (high.Z - low.Z) / 2) };
            eye.LookAt(middle);
            // Each camera fills its own upright strip of the cell: the second of two views starts
            // at 0.5 and is 0.5 wide.
            eye.Add<Camera>(camera => (camera.Area, camera.FieldOfView, camera.Backdrop, camera.Background) = (new((float)i / views.Length, 0, 1f / views.Length, 1), 25, Backdrop.Color, new(0.72f, 0.76f, 0.8f)));
        }
        return size;
    }

    static (Vector3 Low, Vector3 High) Bounds(Node figure)
    {
        // Starts the wrong way round, so that the first corner replaces both.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var drawer in Drawers(figure))
            foreach (var corner in drawer.Mesh!.Corners)
            {
                // Taken into the world first, so that the figure's turn and scale and the pose of
                // its nodes count.
                var place = Vector3.Transform(corner.Position, drawer.Node.WorldMatrix);
                (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            }
        return (low, high);
    }

    /// <summary>
    /// Drawn parts, then triangles, at three indices each.
    /// </summary>
    static string Size(Node figure) => $"{Drawers(figure).Count} / {Drawers(figure).Sum(drawer => drawer.Mesh!.Indices.Length / 3)}";

    static List<MeshDrawer> Drawers(Node figure)
    {
        var drawers = new List<MeshDrawer>();
        // Parts that are switched off neither count in the size nor widen the frame.
        figure.GetAllBelow(drawers, withInactive: false);
        return drawers;
    }
}
