/*
 * Each frame Glide brings shown nearer to Position and places the layers by it; both are fractions
 * of the way between lowBound and highBound. Drags, throws and calls from code only set the goal,
 * except for an instant move, which sets both. While setPos holds, the pointer is ignored, and
 * arrival releases it and runs the waiting callbacks. OnCreate must record the original height
 * before OnStart measures the bounds from it.
 */
using System.Numerics;

namespace GameUI;

/// <summary>A flat background in layers that is larger than the screen and can be dragged and thrown. A tap enters what it hits.</summary>
public sealed partial class BackGroundMovement : Component
{
    const float Arrived = 0.001f, MinScale = 0.7f, MaxScale = 1.2f, ScaleStep = 0.025f, Pinch = 20;

    static Vector2? cachedPosition; // from one scene to the next

    Vector2 shown, velocity, lowBound, highBound;
    Vector3 originMenuBGSize;
    float originHeight, scaleVelocity;
    Action? onDone;
    bool setPos; // it is on its way to where code has sent it

    public ParallaxLayerDef[] Layers = [];
    public Camera BgCamera = null!;

    /// <summary>Its lower left and its upper right corner.</summary>
    public Node LeftAchor = null!, RightAnchor = null!;

    /// <summary>The still picture that stands for it behind other screens.</summary>
    public Node menuBG = null!;

    /// <summary>Where the view is going, from 0 to 1.</summary>
    public Vector2 Position;

    public float SmoothTime = 0.05f, InertiaTime = 0.2f, SetMoveSpeed = 1.5f, cameraScaleRatio = 1;

    public static BackGroundMovement? instance { get => field.OrNull(); private set; }

    /// <summary>
    /// Callbacks of a move still under way are kept and run together with the new one on arrival.
    /// </summary>
    public void SetPosition(float positionX, float positionY, bool instant, Action? onDone)
    {
        Position = Vector2.Clamp(new(positionX, positionY), Vector2.Zero, Vector2.One);
        if (instant)
        {
            shown = Position;
            SetBackGroundPosition(shown);
            onDone?.Invoke();
        }
        else
        {
            setPos = true;
            this.onDone += onDone;
        }
    }

    /// <summary>Brings an entrance to a place of the interface, counted from the screen's middle.</summary>
    public void SetPositionByTarget(EntranceType entranceType, float uiX, float uiY, bool instant, Action? onDone)
    {
        // The callback runs even on failure, so whoever waits for it isn't left hanging.
        if (DisplayEntrance.GetEntrance(entranceType) is not { } entrance
            || entrance.Node.Parent?.GetAbove<ParallaxLayer>()?.Def is not { } layer)
        {
            Log.Error($"BackGroundMovement:SetPositionByTarget() EntranceType {entranceType} or its parent layer not found!");
            onDone?.Invoke();
            return;
        }
        // The entrance is measured where it is drawn now, so the way must be counted from shown
        // and not from an unfinished goal.
        Position = shown;
        var wanted = AtScreen(new Vector2(uiX, uiY) / UnitsPerPixel + BgCamera.PixelSize / 2);
        // A layer of speed 0.5 needs a distance of 6 to close a gap of 3.
        MoveByDistance((Node.ToLocal(entrance.Node.WorldPosition).AsVector2() - wanted) / layer.Speed);
        SetPosition(Position.X, Position.Y, instant, onDone);
    }

    /// <summary>
    /// Turns local units into a fraction: 5 units of a range of 20 add 0.25. The lower limit on the
    /// range prevents division by zero when there is nowhere to move.
    /// </summary>
    public void MoveByDistance(Vector2 distance) =>
        Position = Vector2.Clamp(Position + distance / Vector2.Max(highBound - lowBound, new(Arrived)), Vector2.Zero, Vector2.One);

    public void ShowMenuBG(bool isShow)
    {
        foreach (var layer in Layers) layer.Layer.Node.Active = !isShow;
        menuBG.Active = isShow;
        menuBG.Scale = originMenuBGSize * cameraScaleRatio;
    }

    /// <summary>
    /// Scaling up lowers the ratio, say from 1 to 0.975, since a camera that sees less height shows
    /// things larger.
    /// </summary>
    public void CameraScale(bool scaleUp)
    {
        cameraScaleRatio = Math.Clamp(cameraScaleRatio + (scaleUp ? -ScaleStep : ScaleStep), MinScale, MaxScale);
        if (AdjustBoundByScreen()) SetBackGroundPosition(Position);
    }

    /// <summary>Zooms by a step when two fingers have parted or closed.</summary>
    public void EnlargeLength(Vector2 oldFirst, Vector2 oldSecond, Vector2 first, Vector2 second)
    {
        float growth = Vector2.Distance(first, second) - Vector2.Distance(oldFirst, oldSecond);
        if (MathF.Abs(growth) > Pinch) CameraScale(growth > 0);
    }

    public void SetBackGroundPosition(Vector2 at)
    {
        foreach (var layer in Layers) layer.Layer.SetPosition(lowBound.X, highBound.X, lowBound.Y, highBound.Y, at.X, at.Y, layer.Speed);
    }

    /// <summary>Finds out how far it can move in this window; true when that has changed.</summary>
    public bool AdjustBoundByScreen()
    {
        // The height comes first, because AtScreen below looks through this camera. One call takes
        // one damped step towards the wanted height.
        BgCamera.FlatHeight =
            Damp.Number(BgCamera.FlatHeight, originHeight * cameraScaleRatio, ref scaleVelocity, SmoothTime, Time.RealDelta);
        var before = (lowBound, highBound);
        lowBound = LeftAchor.Position.AsVector2() - AtScreen(Vector2.Zero);
        highBound = RightAnchor.Position.AsVector2() - AtScreen(BgCamera.PixelSize with { Y = 0 });
        return before != (lowBound, highBound);
    }

    protected override void OnCreate()
    {
        instance = this;
        foreach (var layer in Layers) layer.Layer.Def = layer;
        shown = Position = cachedPosition ?? Position;
        originHeight = BgCamera.FlatHeight;
        originMenuBGSize = menuBG.Scale;
    }

    protected override void OnStart() => AdjustBoundByScreen();

    /// <summary>
    /// Glide runs first, so a move that arrives in this frame already lets the pointer in. When
    /// something covers the view, a drag is dropped without a throw or a tap.
    /// </summary>
    protected override void OnFrame()
    {
        Glide();
        bool isInFront = MenuBackGroundCamera.Ins != null && MainUI.IsBare;
        if (menuBG.Active == isInFront) ShowMenuBG(!isInFront);
        if (isInFront && !setPos) ReadPointer();
        else isButtonDown = false;
    }

    /// <summary>
    /// The next background may have registered itself already, so only its own entry is cleared.
    /// </summary>
    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
        cachedPosition = Position;
    }

    Vector2 UnitsPerPixel => new Vector2(MainUICamera.instance.UIWidth, MainUICamera.instance.UIHeight) / BgCamera.PixelSize;

    Vector2 AtScreen(Vector2 pixel) => Node.ToLocal(BgCamera.RayThrough(pixel).From).AsVector2();

    /// <summary>
    /// Moves sent by code go at an even speed, at most 0.025 a frame on each axis at 60 frames a
    /// second; others are damped, more tightly while the button is down.
    /// </summary>
    void Glide()
    {
        var rest = Position - shown;
        bool hasArrived = Vector2.LessThanOrEqualAll(Vector2.Abs(rest), new(Arrived));
        var step = new Vector2(SetMoveSpeed * Time.RealDelta);
        shown = hasArrived ? Position : setPos ? shown + Vector2.Clamp(rest, -step, step)
            : Damp.Vector(shown, Position, ref velocity, isButtonDown ? SmoothTime : InertiaTime, Time.RealDelta);
        SetBackGroundPosition(shown);
        if (!hasArrived) return;
        // The state is cleared before the callbacks run, since one of them may start another move,
        // which would otherwise be wiped out.
        var waiting = onDone;
        velocity = default;
        setPos = false;
        onDone = null;
        waiting?.Invoke();
    }
}
