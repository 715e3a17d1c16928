using System.Numerics;

namespace Engine;

/// <summary>Goes through all canvases once a frame and notes what is seen where, for the drawing and for the pointer.</summary>
sealed class UiWalk
{
    readonly List<Canvas> inOrder = [];

    public void Run(List<Canvas> canvases)
    {
        inOrder.Clear();
        foreach (var canvas in canvases) { canvas.Count = 0; Insert(canvas); }
        foreach (var canvas in canvases) if (canvas.Above is null) Walk(canvas.Node, canvas, canvas.Begin());
    }

    public void Draw(UiBatch batch)
    {
        foreach (var canvas in inOrder)
        {
            batch.Scale = canvas.Top.PixelsPerUnit;
            for (int i = 0; i < canvas.Count; i++)
            {
                ref var shown = ref canvas.Visuals[i];
                if (shown.Brush.Opacity > 0 && shown.Visual.IsWorking) shown.Visual.Draw(batch, in shown.Brush);
            }
        }
    }

    public Visual? VisualAt(Vector2 point)
    {
        for (int c = inOrder.Count - 1; c >= 0; c--)
            for (int i = inOrder[c].Count - 1; i >= 0; i--)
            {
                ref var shown = ref inOrder[c].Visuals[i];
                if (!shown.Touchable || !shown.Area.Contains(point) || !shown.Visual.IsWorking || !Matrix3x2.Invert(shown.Brush.ToScreen, out var back)) continue;
                var own = Vector2.Transform(point, back);
                if (shown.Visual.Node.Rect!.Bounds.Contains(own) && shown.Visual.IsHitAt(own)) return shown.Visual;
            }
        return null;
    }

    /// <summary>Keeps the canvases in drawing order; of equal ones the later comes on top.</summary>
    void Insert(Canvas canvas)
    {
        int at = inOrder.Count;
        canvas.DrawnOrder = canvas.TotalOrder;
        while (at > 0 && inOrder[at - 1].DrawnOrder > canvas.DrawnOrder) at--;
        inOrder.Insert(at, canvas);
    }

    static void Walk(Node node, Canvas canvas, UiScope scope)
    {
        scope.Enter(node);
        if (node.Rect is { } rect)
        {
            if (rect.Canvas is { Order: not 0, IsWorking: true } own) canvas = own;
            foreach (var group in rect.Groups) if (group.IsWorking) group.Apply(ref scope);
            if (scope.Clip.IsEmpty) return;
            foreach (var visual in rect.Visuals) if (visual.IsWorking) Note(visual, rect, canvas, in scope);
        }
        var children = node.ChildList;
        for (int i = 0; i < children.Count; i++) if (children[i].Active) Walk(children[i], canvas, scope);
    }

    static void Note(Visual visual, UiRect rect, Canvas canvas, in UiScope scope)
    {
        var matrix = scope.ToScreen;
        if (!visual.Extent.Around(matrix).Touches(scope.Clip)) return;
        canvas.Add(new()
        {
            Visual = visual,
            Brush = new(matrix, scope.Clip, scope.Opacity, scope.Grey) { Shade = scope.Shade },
            Area = rect.Bounds.Around(matrix).Cut(scope.Clip),
            Touchable = scope.Touchable && visual.Touchable,
        });
    }}
