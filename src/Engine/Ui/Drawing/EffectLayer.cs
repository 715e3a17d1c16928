namespace Engine;

/// <summary>
/// Draws the particles, trails and lines on its node and below it inside a screen: at its own place in the order of drawing, cut by the
/// masks and faded by the fades above it. What is below it has no rectangle and is placed with three numbers, in units of the canvas;
/// an effect made for the world wants a scale of some 60.
/// </summary>
public sealed class EffectLayer : Visual
{
    const float Far = 1e5f;

    public EffectLayer() => Touchable = false;

    /// <summary>Those that work now, in the order of drawing.</summary>
    internal List<LiveShape> Shapes { get; } = [];

    protected internal override Bounds Extent => new(new(-Far), new(Far)); // nobody knows how far sparks fly

    protected internal override void OnCreate()
    {
        var earlier = new List<LiveShape>();
        Node.GetAllBelow(earlier);
        foreach (var shape in earlier)
            if (shape.IsWorking) shape.FindHome();
    }

    protected internal override void Draw(UiBatch batch, in UiBrush brush)
    {
        if (Shapes.Count == 0 || Node.GetAbove<Canvas>() is not { } canvas) return;
        SortByQueue();
        var fromWorld = brush with { ToScreen = canvas.Top.Begin().ToScreen };
        batch.AddEffects(Shapes, fromWorld, Color, World.Get<Drawing>().ShaderTime);
    }

    /// <summary>Those of one queue stay in their order, and hardly ever has one to move.</summary>
    void SortByQueue()
    {
        for (int i = 1; i < Shapes.Count; i++)
            for (int at = i; at > 0 && Shapes[at - 1].DrawnMaterial.Queue > Shapes[at].DrawnMaterial.Queue; at--)
                (Shapes[at - 1], Shapes[at]) = (Shapes[at], Shapes[at - 1]);
    }
}
