using static MergeBlock.GameManager;

namespace MergeBlock;

/// <summary>
/// Blocks that are linked, and how they follow the pointer. They go there unit by unit, so neither a slow frame nor a pointer that jumps
/// can take them through anything.
/// </summary>
public sealed class MoveItem
{
    const int OutOfReach = 20 * GridSize;

    static readonly Vector2 EndPos = new Vector2(GameManager.Column - 1, GameManager.Row - 1) * GridSize;

    readonly List<GameItem> board;
    Vector2 shift, wanted;

    internal MoveItem(GameItem first, List<GameItem> board)
    {
        Items = first.GetAllConnectedItems();
        this.board = board;
        shift = first.Shift;
        foreach (var item in Items) item.MoveItem = this;
    }

    public List<GameItem> Items { get; }

    /// <summary>How many columns and rows it is from its own cells, at the nearest.</summary>
    public (int Columns, int Rows) Nearest => Cells(shift);

    internal bool IsSupported { get; set; }

    /// <summary>
    /// Goes as far towards a shift from its cells as it can. When it meets its equal on the way, it tells by which cells.
    /// </summary>
    internal (int Columns, int Rows)? Move(Vector2 to)
    {
        shift = Items[0].Shift;
        wanted = Vector2.Round(Vector2.Clamp(to, new(-OutOfReach), new(OutOfReach)));
        while (FindMerge() is null && Advance()) { }
        foreach (var item in Items) item.Shift = shift;
        return FindMerge();
    }

    /// <summary>Whether it reaches into a cell, so that nothing may fall there.</summary>
    internal bool Covers(int x, int y)
    {
        foreach (var item in Items)
            if (Vector2.Abs(item.Pos - new Vector2(x, y) * GridSize) is { X: < Offset, Y: < Offset }) return true;
        return false;
    }

    static (int, int) Cells(Vector2 way) => ((int)MathF.Round(way.X / GridSize), (int)MathF.Round(way.Y / GridSize));

    static Vector2 CellOf(GameItem item) => new Vector2(item.X, item.Y) * GridSize;

    /// <summary>How deep a block at a place is inside another. One that falls fills all its way down; an equal one lets it in.</summary>
    static float Depth(GameItem item, Vector2 place, GameItem other)
    {
        var apart = Vector2.Abs(place - Vector2.Clamp(place, CellOf(other), other.Pos));
        bool isWelcome = item.Number == other.Number && other.Shift == default && Math.Min(apart.X, apart.Y) < MergeDis;
        return isWelcome ? 0 : Math.Max(Offset - Math.Max(apart.X, apart.Y), 0);
    }

    (int, int)? FindMerge()
    {
        foreach (var item in Items)
            foreach (var other in board)
                if (other.Number == item.Number && other.MoveItem != this && other.Shift == default
                    && Vector2.Abs(CellOf(item) + shift - other.Pos) is { X: < MergeDis, Y: < MergeDis })
                    return (other.X - item.X, other.Y - item.Y);
        return null;
    }

    // Each success brings it nearer to where it is wanted, so this comes to an end.
    bool Advance()
    {
        var left = wanted - shift;
        Vector2 across = new(Math.Sign(left.X), 0), along = new(0, Math.Sign(left.Y));
        var (first, second) = Math.Abs(left.X) >= Math.Abs(left.Y) ? (across, along) : (along, across);
        return Step(first) || Step(second) || Slip(first) || Slip(second);
    }

    /// <summary>Rounds a corner that it has caught by less than half a cell, so that nobody has to aim at a gap.</summary>
    bool Slip(Vector2 way)
    {
        if (way == default) return false;
        var start = shift;
        var sideways = way.X == 0 ? Vector2.UnitX : Vector2.UnitY;
        float offLine = Vector2.Dot(new Vector2(Nearest.Columns, Nearest.Rows) * GridSize - shift, sideways);
        for (float steps = Math.Abs(offLine); steps > 0 && !IsFree(way) && Step(sideways * Math.Sign(offLine)); steps--) { }
        while (Vector2.Dot(wanted - shift, way) > 0 && FindMerge() is null && Step(way)) { }
        if (Vector2.DistanceSquared(shift, wanted) < Vector2.DistanceSquared(start, wanted)) return true;
        shift = start;
        return false;
    }

    bool Step(Vector2 way)
    {
        if (way == default || !IsFree(way)) return false;
        shift += way;
        return true;
    }

    // The way out is always free: a block that let it in may have merged into another number since.
    bool IsFree(Vector2 way)
    {
        foreach (var item in Items)
        {
            Vector2 from = CellOf(item) + shift, to = from + way;
            if (to != Vector2.Clamp(to, Vector2.Zero, EndPos)) return false;
            foreach (var other in board)
            {
                if (other.MoveItem == this) continue;
                float depth = Depth(item, to, other);
                if (depth > 0 && depth > Depth(item, from, other)) return false;
            }
        }
        return true;
    }
}
