/*
 * Brings merge-block into play and keeps it going by a fed pointer. Open loads the scene, steps
 * the world until the host is ready, and only then sets the game's data and restarts the board.
 * Play follows the points in way, with carried counting the frames spent on it.
 */
using System.Numerics;
using Engine;
using Game.Tests.MiniGames;
using GameClient;
using GameUI;
using Shell;

namespace Bench;

using MergeBlock;

/// <summary>Merge-block on a well filled board, with a pointer that carries one block after another to its equal.</summary>
sealed class DrawnMergeBlockRow() : DrawnRow("merge-block in play", Menu)
{
    const int FramesALeg = 8;

    Vector2[] way = [];
    int carried;

    protected override void Open(World world)
    {
        Client.GameCenter.BeginVisit(GameCenterRankingType.MergeBlock);
        GameUIInterface.LoadScene(ModGameCenter.SceneOf(GameCenterRankingType.MergeBlock));
        while (!Host.IsInited) world.Step(0);
        var game = ClientData.Game;
        game.TutorialFinished = game.UnlockSaw = game.UnlockTimer = true;
        (game.Mode, game.InitNumber) = (GameMode.Normal, 18);
        PlayBoard.Ins!.Restart();
    }

    /// <summary>
    /// Once a way is done and the operator is over, a board of at most 30 items is told to move up;
    /// a new way is sought if it has more or can't.
    /// </summary>
    protected override void Play(int frame)
    {
        var (page, input) = (PlayBoard.Ins!, World.Current.Get<Input>());
        if (page.Game.isOver || Host.Menu.Count > 1) page.Restart();
        page.StartGame();
        // Three points make two legs: frames 0 to 7 are the first and 8 to 15 the second. At 16 no
        // leg is left, and the button is released.
        int leg = carried / FramesALeg;
        input.Feed(PointerButton.Left, leg + 1 < way.Length);
        if (leg + 1 < way.Length)
            input.FeedPointer(page.board.ToScreen(Vector2.Lerp(way[leg], way[leg + 1], carried++ % FramesALeg / (float)FramesALeg)));
        else if (page.Game.OperatorIsOver && (page.Game.GameItems.Count > 30 || !page.Game.MoveUp()))
            (way, carried) = (page.Game.FindMove() ?? [], 0);
    }
}
