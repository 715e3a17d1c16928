/*
 * Plays three casual games for DrawnRow and measures the ways into and out of each such game. The
 * drawn rows bring up a board in Open, and DrawnRow then calls Play before each step of the world,
 * where they act as a player would. CasualVisitRow draws in a stage of its own instead: it goes
 * from the hub into a game and back many times, keeping the longest frame of either way and the
 * memory that remains.
 */
using Engine;
using Engine.Tests;
using Game.Tests.MiniGames;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using Shell;
using TGame;

namespace Bench;

/// <summary>Tap-merge with a player who taps as soon as the board rests, and never runs out of lives.</summary>
sealed class DrawnTapMergeRow() : DrawnRow("tap-merge in play", Menu)
{
    /// <summary>
    /// The fixed seed gives the same row of chances in every run.
    /// </summary>
    readonly Random random = new(1);

    protected override void Open(World world)
    {
        Defines.IsTutorial = true;
        Client.GameCenter.BeginVisit(GameCenterRankingType.TGame);
        GameUIInterface.LoadScene(ModGameCenter.SceneOf(GameCenterRankingType.TGame));
        while (!Host.IsInited) world.Step(0);
        GameBoard.Show();
    }

    protected override void Play(int frame)
    {
        // Play comes every frame, so those in which there is no board or it still moves pass
        // without a tap.
        if (GameBoard.Ins!.grid is not { IsSettled: true } grid) return;
        grid.Rules.Life = MergeRules.MostLives;
        // Taps the slot with the lowest number after adding 0 to 2 by chance. A 4 can thus go
        // before a 3, as 4 + 0 is less than 3 + 2, but a 6 never does.
        grid.ClickMerge(grid[MergeRules.Slots.OrderBy(slot => grid.Rules[slot] + random.Next(3)).First()]);
    }
}

/// <summary>Shoot-merge with a player who shoots as soon as the board rests, and is revived for nothing.</summary>
sealed class DrawnShootMergeRow() : DrawnRow("shoot-merge in play", Menu)
{
    readonly Random random = new(1);

    protected override void Open(World world)
    {
        Client.GameCenter.BeginVisit(GameCenterRankingType.ShootMerge);
        GameUIInterface.LoadScene(ModGameCenter.SceneOf(GameCenterRankingType.ShootMerge));
        while (!Host.IsInited) world.Step(0);
        const string Crowded = "12 10 11 9 8/7 6 5 7 6/5 4 3 2 4/2 3 1 5 1";
        Boards.Open(Boards.Read(Crowded, 1));
    }

    protected override void Play(int frame)
    {
        if (ShootMerge.GameBoard.Ins is not { CanMove: true } board) return;
        // With more than 32 items on the board the frame goes to a revival and no shot, so play
        // can go on for as long as it is measured.
        if (board.Map.Items.Count > 32) board.Revive();
        else board.Shoot(random.Next(ShootMerge.BoardRules.Columns));
    }
}

sealed class DrawnCatchRow() : DrawnRow("the catch game in play", Menu)
{
    protected override void Open(World world) => MiniGame.LittleGameBoard.Show();

    protected override void Play(int frame)
    {
        var board = (MiniGame.LittleGameBoard)UI.Dialog.CurrentScreen!;
        // Holds both before the first game and after one has ended, so a new one starts in either
        // case.
        if (board.gameManager is not { gameEnd: false }) board.ButtonStartGame();
        // A is down for the first 30 of every 60 frames while D stays down throughout, so half the
        // time both are held.
        World.Current.Get<Input>().Feed(Key.A, frame % 60 < 30);
        World.Current.Get<Input>().Feed(Key.D, true);
    }
}

/// <summary>
/// The longest frame on the way from the hub into each casual game and back, up to the first picture without clouds, and what many visits
/// leave behind.
/// </summary>
sealed class CasualVisitRow : SeparateMeasurement
{
    const int Visits = 20, Stalled = 100;
    const float Frame = 1 / 15f;

    protected override IEnumerable<Line> MeasureHere() => DrawnFrames.Run(() =>
    {
        WindowSize.Set(1280, 720);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world);
        Log.InfoEnabled = false;
        world.Get<Drawing>().Quality = Quality.Low;
        Defines.IsTutorial = true;
        CityRow.Crowd(world, UISceneName.SCENE_MENU3D_DAY);
        GameCenterBoard.Show();
        stage.Run(1);
        CityRow.DrawFrame(world); // players have seen the hub
        // Visit runs only as its lines are asked for. ToList makes all visits happen here, while
        // the window and the signed-in stage still exist; without it they would begin after the
        // stage is disposed.
        return Enum.GetValues<GameCenterRankingType>().Where(static game =>
            Resources.Exists<Template>($"scenes/{ModGameCenter.SceneOf(game)}"))
            .SelectMany(game => Visit(game)).ToList();
    });

    static IEnumerable<Line> Visit(GameCenterRankingType game)
    {
        double entering = 0, leaving = 0, afterSecond = 0;
        for (int visit = 1; visit <= Visits; visit++)
        {
            entering = Math.Max(entering, Travel(() => Client.GameCenter.EnterGame(game)));
            leaving = Math.Max(leaving, Travel(Host.OnReturnClick));
            // What the first two visits load and keep is not counted as growth, so the last line
            // tells what the other 18 add.
            if (visit == 2) afterSecond = Megabytes();
        }
        double grown = Megabytes() - afterSecond;
        yield return new($"entering {game}, the longest frame", Timing.Text(entering), "", entering, " ms", Goal.AtMost, Stalled);
        yield return new("  coming back", Timing.Text(leaving), "", leaving, " ms", Goal.AtMost, Stalled);
        yield return new($"  memory after {Visits} visits, beyond the second", $"{grown:0.00} MB", "", grown, " MB", Goal.AtMost, 1);
    }

    /// <summary>
    /// Gives the longest of three kinds of work in milliseconds: setting out, each step while a
    /// loading screen is up, and the first picture after it.
    /// </summary>
    static double Travel(Action setOut)
    {
        double longest = Timing.Work(setOut);
        while (UI.Load.CurrentLoad != UIType.None)
        {
            // Stands outside the timed work, so that waiting here doesn't lengthen a frame.
            TenMinutesRow.AwaitOthers();
            longest = Math.Max(longest, Timing.Work(static () => World.Current.Step(Frame)));
        }
        return Math.Max(longest, Timing.Work(static () => CityRow.DrawFrame(World.Current)));
    }

    static double Megabytes() => GC.GetTotalMemory(forceFullCollection: true) / 1e6;
}
