using System.Numerics;

namespace GameClient;

/// <summary>How a mount stands when a screen shows it. Every figure in content/mount has one.</summary>
public sealed class GetMountUIShow : Component
{
    public Vector3 Position, Scale = Vector3.One, Rotate = new(0, -40, 0);

    public void ApplyOffset()
    {
        Node.Position = Position;
        Node.Scale = Scale;
        Node.Angles = Rotate;
    }
}

/// <summary>Lets a ridden mount sink and rise, and its rider with it. Mounts without one stay still.</summary>
public sealed class MountAutoMoving : Component
{
    const float SinkSeconds = 1.5f;

    Node? rider;
    float seconds, sunk;

    public float floatingDistance = 0.2f;

    public void StartFlowing(Node rider) => this.rider = rider;

    protected override void OnFrame()
    {
        if (rider == null) return;
        seconds += Time.Delta;
        float depth = floatingDistance * (1 - MathF.Cos(MathF.PI * seconds / SinkSeconds)) / 2;
        var step = Vector3.UnitY * (sunk - depth);
        Node.Position = Node.Position + step;
        rider.Position = rider.Position + step;
        sunk = depth;
    }
}

/// <summary>A mount with two whirls below it, which turn while it is ridden.</summary>
public sealed class SnowFlakeMount : Component
{
    public bool Canrotate;
    public MountRotate DownObj = null!, MidObj = null!;

    protected override void OnStart() => DownObj.canRotate = MidObj.canRotate = Canrotate;
}
