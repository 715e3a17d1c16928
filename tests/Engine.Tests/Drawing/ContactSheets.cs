using System.Numerics;
using SkiaSharp;
using Xunit.Abstractions;

namespace Engine.Tests;

/// <summary>
/// Films every model into pictures that are good to look through: <c>dotnet test tests/Engine.Tests --filter ContactSheets</c>
/// writes them to artifacts/sheets/. With SHEETS=hero/Ling only the models whose paths begin so are filmed, and larger.
/// </summary>
public sealed class ContactSheets(ITestOutputHelper output)
{
    static readonly string only = Environment.GetEnvironmentVariable("SHEETS") ?? "";

    record struct View(string State, float Seconds, float Turn);

    [Theory]
    [InlineData("hero")]
    [InlineData("enemy")]
    [InlineData("pet")]
    [InlineData("mount")]
    public void Standing(string folder) => Film(folder, "", [new("", 0, 180), new("", 0, 140)]);

    [Theory]
    [InlineData("hero")]
    [InlineData("enemy")]
    [InlineData("pet")]
    [InlineData("mount")]
    public void Moving(string folder) => Film(folder, "-moves", [new("run", 0.3f, 125), new("attack0", 0.4f, 140), new("death", 3, 100)]);

    void Film(string folder, string kind, View[] views)
    {
        int width = only == "" ? 180 : 300, height = width * 4 / 3, columns = 1800 / (width * views.Length);
        DrawnFrames.Run(() => 0); // the content folder is known from here on
        var models = Resources.All<Template>().Where(path => path.StartsWith($"models/{folder}/", StringComparison.OrdinalIgnoreCase) && path[7..].StartsWith(only, StringComparison.OrdinalIgnoreCase)).Order().ToArray();
        if (models.Length == 0) return;
        using var sheet = new SKBitmap(Math.Min(columns, models.Length) * width * views.Length, (models.Length + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 15);
        for (int i = 0; i < models.Length; i++)
        {
            string size = "";
            string file = Path.Combine(Path.GetTempPath(), $"sheet-{Environment.ProcessId}.png");
            DrawnFrames.Draw(width * views.Length, height, world => size = Build(models[i], views), file, 0);
            using var cell = SKBitmap.Decode(file);
            File.Delete(file);
            int x = i % columns * width * views.Length, y = i / columns * height;
            canvas.DrawBitmap(cell, x, y, SKSamplingOptions.Default);
            canvas.DrawText($"{models[i][(models[i].LastIndexOf('/') + 1)..]}  {size}", x + 6, y + 18, SKTextAlign.Left, font, paint);
        }
        string path = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets", $"{folder}{kind}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var stream = File.Create(path)) sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
        output.WriteLine($"{models.Length} models: {path}");
    }

    /// <summary>Sets up the model once for each view, far from each other, and a camera before each.</summary>
    static string Build(string model, View[] views)
    {
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        string size = "";
        for (int i = 0; i < views.Length; i++)
        {
            var at = new Vector3(i * 100, 0, 0);
            if (Template.Build(model) is not { } figure) continue;
            (figure.Position, figure.Angles) = (at, new(0, views[i].Turn, 0));
            if (i == 0) size = Size(figure);
            var animators = new List<Animator>();
            figure.GetAllBelow(animators);
            foreach (var animator in animators) animator.Step(0.1f);
            float tall = MathF.Max(1.6f, Top(figure));
            if (views[i].State != "" && figure.Get<Animator>() is { } moves)
            {
                moves.SetBool(views[i].State.TrimEnd('0'), true);
                moves.Play(views[i].State);
                if (views[i].State == "death") figure.Position += figure.Forward * tall / 2; // keeps who falls backwards in the picture
            }
            for (float time = 0; time < views[i].Seconds; time += 0.05f) foreach (var animator in animators) animator.Step(0.05f);
            new Node("Floor") { Position = at - new Vector3(0, 0.05f, 0) }.Add<Part>(part => (part.Shape, part.Size, part.Color, part.Outline) = (PartShape.Box, new(40, 0.1f, 40), new(0.62f, 0.58f, 0.57f), false));
            var eye = new Node("Camera") { Position = at + new Vector3(0, tall * 0.75f, -tall * 2.9f) };
            eye.LookAt(at + new Vector3(0, tall * 0.48f, 0));
            eye.Add<Camera>(camera => (camera.Area, camera.FieldOfView, camera.Backdrop, camera.Background) = (new((float)i / views.Length, 0, 1f / views.Length, 1), 25, Backdrop.Color, new(0.72f, 0.76f, 0.8f)));
        }
        return size;
    }

    static float Top(Node figure)
    {
        float top = 0;
        foreach (var drawer in Drawers(figure))
            foreach (var corner in drawer.Mesh!.Corners) top = MathF.Max(top, Vector3.Transform(corner.Position, drawer.Node.WorldMatrix).Y);
        return top;
    }

    static string Size(Node figure) => $"{Drawers(figure).Count} / {Drawers(figure).Sum(drawer => drawer.Mesh!.Indices.Length / 3)}";

    static List<MeshDrawer> Drawers(Node figure)
    {
        var drawers = new List<MeshDrawer>();
        figure.GetAllBelow(drawers, withInactive: false);
        return drawers;
    }
}
