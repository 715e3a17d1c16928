using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>Somebody who wants to see all of a list: down to its last row, and up to the first again.</summary>
sealed class ListWalk(RecycleList list)
{
    const int Most = 40; // presses; longer lists go on in the same way

    /// <summary>Those on a screen that scroll up and down and have something to press in their first row.</summary>
    public static IEnumerable<ListWalk> All(Screen screen) => Choices.All<RecycleList>(screen)
        .Where(static list => list is { Count: > 1, View: { Vertical: true, Range.Y: > 1 } } && ControlIn(list.RowOf(0)) != null)
        .Select(static list => new ListWalk(list));

    int Lines => (list.Count + list.Columns - 1) / list.Columns;

    /// <summary>The line of the list that the mark is on, or null beside the list.</summary>
    int? Line
    {
        get
        {
            for (var node = FocusManager.Ins.CurrentFocusItem?.Node; node != null; node = node.Parent)
                if (node.Parent == list.Node)
                    return Enumerable.Range(0, list.Count).First(entry => list.RowOf(entry) == node) / list.Columns;
            return null;
        }
    }

    static string? Marked => FocusManager.Ins.CurrentFocusItem?.Node.Path;

    public IEnumerable<string> Problems()
    {
        int last = Enumerable.Range(0, Math.Min(Lines, Most / 2))
            .TakeWhile(line => HasControl(line) || HasControl(line + 1)).Last(HasControl);
        list.ScrollTo(0);
        World.Current.Run(0.1f);
        FocusManager.Ins.Focus(ControlIn(list.RowOf(0)));
        int down = Walk(Key.Down, last);
        if (down != last)
        {
            yield return $"Down leaves {list.Node.Path} after line {down} of {Lines} for {Marked}";
            yield break;
        }
        int up = Walk(Key.Up, 0);
        if (up != 0) yield return $"Up leaves {list.Node.Path} after line {up} and not the first for {Marked}";
    }

    /// <summary>Goes on to a line, and gives the last one that it met.</summary>
    int Walk(Key arrow, int wanted)
    {
        int met = Line ?? -1;
        for (int press = 0; press < Most && met != wanted; press++)
        {
            Remote.Press(arrow, 0.02f, 0.1f);
            if (Line is not { } line) break;
            met = line;
        }
        return met;
    }

    bool HasControl(int line)
    {
        list.ScrollTo(line * list.Columns);
        World.Current.Run(0.02f);
        return ControlIn(list.RowOf(line * list.Columns)) != null;
    }

    static FocusItem? ControlIn(Node? row) => row?.AllBelow<FocusItem>(withInactive: false).Find(static item => item.IsActive);
}
