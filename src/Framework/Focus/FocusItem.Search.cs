using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

// Where the focus goes from here.
public partial class FocusItem
{
    const float Narrowest = 0.45f, FarAside = 0.05f, AlmostStraight = 0.9f, MostOverlap = 0.2f;
    const float Seam = 1; // by which neighbors may overlap, in pixels

    // How near something seems: what belongs together is nearer, a step aside counts several times, what lies on the same row hardly.
    const float SiblingBonus = 2, Detour = 8, OnTheWay = 0.05f, Straightness = 0.02f, Touching = 0.001f;

    // Left and right keep to the row, though what stands just below it may be nearer: that counts more than all else. On one row are those
    // that share so much of the lower one's height, or more if they are farther apart than half the window's height.
    const float OnRow = 5000, LeastShared = 0.25f, LeastSharedAfar = 0.6f;

    /// <summary>
    /// Neighbors that a screen names; without them the best one in that way is found. In layouts "left" and "right" are places.
    /// </summary>
    [NotASetting] public FocusItem? Left { get; set; }
    [NotASetting] public FocusItem? Right { get; set; }
    [NotASetting] public FocusItem? Up { get; set; }
    [NotASetting] public FocusItem? Down { get; set; }

    /// <summary>Keeps the focus from leaving in that way.</summary>
    public bool DisableLeft { get; set; }
    public bool DisableRight { get; set; }
    public bool DisableUp { get; set; }
    public bool DisableDown { get; set; }

    /// <summary>What it is a part of that can have the focus itself.</summary>
    public FocusItem? Entry
    {
        get
        {
            var above = Node.Parent?.GetAbove<FocusItem>();
            return above is FocusScrollView ? null : above;
        }
    }

    /// <summary>Whether an arrow does something here, such as to scroll a text, instead of leading on.</summary>
    internal virtual bool Keeps(FocusDirType way) => false;

    /// <summary>The item to which the focus moves from here; itself when there is no other.</summary>
    public virtual FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        var (isBlocked, named, way) = dir switch
        {
            FocusDirType.Left => (DisableLeft, Left, -Vector2.UnitX),
            FocusDirType.Right => (DisableRight, Right, Vector2.UnitX),
            FocusDirType.Up => (DisableUp, Up, Vector2.UnitY),
            _ => (DisableDown, Down, -Vector2.UnitY),
        };
        if (isBlocked) return this;
        if (named != null && named.IsActive) return named;
        string row = dir switch { FocusDirType.Up => RowAbove, FocusDirType.Down => RowBelow, _ => "" };
        if (row != "" && (NearestOf(row, way, list) ?? (FocusManager.Ins.KnowsRow(row) ? this : null)) is { } next) return next;
        if (Row != "" && dir is FocusDirType.Left or FocusDirType.Right) list = [.. list.Where(item => item.Row == Row)];
        if (Search(way, list) is not { } found)
            return dir == FocusDirType.Left && View?.Get<FocusScrollView>() is { IsActive: true } text ? text : this;
        bool isReading = IsAside && ActionsBeside(this, list).Any(); // else there was nothing better on its row
        return way.X == 0 && !isReading && found.IsAside ? MainOfRow(found, list) : CounterpartIn(found);
    }

    /// <summary>Of a list's row, what there is to do comes before what is only there to be read.</summary>
    FocusItem MainOfRow(FocusItem read, IReadOnlyList<FocusItem> list)
    {
        var actions = ActionsBeside(read, list);
        return actions.Contains(this) ? read : actions.MinBy(item => Vector2.Distance(item.GetScreenPos(), GetScreenPos())) ?? read;
    }

    IEnumerable<FocusItem> ActionsBeside(FocusItem read, IReadOnlyList<FocusItem> list)
    {
        if (read.View is not { } view) return [];
        var row = view.Content?.Get<RecycleList>() == null ? null : read.EntryIn(view);
        if (row == null && View != view) return [];
        return list.Where(item => !item.IsAside && item.View == view && IsOnRow(item) && item.IsActive);

        bool IsOnRow(FocusItem item) => row == null ? read.SharesHeight(item, LeastShared) : item.EntryIn(view) == row;
    }

    FocusItem? NearestOf(string row, Vector2 way, IReadOnlyList<FocusItem> list) =>
        list.Where(item => (item.Row == row || item.Node.Tag == row && IsAhead(item, way)) && item.IsActive)
            .MinBy(item => Vector2.Distance(item.GetScreenPos(), GetScreenPos()));

    bool IsAhead(FocusItem item, Vector2 way) => Vector2.Dot(item.GetScreenPos() - GetScreenPos(), way) > 0;

    /// <summary>From a button of a row the focus goes to the same button of the next row, if that has it.</summary>
    FocusItem CounterpartIn(FocusItem next)
    {
        if (Entry?.Node is not { } row || next.Node == row || next.Node.Parent != row.Parent) return next;
        string place = Node.Path[row.Path.Length..];
        var parts = new List<FocusItem>();
        next.Node.GetAllBelow(parts, withInactive: false);
        return parts.Find(part => part.IsActive && part.Node.Path[next.Node.Path.Length..] == place) ?? next;
    }

    /// <summary>
    /// The best one in a direction. Left and right lead along the row, and elsewhere only where that ends. Up and down lead through a whole
    /// list before they leave it; to another row also where that stands far aside, but never past anything.
    /// </summary>
    public virtual FocusItem? Search(Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        if (View is not { Vertical: true } view) return dir.X != 0 ? SearchBeside(dir, list) : SearchNextRow(dir, list);
        if (dir.X != 0) return SearchFromList(view, dir, list);
        var inside = view.Range.Y > 1 ? SearchNextRow(dir, [.. list.Where(item => item.View == view)]) : null;
        return inside ?? SearchNextRow(dir, [.. list.Where(item => item.View == view || !IsBeside(view, item))]);
    }

    /// <summary>
    /// Where a row of a list ends, the arrow leads to what stands beside the list rather than to its tabs. If nothing does on either side,
    /// it leads below or above the list, or one would have to go through all of a long one.
    /// </summary>
    FocusItem? SearchFromList(ScrollView view, Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        var next = SearchAlongRow(dir, list);
        if (next != null && (next.View == view || IsOnRowOf(next))) return next;
        FocusItem[] around = [.. list.Where(item => item.View != view && item.Get<FocusCancelItem>() == null)];
        var window = view.Node.Rect!.OnScreen;
        next = SearchAlongRow(dir, [.. around.Where(item => IsBeside(window, item.Marked.OnScreen, dir))]) ?? next;
        bool hasWayOut = next != null || Array.Exists(around, item => IsBeside(window, item.Marked.OnScreen, -dir));
        if (hasWayOut || view.Range.Y <= 1) return next;
        return SearchNextRow(-Vector2.UnitY, around) ?? SearchNextRow(Vector2.UnitY, around);
    }

    /// <summary>Who comes to the end of a row doesn't slip aside to the next one, where up or down leads.</summary>
    FocusItem? SearchBeside(Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        var found = SearchAlongRow(dir, list);
        if (found == null || IsOnRowOf(found) || found.Node.Parent == Node.Parent) return found;
        if (found.View is { } window && IsPast(Marked.OnScreen, window.Node.Rect!.OnScreen, dir)) return found;
        bool endsRow = SearchAlongRow(-dir, list) is { } last && last.Node.Parent == Node.Parent && IsOnRowOf(last);
        return endsRow && (LeadsToRowOf(FocusDirType.Up) || LeadsToRowOf(FocusDirType.Down)) ? null : found;

        bool LeadsToRowOf(FocusDirType way) => Get(way, list) is var next && next != this && (next == found || next.IsOnRowOf(found));
    }

    FocusItem? SearchNextRow(Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        var all = list;
        FocusItem? best = null;
        for (var onTheWay = list; (Search(dir, onTheWay, Narrowest) ?? Search(dir, onTheWay, FarAside)) is { } nearer;)
        {
            best = nearer;
            list = [.. list.Where(item => item != nearer)]; // in a window that is just opening it may be so flat that it lies before itself
            onTheWay = [.. list.Where(item => IsOnTheWay(item, nearer))];
        }
        return best == null ? null : EntranceTo(best, dir, all);
    }

    /// <summary>
    /// Into a list one comes by its first row, or from below by the last that is seen, though others may be nearer. Not from beside it,
    /// as from the end of a column of tabs: there left and right lead.
    /// </summary>
    FocusItem? EntranceTo(FocusItem found, Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        if (found.View is not { Vertical: true, Horizontal: false } view || view == View) return found;
        if (IsBeside(view, this)) return null;
        FocusItem[] seen = [.. list.Where(item => item.View == view && !item.IsScrolledOut && item.IsActive)];
        var first = seen.MinBy(item => Vector2.Dot(item.GetScreenPos(), dir));
        if (first == null || first.SharesHeight(found, LeastShared)) return found;
        return seen.Where(item => first.SharesHeight(item, LeastShared))
            .MinBy(item => (item.IsAside, Vector2.Distance(item.GetScreenPos(), GetScreenPos())));
    }

    /// <summary>From afar a row may begin with what is less clearly on it than the rest.</summary>
    FocusItem? SearchAlongRow(Vector2 dir, IReadOnlyList<FocusItem> list)
    {
        var best = Search(dir, list, Narrowest);
        if (best == null || !IsAfar(best) || !IsOnRowOf(best)) return best;
        return Search(dir, [.. list.Where(item => SharesHeight(item, LeastShared) && IsBefore(item, best, dir))], Narrowest) ?? best;
    }

    /// <summary>Whether a control ends before another one begins.</summary>
    static bool IsBefore(FocusItem item, FocusItem other, Vector2 dir) => IsPast(item.Marked.OnScreen, other.Marked.OnScreen, dir);

    /// <summary>Whether left and right lead from a list to something, or back.</summary>
    static bool IsBeside(ScrollView list, FocusItem item)
    {
        var window = list.Node.Rect!.OnScreen;
        var there = item.Marked.OnScreen;
        bool isPast = IsPast(window, there, Vector2.UnitX) || IsPast(window, there, -Vector2.UnitX);
        return isPast && there.Center.Y > window.Min.Y && there.Center.Y < window.Max.Y;
    }

    static bool IsBeside(Bounds list, Bounds there, Vector2 dir) =>
        IsPast(list, there, dir) && there.Min.Y < list.Max.Y && there.Max.Y > list.Min.Y;

    static bool IsPast(Bounds here, Bounds there, Vector2 dir) =>
        dir.X > 0 ? here.Max.X < there.Min.X + Seam : here.Min.X > there.Max.X - Seam;

    /// <summary>
    /// Whether a control lies wholly between this one and another, above or below, and no farther aside. To another that isn't straight
    /// ahead, the way is so wide that it takes in whatever lies rather ahead than aside; also to the edge of a screen, and from there.
    /// </summary>
    bool IsOnTheWay(FocusItem item, FocusItem other)
    {
        bool scrollsOn = View is { } view && other.View == view && item.View != view;
        if (scrollsOn) return false;
        var from = WidthFrom(item);
        var here = item.WidthFrom(this);
        var to = other.WidthFrom(this);
        var (lower, upper) = from.Center.Y < to.Center.Y ? (from, to) : (to, from);
        float width = Aside(from, to);
        float ahead = Math.Max(here.Min.Y - from.Max.Y, from.Min.Y - here.Max.Y);
        bool isToEdge = LeadsBack || other.LeadsBack;
        if (isToEdge || width > 0) width = Math.Max(width, isToEdge ? ahead : ahead / 2);
        return here.Min.Y > lower.Max.Y - Seam && here.Max.Y < upper.Min.Y + Seam && Aside(from, here) <= width;
    }

    static float Aside(Bounds from, Bounds to) => Math.Max(0, Math.Max(to.Min.X - from.Max.X, from.Min.X - to.Max.X));

    FocusItem? Search(Vector2 dir, IReadOnlyList<FocusItem> list, float narrowest)
    {
        var from = Start;
        var view = View;
        float unit = World.Get<UiSystem>().WindowSize.Y / 2, bestScore = 0;
        FocusItem? best = null;
        for (int i = 0; i < list.Count; i++)
        {
            var candidate = list[i];
            if (ReferenceEquals(candidate, this) || candidate.IsGround) continue;
            var (way, gap) = WayTo(candidate, from, dir);
            float dot = Vector2.Dot(dir, way) / way.Length();
            if (!(dot > narrowest)) continue; // also when both stand at the same place
            bool leaves = dir.X != 0 && candidate.LeadsBack && (dot < AlmostStraight || candidate.IsAside && !IsOnRowOf(candidate));
            if (leaves) continue; // who comes to the end of a row stays there
            bool isSibling = candidate.Node.Parent == Node.Parent || candidate.Node.Parent == Node
                || view != null && candidate.View == view;
            float nearness = 1 / Math.Max(gap / unit, Touching) * (isSibling ? SiblingBonus : 1);
            float score = nearness + WeightByDot(dot) + (dir.X != 0 && IsOnRowOf(candidate) ? OnRow : 0);
            if (score <= bestScore || candidate.View != view && candidate.IsScrolledOut || !candidate.IsActive) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    /// <summary>The nearest control that leads back from its screen, or null.</summary>
    internal FocusItem? WayOutBeside(IEnumerable<FocusItem> controls) =>
        controls.Where(static item => item.Get<FocusCancelItem>() != null && item.IsActive)
            .MinBy(item => Vector2.Distance(item.GetScreenPos(), GetScreenPos()));

    /// <summary>Where the arrows set out: on the ground of a whole screen, from its middle.</summary>
    Bounds Start => Marked.OnScreen is var marked && IsGround ? new(marked.Center, marked.Center) : marked;

    /// <summary>Whether they stand side by side, or are parts of one entry.</summary>
    bool IsOnRowOf(FocusItem other)
    {
        if (Entry is { } entry && other.Entry == entry) return true;
        return SharesHeight(other, IsAfar(other) ? LeastSharedAfar : LeastShared);
    }

    bool SharesHeight(FocusItem other, float least)
    {
        var here = Marked.OnScreen;
        var there = other.SeenFrom(this);
        float shared = Math.Min(here.Max.Y, there.Max.Y) - Math.Max(here.Min.Y, there.Min.Y);
        return shared > least * Math.Min(here.Size.Y, there.Size.Y);
    }

    bool IsAfar(FocusItem other) => Aside(Marked.OnScreen, other.SeenFrom(this)) > World.Get<UiSystem>().WindowSize.Y / 2;

    Bounds SeenFrom(FocusItem other) => other.View == View ? Marked.OnScreen : InSight;

    /// <summary>
    /// Who comes from above or below a list, or leaves it there, meets its rows as a whole, wherever on them their buttons are. So a list's
    /// tabs are never passed.
    /// </summary>
    Bounds WidthFrom(FocusItem other)
    {
        var marked = Start;
        if (View is not { } view || other.View == view || view.Content?.Get<RecycleList>() == null) return marked;
        var row = EntryIn(view).Rect!.OnScreen;
        return new(marked.Min with { X = row.Min.X }, marked.Max with { X = row.Max.X });
    }

    /// <summary>
    /// The way to another control, to the side only as far as the two pass by each other, and how much room is between them. So a wide
    /// row below lies straight ahead of everything above it.
    /// </summary>
    (Vector2 Way, float Gap) WayTo(FocusItem other, Bounds from, Vector2 dir)
    {
        var whole = other.Marked.OnScreen;
        var to = other.SeenFrom(this);
        var ahead = Vector2.Abs(dir);
        var way = other.GetScreenPos() + to.Center - whole.Center - from.Center;
        bool liesOnIt = to.Contains(from.Center) || from.Contains(to.Center);
        if (liesOnIt && other.View == View) return WayWithin(from, to, dir);
        float deviation = Vector2.Dot(Vector2.Abs(way), Vector2.One - ahead);
        if (dir.Y != 0)
        {
            from = WidthFrom(other);
            var row = other.WidthFrom(this);
            way.X = row.Center.X - from.Center.X;
            to = new(to.Min with { X = row.Min.X }, to.Max with { X = row.Max.X });
        }
        var halves = (from.Size + to.Size) / 2;
        float overlap = Vector2.Dot(halves, ahead) - Vector2.Dot(way, dir), smaller = Vector2.Dot(Vector2.Min(from.Size, to.Size), ahead);
        if (overlap > MostOverlap * smaller) return default; // it lies beside and not ahead
        var past = way - Vector2.Clamp(way, -halves, halves);
        var aside = past * (Vector2.One - ahead);
        float room = Vector2.Dot(Vector2.Abs(past), ahead) + Detour * aside.Length();
        // Tiles touch at their corners.
        return (way * ahead + aside, room + Straightness * deviation);
    }

    /// <summary>
    /// The same between a row and a button on it. They lie side by side only along the row: first come its other buttons, then the row
    /// itself, unless that would lead back to where the arrow comes from.
    /// </summary>
    static (Vector2 Way, float Gap) WayWithin(Bounds from, Bounds to, Vector2 dir)
    {
        bool leadsOut = to.Size.X * to.Size.Y > from.Size.X * from.Size.Y;
        var row = leadsOut ? to : from;
        bool isAlong = row.Size.X > row.Size.Y == (dir.X != 0);
        float toCenter = Vector2.Dot(to.Center - from.Center, dir);
        if (!isAlong || (leadsOut ? toCenter < 0 : toCenter <= 0)) return default;
        return (dir, leadsOut ? Vector2.Dot(row.Size, Vector2.Abs(dir)) / 2 + toCenter : toCenter * OnTheWay);
    }

    /// <summary>What the angle counts: the same for all that are almost straight ahead.</summary>
    public float WeightByDot(float dot) => dot > AlmostStraight ? 1000 : dot * 1000;
}
