using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// Where the focus is, and where the player came from. The arrow back leads there again, such as to the same row of a list, though another
/// one beside it may be nearer, and so does any arrow that leads into the same list.
/// </summary>
public readonly record struct FocusStep(FocusItem At, FocusItem? Left = null, FocusDirType? Back = null)
{
    public FocusStep Go(FocusDirType way, IReadOnlyList<FocusItem> list)
    {
        var left = way == Back && Left.OrNull() is { IsActive: true } active ? active : null;
        if (left != null && At.LeadsBack) return new(left);
        bool isKept = At.Keeps(way);
        var next = At.Get(way, list);
        if (isKept) return this;
        if (next == At) return left != null ? new(left) : this;
        if (left != null && LeadsAsWellTo(left, next, way) && At.Get(way, [left]) == left) next = left;
        if (LeadsBackIntoList(next)) next = Left!;
        bool staysAside = Left != null && At.LeadsBack && next.LeadsBack;
        return staysAside ? this with { At = next } : new(next, At, Opposite(way));
    }

    bool LeadsBackIntoList(FocusItem next) =>
        Left.OrNull() is { View: { } list, IsActive: true } && next.View == list && At.View != list;

    bool LeadsAsWellTo(FocusItem left, FocusItem next, FocusDirType way)
    {
        var here = At.Marked.OnScreen;
        var there = left.Marked.OnScreen;
        bool isOnRow = here.Min.Y < there.Max.Y && there.Min.Y < here.Max.Y;
        return way is FocusDirType.Left or FocusDirType.Right && isOnRow || AreBeside(left, next, way);
    }

    /// <summary>Whether an arrow that leads to one of them could as well lead to the other, with nothing between.</summary>
    static bool AreBeside(FocusItem one, FocusItem other, FocusDirType way)
    {
        var a = one.Marked.OnScreen;
        var b = other.Marked.OnScreen;
        return way is FocusDirType.Left or FocusDirType.Right
            ? Math.Abs(a.Center.X - b.Center.X) < Math.Max(a.Size.X, b.Size.X) / 2
            : Math.Abs(a.Center.Y - b.Center.Y) < Math.Max(a.Size.Y, b.Size.Y) / 2;
    }

    static FocusDirType Opposite(FocusDirType way) => way switch
    {
        FocusDirType.Left => FocusDirType.Right,
        FocusDirType.Right => FocusDirType.Left,
        FocusDirType.Up => FocusDirType.Down,
        _ => FocusDirType.Up,
    };
}
