namespace ShootMerge;

/// <summary>
/// A board that is closed at the top: blocks are shot up its columns, equal neighbours merge, and what hangs below a gap slides up.
/// Each move changes the map and gives its <see cref="Step"/>s.
/// </summary>
public sealed partial class BoardRules
{
    public const int Columns = 5, Rows = 7, Cells = Columns * Rows;

    /// <summary>How many numbers are in play, up to the highest; the lowest <see cref="Dealt"/> of them are dealt.</summary>
    public const int Threshold = 13, Dealt = 6;

    const int RevivePercent = 30, MostInARevivedColumn = 4;

    public BoardRules(MapInfo map, Random random, bool isTutorial = false)
    {
        Map = map;
        this.random = random;
        TutorialStep = isTutorial ? 0 : tutorial.Length;
        if (isTutorial) map.SpawnItem = new(tutorial[0].Number);
    }

    public MapInfo Map { get; }

    public int MinNumber => Math.Max(1, Map.MaxNumber - Threshold + 1);

    List<Block> Items => Map.Items;

    /// <summary>Where the waiting block would land. A full column takes it only onto a last block of the same number.</summary>
    public int? GetTarGrid(int column)
    {
        if (Map.IsOver || column is < 0 or >= Columns || (TutorialColumn ?? column) != column) return null;
        Block? last = null;
        foreach (var block in Items)
            if (block.Column == column && block.Row > (last?.Row ?? -1)) last = block;
        return last is null ? column
            : last.Row < Rows - 1 ? last.Index + Columns
            : last.Number == Map.SpawnItem.Number ? last.Index
            : null;
    }

    /// <summary>No steps when the column doesn't take the shot.</summary>
    public List<Step> Shoot(int column)
    {
        if (GetTarGrid(column) is not { } cell) return [];
        var block = Map.SpawnItem;
        block.Index = cell;
        Items.Add(block);
        List<Step> steps = [new Shot(block, cell, block.Number, block.GemCount)];
        SetMaxNumber(block);
        DealNext();
        if (CheckMerge(block) is { } merge) steps.Add(new MergePass([merge]));
        Map.GameTime -= ShootTime;
        return Move(steps, [block]);
    }

    public List<Step> Hammer(Block block) => Move([Remove([block])], []);

    /// <summary>Exchanges the numbers of two blocks, with their gems.</summary>
    public List<Step> Spanner(Block a, Block b)
    {
        (a.Number, a.GemCount, b.Number, b.GemCount) = (b.Number, b.GemCount, a.Number, a.GemCount);
        return Move([Changed(a), Changed(b)], [a, b]);
    }

    /// <summary>Takes the lowest numbers away, then shortens the long columns, and lets the game go on.</summary>
    public List<Step> Revive()
    {
        Map.IsOver = false;
        Map.GameTime = 0;
        gameOverTimer = 0;
        Map.ReviveNum++;
        Map.CanReviveTime--;
        int count = Items.Count switch { < 2 => 0, < 5 => 1, var all => (all * RevivePercent + 99) / 100 };
        var byNumber = Items.OrderBy(static block => block.Number).ToList();
        var tooLong = byNumber.Skip(count).GroupBy(static block => block.Column)
            .SelectMany(static kept => kept.SkipLast(MostInARevivedColumn));
        return Move([Remove([.. byNumber.Take(count), .. tooLong])], []);
    }

    /// <summary>The reward for the highest number was taken.</summary>
    public void TakeStage() => (Map.IsClearingDue, Map.StageDue) = (Map.IsClearingDue || Map.StageDue > Threshold, 0);

    public List<Step> Double()
    {
        var block = Map.DoubleItem!;
        block.Number++;
        SetMaxNumber(block);
        return [Changed(block)];
    }

    /// <summary>The same number isn't offered again.</summary>
    public void DeclineDouble()
    {
        Map.DoubleItem = null;
        Map.DoubleNumber++;
    }

    /// <summary>Takes away the numbers that have left play.</summary>
    public List<Step> ClearMinItems()
    {
        Map.IsClearingDue = false;
        Map.SpawnItem.Number = Math.Max(Map.SpawnItem.Number, MinNumber);
        return Move([Remove(Items.FindAll(block => block.Number < MinNumber))], []);
    }

    Vanish Remove(List<Block> blocks)
    {
        Items.RemoveAll(blocks.Contains);
        if (Map.DoubleItem is { } repeated && blocks.Contains(repeated)) Map.DoubleItem = null;
        return new(blocks);
    }

    static Change Changed(Block block) => new(block, block.Number, block.GemCount);

    void SetMaxNumber(Block block)
    {
        if (block.Number == Map.MaxNumber && block.Number == Map.DoubleNumber) Map.DoubleItem = block;
        if (block.Number <= Map.MaxNumber) return;
        Map.MaxNumber = block.Number;
        Map.DoubleNumber = Math.Max(Map.DoubleNumber, block.Number);
        Map.DoubleItem = null;
        if (block.Number >= GameModule.DoubleThreshold && block.Number > Map.InitNum) Map.StageDue = block.Number;
    }
}
