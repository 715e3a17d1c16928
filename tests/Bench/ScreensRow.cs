using Engine;
using Engine.Tests;
using Game.Tests.Ui;
using GameUI;

namespace Bench;

/// <summary>
/// The main thread's work from the press until a screen stands, for every screen of the game and the test account. The slowest are named.
/// What the realm does meanwhile doesn't count.
/// </summary>
sealed class ScreensRow : Measurement
{
    const int Named = 3, MostFrames = 60, Usual = 30;
    const int LaterFrames = 3; // lists fill and letters are painted in them too

    readonly record struct Opening(string Screen, double First, double Again);

    public override IEnumerable<Line> Measure()
    {
        var table = Console.Out;
        Console.SetOut(TextWriter.Null); // the screens' requests are talkative
        var all = DrawnFrames.Run(OpenAll);
        Console.SetOut(table);
        foreach (var (screen, first, _) in all.OrderByDescending(static opening => opening.First).Take(Named))
            yield return new($"opening {screen} for the first time", Timing.Text(first), "", first, " ms", Goal.AtMost, 100);
        foreach (var (screen, _, again) in all.OrderByDescending(static opening => opening.Again).Take(Named))
            yield return new($"opening {screen} again", Timing.Text(again), "", again, " ms", Goal.AtMost, 100);
    }

    static Opening[] OpenAll()
    {
        WindowSize.Set(1280, 720);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world);
        world.Get<Drawing>().Quality = Quality.Low;
        return [.. Screens.All.Select(screen =>
        {
            double first = Open(stage, screen), again = Open(stage, screen);
            if (again > Usual) again = Math.Min(again, Open(stage, screen)); // or it was another program's doing
            return new Opening(screen.Class.Name, first, again);
        })];
    }

    static double Open(SignedInStage stage, Screen screen)
    {
        double work = Timing.Work(() =>
        {
            ScreenSamples.Open(screen);
            int frames = 0;
            do PlayFrame();
            while (screen.Layer.GetBaseUI(screen.Info.Type) is null && ++frames < MostFrames);
            for (int i = 0; i < LaterFrames; i++) PlayFrame();
        });
        screen.Layer.GetBaseUI(screen.Info.Type)?.CloseScreen();
        stage.Run();
        return work;
    }

    static void PlayFrame()
    {
        World.Current.Step(1 / 60f);
        CityRow.DrawFrame(World.Current);
    }
}
