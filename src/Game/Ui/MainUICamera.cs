namespace GameUI;

/// <summary>Where the interface meets the pointer: whether that is over it, whether it may be touched, and how large it is.</summary>
public sealed class MainUICamera : Component
{
    /// <summary>Lies over everything while nothing may be touched; it keeps clicks from the city as well.</summary>
    public Node shield = null!;

    public static MainUICamera instance { get; private set; } = null!;

    /// <summary>The window's size in the units of layouts.</summary>
    public float UIWidth => MathF.Ceiling(Node.Rect!.Size.X);
    public float UIHeight => MathF.Ceiling(Node.Rect!.Size.Y);

    public bool IsTouchEnabled => !shield.Active;

    public bool IfTouchUI() => World.Get<UiSystem>().IsPointerOver;

    public void EnableTouchUI(bool enable)
    {
        if (shield != null) shield.Active = !enable; // screens give it back when they go, also at the very end
    }

    protected override void OnCreate() => instance = this;
}
