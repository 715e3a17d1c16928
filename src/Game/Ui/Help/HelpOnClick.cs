/*
 * Carries pointer events both ways: an instance takes them and invokes whichever of its actions
 * are set, while the static methods call the matching handlers on a target node's components.
 */
namespace GameUI;

/// <summary>An area of a help screen that shows nothing and passes on what the pointer does there.</summary>
public sealed class HelpOnClick : Visual, IClickable, IPressable, IHoverable
{
    [NotASetting] public Action? ActClick, ActPress, ActRelease, ActEnter, ActExit;

    /// <summary>These act on another node as if the player had.</summary>
    public static void SendOnClick(Node target) => Send<IClickable>(target, static (part, pointer) => part.OnClick(pointer));
    public static void SendOnPress(Node target) => Send<IPressable>(target, static (part, pointer) => part.OnPress(pointer));
    public static void SendOnRelease(Node target) => Send<IPressable>(target, static (part, pointer) => part.OnRelease(pointer));
    public static void SendEnter(Node target) => Send<IHoverable>(target, static (part, pointer) => part.OnEnter(pointer));
    public static void SendExit(Node target) => Send<IHoverable>(target, static (part, pointer) => part.OnLeave(pointer));

    public void Clear() => ActClick = ActPress = ActRelease = ActEnter = ActExit = null;

    public void OnClick(Pointer pointer)
    {
        ActClick?.Invoke();
        // Comes after the action, so a click ends auto-play even if no action is set or the action
        // has just turned it on.
        Client.RingTask.AutoPlay = false;
    }

    public void OnPress(Pointer pointer) => ActPress?.Invoke();
    public void OnRelease(Pointer pointer) => ActRelease?.Invoke();
    public void OnEnter(Pointer pointer) => ActEnter?.Invoke();
    public void OnLeave(Pointer pointer) => ActExit?.Invoke();

    protected override void Draw(UiBatch batch, in UiBrush brush) { }

    static void Send<T>(Node target, Action<T, Pointer> tell)
    {
        // The array is a snapshot, so a handler may add or remove components of the target without
        // upsetting the loop. Each part gets a new Pointer, not the player's.
        foreach (var part in target.Components.OfType<T>().ToArray()) tell(part, new());
    }
}
