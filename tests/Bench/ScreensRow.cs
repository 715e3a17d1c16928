using System.Diagnostics;
using Engine;
using Engine.Tests;
using Game.Tests.Features;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using OrvPlugin.Pack.Socket;

namespace Bench;

/// <summary>
/// The main thread's work from the press until a screen stands, for every screen of the game and the test account. The slowest are named,
/// and all that are too slow. What the realm does meanwhile doesn't count, nor what a sample sets up, nor do first openings of the few
/// screens that warm up what all share.
/// </summary>
sealed class ScreensRow : Measurement
{
    const int Named = 3, Most = 100, MostFrames = 60, Usual = 30;
    const int LaterFrames = 3; // lists fill and letters are painted in them too

    /// <summary>The main screen comes with the city, not by a press; the others have what most have: a window, a list, a figure.</summary>
    static readonly Type[] warming = [typeof(MainUI), typeof(MailDialog), typeof(PackageBoard), typeof(CharacterBoard)];

    readonly record struct Opening(string Screen, double First, double Again);

    public override IEnumerable<Line> Measure()
    {
        Rehearse();
        var all = DrawnFrames.Run(OpenAll);
        var pressed = all.Where(static opening => !warming.Any(kind => kind.Name == opening.Screen)).ToList();
        int slow = pressed.Count(static opening => opening.First > Most);
        foreach (var (screen, first, _) in pressed.OrderByDescending(static opening => opening.First).Take(Math.Max(Named, slow)))
            yield return new($"opening {screen} for the first time", Timing.Text(first), "", first, " ms", Goal.AtMost, Most);
        yield return new($"  screens over {Most} ms for the first time", $"{slow}", $"of {pressed.Count}", slow, "", Goal.AtMost, 0);
        foreach (var (screen, _, again) in all.OrderByDescending(static opening => opening.Again).Take(Named))
            yield return new($"opening {screen} again", Timing.Text(again), "", again, " ms", Goal.AtMost, Most);
    }

    /// <summary>As the game does at a player's first start, long before they come to these screens.</summary>
    public static void Rehearse()
    {
        string game = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts/play/App.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [game, Rehearsal.Argument]) { RedirectStandardInput = true })!;
        process.WaitForExit();
    }

    static Opening[] OpenAll()
    {
        WindowSize.Set(1280, 720);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world);
        world.Get<Drawing>().Quality = Quality.Low;
        if (Client.Arena.HistroyRanking == 0) Duels.InArena(isWon: true); // the arena's log needs one
        foreach (var screen in Screens.All.Where(static screen => warming.Contains(screen.Class))) Open(stage, screen);
        return [.. Screens.All.Select(screen =>
        {
            double first = Open(stage, screen), again = Open(stage, screen);
            if (again > Usual) again = Math.Min(again, Open(stage, screen)); // or it was another program's doing
            return new Opening(screen.Class.Name, first, again);
        })];
    }

    static double Open(SignedInStage stage, Screen screen)
    {
        while (UI.Load.CurrentLoad != UIType.None) PlayFrame(); // where no player can press: the last screen led to another place
        double setUp = 0;
        ScreenSamples.SetUp = needed => setUp += Timing.Work(needed);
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
        return work - setUp;
    }

    static void PlayFrame()
    {
        while (WebSocketPack.Ins.IsUnderWay) Thread.Sleep(1); // the frames that pass meanwhile still belong to the last screen
        World.Current.Step(1 / 60f);
        CityRow.DrawFrame(World.Current);
    }
}
