namespace ShootMerge;

/// <summary>A block of the board, or the waiting one. Its number is a power of two: 11 is the block 2048.</summary>
public sealed class Block(int number, int index = Block.Waiting)
{
    /// <summary>The index of the block that isn't shot yet.</summary>
    public const int Waiting = 100;

    public int Number { get; set; } = number;

    /// <summary>Its cell, counted row by row from the upper left.</summary>
    public int Index { get; set; } = index;

    public int GemCount { get; set; }

    public int Column => Index % BoardRules.Columns;
    public int Row => Index / BoardRules.Columns;

    /// <summary>Whether nobody would see that the two have changed places.</summary>
    public bool IsLike(Block other) => (Number, GemCount) == (other.Number, other.GemCount);
}
