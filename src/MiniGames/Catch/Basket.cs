namespace MiniGame;

/// <summary>The basket on the runner's head. What was caught lies heaped up in it.</summary>
public sealed class Basket : Component
{
    const int FirstLayer = 5;
    const float Apart = 23, LayerHeight = 15, ItemSize = 0.6f, DropSeconds = 0.16f;
    const float Lean = 8, LeanSpeed = 9;

    float lean;

    public Node heap = null!, front = null!;
    public Template sparks = null!;

    /// <summary>What lies in it, the lowest first.</summary>
    public IReadOnlyList<Node> Content => heap.Children;

    public void Put(Node item)
    {
        var place = PlaceOf(Content.Count);
        item.SetParent(heap, keepWorldPlace: true);
        item.MoveTo(place, DropSeconds).Ease(Easing.InQuad);
        item.ScaleTo(ItemSize, DropSeconds);
        front.Bounce(1.12f);
        sparks.Build(Node, burst => burst.Position = heap.Position);
    }

    public void Empty() => heap.DestroyChildren();

    /// <summary>It lags behind a runner who goes to the left (-1) or the right (1).</summary>
    public void LeanBack(float direction)
    {
        lean += (direction * Lean - lean) * Math.Min(LeanSpeed * Time.Delta, 1);
        Node.Angles = new(0, 0, lean);
    }

    static Vector3 PlaceOf(int index)
    {
        int layer = 0, size = FirstLayer;
        for (; index >= size && size > 1; index -= size--) layer++;
        return new((index % size - (size - 1) / 2f) * Apart, layer * LayerHeight, 0);
    }
}
