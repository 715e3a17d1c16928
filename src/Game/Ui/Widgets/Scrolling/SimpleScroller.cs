using System.Collections;

namespace GameUI;

/// <summary>A part of a cell that shows a piece of data.</summary>
public interface ISimpleCellView
{
    void UpdateCell(Node holder, object data);
}

/// <summary>A grid of any number of like cells. It sits on the content of a scroll view, which also holds the cell to copy.</summary>
public sealed class SimpleScroller : Component
{
    /// <summary>The cell that the others are copies of.</summary>
    public Node? Cell { get; set; }

    public int Columns { get; set; } = 1;

    [NotASetting] public IList Data { get; private set; } = Array.Empty<object>();

    public void SetDatas(IList list)
    {
        Data = list;
        var rows = Node.GetOrAdd<RecycleList>();
        rows.Row = Cell;
        rows.Columns = Columns;
        if (Cell != null) Cell.Active = false;
        rows.Show(list.Count, (row, index) => row.Get<ISimpleCellView>()?.UpdateCell(row, Data[index]!));
    }

    public void ClearActive() => SetDatas(Array.Empty<object>());
}
