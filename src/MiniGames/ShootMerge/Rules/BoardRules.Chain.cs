namespace ShootMerge;

// How the board comes to rest.
public sealed partial class BoardRules
{
    /// <summary>Slides and merges by turns until nothing merges. Only blocks that have moved look for neighbours.</summary>
    List<Step> Move(List<Step> steps, List<Block> moveItems)
    {
        while (true)
        {
            if (CloseGaps(moveItems) is { Moves.Count: > 0 } slide) steps.Add(slide);
            List<Merge> merges = [];
            foreach (var block in moveItems)
                if (Items.Contains(block) && !YieldsTheCentre(block, moveItems) && CheckMerge(block) is { } merge) merges.Add(merge);
            if (merges.Count == 0) break;
            steps.Add(new MergePass(merges));
            Map.GameTime -= MergeTime;
        }
        Map.IsOver |= Map.Mode == GameMode.Normal && Items.Count == Cells;
        return steps;
    }

    Slide CloseGaps(List<Block> moveItems)
    {
        Items.Sort(static (a, b) => a.Index - b.Index);
        var slide = new Slide([]);
        for (int column = 0; column < Columns; column++)
            foreach (var (row, block) in Items.FindAll(block => block.Column == column).Index())
            {
                if (block.Row == row) continue;
                block.Index = row * Columns + column;
                slide.Moves.Add((block, block.Index));
                if (!moveItems.Contains(block)) moveItems.Add(block);
            }
        return slide;
    }

    /// <summary>Whether an equal neighbour has moved as well, and would take in more.</summary>
    bool YieldsTheCentre(Block block, List<Block> moveItems)
    {
        var near = GetNearSameItem(block);
        return near.Exists(other => moveItems.Contains(other) && GetNearSameItem(other).Count > near.Count);
    }

    /// <summary>Each neighbour doubles the block. With a single one above, it moves up into that cell.</summary>
    Merge? CheckMerge(Block block)
    {
        var near = GetNearSameItem(block);
        if (near.Count == 0) return null;
        if (near is [var only] && only.Index + Columns == block.Index) block.Index = only.Index;
        Remove(near);
        block.Number += near.Count;
        block.GemCount = 0;
        SetMaxNumber(block);
        Map.Score += Math.ScaleB(1, block.Number);
        return new(block, near, block.Index, block.Number);
    }

    /// <summary>A block in the same cell counts too: that is a shot onto the end of a full column.</summary>
    List<Block> GetNearSameItem(Block block) => Items.FindAll(other =>
        other != block && other.Number == block.Number && Math.Abs(other.Row - block.Row) + Math.Abs(other.Column - block.Column) <= 1);
}
