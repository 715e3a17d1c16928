using System.Numerics;

namespace GameUI;

/// <summary>Has a camera film onto the screen where a rectangle of the interface is.</summary>
public sealed class CharacterCamera : Component
{
    public Camera sourceCamera = null!;
    public UiRect topLeft = null!, bottomRight = null!;

    /// <summary>Half of what a camera without perspective would see if it filled the screen's height.</summary>
    public float fullSize = 1;

    public void SetCamera()
    {
        var window = World.Get<UiSystem>().WindowSize;
        Vector2 from = topLeft.ToScreen(default) / window, to = bottomRight.ToScreen(default) / window;
        sourceCamera.Area = new(from.X, to.Y, to.X - from.X, from.Y - to.Y);
        if (sourceCamera.FlatHeight > 0) sourceCamera.FlatHeight = 2 * fullSize * (from.Y - to.Y);
    }

    protected override void OnEnable() => SetCamera();
}
