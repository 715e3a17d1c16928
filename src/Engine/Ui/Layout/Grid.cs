using System.Numerics;

namespace Engine;

/// <summary>Places nodes in cells of one size, line by line from the upper left.</summary>
public sealed class Grid : Arranger
{
    /// <summary>The size of a cell.</summary>
    public Vector2 Cell { get; set => Change(ref field, value); } = new(100);

    /// <summary>The space between two cells, across and down.</summary>
    public Vector2 Gap { get; set => Change(ref field, value); }

    /// <summary>How many cells a line holds; 0 for as many as fit.</summary>
    public int Columns { get; set => Change(ref field, value); }

    /// <summary>Where the lines stand in a wider room; stretched, the cells widen to fill it.</summary>
    public Align Along { get; set => Change(ref field, value); }

    internal override float Preferred(int axis)
    {
        Collect();
        int cells = axis == 1 ? (Items.Count + InALine - 1) / InALine : Columns > 0 ? Columns : Items.Count;
        return PaddingOf(axis) + Length(axis, cells);
    }

    internal override void Arrange(int axis)
    {
        Collect();
        int columns = InALine;
        float room = Node.Rect!.Size[axis] - PaddingOf(axis), cell = Cell[axis], at = PaddingBefore(axis);
        if (axis == 0 && Along == Align.Stretch) cell = (room + Gap.X) / columns - Gap.X;
        else if (axis == 0) at += Start(Along, room, Length(0, Math.Min(columns, Items.Count)));
        for (int i = 0; i < Items.Count; i++)
            Items[i].Place(axis, at + (axis == 0 ? i % columns : i / columns) * (cell + Gap[axis]), cell);
    }

    float Length(int axis, int cells) => Math.Max(cells * (Cell[axis] + Gap[axis]) - Gap[axis], 0);

    int InALine =>
        Columns > 0 ? Columns : Math.Max((int)((Node.Rect!.Size.X - PaddingOf(0) + Gap.X + 0.01f) / (Cell.X + Gap.X)), 1);
}
