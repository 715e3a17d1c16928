/*
 * Tests the portraits that PortraitGallery films of models, with real frames drawn inside
 * DrawnFrames.Run. Each test opens the content first, then makes a world and a stage upon it, and
 * steps the world until the gallery has nothing waiting or the loading screen is gone. Add puts up
 * a picture that shows a model's portrait, and Draw renders one frame, on request into a file. The
 * tests look at the drawn pixels, at the width of the films and at the moment when a film is
 * there.
 */
using System.Diagnostics;
using Engine.Tests;
using OrvPlugin.UI;
using Xunit.Abstractions;

namespace Game.Tests.Ui;

public sealed class PortraitTests(ITestOutputHelper output)
{
    /// <summary>Also writes all of them to artifacts/sheets/portraits.png, for people to look at.</summary>
    [Fact]
    public void EveryHeroAndPetIsFilmed() => DrawnFrames.Run(() =>
    {
        Stage.OpenContent();
        var world = new World();
        using var stage = new Stage(world);
        DrawnFrames.Resize(new(1280, 720));
        var page = Template.Build("ui/gallery/Portraits", UI.Dialog.Node)!;
        // The ordinal order keeps each model at the same index from run to run, and with it the
        // rarity, level and rank derived from that index.
        var models = Resources.All<Template>().Where(static path =>
            path.StartsWith("models/hero/", StringComparison.OrdinalIgnoreCase)
                || path.StartsWith("models/pet/", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal).ToArray();
        for (int i = 0; i < models.Length; i++)
        {
            // Only the first 33 models also get a card, but each one gets a face.
            if (i < 33)
                new Template("ui/test/Card", "Card.tree", "HeroCard").Build(page.Find("Cards"))
                    .Get<CommonHeroIconBase>()!.SetData(new SampleHero(models[i], i % 6, i + 1, i % 7));
            Add(page.Find("Faces")!, models[i]);
        }

        var gallery = world.Get<PortraitGallery>();
        var times = new List<double>();
        // At least five frames run even if nothing is waiting, and the assertion below ends the
        // loop if portraits never arrive.
        for (int frame = 0; frame < 5 || gallery.Waiting > 0; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            world.Step(1 / 60f);
            // Only the step of the world is timed; drawing comes after the clock is read.
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Assert.True(frame < 2000, $"{gallery.Waiting} portraits are still missing");
            Draw(world);
            if (frame == 0) Assert.Null(Portrait.Of(models[^1]).Meanwhile); // no silhouette flashes up
        }
        string file = Path.Combine(Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets")).FullName,
            "portraits.png");
        Draw(world, file);
        // Sorting makes an index a rank: of 100 frames, entry 50 is the middle one and entry 90
        // has ninety before it.
        times.Sort();
        output.WriteLine(
            $"{models.Length} models in {times.Count} frames, usually {times[times.Count / 2]:0.0} ms a frame, "
                + $"9 of 10 below {times[times.Count * 9 / 10]:0.0} ms, at most {times[^1]:0.0} ms");

        // Each face is something else than the silhouette that stands there first.
        var picture = Shot.Read(file);
        var silhouette = new Color(0.04f, 0.055f, 0.08f);
        foreach (var face in page.Find("Faces")!.Children)
        {
            var place = page.Rect!.BoundsOf(face.Rect!).Center;
            // The interface counts from the middle of the 1280 by 720 window with y upwards, the
            // picture from its upper left corner with y downwards. A place at (-100, 50) is thus
            // the pixel (540, 310).
            var seen = picture[(int)(place.X + 640), (int)(360 - place.Y)];
            Assert.True(MathF.Abs(seen.R - silhouette.R) + MathF.Abs(seen.G - silhouette.G) > 0.05f, $"{face.Name} is missing");
        }
        return true;
    });

    /// <summary>A card's takes a quarter of the memory, of which a long list needs much.</summary>
    [Fact]
    public void APortraitIsAsLargeAsItHasBeenShown() => DrawnFrames.Run(() =>
    {
        Stage.OpenContent();
        var world = new World();
        using var stage = new Stage(world);
        var gallery = world.Get<PortraitGallery>();
        // The sides are asked for in this order in one world: 60 gets a film 128 wide, 200 makes
        // it 256, and the second 60 keeps the larger one.
        Assert.Equal([128, 256, 256], new[] { 60, 200, 60 }.Select(WidthAt));
        return true;

        int WidthAt(int side)
        {
            // The portrait is asked for before Waiting is first read, since without a request
            // there would be nothing to wait for.
            do
            {
                gallery.Find(Portrait.Of("models/hero/HongLing"), PortraitView.Face, new(side));
                world.Step(1 / 60f);
            }
            while (gallery.Waiting > 0);
            return gallery.Find(Portrait.Of("models/hero/HongLing"), PortraitView.Face, new(side))!.Film!.Width;
        }
    });

    /// <summary>Behind a loading screen only some frames are drawn.</summary>
    [Fact]
    public void AFaceIsThereOnceTheLoadingScreenGoes() => DrawnFrames.Run(() =>
    {
        string[] models = ["models/hero/HanBaiBu", "models/hero/HongLing", "models/hero/GuiBo"];
        Stage.OpenContent();
        var world = new World();
        using var stage = new Stage(world);
        DrawnFrames.Resize(new(1280, 720));
        foreach (string model in models) Add(UI.Dialog.Node, model);
        LoadingBar.Show("行路中", null);
        LoadingBar.IsLoaded = true;
        for (int frame = 0; LoadingBar.IsShowing; frame++)
        {
            // The steps do not wait for real time, so without this pause the loading screen could
            // use up its frames before the models are read.
            if (world.Get<PortraitGallery>().Waiting > 0) Thread.Sleep(50); // another thread reads their models
            world.Step(1 / 60f);
            // Draws frames 0, 5, 10 and so on, so the films must get done although four of five
            // steps have no drawing after them.
            if (frame % 5 == 0) Draw(world);
        }
        // The size is that of the pictures made by Add, so this finds the very films they show.
        Assert.All(models, model => Assert.NotNull(world.Get<PortraitGallery>().Find(Portrait.Of(model), PortraitView.Face, new(100))));
        return true;
    });

    /// <summary>
    /// The model's path is also the node's name, by which a failed check tells whose face is
    /// missing.
    /// </summary>
    static void Add(Node parent, string model)
    {
        var face = new Node(model, parent);
        face.Add<UiRect>(static rect => rect.SizeDelta = new(100));
        face.Add<Picture>().Image = Portrait.Of(model);
    }

    static void Draw(World world, string? file = null)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        // The picture is saved before EndFrame, while the frame is still open.
        if (file is not null) Window.SavePicture(file);
        Window.EndFrame();
    }
}
