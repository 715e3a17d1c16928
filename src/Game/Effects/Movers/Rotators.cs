using System.Numerics;

namespace GameClient;

/// <summary>Turns its node steadily about its own axes.</summary>
public class Rotate : Component
{
    /// <summary>Degrees a second.</summary>
    public Vector3 eulerAngle;

    protected override void OnFrame() => Node.TurnBy(eulerAngle * Time.Delta);
}

/// <summary>Turns its node for a time; the curves give degrees a second.</summary>
public class RotateByCurve : OverTime
{
    /// <summary>Whether <see cref="Curve"/> times <see cref="Scale"/> counts for all axes, or else <see cref="XYZ"/>.</summary>
    public bool useOneForAll;
    public Curve Curve = Curve.Full;
    public float Scale = 1;
    public XYZCurveScale XYZ;
    public float TotalTime;

    protected Quaternion originQua;

    protected override float Seconds => TotalTime;

    protected Vector3 At(float progress) => useOneForAll ? new(Curve.Evaluate(progress) * Scale) : XYZ.Evaluate(progress);

    protected override void Show(float progress) => Node.TurnBy(At(progress) * Time.Delta);

    protected override void OnEnable()
    {
        originQua = Node.Rotation;
        usedTime = 0;
    }

    protected override void OnDisable() => Node.Rotation = originQua;
}

/// <summary>Turns its node for a time; the curves give the angles themselves.</summary>
public sealed class RotateByCurve2 : RotateByCurve
{
    protected override void Show(float progress) => Node.Rotation = originQua * Turn.FromAngles(At(progress));
}

/// <summary>Lets its node look the way that something else moves it, and roll as it goes.</summary>
public sealed class RotateByMovement : Component
{
    public Vector3 Offset;

    /// <summary>How fast it rolls beside its speed, and for how many seconds.</summary>
    public float ZRotateSpeed, TotalTime;

    Vector3 prePosition;
    Quaternion oriRotation;
    float usedTime, zRotated;

    protected override void OnCreate()
    {
        if (Get<Move>() == null && Get<MoveByCurve>() == null) return; // they move along the axes that this one turns
        Enabled = false;
        Log.Error("RotateByMovement can't exist with Move series scripts in a same Gameobject.");
    }

    protected override void OnEnable()
    {
        prePosition = Node.WorldPosition;
        oriRotation = Node.WorldRotation;
        usedTime = 0;
        zRotated = 0;
    }

    protected override void OnLateFrame()
    {
        var way = Node.WorldPosition - prePosition;
        if (way.LengthSquared() < 1e-10f) return;
        if (usedTime < TotalTime)
        {
            usedTime += Time.Delta;
            zRotated = (zRotated + ZRotateSpeed * way.Length() * Time.Delta) % 360;
        }
        Node.LookAlong(way);
        Node.TurnBy(Offset + new Vector3(0, 0, zRotated));
        prePosition = Node.WorldPosition;
    }

    protected override void OnDisable() => Node.WorldRotation = oriRotation;
}

/// <summary>A part of a mount that spins about the upright axis once it is allowed to.</summary>
public sealed class MountRotate : Component
{
    /// <summary>Degrees a second.</summary>
    public float speed;
    public bool canRotate, DirectionZheng, Local;

    Vector3 oriAngles;

    protected override void OnStart() => oriAngles = Local ? Node.Angles : Node.WorldAngles;

    protected override void OnFrame()
    {
        if (!canRotate) return;
        oriAngles = new(oriAngles.X, (oriAngles.Y + Time.Delta * (DirectionZheng ? speed : -speed)) % 360, 0);
        if (Local) Node.Angles = oriAngles;
        else Node.WorldAngles = oriAngles;
    }
}

/// <summary>Turns its node by chance, within bounds, each time that it is switched on.</summary>
public class RandomRotationOnEnable : Component
{
    public Vector3 From, To;
    public bool IsLocal = true;

    protected override void OnEnable()
    {
        if (IsLocal) Node.Angles = RandomVector.Between(From, To);
        else Node.WorldAngles = RandomVector.Between(From, To);
    }
}

/// <summary>Turns its node any way at all, each time that it is switched on.</summary>
public sealed class RandomStartRotation : RandomRotationOnEnable
{
    public RandomStartRotation()
    {
        To = new(360);
        IsLocal = false;
    }
}

/// <summary>Keeps its node looking at a camera, the main one if none is given.</summary>
public sealed class AlwaysFaceCamera : Component
{
    public Camera? camera;

    protected override void OnLateFrame()
    {
        if (camera == null) camera = World.Get<Drawing>().MainCamera;
        if (camera != null) Node.LookAt(camera.Node.WorldPosition);
    }
}
