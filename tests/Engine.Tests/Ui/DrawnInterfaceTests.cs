using System.Numerics;

namespace Engine.Tests.Ui;

/// <summary>What really comes out on the screen: 320 x 180 pixels, four units of the canvas each.</summary>
public sealed class DrawnInterfaceTests
{
    static T Add<T>(Node canvas, float x, float y, float width, float height, Action<T> setup) where T : Component, new()
    {
        var node = new Node(typeof(T).Name, canvas);
        node.Add<UiRect>(r => (r.AnchoredPosition, r.SizeDelta) = (new(x, y), new(width, height)));
        return node.Add(setup);
    }

    static Node MakeCanvas()
    {
        var canvas = new Node("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        Add<Picture>(canvas, 0, 0, 1280, 720, p => p.Color = new(0, 0, 0.5f));
        return canvas;
    }

    [Fact]
    public void FilmsStandUprightAndAreClearWhereNothingIs()
    {
        var target = new PictureTarget(40, 20, fineness: 1);
        var shot = DrawnFrames.Draw(320, 180, _ =>
        {
            var box = new Node("Box").Add<Part>(p => (p.Shape, p.Low, p.High, p.Glow) = (PartShape.Box, new(0, 1, 0), new(0, 1, 0), 1));
            box.Node.Scale = new(9, 2, 0.2f);
            box.Node.Position = new(0, -1, 0); // the lower half
            var film = new Node("Film").Add<Camera>(c => (c.Target, c.Backdrop, c.Background) = (target, Backdrop.Color, Color.Clear));
            film.Node.Position = new(0, 0, -5);
            Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p => p.Image = new FilmedImage(target));
        });
        Assert.True(shot[160, 100] is { G: > 0.6f, B: < 0.3f }, $"below: {shot[160, 100]}");
        Assert.True(shot[160, 60] is { G: < 0.1f, B: > 0.4f }, $"above: {shot[160, 60]}");
    }

    [Fact]
    public void ColorsAreTintedGreyedAndAddedAsLight()
    {
        var shot = DrawnFrames.Draw(320, 180, _ =>
        {
            var canvas = MakeCanvas();
            var white = PixelImage.FromPixels([255, 255, 255, 255], 1, 1);
            Add<Picture>(canvas, -400, 0, 100, 100, p => (p.Image, p.Color) = (white, new(1, 0, 0, 0.5f)));
            Add<Picture>(canvas, 0, 0, 100, 100, p => (p.Image, p.Color, p.Grey) = (white, new(1, 0, 0), true));
            Add<Picture>(canvas, 400, 0, 100, 100, p => (p.Image, p.Color, p.Glow) = (white, new(1, 0, 0), true));
        });
        Assert.Equal(["#800040", "#4c4c4c", "#ff0080"], new[] { 60, 160, 260 }.Select(x => shot[x, 90].ToString()));
    }

    [Fact]
    public void LettersHaveABodyAndAnOutline()
    {
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Label>(MakeCanvas(), 0, 0, 400, 400,
            l => (l.Text, l.Size, l.Align, l.OutlineWidth, l.OutlineColor) = ("一", 320, TextAlign.Center, 16, new(1, 0, 0))));
        int middle = Enumerable.Range(60, 60).First(y => shot[160, y].ToString() == "#ffffff");
        var seen = Enumerable.Range(middle - 8, 24).Select(y => shot[160, y].ToString()).ToList();
        Assert.Equal(["#000080", "#ff0000", "#ffffff", "#ff0000", "#000080"], seen.Where(c => c is "#000080" or "#ff0000" or "#ffffff").Aggregate(new List<string>(), (list, c) => { if (list.LastOrDefault() != c) list.Add(c); return list; }));
    }
}
