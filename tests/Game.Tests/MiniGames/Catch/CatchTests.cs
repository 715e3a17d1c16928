/*
 * Tests the catching game at two levels. One test goes through the hub and the board with buttons,
 * keys and pointer; the others drive a bare LittleGameManager, calling Pass with a frame's length
 * and a direction until what they wait for has happened. Spawned hands them the items as they
 * appear, so that they can follow one even after it has left round.Items. CatchGame plays a round
 * for pictures instead.
 */
using MiniGame;

namespace Game.Tests.MiniGames;

public sealed class CatchTests
{
    const float Frame = 1 / 60f;

    [Fact]
    public void ItIsPlayedFromTheHubByKeysAndPointer()
    {
        using var stage = new SignedInStage();
        var input = World.Current.Get<Input>();
        stage.OpenHub();
        stage.Press("接福");
        stage.Press("开始");
        var board = UI.Dialog.GetBaseUI<LittleGameBoard>(UIType.Menu_LittleGame)!;
        var round = board.gameManager!;

        input.Feed(Key.A, true);
        input.Feed(Key.D, true);
        stage.Run(0.1f);
        Assert.True(round.PlayerX < 0, "the left key comes first");
        input.ReleaseAll();
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: false);
        // Longer than a whole round, so the time left shows that the round stands still without
        // focus.
        stage.Run(15);
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: true);
        Assert.InRange(round.TimeLeft, 9, 10);
        input.Feed(PointerButton.Left, true);
        // The round has to move on within Run(0), or this loop wouldn't end.
        while (!round.gameEnd)
        {
            // With nothing in the air the pointer stays where it was.
            if (round.Items.Find(static item => item.Place.Y > 0) is { } next)
                input.FeedPointer(board.spawnParent.ToScreen(new(next.Place.X, 100)));
            stage.Run(0);
        }
        input.ReleaseAll();
        Assert.True(round.ItemGetAmount > 0);
        Assert.Equal(round.ItemGetAmount, board.basket.Content.Count);

        stage.Run(3); // the basket is counted out
        Assert.Superset(new HashSet<string> { "共获得", "今晚手气最旺的一回" }, stage.Texts().ToHashSet());
        Assert.Equal($"{round.ItemGetAmount}", board.endUI.count.Text);
        Assert.Equal(!round.HasMissed, board.endUI.seal.IsActive);
        stage.Press("再来一次");
        Assert.InRange(board.gameManager!.TimeLeft, 9, 10);
        stage.Escape();
        Assert.Equal(UIType.Dialog_GameCenter, UI.Dialog.CurrentMenu);

        stage.Press("接福");
        stage.Press("开始");
        input.Feed(Key.A, true); // into the corner, where little falls
        stage.Run(15);
        input.ReleaseAll();
        // round is still the manager fetched before the first round, so its count has to outlast
        // the poorer round just played.
        Assert.Contains($"今晚最多接到 {round.ItemGetAmount} 个", stage.Texts());
    }

    /// <summary>
    /// The player is held to the left, left alone and held to the right, one direction per seed.
    /// </summary>
    [Theory, InlineData(1, -1), InlineData(2, 0), InlineData(3, 1)]
    public void ARoundLastsTenSecondsAndCountsEachCatchOnce(int seed, int direction)
    {
        var round = new LittleGameManager(new(Luck.Of(seed)));
        List<MiniGame.DropItem> all = [];
        round.Spawned += all.Add;
        round.Pass(Frame, direction);
        Assert.Single(all);

        // Begins at 1 for the Pass above.
        int frames = 1;
        for (; !round.gameEnd; frames++) round.Pass(Frame, direction);

        // Ten seconds at 60 frames make 600; one more is allowed for the rounding of 1 / 60f as it
        // adds up.
        Assert.InRange(frames, 600, 601);
        Assert.InRange(all.Count, 5, 20);
        // Counted over whatever appeared, since Items has let go of some by now.
        Assert.Equal(all.Count(static item => item.IsCaught), round.ItemGetAmount);
        Assert.DoesNotContain(all[0], round.Items);
        // Ten seconds of running end at -HalfWidth or HalfWidth, so the edge holds the player;
        // direction 0 leaves him at 0.
        Assert.Equal(direction * LittleGameManager.HalfWidth, round.PlayerX);
    }

    /// <summary>
    /// Keeps a tally of its own beside the round's and compares the two after each frame.
    /// </summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void AStreakIsWhatWasCaughtSinceTheLastMiss(int seed)
    {
        var round = new LittleGameManager(new(Luck.Of(seed)));
        List<MiniGame.DropItem> all = [], over = [];
        round.Spawned += all.Add;
        int streak = 0, longest = 0, misses = 0;
        while (!round.gameEnd)
        {
            float next = all.Except(over).FirstOrDefault()?.Place.X ?? 0;
            // Once two in a row are caught, the player runs from the next item until the first
            // miss: next = 40 gives -1, next = -40 gives 1.
            bool flees = longest > 1 && misses == 0; // to the other side, since a place to rest may be where all falls
            round.Pass(Frame, flees ? -MathF.CopySign(1, next) : round.DirectionTo(next, Frame));
            // ToList settles which items are newly decided before over grows.
            foreach (var item in all.Except(over).Where(static item => item.IsCaught || item.IsMissed).ToList())
            {
                over.Add(item);
                streak = item.IsCaught ? streak + 1 : 0;
                if (item.IsMissed) misses++;
            }
            Assert.Equal((streak, misses > 0), (round.Streak, round.HasMissed));
            longest = Math.Max(longest, streak);
        }
        // A seed that brought no streak or no miss would prove nothing.
        Assert.True(longest > 1 && misses > 0, $"{longest} in a row, {misses} missed");
    }

    [Theory, InlineData(Frame), InlineData(0.1f)]
    public void WhoeverRunsToAPlaceStopsThere(float frame)
    {
        var round = new LittleGameManager(new(1));
        // Ways of 30, 170, 1 and 274, the last across the middle, with about a second for each.
        foreach (float place in (float[])[30, 200, 199, -75])
        {
            for (float passed = 0; passed < 1; passed += frame) round.Pass(frame, round.DirectionTo(place, frame));
            Assert.Equal(place, round.PlayerX, 0.01f);
            Assert.Equal(0, round.DirectionTo(place, 0), 0.01f); // also while time is held
        }
    }

    [Theory, InlineData(Frame), InlineData(0.1f)]
    public void WhatFallsBouncesOnceAndIsMissedOnceItLies(float frame)
    {
        var round = new LittleGameManager(new(3));
        List<MiniGame.DropItem> all = [];
        round.Spawned += all.Add;
        round.Pass(frame, -1);
        float high = 0;
        // Runs to the side where the item isn't, so that it comes to lie uncaught.
        for (; !all[0].IsMissed; round.Pass(frame, all[0].Place.X > 0 ? -1 : 1))
        {
            // Measured from the first landing on, so this is the height of the bounce and not of
            // the fall.
            if (all[0].HasLanded) high = Math.Max(high, all[0].Place.Y);
        }
        Assert.InRange(high, 80, 130);
        Assert.Equal(MiniGame.DropItem.Ground, all[0].Place.Y);
        Assert.True(round.HasMissed);

        while (round.Items.Contains(all[0])) round.Pass(frame, Math.Sign(all[0].Place.X - round.PlayerX)); // too late
        // The player went after it until it left Items, and a miss stays a miss.
        Assert.False(all[0].IsCaught);
    }

    /// <summary>
    /// Plays one round with the pointer and shoots the start, the round at intervals and the end.
    /// </summary>
    [Sheet]
    static void CatchGame(Studio studio)
    {
        var stage = studio.SignIn();
        LittleGameBoard.Show();
        studio.Strip(1, 1);
        stage.Press("开始");
        var board = UI.Dialog.GetBaseUI<LittleGameBoard>(UIType.Menu_LittleGame)!;
        var input = studio.World.Get<Input>();
        input.Feed(PointerButton.Left, true);
        for (int frame = 1; !board.gameManager!.gameEnd; frame++)
        {
            if (board.gameManager.Items.Find(static item => !item.IsMissed) is { } next)
                input.FeedPointer(board.spawnParent.ToScreen(new(next.Place.X, 100)));
            // On frames 100, 200 and so on a picture takes the place of Run(0); Strip lets one
            // Frame pass before it shoots.
            if (frame % 100 == 0) studio.Strip(1, Frame);
            else stage.Run(0);
        }
        input.ReleaseAll();
        // Pictures at 0.55, 1.1 and 1.65 s after the end.
        studio.Strip(3, 0.55f);
    }
}
