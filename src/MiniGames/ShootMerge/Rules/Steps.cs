namespace ShootMerge;

/// <summary>
/// Something that happened on the board. The rules play a whole move out at once and tell its steps, each with the cells and numbers of
/// its own moment; the screen acts them out afterwards. So the save never holds half a move.
/// </summary>
public abstract record Step;

/// <summary>The waiting block flies into a cell.</summary>
public sealed record Shot(Block Block, int Index, int Number, int GemCount) : Step;

/// <summary>Blocks close the gaps above them.</summary>
public sealed record Slide(List<(Block Block, int Index)> Moves) : Step;

/// <summary>Merges that happen side by side.</summary>
public sealed record MergePass(List<Merge> Merges) : Step;

/// <summary>A block takes in its equal neighbours, and ends in a cell with a new number.</summary>
public sealed record Merge(Block Block, List<Block> Absorbed, int Index, int Number);

/// <summary>Blocks leave the board.</summary>
public sealed record Vanish(List<Block> Blocks) : Step;

/// <summary>A block stays where it is and becomes another.</summary>
public sealed record Change(Block Block, int Number, int GemCount) : Step;
