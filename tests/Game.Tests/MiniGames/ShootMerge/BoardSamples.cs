/*
 * Sets up shoot-merge scenes to look at and asserts nothing about them. The small samples put one
 * dialog each over the same late board through Over, while ShootMergeMoves plays a longer run and
 * hands its moments to the studio. Boards are written as texts and opened through Boards as if
 * they had been saved, so a scene that opens a new board doesn't depend on the blocks left by the
 * one before.
 */
using System.Numerics;

namespace Game.Tests.MiniGames;

using ShootMerge;

static class BoardSamples
{
    const string LateGame = "11 14 13 12 9/8 10 7 5 6/6 4* 5 4 3/2 . 3 2/. . 2";

    [SampleOf(typeof(GameBoard))] static void Game() => Open();

    [SampleOf(typeof(ReplyDialog))] static void Pause() => Over(ReplyDialog.Show);

    [SampleOf(typeof(PropDialog))] static void Tool() => Over(static () => PropDialog.Show(ItemType.Hammer));

    [SampleOf(typeof(StageDialog))] static void Stage() => Over(static () => StageDialog.Show(14));

    [SampleOf(typeof(DoubleBlockDialog))] static void Twice() => Over(static () => DoubleBlockDialog.Show(13));

    [SampleOf(typeof(UnlockBlockDialog))] static void Unlock() => Over(UnlockBlockDialog.Show);

    [SampleOf(typeof(ReviveDialog))] static void Revive() => Over(ReviveDialog.Show);

    [SampleOf(typeof(ResultDialog))] static void Result() => Over(ResultDialog.Show);

    /// <summary>
    /// The tutorial, how a challenge begins, a reward, a shot with its chain, both props, a challenge in danger,
    /// and the choice of the start.
    /// </summary>
    [Sheet]
    static void ShootMergeMoves(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(GameBoard));
        studio.Strip(1, 1);
        foreach (int column in (int[])[2, 2, 0, 1])
        {
            GameBoard.Ins!.Shoot(column);
            studio.Run(0.8f);
        }
        studio.Shoot();

        var board = Open(GameMode.Challenge);
        // Boards.Open has already clicked this page, so it is switched on by hand for its strip
        // and off again before the dialog.
        board.tapToPlay.Active = true;
        studio.Strip(1, 0.5f);
        board.tapToPlay.Active = false;
        StageDialog.Show(12);
        studio.Strip(2, 2.3f);
        PropDialog.Show(ItemType.Spanner);
        studio.Strip(1, 1.4f);
        board = Open();
        World.Current.Get<Input>().FeedPointer(new Vector2(318, 250));
        studio.Strip(1, 1);
        // The waiting 2 lands below one 2 and beside another. The three make a 4, which meets the
        // 4 above it, so the chain goes on.
        board.Shoot(3);
        studio.Strip(1, 0.12f);
        studio.Strip(2, 0.65f);
        studio.Run(1);
        board.Prop.Show(ItemType.Spanner);
        // A swap takes two blocks, so this single use only chooses the first.
        board.Prop.Use(board.game.Items.First());
        studio.Strip(1, 0.6f);
        board.Prop.Close();
        board.Prop.Show(ItemType.Hammer);
        board.Prop.Use(board.game.Items.Last());
        studio.Strip(1, 0.55f);

        ModMenu.Bag.AddGem(5000, true);
        foreach (int theme in (int[])[302, 303, 304]) ModMenu.Bag.BuyThemeById(theme);
        ModMenu.Bag.UseTheme(302);
        board = Open(GameMode.Challenge);
        board.Map.GameTime = 36;
        studio.Strip(2, 0.9f);
        ModMenu.Bag.UseTheme(304);
        Boards.Open(Boards.Read(Boards.AlmostFull, 1)).Shoot(4);
        studio.Strip(1, 1);
        ModMenu.Bag.UseTheme(303);
        // With 13 as the highest number reached, 11, 12 and 13 are offered besides 1.
        ModMenu.Progress.KeepBest(GameMode.Normal, 0, 13);
        GameBoard.Ins!.Restart();
        GameBoard.Ins.SelectPage.Select(2);
        studio.Strip(1, 1);
    }

    static GameBoard Open(GameMode mode = GameMode.Normal)
    {
        var map = Boards.Read(LateGame, 2, mode);
        map.Score = 184372;
        // The best lies 28 above the score, so the first two merges of the sheet's shot, worth 16
        // and 32, already pass it.
        ModMenu.Progress.KeepBest(mode, 184400, 8);
        return Boards.Open(map);
    }

    static void Over(Action show)
    {
        Open();
        show();
    }
}
