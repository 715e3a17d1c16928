namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>What tests share in which somebody plays merge-block with the pointer.</summary>
public abstract class BlockPlay : IDisposable
{
    protected const GameCenterRankingType Blocks = GameCenterRankingType.MergeBlock;

    private protected readonly SignedInStage stage = new();

    protected static PlayBoard Board => PlayBoard.Ins!;
    protected static GameManager Rules => Board.Game;
    protected static ModGameData Data => ClientData.GameData;

    public void Dispose() => stage.Dispose();

    protected int ServerScore()
    {
        int known = -1;
        Client.GameCenter.MergeBlockGetOwnScore(score => known = score);
        stage.Run();
        return known;
    }

    /// <summary>Leaves the uppermost page by Escape unless it is the board or the one that is wanted; tells whether it is that.</summary>
    protected bool Skip<T>()
    {
        if (Visit.Page is T) return true;
        if (Visit.Page is not PlayBoard) stage.Escape();
        return false;
    }
}
