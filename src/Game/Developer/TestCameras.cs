using System.Numerics;

namespace GameClient;

/// <summary>Follows a node at a fixed distance, in those steps of a frame that are switched on.</summary>
public sealed class TestSceneCamera : Component
{
    public Node? target;
    public bool update, lateUpdate, fixedUpdate;

    /// <summary>Whether it stands on the other side.</summary>
    public bool back;

    public Vector3 OffsetPos = new(15.4f, 29, -6), OffsetAngle = new(54, -40, 0);

    protected override void OnFixedStep() => Follow(fixedUpdate);
    protected override void OnFrame() => Follow(update);
    protected override void OnLateFrame() => Follow(lateUpdate);

    void Follow(bool isWanted)
    {
        if (!isWanted || target == null) return;
        Node.WorldPosition = target.WorldPosition + (back ? OffsetPos * new Vector3(-1, 1, -1) : OffsetPos);
        Node.WorldRotation = Turn.FromAngles(Turn.ToAngles(target.WorldRotation) + OffsetAngle);
    }
}

/// <summary>Lets the camera on its node look through a frame on its near plane, which needn't lie straight ahead.</summary>
public sealed class _test_camera : Component
{
    public float left = -0.2f, right = 0.2f, top = 0.2f, bottom = -0.2f, e = -1;

    /// <summary>For a camera that looks along Z, so the third row has the other sign than in the textbooks.</summary>
    public Matrix4x4 PerspectiveOffCenter(float near, float far) => new(
        2 * near / (right - left), 0, 0, 0,
        0, 2 * near / (top - bottom), 0, 0,
        -(right + left) / (right - left), -(top + bottom) / (top - bottom), (far + near) / (far - near), -e,
        0, 0, -2 * far * near / (far - near), 0);

    protected override void OnLateFrame()
    {
        var camera = Get<Camera>()!;
        camera.Lens = PerspectiveOffCenter(camera.Near, camera.Far);
    }
}

/// <summary>Changes the field of view of the camera below it, and moves that so that one plane keeps its size.</summary>
public sealed class _test_camera1 : Component
{
    const float UsualFieldOfView = 60;

    /// <summary>The second is half the height that is seen of the plane.</summary>
    public float FOV = UsualFieldOfView, LookAtPlane = 10;

    protected override void OnFrame()
    {
        var camera = Node.GetBelow<Camera>()!;
        camera.FieldOfView = FOV;
        camera.Node.Position = new(0, 0, DistanceFor(UsualFieldOfView) - DistanceFor(FOV));
    }

    float DistanceFor(float fieldOfView) => LookAtPlane / MathF.Tan(float.DegreesToRadians(fieldOfView / 2));
}
