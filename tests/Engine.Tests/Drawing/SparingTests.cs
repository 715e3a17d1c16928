/*
 * Compares pictures drawn with and without Sparing, and checks single savings by what would betray
 * them: a hole in the ground, a shadow left behind, a needless draw call. Tests that need a
 * history of frames call DrawFrame themselves, inside DrawnFrames, as drawing belongs on the
 * window's thread. BuildCourt gives several of them a plain floor on which units are easily turned
 * into pixels.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>What is saved without a graphics card, and that it doesn't show.</summary>
public sealed class SparingTests
{
    static Part Add(PartShape shape, Vector3 at, Vector3 size) =>
        new Node("Part") { Position = at }.Add<Part>(part => (part.Shape, part.Size) = (shape, size));

    static void DrawFrame(World world)
    {
        world.Step(1 / 60f);
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.EndFrame();
    }

    /// <summary>A floor seen from straight above, 20 pixels to a unit, with the sun from the left.</summary>
    static void BuildCourt(World world)
    {
        world.Get<Drawing>().Quality = Quality.Low;
        new Node("Camera") { Position = new(0, 12, 0), Angles = new(90, 0, 0) }.Add<Camera>().FlatHeight = 9;
        new Node("Sun") { Angles = new(45, 90, 0) }.Add<Sun>();
        // The box is 1 high and centered at -0.5, so its top lies at height 0.
        Add(PartShape.Box, new(0, -0.5f, 0), new(40, 1, 40)).CastsShadow = false;
    }

    [Fact]
    public void ThePictureStaysNearlyTheSame()
    {
        Shot Film(bool sparing) => DrawnFrames.Draw(640, 360, world =>
        {
            world.Get<Drawing>().Quality = Quality.Low with { Sparing = sparing };
            LitCourt.Build().Outline = 0;
        });
        Shot full = Film(false), spared = Film(true);
        float sum = 0;
        for (int y = 0; y < full.Height; y++)
            for (int x = 0; x < full.Width; x++) sum += MathF.Abs(full[x, y].G - spared[x, y].G);
        // The lower bound proves that sparing changes something at all; the upper one allows a
        // mean difference in green of 0.015, about 4 steps of 255.
        Assert.InRange(sum / (full.Width * full.Height), 0.0001f, 0.015f);
    }

    [Theory]
    [InlineData(-10)] // all of it is painted
    [InlineData(15)] // its upper rows
    [InlineData(45)] // none
    public void TheSkyIsTheSameThoughItsPlainBottomIsOnlyCleared(float pitch)
    {
        Shot Film(bool sparing) => DrawnFrames.Draw(320, 180, world =>
        {
            world.Get<Drawing>().Quality = Quality.Low with { Sparing = sparing };
            new Node("Camera") { Angles = new(pitch, 0, 0) }.Add<Camera>();
            new Node("Air").Add<Sky>(static sky => (sky.Stars, sky.HillHeight, sky.DiscSize) = (0, 0, 0));
        });
        Shot full = Film(false), spared = Film(true);
        // Going down one column crosses the place where painting gives way to clearing; a visible
        // seam there would exceed the tolerance.
        for (int y = 0; y < full.Height; y += 3) Assert.Equal(full[40, y].R, spared[40, y].R, 0.03);
    }

    [Theory]
    [InlineData("size=14 round")]
    [InlineData("size=14 round planks=2.8 stone=0.6")]
    [InlineData("size=14 round rough=0.8")]
    [InlineData("points=\"-9,-3 0,1 9,-2\" wide=7")]
    public void LandThatIsLeftOutBelowPavingLeavesNoHole(string paving)
    {
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            // The background has no green, so a pixel without green is a hole. The view is 16
            // units high and about 28.4 wide, so land of 40 by 30 should fill it.
            new Node("Camera") { Position = new(0, 12, 0), Angles = new(90, 0, 0) }.Add<Camera>(static camera =>
                (camera.FlatHeight, camera.Backdrop, camera.Background) = (16, Backdrop.Color, new(1, 0, 1)));
            new Template("court", "court.tree", $"Node\n  Paving {paving}\n  Land size=40,30").Build();
        });
        for (int y = 0; y < shot.Height; y++)
            for (int x = 0; x < shot.Width; x++) Assert.True(shot[x, y].G > 0.1f, $"there is a hole at {x}, {y}");
    }

    [Theory]
    [InlineData(0.01f, 400)] // creeps, and has its kept shadow renewed
    [InlineData(0.5f, 8)] // hurries, and has it drawn in every frame from then on
    public void AKeptShadowFollowsWhatMovesAndGoesWithIt(float step, int frames)
    {
        Shot Film(bool isTakenAway) => DrawnFrames.Draw(320, 180, world =>
        {
            BuildCourt(world);
            // Both cases move the ball 4 units, from x = -6 to -2. It is 2 above the floor and the
            // sun stands at 45 degrees, so its shadow goes from -4 to 0, which is from pixel 80 to
            // pixel 160.
            var ball = Add(PartShape.Ball, new(-6, 2, 0), new(1.5f)).Node;
            for (int frame = 0; frame < frames; frame++)
            {
                ball.Position += new Vector3(step, 0, 0);
                if (frame % 4 == 0) DrawFrame(world);
                else world.Step(1 / 60f);
            }
            // It goes after the last of these frames, so a shadow kept from them would still show
            // in the picture.
            ball.Active = !isTakenAway;
        });
        Shot there = Film(false), gone = Film(true);
        // This spot is 7 units right of the middle, out of the shadow's reach.
        float sunlit = there[300, 20].G;
        Assert.True(there[160, 90].G < sunlit * 0.8f, "the shadow lies two units right of the ball");
        Assert.Equal(sunlit, there[80, 90].G, 0.03); // where it lay at first
        Assert.Equal(sunlit, gone[160, 90].G, 0.03);
    }

    [Theory]
    [InlineData(1280, 1, true)]
    [InlineData(1200, 1, false)]
    [InlineData(1280, 0.9f, false)]
    public void CamerasRestBehindAPictureThatHidesAll(float width, float opacity, bool rests)
    {
        int calls = DrawnFrames.Run(() =>
        {
            using var world = new World();
            BuildCourt(world);
            // With fit=width, a picture 1280 wide spans the window whatever size earlier tests
            // left it, while 1200 leaves a margin on both sides. The height of 2000 covers windows
            // up to about one and a half times as tall as wide.
            var canvas = new Template("cover", "cover.tree", "Canvas fit=width\n  Picture Ground path=scenes/night/sky").Build();
            var ground = canvas.GetBelow<Picture>()!;
            (ground.Node.Rect!.Size, ground.Color) = (new(width, 2000), Color.White.WithAlpha(opacity));
            for (int frame = 0; frame < 3; frame++) DrawFrame(world); // a drawing is known to be opaque once it was painted
            return Window.DrawCalls;
        });
        // One call is the picture; the second is the floor behind it, needed when the picture
        // leaves margins or lets something shine through.
        Assert.Equal(rests ? 1 : 2, calls);
    }

    [Fact]
    public void APassOfItsOwnRunsAtTheLowestQuality()
    {
        var shot = DrawnFrames.Draw(320, 180, world =>
        {
            BuildCourt(world);
            var red = new Material("screen/color-multiply").Set("_Color", new Color(1, 0, 0));
            world.Get<Drawing>().MainCamera!.Node.Add<ScreenPass>().Material = red;
        });
        // The lit floor has green and blue of its own, so both are zero only if the pass ran.
        Assert.True(shot[160, 90] is { R: > 0.5f, G: 0, B: 0 }, $"{shot[160, 90]}");
    }
}
