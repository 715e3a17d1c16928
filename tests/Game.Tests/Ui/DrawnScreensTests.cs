using Engine.Tests;
using OrvPlugin.Tests;
using OrvPlugin.UI;

namespace Game.Tests.Ui;

public sealed class DrawnScreensTests
{
    const int Every = 7; // another SEED opens others
    const int WarmingRounds = 2, Rounds = 3; // portraits and shapes are kept for the next time
    const int MostFrames = 300; // until all portraits of a screen are filmed

    /// <summary>What closed screens leave among the nodes <see cref="EveryScreenTests"/> finds; this is what drawing them leaves.</summary>
    [Fact]
    public void ScreensThatAreOpenedAgainTakeNoMoreGraphicsMemory() => DrawnFrames.Run(() =>
    {
        DrawnFrames.Resize(new(320, 180));
        var world = new World();
        using var stage = new SignedInStage(drawn: world);
        Screen[] screens = [.. Screens.All.Where(static (_, number) => (number + Luck.Seed) % Every == 0)];
        var before = Open(WarmingRounds);
        var after = Open(Rounds);
        int most = screens.Length * (Rounds - 1); // a portrait's figure more may be there, but not a thing for each opening
        Assert.True(after.Count - before.Count < most, $"{screens.Length} screens, opened {Rounds} times:\n{before}\n{after}");
        return true;

        GraphicsContents Open(int rounds)
        {
            while (rounds-- > 0)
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
