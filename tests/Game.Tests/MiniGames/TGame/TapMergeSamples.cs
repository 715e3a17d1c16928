/*
 * Sets up the tapping game's pages and scenes for pictures. The samples show single pages, after
 * Remember has filled the save where a page needs earlier results. The sheets run the game in a
 * Studio and take pictures between their steps, so the order and the waiting times decide what is
 * seen.
 */
using Shell;
using TGame;

namespace Game.Tests.MiniGames;

static class TapMergeSamples
{
    const string LateGame = """{"cells":[[12,9,11,8,10],[7,6,3,7,5],[4,3,2,3,6],[1,4,4,5,2],[2,5,1,3,1]],"life":3,"score":28460}""";

    [SampleOf(typeof(GameBoard))] static void Game() => GameBoard.Show(JObject.Parse(LateGame));

    [SampleOf(typeof(EndBoard))] static void End() => EndBoard.Show(1284600, true);

    [SampleOf(typeof(HallBoard))]
    static void Hall()
    {
        Remember();
        HallBoard.Show();
    }

    [SampleOf(typeof(AchievementDialog))]
    static void Records()
    {
        Remember();
        AchievementDialog.Show();
    }

    /// <summary>A merge as it happens, and both tools.</summary>
    [Sheet]
    static void TapMergeMoves(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(GameBoard));
        Game();
        studio.Run(2);
        studio.Shoot();
        var board = GameBoard.Ins!;
        studio.Run(1);
        board.OnClickedTool1();
        studio.Strip(1, 0.4f);
        board.OnClickedToo2();
        studio.Strip(1, 0.4f);
        // Puts the tool away so that the next click is an ordinary tap. It turns the 2 in the
        // middle into a 3 beside three others, and the four merge.
        board.OnCloseToolButtonClick();
        board.grid.ClickMerge(board.grid[new(2, 2)]);
        studio.Strip(4, 0.12f);
        board.EndGame();
        studio.Strip(1, 2.2f);
    }

    /// <summary>The steps of the tutorial, in a tall window.</summary>
    [Sheet]
    static void TapMergeTutorial(Studio studio)
    {
        studio.Resize(384, 832);
        var stage = studio.SignIn();
        Visit.Enter(GameClient.GameCenterRankingType.TGame);
        for (int press = 0; press < 5; press++)
        {
            // The first step gets two seconds for the game to open, later ones only 0.3.
            studio.Run(press is 0 ? 2 : 0.3f);
            if (press != 1) studio.Shoot();
            stage.Touch("Finger");
        }
        studio.Strip(1, 9);
    }

    /// <summary>
    /// Must run before the page is shown.
    /// </summary>
    static void Remember()
    {
        var save = Host.Save;
        (save[Defines.Recover], save[Defines.BEST_SCORE]) = (JObject.Parse(LateGame)!, 28460);
        (save[Defines.MAX_MERGE_NUM], save[Defines.MAX_COMBO_NUM], save[Defines.UNBELIEVABLE_NUM]) = (12, 9, 2);
    }
}
