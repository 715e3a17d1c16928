/*
 * Draws small scenes and compares single pixels of the result with colors worked out beforehand.
 * Each test hands DrawnFrames.Draw a function that builds nodes, mostly with Add on a canvas from
 * MakeCanvas, and gets back a Shot to read. Places on the canvas count from its middle with Y
 * upwards, while pixels count from the top left, so in the usual size the canvas's (0, 0) is pixel
 * (160, 90). Some tests draw a frame by hand inside that function, to see what a later frame makes
 * of what the earlier one left behind.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests.Ui;

/// <summary>What really comes out on the screen: 320 x 180 pixels, four units of the canvas each.</summary>
public sealed class DrawnInterfaceTests
{
    /// <summary>
    /// Makes a node with a rectangle of the given center and size, then the component on it. At
    /// four units to a pixel, x = -400 comes out at pixel 160 - 100 = 60.
    /// </summary>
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
        // A dark blue ground, #000080, fills the canvas. Where something is clear or half clear,
        // this blue shows in the expected colors.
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
        // The film covers the pixels from 40 to 140 downwards. Green below the middle and the blue
        // ground above it prove both things at once: an upside-down film would swap them, and one
        // that isn't clear would hide the blue.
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
        // Half red over the ground gives half of 255 and half of 128, so #800040. The grey one has
        // the same shade in all three parts, and the glowing one adds its red and leaves the
        // ground's blue whole.
        Assert.Equal(["#800040", "#4c4c4c", "#ff0080"], new[] { 60, 160, 260 }.Select(x => shot[x, 90].ToString()));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheCaretIsSeenWheneverItHasMoved(bool manyLines)
    {
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            var box = Add<TextField>(MakeCanvas(), 0, 0, 100, 40, f => (f.ManyLines, f.CaretColor) = (manyLines, new(1, 0, 0)));
            box.Node.Scale = new(8); // for a caret that is wider than a pixel
            box.Label = Add<Label>(box.Node, 0, 0, 100, 40, static _ => { });
            box.Text = "字";
            world.Get<UiSystem>().Editing = box;
            world.Run(0.7f); // by now it is in the dark half of its blinking
            // Moves the caret from wherever it is to the beginning. The drawing then lasts only
            // 0.02 seconds, too short for the blinking alone to bring it back.
            world.Get<Input>().Feed(Key.Home, true);
        }, seconds: 0.02f);
        // Runs through the whole picture by one number: 500 is x = 180 in row 1.
        Assert.Contains(Enumerable.Range(0, 320 * 180), pixel => shot[pixel % 320, pixel / 320] is { R: > 0.9f, G: < 0.1f });
    }

    [Fact]
    public void WhatDrawingsShareIsSeenAsItWasLastWritten()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, art = Directory.CreateDirectory($"{folder}/art").FullName;
        File.WriteAllText($"{art}/lamp.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4"><rect class="glow" width="4" height="4"/></svg>""");
        string[] colors = ["#ff0000", "#00ff00"];
        // Select is lazy, so SeeWith runs while Assert compares: red is written and drawn before
        // green is written. The lamp's own file stays the same, and only the shared style beside
        // it changes.
        Assert.Equal(colors, colors.Select(SeeWith));
        Directory.Delete(folder, true);
        // Resources outlive the test, so they are refreshed once the folder is gone.
        Resources.Refresh();

        string SeeWith(string color)
        {
            File.WriteAllText($"{art}/defs.svg",
                $$"""<svg xmlns="http://www.w3.org/2000/svg"><style>.glow { fill: {{color}} }</style></svg>""");
            return DrawnFrames.Draw(320, 180, _ =>
            {
                Resources.AddFolder(folder);
                Add<Picture>(MakeCanvas(), 0, 0, 400, 400, static p => p.Path = "lamp");
            })[160, 90].ToString();
        }
    }

    [Theory, InlineData(0, 1, 0), InlineData(300, 0, 0), InlineData(600, 0, 1)]
    public void ScrolledContentFadesAwayWhereMoreOfItFollows(float offset, int atTop, int atBottom)
    {
        var shot = DrawnFrames.Draw(320, 180, _ =>
        {
            var view = Add<ScrollView>(MakeCanvas(), 0, 0, 400, 400, v => v.Fading = 80);
            // The content is 1000 high in a view of 400, so it scrolls by 600 at most. Its center
            // at -300 puts its top edge at 200, level with the view's.
            view.Content = Add<Picture>(view.Node, 0, -300, 400, 1000, _ => { }).Node.Rect;
            view.Offset = new(0, offset);
        });
        // The view covers the rows 40 to 139. Rows 41 and 138 lie just inside its edges, where the
        // fading of 20 pixels leaves next to nothing, which rounds to 0. At an end of the
        // scrolling nothing follows, and the edge stays full.
        Assert.Equal([atTop, 1, atBottom], new[] { 41, 90, 138 }.Select(y => (int)MathF.Round(shot[160, y].R)));
    }

    [Fact]
    public void WhatGrowsAtTheEdgeOfAFadingViewIsNotCutOff()
    {
        var shot = DrawnFrames.Draw(320, 180, static _ =>
        {
            var view = Add<ScrollView>(MakeCanvas(), 0, 0, 40, 40, static v => v.Fading = 8);
            view.Node.Scale = new(10);
            view.Content = Add<Picture>(view.Node, 0, 0, 40, 40, static _ => { }).Node.Rect;
            // Grown by a tenth, it is 110 pixels high instead of 100 and reaches from 35 to 145,
            // five pixels past the view on each side. As the content itself is no larger than the
            // view, nothing is left to scroll.
            Add<Picture>(view.Content!.Node, 0, 0, 40, 40, static p => p.Color = new(1, 0, 0)).Node.Scale = new(1.1f);
        });
        Assert.InRange(shot[160, 37].R, 0.7f, 1); // the view's edge lies at 40
    }

    [Fact]
    public void AFilmShownMuchSmallerThanItIsFollowsWhatIsFilmed()
    {
        var target = new PictureTarget(800, 800, fineness: 1);
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            var film = new Node("Film").Add<Camera>(c => (c.Target, c.Backdrop, c.Background) = (target, Backdrop.Color, new(1, 0, 0)));
            Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p => p.Image = new FilmedImage(target));
            // Draws one whole frame with the red film. The picture shows 800 pixels on 100, so
            // anything smaller that was made from the film in this frame would still be red if it
            // weren't made anew.
            world.Step(0.1f);
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
            Window.EndFrame();
            film.Background = new(0, 1, 0);
        });
        Assert.Equal("#00ff00", shot[160, 90].ToString());
    }

    /// <summary>Once it is known where a picture is clear, that part is no longer drawn.</summary>
    [Fact]
    public void AClearEdgeIsPartOfAPatternToo()
    {
        var shot = DrawnFrames.Draw(320, 180, static world =>
        {
            var halfClear = PixelImage.FromPixels([0, 0, 0, 0, 255, 0, 0, 255], 2, 1, pixelSize: 2);
            // The excerpt is twice as wide as the image, so the pattern comes twice in 160 pixels:
            // clear from 80, red from 120, clear from 160, red from 200.
            Add<Picture>(MakeCanvas(), 0, 0, 640, 640, p => (p.Image, p.Excerpt) = (halfClear, new(0, 0, 2, 1)));
            // The first frame lets the clear part become known. The second, which is the one
            // looked at, must still count that part in when it repeats the pattern.
            world.Step(0.1f);
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
            Window.EndFrame();
        });
        Assert.Equal([0, 1, 0, 1], new[] { 100, 140, 180, 220 }.Select(x => (int)MathF.Round(shot[x, 90].R)));
    }

    [Fact]
    public void AFilmThatHasRestedIsSeenAgainWhereItIsSmall()
    {
        var target = new PictureTarget(800, 800, fineness: 1);
        DrawnFrames.Draw(320, 180, _ =>
            new Node("Film").Add<Camera>(c => (c.Target, c.Backdrop, c.Background) = (target, Backdrop.Color, new(1, 0, 0))));
        var shot = DrawnFrames.Draw(320, 180, _ =>
        {
            target.Rest();
            while (!target.IsAwake) Thread.Yield();
            Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p => p.Image = new FilmedImage(target));
        });
        Assert.Equal("#ff0000", shot[160, 90].ToString());
    }

    [Fact]
    public void APictureThatCoversShowsItsMiddleAsItIs()
    {
        byte[] red = [255, 0, 0, 255], white = [255, 255, 255, 255], black = [0, 0, 0, 255];
        // To cover a square, an image of 4 to 1 shows only its middle quarter, which is half of
        // the white pixel and half of the black. They meet at pixel 160.
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p =>
            (p.Image, p.Cover) = (PixelImage.FromPixels([.. red, .. white, .. black, .. red], 4, 1, pixelSize: 8), true)));
        Assert.Equal(["#ffffff", "#000000"], new[] { 150, 170 }.Select(x => shot[x, 90].ToString()));
    }

    [Theory]
    [InlineData(0, "#ff0000")]
    [InlineData(0.5f, "#ffffff")]
    [InlineData(1, "#0000ff")]
    public void WhatHasToBeSeenOfAPictureIsInIt(float focus, string color)
    {
        // Wide is three times as wide as high, so the square has room for just one third of it,
        // and the focus decides which.
        var shot = DrawnFrames.Draw(320, 180, _ =>
            Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p => (p.Image, p.Cover) = (new Wide(focus), true)));
        Assert.Equal(color, shot[160, 90].ToString());
    }

    [Theory]
    [InlineData(0, "#0000ff")]
    [InlineData(1, "#ff0000")]
    public void APictureIsPaintedInItsTones(float brightness, string color)
    {
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Picture>(MakeCanvas(), 0, 0, 400, 400, p =>
        {
            byte shade = (byte)MathF.Round(brightness * 255);
            p.Image = PixelImage.FromPixels([shade, shade, shade, 255], 1, 1, pixelSize: 8);
            // The tones go from dark to bright: black takes the first, blue, and white the last,
            // red.
            p.Tones = [new(0, 0, 1), new(0, 1, 0), new(1, 0, 0)];
        }));
        Assert.Equal(color, shot[160, 90].ToString());
    }

    [Theory]
    [InlineData(1, "#000080 #ff0000 #ffffff #ff0000 #000080")]
    [InlineData(0.5f, "#000080 #800040 #8080c0 #800040 #000080")] // the outline doesn't shine through the letter
    public void LettersHaveABodyAndAnOutline(float opacity, string colors)
    {
        // The sign is a single level stroke, so a column through the middle meets ground, outline,
        // letter, outline and ground. Where the letter is half clear, white over the bare ground
        // gives #8080c0; an outline beneath it would make it redder.
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Label>(MakeCanvas(), 0, 0, 400, 400,
            l =>
                (l.Text, l.Size, l.Align, l.OutlineWidth, l.OutlineColor, l.Color) = ("一", 320, TextAlign.Center, 16, new(1, 0, 0),
                    Color.White.WithAlpha(opacity))));
        var wanted = colors.Split(' ');
        var seen = new List<string>();
        // Only the wanted colors are noted, and a run of the same one counts once.
        for (int y = 40; y < 140; y++) // down through the stroke; where two colors meet there are shades between them
            if (shot[160, y].ToString() is var color && wanted.Contains(color) && seen.LastOrDefault() != color) seen.Add(color);
        Assert.Equal(wanted, seen);
    }

    [Theory]
    [InlineData("#ffffff", "#ff0000", "#ff8383")] // on dark
    [InlineData("#ffffff", "#ffcc00", "#ffcc00")]
    [InlineData("#ffffff", "#9d2115", "#9d2115")] // an ink, so on paper
    [InlineData("#4a3420", "#ff5000", "#b33800")]
    [InlineData("#4a3420", "#9d2115", "#9d2115")]
    public void AMarkedWordReadsAsWellAsTheOthers(string letters, string marked, string shown)
    {
        Assert.True(Color.TryParse(letters, out var color));
        // The ground drawn is dark blue in all cases. What decides is the color of the other
        // letters: beside light ones a red is made lighter, beside dark ones an orange is made
        // darker, and a color that reads well enough is left as it is.
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Label>(MakeCanvas(), 0, 0, 400, 400,
            l => (l.Text, l.Size, l.Align, l.Color) = ($"<color={marked}>一</color>", 320, TextAlign.Center, color)));
        Assert.Contains(shown, Enumerable.Range(40, 100).Select(y => shot[160, y].ToString()));
    }

    [Fact]
    public void ALargeDrawingComesOutPixelForPixel()
    {
        DrawnFrames.Draw(640, 360, static _ => MakeCanvas()); // for the window to have its size from the beginning
        var shot = DrawnFrames.Draw(640, 360, static _ =>
        {
            var canvas = MakeCanvas();
            Add<Picture>(canvas, 0, 0, 1280, 720, static p => p.Image = new Steps());
            Add<Picture>(canvas, 0, 0, 20, 20, p => p.Color = new(0, 0, 1)); // goes along in the same call
        });
        // On the diagonal, pixel i has the red of column i and the green of row i: at 5 it is
        // (255, 5). A shift or a scaling would mix the columns. It ends at 160, before the small
        // blue picture in the middle.
        for (int i = 0; i < 160; i++) Assert.Equal((i % 2 * 255, i), ((int)(shot[i, i].R * 255), (int)(shot[i, i].G * 255 + 0.5f)));
        Assert.Equal("#0000ff", shot[320, 180].ToString());
    }

    /// <summary>A third of it is red, one white, one blue.</summary>
    sealed class Wide : Image
    {
        /// <summary>
        /// Only the horizontal focus matters here, as the whole height is seen.
        /// </summary>
        public Wide(float focus) => Focus = new(focus, 0.5f);

        public override Vector2 Size => new(300, 100);

        protected override void Paint(SKCanvas canvas, AtlasForm form)
        {
            using var paint = new SKPaint();
            // A fraction, so that the three parts fill the width even when it can't be divided by
            // three.
            float third = form.Width / 3f;
            SKColor[] colors = [SKColors.Red, SKColors.White, SKColors.Blue];
            for (int i = 0; i < 3; i++)
            {
                paint.Color = colors[i];
                canvas.DrawRect(i * third, 0, third, form.Height, paint);
            }
        }
    }

    /// <summary>Each second column is red, and each row a little greener than the one above it.</summary>
    sealed class Steps : Image
    {
        public override Vector2 Size => new(1280, 720);

        protected override void Paint(SKCanvas canvas, AtlasForm form)
        {
            using var paint = new SKPaint();
            for (int y = 0; y < form.Height; y++)
                for (int x = 0; x < form.Width; x++)
                {
                    // Green stops at 255, since a byte would start again from 0 in row 256.
                    paint.Color = new((byte)(x % 2 * 255), (byte)Math.Min(y, 255), 0);
                    canvas.DrawPoint(x, y, paint);
                }
        }
    }

    [Fact]
    public void GradientsFlowFromTheTopDown()
    {
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Gradient>(MakeCanvas(), 0, 0, 1280, 720,
            g => (g.Colors, g.Places) = ([new(1, 0, 0, 0), new(1, 0, 0), new(0, 1, 0)], [0, 0.5f, 1])));
        // Row 45 is halfway from clear to red, so half red over the ground, and row 135 halfway
        // from red to green.
        Assert.Equal(["#000080", "#800040", "#ff0000", "#808000", "#00ff00"],
            new[] { 0, 45, 90, 135, 179 }.Select(y => Near(shot[160, y])));

        static string Near(Color color) => new Color(Step(color.R), Step(color.G), Step(color.B)).ToString();
        // Rounds to eighths, because a pixel's center lies a little beside the exact place: 0.503
        // becomes 0.5.
        static float Step(float part) => MathF.Round(part * 8) / 8;
    }

    [Theory, InlineData(4, false), InlineData(30, false), InlineData(80, true), InlineData(400, true)]
    public void ABarThatHasHardlyBegunIsNoUprightLine(float width, bool isAsHighAsTheBar)
    {
        const int Left = 60, Top = 80, Height = 20; // in pixels
        // The center moves with the width, so the left end stays at -400, which is pixel 60.
        var shot = DrawnFrames.Draw(320, 180, _ => Add<Picture>(MakeCanvas(), width / 2 - 400, 0, width, 4 * Height,
            picture => picture.Image = Resources.Load<VectorImage>("art/ui/bar-gold")));
        // Looks down through the middle of the bar, but at most 10 pixels from its left end: a
        // width of 30 gives column 3, and 80 and 400 both give 10. Only from 80 on, when the bar
        // is as wide as it is high, should gold fill more than half the height.
        var column = Enumerable.Range(Top, Height).Select(y => shot[Left + (int)Math.Min(width / 8, Height / 2), y]);
        Assert.Equal(isAsHighAsTheBar, column.Count(static color => color.R > 0.4f) > Height / 2);
    }

    [Fact]
    public void EveryDrawingUnderContentCanBeDrawn()
    {
        using var mistakes = new LoggedMistakes();
        int count = DrawnFrames.Run(() =>
        {
            using var batch = new UiBatch();
            // Asking the atlas for a drawing makes it paint, and whatever goes wrong then ends up
            // among the mistakes.
            foreach (string path in Resources.All<VectorImage>())
                if (path != "art/defs" && Resources.Load<VectorImage>(path) is { } drawing) batch.Atlas.Find(drawing, new(16, 16));
            return batch.Atlas.Count;
        });
        Assert.Empty(mistakes.All);
        // Without this the test would also pass if no drawings were found.
        Assert.NotEqual(0, count);
    }
}
