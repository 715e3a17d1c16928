using System.Numerics;

namespace Engine;

/// <summary>
/// Turns the pointer's state into calls. In a frame they come in this order: leave, enter, press, drag, release, click,
/// end of the drag, wheel. Each goes to all listeners on the nearest node, from the touched one upwards, that has any.
/// </summary>
sealed class PointerCalls(UiSystem ui, Input input)
{
    Node? hovered, touched, pressed, clickable;
    Component? dragged;
    Visual? held; // what the press has hit, and where on it
    Vector2 heldAt, restsAt;
    Node? lastTouched, lastClickable; // by the last press
    string? lastWords = ""; // what stood on that button; null once it means something else

    public Pointer Pointer { get; } = new();

    public void Step()
    {
        Pointer.Move = input.PointerPosition - Pointer.Position;
        Pointer.Position = input.PointerPosition;
        Rest();
        Pointer.Wheel = input.Wheel;
        var over = ui.World.Get<DebugWindows>().HasPointer ? null : ui.VisualAt(Pointer.Position);
        Pointer.Over = (Pointer.IsDown && FindHeld(over) is { } still ? still : over)?.Node;
        Hover(Nearest<IHoverable>(Pointer.Over));

        if (Pointer.IsDown) Drag();
        // A press and a release may fall into one frame, in either order.
        if (Pointer.IsDown && input.WasReleased(PointerButton.Left)) Release();
        bool isNew = input.WasPressed(PointerButton.Left);
        if (!Pointer.IsDown && (isNew || input.IsDown(PointerButton.Left)) && !FallsThrough())
        {
            Press(over);
            input.IsHasty = false; // it is heard, and the next press has to wait for what comes of it
            Pointer.IsHold |= !isNew; // it had fallen through: what is held still answers, but nobody means a click
        }
        if (Pointer.IsDown && !input.IsDown(PointerButton.Left)) Release();
        if (Pointer.Wheel != default) Turn();
    }

    public void Click(Node node) => Call<IClickable>(node, static (c, pointer) => c.OnClick(pointer));
    public void ForgetPress() => lastWords = null;

    void Rest()
    {
        Pointer.Rest += ui.World.Time.RealDelta;
        if (Pointer.IsOneSpot(Pointer.Position, restsAt)) return;
        restsAt = Pointer.Position;
        Pointer.Rest = 0;
    }

    void Hover(Node? now)
    {
        if (ReferenceEquals(hovered, now)) return;
        var last = hovered;
        hovered = now;
        Call<IHoverable>(last, static (c, pointer) => c.OnLeave(pointer));
        Call<IHoverable>(now, static (c, pointer) => c.OnEnter(pointer));
    }

    /// <summary>
    /// Buttons shrink while they are pressed, and what has just opened still grows: if the pressed one has moved away from under the
    /// pointer by itself, the pointer counts as being on it.
    /// </summary>
    Visual? FindHeld(Visual? over)
    {
        if (clickable is null || held is null || ReferenceEquals(Nearest<IClickable>(over?.Node), clickable)) return null;
        if (ui.ToScreen(held) is not { } toScreen) return null;
        var moved = ui.VisualAt(Vector2.Transform(heldAt, toScreen) + Pointer.Position - Pointer.PressedAt);
        return ReferenceEquals(Nearest<IClickable>(moved?.Node), clickable) ? moved : null;
    }

    /// <summary>
    /// Whether this is the second press of two, and meant for what the first one has closed, covered or changed meanwhile: then nothing
    /// hears it, nor does the world behind the interface, unless it is held or dragged.
    /// </summary>
    bool FallsThrough()
    {
        if (!input.IsHasty) return false;
        var now = Nearest<IClickable>(Pointer.Over);
        if (ReferenceEquals(now, lastClickable) && WordsOn(now) == lastWords) return false;
        Pointer.Over ??= lastTouched;
        return true;
    }

    /// <summary>What a button says that it does. Numbers may change at any time, such as the "0.2" on a skill that isn't ready.</summary>
    static string WordsOn(Node? clickable)
    {
        if (clickable?.Get<Button>() is null) return "";
        var labels = clickable.Children.Select(static child => child.Get<Label>()).OfType<Label>();
        return string.Concat(labels.SelectMany(static label => label.Plain).Where(char.IsLetter));
    }

    void Press(Visual? hit)
    {
        if (hit is not null && ui.ToScreen(hit) is { } toScreen && Matrix3x2.Invert(toScreen, out var back))
        {
            held = hit;
            heldAt = Vector2.Transform(Pointer.Position, back);
        }
        Pointer.IsDown = true;
        Pointer.IsHold = false;
        Pointer.IsAgain = Pointer.IsOneSpot(Pointer.Position, Pointer.PressedAt);
        Pointer.PressedAt = Pointer.Position;
        touched = lastTouched = Pointer.Over;
        clickable = lastClickable = Nearest<IClickable>(touched);
        lastWords = WordsOn(clickable);
        pressed = Nearest<IPressable>(touched);
        if (ui.Editing is { } field && Nearest<TextField>(touched) != field.Node) ui.Editing = null;
        Call<IPressable>(pressed, static (c, pointer) => c.OnPress(pointer));
    }

    void Drag()
    {
        if (Pointer.Move == default) return;
        Pointer.IsDragging |= !Pointer.IsOneSpot(Pointer.Position, Pointer.PressedAt);
        if (Pointer.IsDragging && dragged is null) FindDragged();
        if (dragged is { IsWorking: true }) Try((IDraggable)dragged, static (c, pointer) => c.OnDrag(pointer));
    }

    /// <summary>Offers the drag from the touched node upwards. Who takes it ends a press on another node; a click won't follow.</summary>
    void FindDragged()
    {
        for (var node = touched; node is not null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
            {
                if (node.Components[i] is not IDraggable part || !node.Components[i].IsWorking || !Takes(part)) continue;
                dragged = node.Components[i];
                clickable = null;
                if (!ReferenceEquals(node, pressed)) EndPress();
                return;
            }
    }

    bool Takes(IDraggable part)
    {
        try { return part.OnDragStart(Pointer); }
        catch (Exception fault) { Log.Exception($"[Ui] {part} failed", fault); return false; }
    }

    void Release()
    {
        Pointer.IsDown = false;
        var clicked = Nearest<IClickable>(Pointer.Over) is { } node && ReferenceEquals(node, clickable) ? node : null;
        EndPress();
        if (!Pointer.IsHold && !input.HasLostKeyboard) Call<IClickable>(clicked, static (c, pointer) => c.OnClick(pointer));
        if (dragged is { IsWorking: true }) Try((IDraggable)dragged, static (c, pointer) => c.OnDragEnd(pointer));
        Pointer.IsDragging = false;
        dragged = null;
        touched = clickable = null;
        held = null;
    }

    void EndPress()
    {
        var last = pressed;
        pressed = null;
        Call<IPressable>(last, static (c, pointer) => c.OnRelease(pointer));
    }

    void Turn()
    {
        for (var node = Pointer.Over; node is not null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
                if (node.Components[i] is IWheelable part && node.Components[i].IsWorking && part.OnWheel(Pointer)) return;
    }

    /// <summary>The nearest node, from one upwards, with a working part of this kind.</summary>
    static Node? Nearest<T>(Node? from) where T : class
    {
        for (var node = from; node is not null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
                if (node.Components[i] is T && node.Components[i].IsWorking) return node;
        return null;
    }

    void Call<T>(Node? node, Action<T, Pointer> call) where T : class
    {
        if (node is null) return;
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is T part && node.Components[i].IsWorking) Try(part, call);
    }

    void Try<T>(T part, Action<T, Pointer> call)
    {
        try { call(part, Pointer); }
        catch (Exception fault) { Log.Exception($"[Ui] {part} failed", fault); }
    }
}
