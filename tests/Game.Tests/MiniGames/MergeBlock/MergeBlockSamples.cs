/*
 * Sets up merge-block pages with fixed boards and data so that they can be drawn, and films longer
 * scenes for the sheets. Samples fill ClientData first and then show their page; the sheets drive
 * a signed-in studio, alternating input, running time and shots. Play supplies the late board to
 * its own sample and to the moves sheet.
 */
namespace Game.Tests.MiniGames;

using MergeBlock;

static class MergeBlockSamples
{
    /// <summary>
    /// Rows go from top to bottom with six cells each; a dot is an empty cell and a hyphen joins
    /// two neighbours in a row.
    /// </summary>
    const string LateGame = ". . . . 14 / 6 . . . 9^ 17 / 12-15 . 5 13 2 / 8 16^ . 6 18-11 / 13 3-7 7 4^ 16 / 19 10 1 8 14-12";

    [SampleOf(typeof(StageRewardBoard))] static void Stage() => StageRewardBoard.Show(15, 50);

    [SampleOf(typeof(PiggyCoin))] static void Bank() => PiggyCoin.Show(ClientData.GameData.Deposit());

    [SampleOf(typeof(UnlockPropDialog))] static void Saw() =>
        UnlockPropDialog.Show(ClientData.Item.FindItem(ItemType.Saw), static _ => { });

    [SampleOf(typeof(PlayBoard))]
    static void Play()
    {
        (ClientData.Game.UnlockSaw, ClientData.Game.UnlockTimer, ClientData.GameData.TotalSaw) = (true, true, 2);
        ClientData.GameData.SetScore(12840, GameMode.Normal);
        PlayBoard.Ins!.Restart(BlockBoards.Read(LateGame), 0);
    }

    [SampleOf(typeof(GameOverDialog))]
    static void End()
    {
        // Plays a real game without a page to get a finished chain: 17+17=18, then 19, 20 and 21
        // down the first column. The fixed seed keeps it the same each time.
        var game = new GameManager(GameMode.Normal, 25, BlockBoards.Read("17 / 17 / 18 / 19 / 20 20"), 0, BlockBoards.Odds, new(1));
        // Fifty steps of 0.1 seconds give the chain five seconds to finish before its score is
        // stored.
        for (int i = 0; i < 50; i++) game.Update(0.1f);
        ClientData.GameData.SetScore(game.GameScore, game.Mode);
        GameOverDialog.Show(game, true);
    }

    /// <summary>A block is carried and starts a chain; the saw; the end and a revival.</summary>
    [Sheet]
    static void MergeBlockMoves(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(PlayBoard));
        Play();
        var (page, input) = (PlayBoard.Ins!, World.Current.Get<Input>());
        // Differs from the late board in having a 5 at column 0, row 4. Column 3 reads 5, 6, 7, 8
        // downwards, so a 5 joining its top can run on to 9.
        page.Restart(BlockBoards.Read(". . . . 14 / 5 . . . 9^ 17 / 12-15 . 5 13 2 / 8 16^ . 6 18-11 / 13 3-9 7 4^ 16 / 19 10 1 8 14-12"),
            0);
        studio.Run(1);
        foreach (var place in BlockBoards.Way("0,4 2.2,4.4"))
        {
            input.FeedPointer(page.board.ToScreen(place));
            // The pointer is placed before the press so that it lands on the 5; the second round
            // only keeps the button down.
            input.Feed(PointerButton.Left, true);
            studio.Run(0.4f);
        }
        studio.Shoot();
        input.Feed(PointerButton.Left, false);
        studio.Run(4.5f);
        studio.Shoot();
        // The first column collapses unaided through 6, 7, 8 and 9.
        page.Restart(BlockBoards.Read("5 / 5 / 6 / 7 3-9 / 8 12 11 4-2 13"), 0);
        page.StartGame();
        studio.Strip(1, 0.8f);
        studio.Strip(1, 1.2f);
        Play();
        page.StartGame();
        studio.Run(2);
        page.UseSaw();
        studio.Strip(1, 1.5f);
        // Pushes rows up until the game is lost, at most 60 times, and waits longer when a push is
        // refused.
        for (int i = 0; i < 60 && !page.Game.isOver; i++) studio.Run(page.Game.MoveUp() ? 0.5f : 1);
        studio.Strip(1, 1.2f);
        studio.Run(2);
        page.Revive();
        studio.Strip(2, 1.15f);
    }

    /// <summary>The tutorial and the first prop, in a tall window.</summary>
    [Sheet]
    static void MergeBlockTutorial(Studio studio)
    {
        studio.Resize(384, 832);
        var stage = studio.SignIn();
        Visit.Enter(GameCenterRankingType.MergeBlock);
        for (int step = 0; step < 6; step++)
        {
            studio.Run(step == 0 ? 2 : 1);
            // Shot before the step is played, while its prompt still shows.
            if (step is 0 or 2) studio.Shoot();
            stage.PlayTutorialStep();
        }
        studio.Strip(1, 1.2f);
        studio.Run(2);
        PlayBoard.Ins!.StartGame();
        stage.UntilPage<UnlockPropDialog>().OnGet();
        studio.Strip(1, 1);
    }
}
