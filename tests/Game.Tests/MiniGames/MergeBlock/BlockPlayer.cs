using System.Numerics;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>Plays merge-block with the pointer.</summary>
static class BlockPlayer
{
    /// <summary>Takes the player, who is in the game, past the tutorial to a normal game that waits.</summary>
    public static void SkipTutorial()
    {
        (ClientData.Game.TutorialFinished, ClientData.Game.Mode) = (true, GameMode.Normal);
        PlayBoard.Ins!.Restart();
    }

    /// <summary>Enters the game as one who knows tutorial and props, and lays a board.</summary>
    public static void BeginBlocks(this SignedInStage stage, string board)
    {
        Visit.Enter(GameCenterRankingType.MergeBlock);
        SkipTutorial();
        ClientData.Game.UnlockSaw = ClientData.Game.UnlockTimer = true;
        PlayBoard.Ins!.Restart(BlockBoards.Read(board), 0);
        stage.Run(1);
    }

    /// <summary>Drags along places of the board and waits for what comes of it.</summary>
    public static void DragBlock(this SignedInStage stage, params Vector2[] way)
    {
        var board = PlayBoard.Ins!.board;
        stage.Drag([.. way.Select(board.ToScreen)]);
        stage.Await(() => board.Game.OperatorIsOver || PlayBoard.Ins.isPause, "the board to rest");
    }

    public static void PlayTutorialStep(this SignedInStage stage)
    {
        var (cell, column) = PlayBoard.Ins!.Game.TutorialStep;
        stage.DragBlock(BlockBoards.At(cell % 6, cell / 6), BlockBoards.At(cell % 6, 2), BlockBoards.At(column, 2));
    }
}
