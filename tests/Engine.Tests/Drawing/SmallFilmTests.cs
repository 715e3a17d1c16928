/*
 * Draws one scene at several film scales and checks that the size of the film doesn't change where
 * things are seen, how sharp the interface is or how much detail a figure gets. Film builds the
 * scene and takes the picture, and Middle finds a ball in it by its color. The triangle count
 * draws a frame of its own, since it is read on the window's thread right after drawing.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>A world that is filmed smaller than it is shown.</summary>
public sealed class SmallFilmTests
{
    const int Width = 640, Height = 360;

    /// <summary>A red ball before gray, a green one in a smaller view of its own, and a white thread of the interface.</summary>
    static Shot Film(float scale, Action<World>? build = null) => DrawnFrames.Draw(Width, Height, world =>
    {
        world.Get<Drawing>().FilmScale = scale;
        new Template("scene", "scene.tree", """
            Node
              Node Main at=0,0,-5
                + Camera backdrop=color background=#666 outline=0
              Node Inset at=20,0,-5
                + Camera order=1 area=0.75,0,0.25,0.25 backdrop=color background=#00f outline=0
              Part Red shape=ball at=0.9,0.6,0 size=0.5 color=#f00 glow=1
              Part Green shape=ball at=20,0,0 size=1 color=#0f0 glow=1
              Canvas
                Picture Thread size=1280,2 at=0,301
            """).Build();
        build?.Invoke(world);
    });

    [Theory]
    [InlineData(1)]
    [InlineData(0.75f)]
    [InlineData(0.5f)]
    public void EverythingIsWhereThePointerFindsIt(float scale)
    {
        var (ball, ray) = (Vector3.Zero, Vector3.Zero);
        var shot = Film(scale, world =>
        {
            var camera = world.Get<Drawing>().MainCamera!;
            ball = camera.ToScreen(new(0.9f, 0.6f, 0));
            var (from, way) = camera.RayThrough(new(ball.X, ball.Y));
            // Follows the ray to the plane z = 0, in which the ball's middle lies.
            ray = from + way * ((0 - from.Z) / way.Z);
        });
        Assert.True(Vector3.Distance(ray, new(0.9f, 0.6f, 0)) < 0.01f);
        var (middle, size) = Middle(shot, static color => color is { R: > 0.7f, G: < 0.3f });
        // ToScreen counts Y from the bottom, a Shot from the top.
        Assert.True(Vector2.Distance(middle, new(ball.X, Height - ball.Y)) < 1.5f, $"seen at {middle}, not at {ball}");
        Assert.InRange(size, 2050, 2250);
        // The inset covers x 480 to 640 and y 270 to 360, and its camera looks straight at the
        // green ball: hence 560, 315.
        Assert.True(Vector2.Distance(Middle(shot, static color => color is { G: > 0.7f, R: < 0.3f }).At, new(560, 315)) < 1.5f);
    }

    [Fact]
    public void TheInterfaceStaysSharpAndPassesReachAllOfTheFilm()
    {
        var red = new Material("screen/color-multiply").Set("_Color", new Color(1, 0, 0));
        var shot = Film(0.5f, world => world.Get<Drawing>().MainCamera!.Node.Add<ScreenPass>().Material = red);
        // The pass takes all green from the film, so along this column green is left just where
        // the interface lies over it. The thread reaches from 58 to 60 below the top of the
        // canvas; with two units to a pixel, that is row 29 alone.
        Assert.Equal([0, 1, 0], new[] { 28, 29, 30 }.Select(y => MathF.Round(shot[300, y].G)));
        // Gray of 0.4 times red leaves 0.4, 0, 0 up to the corners; x = 470 stays left of the
        // inset, which has no pass.
        foreach (var (x, y) in new[] { (1, 1), (638, 1), (1, 358), (470, 358) })
            Assert.True(shot[x, y] is { R: > 0.3f, G: 0, B: 0 }, $"{shot[x, y]} at {x}, {y}");
    }

    /// <summary>This one is so small that judged by the film, it would lose both.</summary>
    [Fact]
    public void AFigureKeepsItsShapeAndItsOutline()
    {
        static int Triangles(float scale) => DrawnFrames.Run(() =>
        {
            DrawnFrames.Resize(new(320, 180));
            using var world = new World();
            var drawing = world.Get<Drawing>();
            drawing.FilmScale = scale;
            drawing.Quality = Quality.Low;
            new Template("scene", "scene.tree", """
                Node
                  Node Eye at=0,0,-20
                    + Camera backdrop=color background=#666
                  Node Figure
                    + Animator
                    Part Head shape=ball size=0.4
                """).Build();
            world.Run(0.1f);
            Window.BeginFrame();
            drawing.Draw();
            Window.EndFrame();
            return Window.Triangles;
        });
        // Without this, two empty pictures would count as equal.
        Assert.InRange(Triangles(1), 1, int.MaxValue);
        Assert.Equal(Triangles(1), Triangles(0.5f));
    }

    /// <summary>
    /// Averages the centers of the matching pixels, so columns 559 and 560 give 560. With no match
    /// it gives zeros instead of dividing by zero.
    /// </summary>
    static (Vector2 At, int Pixels) Middle(Shot shot, Func<Color, bool> isMeant)
    {
        var (sum, count) = (Vector2.Zero, 0);
        for (int y = 0; y < shot.Height; y++)
            for (int x = 0; x < shot.Width; x++)
                if (isMeant(shot[x, y])) (sum, count) = (sum + new Vector2(x + 0.5f, y + 0.5f), count + 1);
        return (sum / Math.Max(1, count), count);
    }
}
