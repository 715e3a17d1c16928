using Engine.Tests;
using OrvPlugin.Tests;
using OrvPlugin.UI;

namespace Game.Tests.Ui;

public sealed class DrawnScreensTests
{
    const int Every = 7; // another SEED opens others
    const int MostRounds = 8, MostFrames = 300; // the latter until all portraits of a screen are filmed

    /// <summary>
    /// What closed screens leave among the nodes <see cref="EveryScreenTests"/> finds; this is what drawing them leaves. Portraits and
    /// shapes are kept for the next time, so that the first rounds add some, but not every one.
    /// </summary>
    [Fact]
    public void ScreensThatAreOpenedAgainTakeNoMoreGraphicsMemory() => DrawnFrames.Run(() =>
    {
        DrawnFrames.Resize(new(320, 180));
        var world = new World();
        using var stage = new SignedInStage(drawn: world);
        Screen[] screens = [.. Screens.All.Where(static (_, number) => (number + Luck.Seed) % Every == 0)];
        var rounds = new List<GraphicsContents> { OpenAll(), OpenAll() };
        while (rounds[^1].Count - rounds[^2].Count > screens.Length / 2)
        {
            Assert.True(rounds.Count < MostRounds, $"Each round over {screens.Length} screens leaves more:\n{string.Join('\n', rounds)}");
            rounds.Add(OpenAll());
        }
        return true;

        GraphicsContents OpenAll()
        {
            foreach (var screen in screens) Show(screen);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            DrawFrame(world); // frees what was collected
            return GraphicsContents.Now();
        }
    });

    static void Show(Screen screen)
    {
        ScreenSamples.Open(screen);
        World.Current.StepUntil(() => screen.Layer.GetBaseUI(screen.Info.Type) is not null, () => $"{screen.Class.Name} doesn't open");
        int frames = 0;
        do DrawFrame(World.Current);
        while (World.Current.Get<PortraitGallery>().Waiting > 0 && ++frames < MostFrames);
        DrawFrame(World.Current); // the last ones are seen
        screen.Layer.GetBaseUI(screen.Info.Type)?.CloseScreen();
        DrawFrame(World.Current);
    }

    static void DrawFrame(World world)
    {
        SignedInStage.AwaitReplies();
        world.Step(1 / 30f);
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.EndFrame();
    }
}
