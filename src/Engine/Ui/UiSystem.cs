using System.Numerics;

namespace Engine;

/// <summary>
/// Runs the interface of a world. A frame begins with the pointer, which meets what the last frame showed;
/// it ends with the layout, the scrolling, and a walk that notes what is to be drawn. The window then draws it.
/// Screen points are pixels from the window's lower left corner.
/// </summary>
public sealed class UiSystem : WorldService, IFrameLayer
{
    readonly UiWalk walk = new();
    readonly LayoutQueue layouts = new();
    readonly List<IBeforeDrawing> beforeDrawing = [];
    PointerCalls pointer = null!;
    Drawing drawing = null!;
    Vector2 followed;
    int nextStep; // in beforeDrawing
    UiBatch? batch;

    internal readonly List<Canvas> Canvases = [];

    public override int Order => 1000;

    /// <summary>The size of the screen in pixels, to be set only where there is no window; all that is shown follows at once.</summary>
    public Vector2 WindowSize
    {
        get => drawing.ScreenSize;
        set { drawing.ScreenSize = value; FollowWindow(); }
    }

    /// <summary>The pointer and what it is doing.</summary>
    public Pointer Pointer => pointer.Pointer;

    /// <summary>
    /// Whether the pointer met the interface in this frame rather than the world behind it: also when what it pressed has gone by now.
    /// </summary>
    public bool IsPointerOver => Pointer.Over is not null || World.Get<DebugWindows>().HasPointer;

    /// <summary>The text field that is being written in, if any.</summary>
    public TextField? Editing
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            var last = field;
            field = value;
            last?.SetEditing(false);
            value?.SetEditing(true);
        }
    }

    /// <summary>
    /// Whether what something covers is drawn below it all the same: for the last moments of a loading screen, so that the letters and
    /// pictures of what comes next are there by then.
    /// </summary>
    public bool DrawsCovered { get; set; }

    /// <summary>When ForgetPress was called last, for whoever presses without the pointer.</summary>
    public double PressForgottenAt { get; private set; } = double.MinValue;

    /// <summary>
    /// Told of every button, toggle, field, slider and scroll view that begins to work, for players who reach them without a pointer.
    /// </summary>
    public event Action<Component>? WidgetStarted;

    /// <summary>The uppermost visual that the pointer would hit at a point of the screen; below a canvas, if one is given.</summary>
    public Visual? VisualAt(Vector2 point, Canvas? below = null) => walk.VisualAt(point, below?.TotalOrder ?? int.MaxValue);

    /// <summary>Whether anything that the pointer can hit lies over a part of the screen.</summary>
    public bool IsTaken(in Bounds place) => walk.IsTaken(place);

    /// <summary>Where on the screen the texts of a node, and of all below it, can be seen.</summary>
    public List<Bounds> TextsBelow(Node top) => walk.TextsBelow(top, WindowSize);

    /// <summary>Clicks a node by code: calls everything on it that hears clicks.</summary>
    public void Click(Node node) => pointer.Click(node);

    /// <summary>
    /// Says that what was pressed last means something else from now on, though it may look the same: the second press of two doesn't
    /// count there.
    /// </summary>
    public void ForgetPress()
    {
        pointer.ForgetPress();
        PressForgottenAt = World.Time.RealNow;
    }

    /// <summary>Does all waiting layout now, for code that needs sizes and places before the next drawing.</summary>
    public void Layout() => layouts.Run();

    /// <summary>Draws everything that is seen, from back to front; the window does so by itself.</summary>
    public void Draw(UiBatch batch)
    {
        batch.Begin((int)WindowSize.X, (int)WindowSize.Y);
        walk.Draw(batch, DrawsCovered);
        batch.End();
    }

    internal Matrix3x2? ToScreen(Visual visual) => walk.ToScreen(visual);
    internal void Started(Component widget) => WidgetStarted?.Invoke(widget);
    internal void AddLayout(UiRect top) => layouts.Add(top);
    internal void Add(IBeforeDrawing step) => beforeDrawing.Add(step);

    internal void Remove(IBeforeDrawing step)
    {
        int place = beforeDrawing.IndexOf(step);
        if (place < 0) return;
        beforeDrawing.RemoveAt(place);
        if (place < nextStep) nextStep--; // or the one behind it would be passed over
    }

    protected internal override void Begin()
    {
        pointer = new(this, World.Get<Input>());
        drawing = World.Get<Drawing>();
        drawing.Add(this);
        followed = WindowSize;
    }

    protected internal override void BeforeFrame()
    {
        pointer.Step();
        Editing?.Write(World.Get<Input>());
    }

    bool IFrameLayer.CoversAll => followed == WindowSize && walk.FindCover(WindowSize) is not null;

    void IFrameLayer.Draw()
    {
        FollowWindow(); // the first picture of another size has to be right as well
        Draw(batch ??= new());
    }

    // All of it at once: whoever looks before the next frame's end would find controls beside what covers them.
    void FollowWindow()
    {
        if (followed == WindowSize || WindowSize.X < 1 || WindowSize.Y < 1) return;
        followed = WindowSize;
        foreach (var canvas in Canvases) canvas.FitWindow();
        LateFrame();
    }

    protected internal override void End() => batch?.Dispose();

    protected internal override void LateFrame()
    {
        layouts.Run();
        for (nextStep = 0; nextStep < beforeDrawing.Count;)
        {
            var step = beforeDrawing[nextStep++];
            try { step.BeforeDrawing(); }
            catch (Exception fault) { Log.Exception($"[Ui] {step} failed", fault); }
        }
        layouts.Run();
        walk.Run(Canvases);
        World.Get<Input>().Writing = Editing?.WritingPlace is { } place ? (Editing, place) : null;
    }
}

/// <summary>Has to move nodes right before they are drawn, after all else has had its say.</summary>
interface IBeforeDrawing
{
    void BeforeDrawing();
}
