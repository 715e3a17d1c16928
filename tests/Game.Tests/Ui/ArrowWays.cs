using Engine.Tests;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>What players without a pointer expect of the arrows on a screen that is open.</summary>
sealed class ArrowWays
{
    const float Seam = 2; // by which neighbors may overlap, in pixels
    static readonly FocusDirType[] arrows = Enum.GetValues<FocusDirType>();

    readonly FocusItem[] all = [.. FocusManager.Ins.CurrentFocusItems.Where(static item => item is { IsActive: true, IsGround: false })];
    readonly Dictionary<FocusItem, FocusItem[]> ways;
    readonly FocusItem start = FocusManager.Ins.CurrentFocusItem!;
    readonly Action wait;

    /// <summary>While it waits, a list scrolls.</summary>
    public ArrowWays(Action wait)
    {
        this.wait = wait;
        ways = all.Append(start).Distinct().ToDictionary(static item => item, From);
    }

    /// <summary>Whatever would make them sigh, from where the mark is now.</summary>
    public IEnumerable<string> Problems()
    {
        foreach (var item in all.Except(Reached())) yield return $"the arrows don't reach {item.Node.Path}";
        foreach (var from in all.Where(static item => item is not (FocusSlider or FocusScrollView)))
            foreach (var arrow in arrows)
                if ((arrow is FocusDirType.Left or FocusDirType.Right ? OffTheRow(from, arrow) : Passed(from, arrow)) is { } problem)
                    yield return $"{arrow} from {from.Node.Path} leads to {ways[from][(int)arrow].Node.Path} {problem}";
        foreach (var item in Traps()) yield return $"no arrows lead from {item.Node.Path} back to {start.Node.Path}";
    }

    FocusItem[] From(FocusItem item) => [.. arrows.Select(arrow => item.Get(arrow, all))];

    HashSet<FocusItem> Reached()
    {
        var reached = new HashSet<FocusItem> { start };
        for (var next = new Queue<FocusItem>(reached); next.TryDequeue(out var from);)
            foreach (var to in ways[from])
                if (reached.Add(to)) next.Enqueue(to);
        return reached;
    }

    /// <summary>Those from which there is no way to the start.</summary>
    IEnumerable<FocusItem> Traps()
    {
        var begun = new FocusStep(start);
        var free = arrows.Select(arrow => begun.Go(arrow, all)).Where(step => BackFrom(step) == start)
            .Select(static step => step.At).Append(start).ToHashSet();
        while (NextFree(free) is { } next) free.Add(next);
        return all.Except(free);
    }

    FocusItem? NextFree(HashSet<FocusItem> free)
    {
        FocusItem[] stuck = [.. all.Except(free)];
        return Array.Find(stuck, item => ways[item].Any(free.Contains)) ?? Array.FindLast(stuck, item => LeadsOnOnceSeen(item, free));
    }

    /// <summary>Whether there is a way after its list has scrolled to it.</summary>
    bool LeadsOnOnceSeen(FocusItem item, HashSet<FocusItem> free)
    {
        FocusManager.Ins.Focus(item);
        wait();
        return item.IsWorking && From(item).Any(free.Contains);
    }

    /// <summary>
    /// Left and right keep to the row as long as it goes on, and the arrow back leads there again. From a list they lead to what stands
    /// beside it.
    /// </summary>
    string? OffTheRow(FocusItem from, FocusDirType arrow)
    {
        if (from.Row != "" || IsHidden(from)) return null;
        var to = ways[from][(int)arrow];
        bool staysOnRow = to != from && ShareRow(from, to);
        if (!staysOnRow)
        {
            if (to != from && to is { IsAside: true, LeadsBack: true } && ListOf(from) is null) return "on another row";
            var missed = Array.Find(all, item => IsNext(from, item, arrow)) ?? MissedBesideList(from, to, arrow);
            return missed is not null ? $"and not to {missed.Node.Path}" : SlipsAside(from, to, arrow) ? "though its row ends there" : null;
        }
        var back = BackFrom(new FocusStep(from).Go(arrow, all));
        return ShareRow(from, back) ? null : $"and from there back to {back.Node.Path}";
    }

    /// <summary>Whether an arrow leads from the end of a row into the next one, where up or down leads.</summary>
    bool SlipsAside(FocusItem from, FocusItem to, FocusDirType arrow)
    {
        if (to == from || ListOf(from) is not null || ListOf(to) is not null || to.Node.Parent == from.Node.Parent) return false;
        var last = ways[from][(int)(arrow == FocusDirType.Left ? FocusDirType.Right : FocusDirType.Left)];
        bool endsRow = last != from && last.Node.Parent == from.Node.Parent && ShareRow(last, from);
        return endsRow && (ways[from][(int)FocusDirType.Up] == to || ways[from][(int)FocusDirType.Down] == to);
    }

    FocusItem? MissedBesideList(FocusItem from, FocusItem to, FocusDirType arrow)
    {
        if (ListOf(from) is not { Vertical: true } list || ListOf(to) == list || IsBeside(to)) return null;
        return Array.Find(all, item => ListOf(item) != list && IsBeside(item) && item.Get<FocusCancelItem>() == null);

        bool IsBeside(FocusItem item)
        {
            var (window, there) = (list.Node.Rect!.OnScreen, item.Marked.OnScreen);
            bool isPast = arrow == FocusDirType.Left ? there.Max.X < window.Min.X + Seam : there.Min.X > window.Max.X - Seam;
            return isPast && there.Min.Y < window.Max.Y && there.Max.Y > window.Min.Y;
        }
    }

    FocusItem BackFrom(FocusStep step) => step.Back is { } back ? step.Go(back, all).At : step.At;

    static bool IsNext(FocusItem from, FocusItem item, FocusDirType arrow)
    {
        var (here, there) = (from.Marked.OnScreen, item.Marked.OnScreen);
        bool isAhead = arrow == FocusDirType.Left ? there.Max.X <= here.Min.X + Seam : there.Min.X >= here.Max.X - Seam;
        bool isLevel = MathF.Abs(here.Center.Y - there.Center.Y) < 0.4f * MathF.Min(here.Size.Y, there.Size.Y);
        return isAhead && isLevel && !IsScrolledAway(item, from);
    }

    static bool ShareRow(FocusItem one, FocusItem other)
    {
        if (one.Entry is { } entry && other.Entry == entry) return true;
        var (a, b) = (one.Marked.OnScreen, other.Marked.OnScreen);
        return MathF.Min(a.Max.Y, b.Max.Y) - MathF.Max(a.Min.Y, b.Min.Y) > MathF.Min(a.Size.Y, b.Size.Y) / 4;
    }

    /// <summary>
    /// Up and down lead past nothing that lies wholly between and no farther aside, and neither into a list that stands beside nor out of
    /// it.
    /// </summary>
    string? Passed(FocusItem from, FocusDirType arrow)
    {
        if (from is not { RowAbove: "", RowBelow: "" }) return null;
        var to = ways[from][(int)arrow];
        if (ListOf(from) != ListOf(to) && (StandsBeside(ListOf(to), from) || StandsBeside(ListOf(from), to))) return "sideways";
        var passed = Array.Find(all, item => IsPassed(item, from, to) && !IsAsideInRowOf(to, item));
        return passed is null ? null : $"past {passed.Node.Path}";
    }

    static bool StandsBeside(ScrollView? list, FocusItem item)
    {
        if (list is not { Vertical: true, Horizontal: false }) return false;
        var (window, there) = (list.Node.Rect!.OnScreen, item.Marked.OnScreen);
        bool isPast = there.Max.X < window.Min.X + Seam || there.Min.X > window.Max.X - Seam;
        return isPast && there.Center.Y > window.Min.Y && there.Center.Y < window.Max.Y;
    }

    static bool IsAsideInRowOf(FocusItem to, FocusItem item) => item.IsAside && RowOf(item) is { } row && row == RowOf(to);

    static bool IsPassed(FocusItem item, FocusItem from, FocusItem to)
    {
        var (start, here, end) = (from.Marked.OnScreen, item.Marked.OnScreen, to.Marked.OnScreen);
        var (lower, upper) = start.Center.Y < end.Center.Y ? (start, end) : (end, start);
        bool scrollsOn = ListOf(from) is { } list && ListOf(to) == list && ListOf(item) != list;
        bool isBetween = here.Min.Y > lower.Max.Y - 1 && here.Max.Y < upper.Min.Y + 1;
        if (ListOf(from) != ListOf(to)) // the rows of lists are met, and left, as a whole
        {
            if (HasRows(from)) start = RowOf(from)!.Rect!.OnScreen;
            if (HasRows(to)) end = ListOf(to)!.Node.Rect!.OnScreen;
        }
        return isBetween && !scrollsOn && !IsScrolledAway(item, from) && Aside(here) <= Aside(end);

        float Aside(Bounds other) => MathF.Max(0, MathF.Max(other.Min.X - start.Max.X, start.Min.X - other.Max.X));
    }

    static bool HasRows(FocusItem item) => ListOf(item)?.Content?.Node.Get<RecycleList>() != null;

    static bool IsScrolledAway(FocusItem item, FocusItem from) => IsHidden(item) && ListOf(item) != ListOf(from);

    static bool IsHidden(FocusItem item) => ListOf(item) is { } list && !list.Node.Rect!.OnScreen.Contains(item.Marked.OnScreen.Center);

    /// <summary>The entry of a list that it is on; there, what is to be done comes before what is to be read.</summary>
    static Node? RowOf(FocusItem item)
    {
        var content = ListOf(item)?.Content?.Node;
        var row = item.Node;
        while (row != null && row.Parent != content) row = row.Parent;
        return content == null ? null : row;
    }

    static ScrollView? ListOf(FocusItem item) => item.Node.Parent?.GetAbove<ScrollView>();
}
