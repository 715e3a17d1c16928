using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

// Whether it can be reached on the screen.
public partial class FocusItem
{
    const float LeastRest = 20; // more than the air at the end of a list

    /// <summary>The scroll view that it lies in, if any.</summary>
    internal ScrollView? View => Node.Parent?.GetAbove<ScrollView>();

    /// <summary>Whether its scroll view would have to move to show it.</summary>
    internal bool IsScrolledOut => View is { } view && !view.Node.Rect!.OnScreen.Contains(Target!.OnScreen.Center);

    /// <summary>What its scroll view shows of it; the rest may lie under other controls.</summary>
    internal Bounds InSight => View is { } view ? Marked.OnScreen.Cut(view.Node.Rect!.OnScreen) : Marked.OnScreen;

    /// <summary>Whether the pointer could touch it, or at least the view that it is scrolled out of.</summary>
    internal bool IsReachable => IsWorking && Target is { } target && Touch.Reaches(IsScrolledOut ? View!.Node.Rect! : target);

    internal void ScrollToIt()
    {
        if (View is { } view) view.Show(RowIn(view));
    }

    /// <summary>
    /// Before the arrows leave a list, it shows what nothing on it can be chosen of, beyond the last control that way. False if there is
    /// hardly anything.
    /// </summary>
    internal bool ShowsRest(FocusDirType way)
    {
        if (View is not { Vertical: true } view || way is not (FocusDirType.Up or FocusDirType.Down)) return false;
        var window = view.Node.Rect!;
        var here = window.BoundsOf(Target!);
        float heading = view.Heading.Y;
        float gliding = heading - view.Offset.Y; // it goes up by so much
        bool isDown = way == FocusDirType.Down;
        float rest = isDown ? view.Range.Y - heading : heading;
        float room = isDown ? window.Bounds.Max.Y - here.Max.Y - gliding : here.Min.Y + gliding - window.Bounds.Min.Y;
        float step = Math.Min(rest, room); // and it stays in sight
        if (step < LeastRest) return false;
        view.ScrollTo(view.Heading + new Vector2(0, isDown ? step : -step));
        return true;
    }

    /// <summary>What to scroll to: the whole row that it is on, unless that is larger than the view.</summary>
    UiRect RowIn(ScrollView view)
    {
        var row = EntryIn(view);
        return row.Rect is { } rect && rect.Size.X <= view.Node.Rect!.Size.X && rect.Size.Y <= view.Node.Rect.Size.Y ? rect : Target!;
    }

    /// <summary>Null outside lists.</summary>
    internal ListedPlace? PlaceInList
    {
        get
        {
            if (View is not { } view || EntryIn(view) is not { Parent: { } list, Rect: { } rect } entry) return null;
            return new(list.Path, rect.AnchoredPosition, $"{Node.Path[entry.Path.Length..]}/{(entry == Node ? 0 : Node.SiblingIndex)}");
        }
    }

    /// <summary>What it belongs to of all that is scrolled.</summary>
    Node EntryIn(ScrollView view)
    {
        var entry = Node;
        while (entry.Parent is { } above && above != view.Content?.Node) entry = above;
        return entry;
    }
}
