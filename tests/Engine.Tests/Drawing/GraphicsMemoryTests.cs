namespace Engine.Tests;

public sealed class GraphicsMemoryTests
{
    /// <summary>The regions on the map, each filmed in a world of its own, once kept their buffers for ever.</summary>
    [Fact]
    public void AWorldThatEndsLeavesNothingThere() => DrawnFrames.Run(() =>
    {
        DrawAWorld(); // what all share is made for the first one
        int before = Count();
        for (int i = 0; i < 3; i++) DrawAWorld();
        Assert.Equal(before, Count());
        return true;
    });

    /// <summary>While somebody drags its edge, each frame has another size. Garbage is collected too seldom for so many pictures.</summary>
    [Fact]
    public void AWindowOfManySizesLeavesNoPicturesBehind() => DrawnFrames.Run(() =>
    {
        using var world = new World();
        LitCourt.Build();
        world.Get<Drawing>().MainCamera!.Node.Add<ScreenPass>();
        CollectGarbage(); // that of other tests
        Film(0.5f);
        int before = Count();
        for (int size = 1; size < 20; size++) Film(0.5f + size / 100f);
        Assert.Equal(before, Count());
        return true;

        void Film(float scale)
        {
            world.Get<Drawing>().FilmScale = scale;
            DrawFrame(world);
            DrawFrame(world); // frees what the first has left
        }
    });

    /// <summary>Pictures that were filmed once kept the depth buffer of that time in memory, though others had outgrown it.</summary>
    [Fact]
    public void PicturesOfManySizesKeepOneDepthBuffer() => DrawnFrames.Run(() =>
    {
        const int large = 2500; // beyond what other tests have filmed
        using var world = new World();
        LitCourt.Build();
        var camera = world.Get<Drawing>().MainCamera!;
        var pictures = Enumerable.Range(1, 4).Select(static size => new PictureTarget(large + size, 10, fineness: 1)).ToList();
        foreach (var picture in pictures)
        {
            camera.Target = picture;
            camera.FilmOnce();
        }
        Assert.Equal(1, GraphicsContents.Now().Depths);
        pictures.ForEach(static picture => picture.Release());
        return true;
    });

    static void DrawAWorld()
    {
        using (var world = new World())
        {
            LitCourt.Build();
            new Node("Sparks") { Position = new(0, 1, 0) }.Add<Particles>();
            world.Run(0.5f);
            DrawFrame(world);
        }
        CollectGarbage();
        using var next = new World();
        DrawFrame(next);
    }

    static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    static void DrawFrame(World world)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.EndFrame();
    }

    static int Count() => GraphicsContents.Now().Count;
}
