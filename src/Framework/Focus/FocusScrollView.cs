using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// A scroll view with nothing in it to choose, such as a long text: the arrows scroll it before they leave it, the confirm key turns its
/// pages. If it IsText, it may have pictures that tell more; the arrow right leads to those that are seen, and left back.
/// </summary>
public sealed class FocusScrollView : FocusItem
{
    const float Page = 0.6f; // of what is seen

    public bool IsText { get; set; }

    [NotASetting] public override bool IsActive { get => base.IsActive && IsReading; set => base.IsActive = value; }

    public override FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        if (Turn(WayOf(dir))) return this;
        return dir == FocusDirType.Right && FirstInSight(list) is { } picture ? picture : base.Get(dir, list);
    }

    public override void OnPointerDown()
    {
        var view = Get<ScrollView>()!;
        if (!Turn(view.Vertical ? Vector2.UnitY : Vector2.UnitX)) view.ScrollTo(default);
    }

    internal override bool Keeps(FocusDirType way) => Turned(WayOf(way)) != null;

    bool IsReading => Get<ScrollView>() is { Usable: true, Content: { IsDestroyed: false } content } view
        && (view.Vertical && view.Range.Y > 1 || view.Horizontal && view.Range.X > 1)
        && (IsText || content.Node.GetBelow<FocusItem>(withInactive: false) == null);

    FocusItem? FirstInSight(IReadOnlyList<FocusItem> list) => list.Where(item => item.View?.Node == Node && !item.IsScrolledOut)
        .OrderByDescending(static item => item.GetScreenPos().Y).ThenBy(static item => item.GetScreenPos().X).FirstOrDefault();

    static Vector2 WayOf(FocusDirType dir) => dir switch
    {
        FocusDirType.Left => -Vector2.UnitX,
        FocusDirType.Right => Vector2.UnitX,
        FocusDirType.Up => -Vector2.UnitY,
        _ => Vector2.UnitY,
    };

    /// <summary>Scrolls on, unless that way has come to its end.</summary>
    bool Turn(Vector2 way)
    {
        if (Turned(way) is not { } wanted) return false;
        Get<ScrollView>()!.ScrollTo(wanted);
        return true;
    }

    /// <summary>Where the next page begins, or null at the end.</summary>
    Vector2? Turned(Vector2 way)
    {
        var view = Get<ScrollView>()!;
        var free = new Vector2(view.Horizontal ? way.X : 0, view.Vertical ? way.Y : 0);
        var wanted = Vector2.Clamp(view.Offset + free * view.Node.Rect!.Size * Page, default, view.Range);
        return Vector2.Distance(wanted, view.Offset) < 1 ? null : wanted;
    }
}
