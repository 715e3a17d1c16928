/*
 * Gives test classes the hands of a player: opening a board from a text, shooting, taking a prop
 * and choosing blocks by pointer. Open comes first, or another way into the game, since Board and
 * all that reads it need a running GameBoard. Shots and choices end in UntilAtRest, which waits
 * for the chain and then compares the screen with the map, so every such move is also a check.
 */
using System.Numerics;

namespace Game.Tests.MiniGames;

using ShootMerge;

/// <summary>What tests share in which somebody plays shoot-merge with the pointer.</summary>
public abstract class ShootMergePlay : IDisposable
{
    protected const GameCenterRankingType ShootMergeGame = GameCenterRankingType.ShootMerge;

    private protected readonly SignedInStage stage = new();

    protected static GameBoard Board => GameBoard.Ins!;
    protected static BagModule Bag => ModMenu.Bag;
    protected static GameClickItem Aim => Board.Node.GetBelow<GameClickItem>()!;
    protected static string Blocks => Boards.Write(Board.Map);

    public void Dispose() => stage.Dispose();

    protected void Open(string rows, int waiting, GameMode mode = GameMode.Normal)
    {
        Visit.Enter(ShootMergeGame);
        // Set after entering and before the board is shown, because the board takes its chance
        // from here.
        ModMenu.Progress.Random = new(1);
        Boards.Open(Boards.Read(rows, waiting, mode));
        stage.UntilPage<GameBoard>();
    }

    protected void Shoot(int column)
    {
        stage.Drag(Foot(column));
        // The chain needs a moment to start; otherwise the wait below could find nothing moving
        // and end too early.
        stage.Run(0.05f);
        UntilAtRest();
    }

    protected void TakeProp(string name)
    {
        stage.Touch(name);
        stage.UntilPage<PropDialog>();
        stage.Touch("看视频");
        stage.WatchVideo();
        stage.Run(0.6f);
    }

    protected void Choose(Block block)
    {
        stage.Press(Board.game.Items.Single(item => item.Block == block).Node);
        stage.Run(1);
        UntilAtRest();
    }

    protected void UntilAtRest()
    {
        stage.Await(static () => !Board.game.IsMoving, "the end of the chain");
        AssertTheScreenAgrees();
    }

    protected int ServersBest()
    {
        // Starts below any score, so that an answer of 0 also ends the wait.
        int best = -1;
        Client.GameCenter.ShootMergeGetOwnBestScore(score => best = score);
        stage.Await(() => best >= 0, "the best score");
        return best;
    }

    protected static void AssertTheScreenAgrees()
    {
        Assert.Equal(Board.Map.Items.Select(static block => (block.Index, block.Number, block.GemCount > 0)).Order(),
            Board.game.Items.Select(static item => (CellOf(item), item.Number, item.HasGem)).Order());
        Assert.Equal(Board.Map.SpawnItem.Number, Board.Item.Number);

        // Takes the cell from where the block is drawn and not from its index, so a block left in
        // the wrong place is noticed.
        static int CellOf(GameItem item) =>
            Enumerable.Range(0, BoardRules.Cells).MinBy(cell => Vector3.Distance(GameManager.PlaceOf(cell), item.Node.Position));
    }

    protected static Vector2 Foot(int column) => Aim.Node.Rect!.ToScreen(new(GameManager.PlaceOf(column).X, -250));
}
