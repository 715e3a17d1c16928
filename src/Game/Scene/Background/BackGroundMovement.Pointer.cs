/*
 * Turns the left button into drags, throws and taps, one frame at a time through ReadPointer,
 * which OnFrame calls only while the view is in front and not being sent anywhere by code.
 * Everything here moves Position alone; Glide then brings the picture after it.
 */
using System.Numerics;
using Game;

namespace GameUI;

// Dragging, throwing and tapping.
public sealed partial class BackGroundMovement
{
    Vector2 pressedAt, lastPointer, inertiaVelocity;
    bool isButtonDown, isMoving;

    public float MoveRate = 0.5f, Inertia = 10;

    /// <summary>After how many pixels a press is a drag.</summary>
    public float MoveTolerance = 2;

    void ReadPointer()
    {
        var input = World.Get<Input>();
        if (input.WasPressed(PointerButton.Left) && !MainUICamera.instance.IfTouchUI()) StartMove(input.PointerPosition);
        if (isButtonDown) Move(input.PointerPosition);
        if (isButtonDown && !input.IsDown(PointerButton.Left)) EndMove();
    }

    /// <summary>
    /// Position falls back to shown, so a press halts a glide where it is seen.
    /// </summary>
    void StartMove(Vector2 pointer)
    {
        Position = shown;
        pressedAt = pointer;
        lastPointer = pointer;
        inertiaVelocity = default;
        velocity = default;
        isButtonDown = true;
        isMoving = false;
    }

    /// <summary>
    /// Once past MoveTolerance a press stays a drag, even if the pointer returns. Speeds of 100,
    /// 200 and 400 average to 100, 150 and 275, so the latest counts most.
    /// </summary>
    void Move(Vector2 pointer)
    {
        isMoving |= Vector2.GreaterThanAny(Vector2.Abs(pointer - pressedAt), new(MoveTolerance));
        var step = MoveRate * (pointer - lastPointer) * UnitsPerPixel;
        var speed = Time.RealDelta > 0 ? step / Time.RealDelta : inertiaVelocity;
        inertiaVelocity = inertiaVelocity == default ? speed : (speed + inertiaVelocity) / 2;
        lastPointer = pointer;
        MoveByDistance(-step);
    }

    void EndMove()
    {
        isButtonDown = false;
        var (from, way) = BgCamera.RayThrough(pressedAt);
        if (isMoving) MoveByDistance(-inertiaVelocity * Inertia);
        else if (World.Get<Physics>().RayCast(from, way, out var hit, layers: LayerManager.menuItem))
            hit.Collider.Get<DisplayEntrance>()?.Enter();
    }
}
