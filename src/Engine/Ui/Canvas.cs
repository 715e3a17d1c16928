using System.Numerics;

namespace Engine;

/// <summary>How a canvas is scaled to the window.</summary>
public enum CanvasFit { Whole, Width, Height }

/// <summary>
/// The top of an interface tree. It covers the window, whose units it chooses so that its design size fits in.
/// Below another canvas it only gives its nodes an order of their own.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class Canvas : Component
{
    internal Shown[] Visuals = new Shown[16];
    internal int Count, DrawnOrder;

    /// <summary>The size for which the interface was laid out; a window of another shape shows more to the sides.</summary>
    public Vector2 DesignSize { get; set { field = value; FitWindow(); } } = new(1280, 720);

    /// <summary>Which side of the design size fills the window exactly; by default it is seen whole.</summary>
    public CanvasFit Fit { get; set { field = value; FitWindow(); } }

    /// <summary>
    /// Canvases with higher numbers are drawn later. Below another canvas it counts from that one's order; 0 keeps the place in the tree.
    /// </summary>
    public int Order { get; set; }

    /// <summary>How far the whole canvas is moved aside for the moment, in its units, as when it shakes.</summary>
    [NotASetting] public Vector2 Offset { get; set; }

    /// <summary>The order among all canvases.</summary>
    public int TotalOrder => Order + (Above?.TotalOrder ?? 0);

    /// <summary>How many pixels a unit is long.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The canvas that it is a part of, if any.</summary>
    public Canvas? Above => Node.Parent?.GetAbove<Canvas>();

    /// <summary>The canvas at the top of its tree, which covers the window.</summary>
    public Canvas Top => Above?.Top ?? this;

    protected internal override void OnEnable()
    {
        FitWindow();
        World.Get<UiSystem>().Canvases.Add(this);
    }

    protected internal override void OnDisable()
    {
        World.Get<UiSystem>().Canvases.Remove(this);
        Offset = default; // whoever moves canvases aside reaches only those that are open
        Forget();
    }

    /// <summary>Empties the list of what is seen; an entry left behind its end would keep a closed screen in memory.</summary>
    internal void Forget()
    {
        Array.Clear(Visuals, 0, Count);
        Count = 0;
    }

    internal void FitWindow()
    {
        if (Node is not { Rect: { } rect } || Above is not null) return;
        var window = World.Get<UiSystem>().WindowSize;
        var ratio = window / DesignSize;
        PixelsPerUnit = Fit switch { CanvasFit.Width => ratio.X, CanvasFit.Height => ratio.Y, _ => MathF.Min(ratio.X, ratio.Y) };
        rect.Size = window / PixelsPerUnit;
    }

    /// <summary>What a tree begins with: the window in its units, around its middle.</summary>
    internal UiScope Begin()
    {
        var window = World.Get<UiSystem>().WindowSize;
        float scale = PixelsPerUnit;
        var place = Node.Position;
        return new()
        {
            X = new(scale, 0), Y = new(0, scale), Origin = window / 2 - scale * (new Vector2(place.X, place.Y) - Offset),
            Clip = new(default, window), Opacity = 1, Shade = 1, Touchable = true,
        };
    }

    internal ref Shown Add()
    {
        if (Count == Visuals.Length) Array.Resize(ref Visuals, Count * 2);
        return ref Visuals[Count++];
    }
}
