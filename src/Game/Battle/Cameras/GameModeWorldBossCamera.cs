/*
 * Holds a camera at a set radius around a target and turns it by dragging with the left button. A
 * press notes the pointer and the angles; while the button stays down, PutCamera adds the whole
 * way of the drag to those angles, and Place limits them and moves the node. Apart from that,
 * FitCameraPixelRect tells whether the pointer lies outside a camera's picture.
 */
using System.Numerics;

namespace Game;

/// <summary>Circles a boss as the player drags, within limits.</summary>
public sealed class GameModeWorldBossCamera : Singleton<GameModeWorldBossCamera>, IFollowingCamera
{
    Vector2 recordStartPositon, lastAngle;
    bool isTouch;

    public Color BackColor = Color.Black;
    public Node? target;
    public float Radius = 10;

    /// <summary>How many degrees it goes to either side and upwards, and how many for each pixel of a drag.</summary>
    public float XAngleLimit = 30, YAngleLimit = 60, XMoveFactor = 0.1f, YMoveFactor = 0.1f;

    public bool canDrag = true;

    /// <summary>Its yaw and pitch.</summary>
    public Vector2 nowAngle { get; private set; }

    public Node? Followed => target;

    public void SetTarget(Node center) => target = center;
    public void SetCameraColor() => Get<Camera>()!.Background = BackColor;
    public void InitCameraPos() => Place(lastAngle);

    /// <summary>
    /// Reckoned from the press, not from the last frame: 100 pixels at 0.1 make 10 degrees.
    /// </summary>
    public void PutCamera() =>
        Place(lastAngle + (World.Get<Input>().PointerPosition - recordStartPositon) * new Vector2(XMoveFactor, YMoveFactor));

    protected override void OnEnable()
    {
        InitCameraPos();
        SetCameraColor();
    }

    protected override void OnFrame()
    {
        if (!canDrag) return;
        var input = World.Get<Input>();
        if (input.WasPressed(PointerButton.Left))
        {
            isTouch = true;
            recordStartPositon = input.PointerPosition;
            lastAngle = nowAngle;
        }
        // Only a press seen above starts a drag; a button already held when dragging becomes
        // allowed does nothing.
        isTouch &= input.IsDown(PointerButton.Left);
        if (isTouch) PutCamera();
    }

    void Place(Vector2 angles)
    {
        // With the preset limits yaw stays within -30 to 30 and pitch within -60 to 0. The angles
        // are kept even when there is no target to circle.
        nowAngle = Vector2.Clamp(angles, new(-XAngleLimit, -YAngleLimit), new(XAngleLimit, 0));
        if (target == null) return;
        var turn = target!.WorldRotation * Turn.FromAngles(new(nowAngle.Y, 0, 0)) * Turn.FromAngles(new(0, nowAngle.X, 0));
        Node.WorldPosition = target.WorldPosition + Vector3.Transform(target.Forward, turn) * Radius;
        Node.LookAt(target.WorldPosition);
    }
}

public static class FitCameraPixelRect
{
    /// <summary>Whether the pointer is outside of what a camera fills.</summary>
    public static bool InputOutScreen(Camera camera)
    {
        // Pointer and area are compared as shares of the screen: with X 0 and width 0.5, a pointer
        // at 0.6 is outside, while one right on the edge is inside.
        var at = camera.World.Get<Input>().PointerPosition / camera.World.Get<Drawing>().ScreenSize;
        var area = camera.Area;
        return at.X < area.X || at.X > area.X + area.Z || at.Y < area.Y || at.Y > area.Y + area.W;
    }
}
