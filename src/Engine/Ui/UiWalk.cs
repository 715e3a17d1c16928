/*
 * Turns the node trees of the canvases into flat lists of shown visuals, which all later questions
 * are answered from. Run rebuilds them: it empties and sorts the canvases, then walks down from
 * each canvas that has none above it, handing place, clip, opacity and the like from parent to
 * child. Drawing goes through the lists forwards, while searches for a cover or a hit go
 * backwards, so that the uppermost is found first. Answers therefore stand as of the last Run,
 * except where a visual is asked again whether it is working.
 */
using System.Numerics;

namespace Engine;

/// <summary>Goes through all canvases once a frame and notes what is seen where, for the drawing and for the pointer.</summary>
sealed class UiWalk
{
    readonly List<Canvas> inOrder = [];

    public void Run(List<Canvas> canvases)
    {
        inOrder.Clear();
        foreach (var canvas in canvases)
        {
            // All are emptied before any walk, since walking one canvas also fills those nested in
            // it.
            canvas.Forget();
            Insert(canvas);
        }
        foreach (var canvas in canvases) if (canvas.Above is null) Walk(canvas.Node, canvas, canvas.Begin());
    }

    public void Draw(UiBatch batch, bool withCovered)
    {
        // Nothing below the uppermost cover is drawn. A cover at (1, 3) starts the drawing with
        // visual 3 of canvas 1; canvases above that start at 0.
        var (lowest, first) = withCovered ? (0, 0) : FindCover(batch.Size) ?? (0, 0);
        for (int c = lowest; c < inOrder.Count; c++)
        {
            var canvas = inOrder[c];
            batch.Scale = canvas.Top.PixelsPerUnit;
            for (int i = c == lowest ? first : 0; i < canvas.Count; i++)
            {
                ref var shown = ref canvas.Visuals[i];
                // Asked again, as the visual may have stopped working since the walk.
                if (shown.Opacity <= 0 || !shown.Visual.IsWorking) continue;
                try { shown.Visual.Draw(batch, shown.Brush); }
                catch (Exception fault) { Log.Exception($"[Ui] {shown.Visual} can't be drawn", fault); }
            }
        }
    }

    /// <summary>Where the uppermost visual is that hides the whole window, if there is one.</summary>
    public (int Canvas, int Visual)? FindCover(Vector2 window)
    {
        for (int c = inOrder.Count - 1; c >= 0; c--)
            for (int i = inOrder[c].Count - 1; i >= 0; i--)
                if (inOrder[c].Visuals[i].Covers(window)) return (c, i);
        return null;
    }

    public Visual? VisualAt(Vector2 point, int belowOrder)
    {
        for (int c = inOrder.Count - 1; c >= 0; c--)
        {
            // With belowOrder 5, canvases of order 5 and more are passed over and 4 is the first
            // searched.
            if (inOrder[c].DrawnOrder >= belowOrder) continue;
            for (int i = inOrder[c].Count - 1; i >= 0; i--)
                if (IsHit(inOrder[c].Visuals[i], point)) return inOrder[c].Visuals[i].Visual;
        }
        return null;
    }

    public bool IsTaken(in Bounds place)
    {
        foreach (var canvas in inOrder)
            for (int i = 0; i < canvas.Count; i++)
            {
                ref var shown = ref canvas.Visuals[i];
                // One point stands for the whole overlap: if it reaches from 6 to 10, the hit is
                // tried at 8.
                if (shown.Touchable && shown.Seen.Touches(place) && IsHit(shown, shown.Seen.Cut(place).Center)) return true;
            }
        return false;
    }

    public List<Bounds> TextsBelow(Node top, Vector2 window)
    {
        var places = new List<Bounds>();
        var (lowest, first) = FindCover(window) ?? (0, 0);
        for (int c = lowest; c < inOrder.Count; c++)
            for (int i = c == lowest ? first : 0; i < inOrder[c].Count; i++)
            {
                ref var shown = ref inOrder[c].Visuals[i];
                if (shown is not { Opacity: > 0, Visual: Label { IsWorking: true, Text: not "" } text } || !IsIn(text.Node, top)) continue;
                var place = text.Written.Around(shown.ToScreen).Cut(shown.Clip);
                if (!place.IsEmpty) places.Add(place);
            }
        return places;

        static bool IsIn(Node? node, Node top) => node is not null && (node == top || IsIn(node.Parent, top));
    }

    static bool IsHit(in Shown shown, Vector2 point)
    {
        if (!shown.Touchable || !shown.Seen.Contains(point) || !shown.Clip.Contains(point) || !shown.Visual.IsWorking) return false;
        // What is scaled to nothing has no way back from the screen, so it can't be hit.
        if (!Matrix3x2.Invert(shown.ToScreen, out var back)) return false;
        var own = Vector2.Transform(point, back);
        // The node's rectangle counts here, not the extent: what is drawn beyond it is seen but
        // not hit.
        return shown.Visual.Node.Rect!.Bounds.Contains(own) && shown.Visual.IsHitAt(own);
    }

    /// <summary>How a visual was shown last; null when it wasn't.</summary>
    public Matrix3x2? ToScreen(Visual visual)
    {
        foreach (var canvas in inOrder)
            for (int i = 0; i < canvas.Count; i++)
                if (ReferenceEquals(canvas.Visuals[i].Visual, visual)) return canvas.Visuals[i].ToScreen;
        return null;
    }

    /// <summary>Keeps the canvases in drawing order; of equal ones the later comes on top.</summary>
    void Insert(Canvas canvas)
    {
        int at = inOrder.Count;
        // Kept as it was at the walk, so that sorting and VisualAt go by the same number even if
        // TotalOrder changes afterwards.
        canvas.DrawnOrder = canvas.TotalOrder;
        while (at > 0 && inOrder[at - 1].DrawnOrder > canvas.DrawnOrder) at--;
        inOrder.Insert(at, canvas);
    }

    /// <summary>
    /// Notes a node's own visuals before its children's, so children lie on top. Each node gets a
    /// scope of its own, so what its groups change reaches its children but not its siblings.
    /// </summary>
    static void Walk(Node node, Canvas canvas, in UiScope above)
    {
        UiScope.Enter(above, node, out var scope);
        if (node.Rect is { } rect)
        {
            // A nested canvas of order 0 doesn't take over; its visuals stay in the list of the
            // canvas above.
            if (rect.Canvas is { Order: not 0, IsWorking: true } own) canvas = own;
            foreach (var group in rect.Groups) if (group.IsWorking) group.Apply(ref scope);
            // Ends the whole branch, children included.
            if (scope.Clip.IsEmpty) return;
            foreach (var visual in rect.Visuals) if (visual.IsWorking) Note(visual, canvas, scope);
        }
        var children = node.ChildList;
        bool isList = node.Rect is { IsScrolled: true };
        for (int i = 0; i < children.Count; i++)
            if (children[i].Active && !(isList && IsFarOff(children[i], scope))) Walk(children[i], canvas, scope);
    }

    /// <summary>Whether a row of scrolled content, with as much room again around it, is out of sight; then what is on it is too.</summary>
    static bool IsFarOff(Node row, in UiScope scope)
    {
        if (row.Rect is not { } rect) return false;
        var place = new Vector2(row.Position.X, row.Position.Y);
        var bounds = rect.Bounds;
        var more = rect.Size;
        // Measured in the list's space. A row 40 high is tested as 120 high, which leaves room for
        // what reaches over its edges.
        return !scope.Around(new(place + bounds.Min - more, place + bounds.Max + more)).Touches(scope.Clip);
    }

    static void Note(Visual visual, Canvas canvas, in UiScope scope)
    {
        var seen = scope.Around(visual.Extent);
        if (!seen.Touches(scope.Clip)) return;
        ref var shown = ref canvas.Add();
        shown.Visual = visual;
        shown.Seen = seen;
        shown.X = scope.X;
        shown.Y = scope.Y;
        shown.Origin = scope.Origin;
        shown.Clip = scope.Clip;
        shown.Edges = scope.Edges;
        shown.Opacity = scope.Opacity;
        shown.Shade = scope.Shade;
        shown.Grey = scope.Grey | visual.Grey;
        // One untouchable level above is enough to keep the pointer off, just as one grey level is
        // enough to make it grey.
        shown.Touchable = scope.Touchable && visual.Touchable;
    }
}
