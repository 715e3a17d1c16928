using System.Numerics;

namespace Engine;

/// <summary>
/// A window onto content that is larger than itself. It is moved by dragging and by the wheel, glides on, and gives a little at its ends.
/// </summary>
public sealed class ScrollView : Mask, IPressable, IDraggable, IWheelable, IBeforeDrawing
{
    const float Slowdown = 3, Pull = 14, Give = 0.55f;
    const float RoomToGrow = 3; // around fading content, whose outermost widgets grow below the pointer too

    Vector2 velocity, dragOffset, lastOffset, toldOffset;
    Vector2? target;
    bool dragging, settled;

    /// <summary>What is scrolled.</summary>
    public UiRect? Content { get; set; }

    /// <summary>Whether it scrolls sideways.</summary>
    public bool Horizontal { get; set; }

    /// <summary>Whether it scrolls up and down.</summary>
    public bool Vertical { get; set; } = true;

    /// <summary>Whether the player can scroll it.</summary>
    public bool Usable { get; set; } = true;

    /// <summary>How far one notch of the wheel moves it.</summary>
    public float WheelStep { get; set; } = 90;

    /// <summary>How far from its upper and lower edge the content begins to fade away where more of it follows.</summary>
    public float Fading { get; set; }

    /// <summary>Sent when the player begins to drag the content.</summary>
    public Signal DragStarted { get; } = new();

    /// <summary>Sent when the player lets go of it.</summary>
    public Signal DragEnded { get; } = new();

    /// <summary>Sent with its <see cref="Progress"/> before each drawing for which it has moved.</summary>
    public Signal<Vector2> Scrolled { get; } = new();

    /// <summary>How far the content is scrolled from its beginning: to the right, and down.</summary>
    [NotASetting]
    public Vector2 Offset
    {
        get => Content is { } content ? Corner(Node.Rect!.Bounds) - Corner(ContentBounds(content)) : default;
        set { Move(value - Offset); Stop(); }
    }

    /// <summary>The offset to which it glides, or where it is.</summary>
    public Vector2 Heading => target ?? Offset;

    /// <summary>How far it can be scrolled.</summary>
    public Vector2 Range => Content is { } content ? Vector2.Max(ContentBounds(content).Size - Node.Rect!.Size, default) : default;

    /// <summary>How far it is scrolled, as a part from 0 (the beginning) to 1 (the end).</summary>
    [NotASetting]
    public Vector2 Progress
    {
        get => Offset / Vector2.Max(Range, new(0.001f));
        set => Offset = value * Range;
    }

    /// <summary>Scrolls as little as needed to show an element whole, and not where it fades; smoothly, or at once.</summary>
    public void Show(UiRect element, bool smoothly = true)
    {
        World.Get<UiSystem>().Layout();
        var view = Node.Rect!.Bounds;
        var wanted = Node.Rect!.BoundsOf(element);
        float right = wanted.Min.X < view.Min.X ? wanted.Min.X - view.Min.X : MathF.Max(wanted.Max.X - view.Max.X, 0);
        float air = Math.Clamp((view.Size.Y - wanted.Size.Y) / 2, 0, Fading);
        float above = view.Max.Y - air - wanted.Max.Y;
        float down = above < 0 ? above : MathF.Max(view.Min.Y + air - wanted.Min.Y, 0);
        ScrollTo(Offset + new Vector2(right, down), smoothly);
    }

    /// <summary>Scrolls to an offset, smoothly or at once.</summary>
    public void ScrollTo(Vector2 offset, bool smoothly = true)
    {
        offset = Inside(offset);
        if (smoothly) target = offset;
        else Offset = offset;
    }

    protected internal override void Apply(ref UiScope scope)
    {
        float strip = Math.Min(Fading, Node.Rect!.Size.Y / 2);
        if (strip <= 0 || !Vertical || Content is null)
        {
            base.Apply(ref scope);
            return;
        }
        float above = Math.Clamp(Offset.Y, 0, strip), below = Math.Clamp(Range.Y - Offset.Y, 0, strip), unit = scope.Y.Length();
        var window = scope.Around(Node.Rect.Bounds);
        var room = new Vector2(RoomToGrow * unit);
        scope.Clip = scope.Clip.Cut(new(window.Min - room, window.Max + room));
        scope.Edges = new(window.Min.Y - (strip - below) * unit, window.Max.Y + (strip - above) * unit, strip * unit);
    }

    public void OnPress(Pointer pointer) => Stop();
    public void OnRelease(Pointer pointer) { }

    public bool OnDragStart(Pointer pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        bool sideways = way.X > way.Y;
        if (!Usable || !(sideways ? Horizontal && Range.X > 0 : Vertical && Range.Y > 0)) return false;
        dragOffset = Offset;
        lastOffset = Offset;
        dragging = true;
        Stop();
        DragStarted.Send();
        return true;
    }

    public void OnDrag(Pointer pointer)
    {
        var rect = Node.Rect!;
        var move = rect.FromScreen(pointer.Position) - rect.FromScreen(pointer.Position - pointer.Move);
        dragOffset += Free(new(-move.X, move.Y));
        var inside = Inside(dragOffset);
        Move(inside + Elastic(dragOffset - inside, rect.Size) - Offset);
    }

    public void OnDragEnd(Pointer pointer)
    {
        dragging = false;
        DragEnded.Send();
    }

    public bool OnWheel(Pointer pointer)
    {
        if (!Usable) return false;
        var turn = new Vector2(-pointer.Wheel.X, -pointer.Wheel.Y);
        if (Horizontal && !Vertical && turn.X == 0) turn = new(turn.Y, 0);
        turn = Free(turn);
        var from = target ?? Offset;
        var wanted = Inside(from + turn * WheelStep);
        if (wanted == from) return false;
        velocity = default;
        target = wanted;
        return true;
    }

    protected internal override void OnEnable()
    {
        settled = false;
        World.Get<UiSystem>().Add(this);
        World.Get<UiSystem>().Started(this);
    }

    protected internal override void OnDisable()
    {
        Stop();
        dragging = false;
        World.Get<UiSystem>().Remove(this);
    }

    void IBeforeDrawing.BeforeDrawing()
    {
        if (Content == null) return;
        Content!.IsScrolled = true;
        Glide(Time.RealDelta);
        if (toldOffset == Offset) return;
        toldOffset = Offset;
        Scrolled.Send(Progress);
    }

    void Glide(float seconds)
    {
        var offset = Offset;
        var inside = Inside(offset);
        if (dragging)
        {
            target = null; // of the wheel, or the content would leap there as soon as it is let go of
            if (seconds > 0) velocity = Vector2.Lerp(velocity, (offset - lastOffset) / seconds, MathF.Min(seconds * 15, 1));
            lastOffset = offset;
            return;
        }
        if (!settled)
        {
            settled = true;
            Move(inside - offset);
            return;
        }
        if (target is { } end)
        {
            end = Inside(end);
            Move(Toward(offset, end, seconds) - offset);
            if (offset == end) target = null;
        }
        else if (offset != inside)
        {
            velocity *= MathF.Exp(-Pull * seconds);
            Move(Toward(offset + velocity * seconds, inside, seconds) - offset);
        }
        else if (velocity != default)
        {
            velocity *= MathF.Exp(-Slowdown * seconds);
            if (velocity.Length() < 10) velocity = default;
            Move(velocity * seconds);
        }
    }

    void Stop()
    {
        velocity = default;
        target = null;
    }

    void Move(Vector2 way)
    {
        if (Content is not { } content || way == default) return;
        content.Node.Position += new Vector3(-way.X, way.Y, 0);
    }

    Vector2 Inside(Vector2 offset) => offset + Free(Vector2.Clamp(offset, default, Range) - offset);

    Vector2 Free(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    static Vector2 Toward(Vector2 from, Vector2 to, float seconds)
    {
        var next = Vector2.Lerp(to, from, MathF.Exp(-Pull * seconds));
        return Vector2.Distance(next, to) < 0.5f ? to : next;
    }

    static Vector2 Elastic(Vector2 over, Vector2 size)
    {
        var far = Vector2.Abs(over);
        return size * new Vector2(MathF.Sign(over.X), MathF.Sign(over.Y)) * (Vector2.One - Vector2.One / (far * Give / size + Vector2.One));
    }

    static Bounds ContentBounds(UiRect content)
    {
        Vector2 place = new(content.Node.Position.X, content.Node.Position.Y), scale = new(content.Node.Scale.X, content.Node.Scale.Y);
        return new(place + content.Bounds.Min * scale, place + content.Bounds.Max * scale);
    }

    /// <summary>The upper left corner, counted to the right and down.</summary>
    static Vector2 Corner(in Bounds bounds) => new(bounds.Min.X, -bounds.Max.Y);
}
