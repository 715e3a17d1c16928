/*
 * Renders small scenes and judges them by single pixels: light, shadow, outlines, transparency,
 * layers, filmed pictures and failures while drawing. Most tests build their scene in a callback
 * given to DrawnFrames.Draw and read the returned shot by column and row; Add and Look supply
 * colored parts and a camera before black. A few tests need no shot and examine meshes, materials
 * or shaders directly. Expected positions come from Camera.ToScreen or are fixed pixels of a 320 x
 * 180 shot, whose middle is (160, 90).
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class DrawingTests
{
    static readonly Color Gray = new(0.6f, 0.6f, 0.6f), Red = new(0.9f, 0.1f, 0.1f), Green = new(0.1f, 0.9f, 0.1f);

    /// <summary>
    /// Low and High get the same color, so a part has no gradient that could be mistaken for light
    /// or shadow.
    /// </summary>
    static Part Add(string name, PartShape shape, Vector3 at, Vector3 size, Color color) =>
        new Node(name) { Position = at }.Add<Part>(p => (p.Shape, p.Size, p.Low, p.High) = (shape, size, color, color));

    /// <summary>
    /// With a plain black background, a pixel that nothing covers has a light of exactly 0, which
    /// the layer test relies on.
    /// </summary>
    static Camera Look(Vector3 from, Vector3 at)
    {
        var node = new Node("Camera") { Position = from };
        node.LookAt(at);
        return node.Add<Camera>(c => (c.Backdrop, c.Background) = (Backdrop.Color, Color.Black));
    }

    static float Light(Color color) => (color.R + color.G + color.B) / 3;

    [Fact]
    public void ThingsAreLitThrowShadowsAndHaveOutlines()
    {
        Camera camera = null!;
        var places = new Vector2[4];
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            camera = Look(new(0, 6, -10), default);
            new Node("Sun") { Angles = new(45, 90, 0) }.Add<Sun>(); // from the left, so shadows fall to the right
            Add("Floor", PartShape.Box, new(0, -0.5f, 0), new(30, 1, 30), Gray);
            Add("Ball", PartShape.Ball, new(0, 1.5f, 0), new(2), Red);
            for (int i = 0; i < 4; i++)
            {
                // The ball has radius 1 around a height of 1.5, so with the sun at 45 degrees its
                // shadow centers on x = 1.5, the first point. The second is open floor on the
                // sunny side, the third lies near the ball's lit surface and the last is its
                // middle.
                Vector3 point = i switch { 0 => new(1.5f, 0, 0), 1 => new(-3, 0, 0), 2 => new(-0.5f, 1.8f, -0.8f), _ => new(0, 1.5f, 0) };
                var place = camera.ToScreen(point);
                // ToScreen and the shot count rows from opposite ends, hence 180 minus y.
                places[i] = new(place.X, 180 - place.Y);
            }
        });
        Color At(int i) => shot[(int)places[i].X, (int)places[i].Y];
        Assert.True(Light(At(0)) < Light(At(1)) * 0.75f, $"shadow {At(0)}, sunlit floor {At(1)}");
        Assert.True(At(2).R > 0.6f && At(2).G < 0.4f, $"the ball's sunny side is {At(2)}");
        float darkest = 1;
        // Walks from the ball's middle to the picture's border and so crosses the rim, where the
        // outline must be the darkest pixel.
        for (int y = (int)places[3].Y; y > 0; y--) darkest = MathF.Min(darkest, Light(shot[(int)places[3].X, y]));
        Assert.True(darkest < 0.25f, $"between ball and floor the darkest pixel has {darkest}");
    }

    /// <summary>Or the layers of an effect would flicker whenever others come and go.</summary>
    [Fact]
    public void OfTransparentThingsAtOnePlaceTheLaterOneIsSeen()
    {
        const int Columns = 12, Rows = 6;
        List<Vector2> places = [];
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            var camera = Look(new(0, 0, -10), default);
            for (int i = 0; i < Columns * Rows; i++)
            {
                // Centers run from -5.5 to 5.5 and from -2.5 to 2.5, one unit apart, so boxes 0.7
                // wide don't touch and each place shows only its own two layers.
                var at = new Vector3(i % Columns - Columns / 2 + 0.5f, i / Columns - Rows / 2 + 0.5f, 0);
                foreach (var color in (Color[])[Red, Green])
                {
                    var part = Add("Layer", PartShape.Box, at, new(0.7f, 0.7f, 0.1f), color.WithAlpha(0.9f));
                    (part.Glow, part.Material) = (1, Material.Plain);
                }
                var place = camera.ToScreen(at);
                places.Add(new(place.X, 180 - place.Y));
            }
        });
        // Green is added after red at each place. With plain alpha blending over black it ends
        // near 0.82 and red near 0.17; in the wrong order the two would swap.
        Assert.DoesNotContain(places, place => shot[(int)place.X, (int)place.Y] is var seen && seen.R >= seen.G);
    }

    [Fact]
    public void CamerasKeepToTheirLayersAndFilmIntoPictures()
    {
        var target = new PictureTarget(40, 20, fineness: 1);
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            Add("Seen", PartShape.Box, new(-1, 0, 0), new(1.5f, 1.5f, 0.2f), Red).Glow = 1;
            // Layer 5 is outside the main camera's mask of 1, which takes layer 0 alone, and is
            // the only one in the filming camera's mask, 1 << 5.
            var hidden = Add("Hidden", PartShape.Box, new(1, 0, 0), new(1.5f, 1.5f, 0.2f), Green);
            (hidden.Glow, hidden.Node.Layer) = (1, 5);
            Look(new(0, 0, -5), default).LayerMask = 1;
            var film = Look(new(1, 0.7f, -5), new(1, 0.7f, 0)); // the box fills the lower half of its picture
            (film.LayerMask, film.Target, film.Background) = (1 << 5, target, Color.Clear);
        });
        Assert.True(shot[115, 90].R > 0.8f);
        Assert.Equal(0, Light(shot[205, 90]));
        var pixels = DrawnFrames.Run(target.ReadPixels);
        // A pixel takes four bytes, so row 2, column 20 starts at byte 400 and row 14 at 2320; one
        // byte further is green, three further is alpha.
        int top = (2 * 40 + 20) * 4, bottom = (14 * 40 + 20) * 4;
        Assert.Equal(0, pixels[top + 3]);
        Assert.True(pixels[bottom + 1] > 200 && pixels[bottom + 3] == 255, "the first row of a filmed picture is its top");

        Assert.Equal(pixels, DrawnFrames.Run(() =>
        {
            // Resting must not lose the picture: once the target is awake again, its pixels have
            // to equal those read before.
            Assert.True(target.Rest());
            Assert.False(target.Rest(), "it rests already");
            while (!target.IsAwake) Thread.Yield();
            return target.ReadPixels();
        }));
    }

    [Fact]
    public void EdgesOfShadowsStandStillWhileTheCameraMoves()
    {
        const float pixel = 0.05f;
        Shot Film(int pixelsToTheRight) => DrawnFrames.Draw(320, 180, world =>
        {
            // FlatHeight is 180 * 0.05 = 9 units for 180 rows, so one pixel covers 0.05 units and
            // the camera's shift is a whole number of pixels. Outlines are off to leave shadows as
            // the edges that matter.
            var camera = new Node("Camera") { Position = new(pixelsToTheRight * pixel, 20, 0), Angles = new(90, 0, 0) }.Add<Camera>();
            (camera.FlatHeight, camera.Outline) = (180 * pixel, 0);
            new Node("Sun") { Angles = new(50, 30, 0) }.Add<Sun>();
            Add("Floor", PartShape.Box, new(0, -0.5f, 0), new(60, 1, 60), Gray);
            Add("Ball", PartShape.Ball, new(0, 1.5f, 0), new(2), Red);
        });
        Shot first = Film(0), second = Film(7);
        float largest = 0;
        // The second camera stands 7 pixels further right, so what the first saw in column x is
        // now in column x - 7. The first 7 columns have no counterpart and are left out.
        for (int y = 0; y < 180; y++) for (int x = 7; x < 320; x++)
            largest = MathF.Max(largest, MathF.Abs(Light(first[x, y]) - Light(second[x - 7, y])));
        Assert.True(largest < 0.03f, $"a pixel changes by {largest}");
    }

    [Fact]
    [Logs("wrong.material")]
    public void PartsAndMaterialsAreWrittenInContent()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "ghost.material"), "# see-through\nplain blend=transparent\n  wave=0.3,2 deep=#123\n");
        File.WriteAllText(Path.Combine(folder, "wrong.material"), "plain\n  blend=cloudy\n");
        // Both materials are looked up by name, \"ghost\" while the template is built and
        // \"wrong\" by Load, so the folder has to be known before either.
        Resources.AddFolder(folder);
        using var world = new World();
        var part = new Template("robe", "robe.tree",
            "Part shape=turned profile=\"0.5,0.06 0.52,0.12 0.27,0.98\" low=#723 high=#b8402c flat=0.8 material=ghost").Build()
                .Get<Part>()!;
        Assert.Equal(Blend.Transparent, part.Material?.Blend);
        Assert.Equal("#b8402c", part.High.ToString());
        Assert.Equal(0.98f, part.Mesh!.Corners.ToArray().Max(c => c.Position.Y));

        // Listening starts before Load, or the mistake it should catch, in the file's second line,
        // would go unheard.
        using var heard = new LoggedMistakes();
        Assert.Null(Resources.Load<Material>("wrong"));
        Assert.Contains("wrong.material(2): \"cloudy\"", Assert.Single(heard.All));
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    [Theory]
    [InlineData("0,0", 1)] // the belt stays round
    [InlineData("0,1", 1)]
    [InlineData("1,0", 1)] // at the hem every second side turns inwards
    [InlineData("1,1", 0.8f)]
    public void ClothFoldsTowardsItsHem(string place, float radius)
    {
        using var world = new World();
        var skirt = new Template("skirt", "skirt.tree", "Part shape=turned sides=8 folds=0.2 profile=\"1,0 1,1\"").Build().Get<Part>()!;
        // The first digit counts from the belt (height 1) down to the hem (height 0), the second
        // is one of eight sides. \"1,1\" therefore means the hem at 45 degrees, where folds=0.2
        // draws the radius in from 1 to 0.8.
        var (height, side) = (place[0] == '0' ? 1 : 0, place[2] - '0');
        var angle = new Vector3(MathF.Sin(side * MathF.Tau / 8), 0, MathF.Cos(side * MathF.Tau / 8));
        Assert.Contains(skirt.Mesh!.Corners.ToArray(), corner =>
            Vector3.Distance(corner.Position, angle * radius + Vector3.UnitY * height) < 0.001f);
    }

    sealed class Pane : LiveShape
    {
        public Color Color;
        public override Vector3 Center => Node.WorldPosition;
        protected override void Build(QuadWriter quads) => quads.Sprite(Center, new(2), 0, Color, new(0, 0, 1, 1));
    }

    sealed class Broken : LiveShape
    {
        protected override void Build(QuadWriter quads) => throw new InvalidOperationException("an effect's mistake");
    }

    sealed class BrokenPass : ScreenPass
    {
        protected override Material Prepare(Vector2 size) => throw new InvalidOperationException("a screen effect's mistake");
    }

    sealed class BrokenLayer : IFrameLayer
    {
        public int Order => 1;
        public void Draw() => throw new InvalidOperationException("a layer's mistake");
    }

    [Fact]
    [Logs("can't be drawn")]
    public void WhatFailsWhileItIsDrawnSpoilsNothingElse()
    {
        // Four kinds of drawing code are mixed with sound ones: a shape, a screen pass and a frame
        // layer throw, yet the red box and the green sign of the canvas must both appear. The
        // middle pixel lies on the sign, the one at column 130 on the box beside it.
        var shot = DrawnFrames.Draw(320, 180, static world =>
        {
            new Node("Effect").Add<Broken>();
            Add("Box", PartShape.Box, default, new(1.5f, 1.5f, 0.2f), Red).Glow = 1;
            Look(new(0, 0, -5), default).Node.Add<BrokenPass>();
            world.Get<Drawing>().Add(new BrokenLayer());
            var canvas = new Node("Canvas");
            canvas.Add<UiRect>();
            canvas.Add<Canvas>();
            new Node("Sign", canvas).Add<UiRect>(static r => r.SizeDelta = new(100)).Node.Add<Picture>(static p => p.Color = Green);
        });
        Assert.True(shot[160, 90].G > 0.8f && shot[130, 90].R > 0.8f, $"{shot[160, 90]} {shot[130, 90]}");
    }

    [Fact]
    public void TransparentThingsAreDrawnFromFarToNear()
    {
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            Look(new(0, 0, -5), default);
            // The near pane is created first, so drawing in order of creation would put green on
            // top. Drawn from far to near, plain blending leaves red near 0.69 and green near
            // 0.24.
            new Node("Near") { Position = new(0, 0, -1) }.Add<Pane>(p => (p.Color, p.Material) = (Red.WithAlpha(0.75f), Material.Plain));
            new Node("Far") { Position = new(0, 0, 1) }.Add<Pane>(p => (p.Color, p.Material) = (Green.WithAlpha(0.75f), Material.Plain));
        });
        Assert.True(shot[160, 90].R > shot[160, 90].G * 2, $"the near pane should cover the far one: {shot[160, 90]}");
    }

    [Fact]
    public void AMirroredPartShowsItsFrontAndEqualRecipesShareAMesh()
    {
        Part? usual = null, mirrored = null;
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            Look(new(0, 0, -5), default).Outline = 0;
            new Node("Sun").Add<Sun>(); // shines away from the camera, onto all fronts
            usual = Add("Usual", PartShape.Box, new(-1, 0, 0), new(1.5f, 1.5f, 1.5f), Gray);
            mirrored = Add("Mirrored", PartShape.Box, new(1, 0, 0), new(1.5f, 1.5f, 1.5f), Gray);
            // A scale of -1 turns the winding of the triangles around, so without care for that,
            // culling would hide the fronts and show the insides. Columns 115 and 205 lie equally
            // far from the middle and must be equally bright.
            mirrored.Node.Scale = new(-1, 1, 1);
        });
        Assert.Same(usual!.Mesh, mirrored!.Mesh);
        Assert.Equal(Light(shot[115, 90]), Light(shot[205, 90]), 0.02);
        Assert.True(Light(shot[205, 90]) > 0.5f);
    }

    [Fact]
    public void AllShadersCompile()
    {
        // A shader that can't be loaded counts as broken too, since null isn't true. The paths are
        // gathered first, so a failure names them all at once.
        var broken = DrawnFrames.Run(() =>
            Resources.All<Shader>().Where(path => !path.Contains("/shared/") && Resources.Load<Shader>(path)?.Use() != true).ToArray());
        Assert.Empty(broken);
    }

    [Fact]
    public void AWholeSceneIsDrawn()
    {
        var shot = DrawnFrames.Draw(1280, 720, _ => LitCourt.Build());
        Assert.True(shot[610, 480].B > shot[610, 480].R * 1.5f, "the middle hero wears blue");
    }
}
