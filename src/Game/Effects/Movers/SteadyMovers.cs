using System.Numerics;

namespace GameClient;

/// <summary>Moves its node steadily along its own axes.</summary>
public class Move : Component
{
    public Vector3 Speed = new(0, 0, 10);
    public bool BackWhenDisable;

    Vector3 originalPosition;

    protected override void OnEnable() => originalPosition = Node.Position;

    protected override void OnFrame() => Node.Translate(Speed * Time.Delta);

    protected override void OnDisable()
    {
        if (BackWhenDisable) Node.Position = originalPosition;
    }
}

/// <summary>A <see cref="Move"/> that says by its name that the node stays where it has got to.</summary>
public sealed class MoveDontResetPosition : Move;

/// <summary>Moves its node along its parent's axes for a time, and leaves it there.</summary>
public sealed class MoveLocal : OverTime
{
    public Vector3 Speed;
    public float TotalTime;

    protected override float Seconds => TotalTime;

    protected override void Show(float progress) => Node.Position += Speed * Time.Delta;
}

/// <summary>Runs its node round and round a closed path.</summary>
public sealed class MoveByPolygon : Component
{
    public Vector3[] Polygon = [];

    /// <summary>Seconds for one lap.</summary>
    public float TotalTime;

    /// <summary>Whether it runs in real time.</summary>
    public bool ignoredTimeScale;

    /// <summary>Whether it goes equally far in each frame, as if there were <see cref="FrameRate"/> a second.</summary>
    public bool IgnoredTime;
    public float FrameRate = 45;

    int nowIndex;
    float length, lengthMoved;

    Vector3 Segment => Polygon[(nowIndex + 1) % Polygon.Length] - Polygon[nowIndex];

    /// <summary>Puts it back on the first corner.</summary>
    public void iOnEnable()
    {
        length = 0;
        for (nowIndex = 0; nowIndex < Polygon.Length; nowIndex++) length += Segment.Length();
        nowIndex = 0;
        lengthMoved = 0;
        if (Polygon.Length > 0) Node.Position = Polygon[0];
    }

    protected override void OnEnable() => iOnEnable();

    protected override void OnFrame()
    {
        if (length <= 0 || TotalTime <= 0) return;
        float step = ignoredTimeScale ? Time.RealDelta : IgnoredTime ? Time.Scale / FrameRate : Time.Delta;
        lengthMoved += length * step / TotalTime;
        while (lengthMoved >= Segment.Length())
        {
            lengthMoved -= Segment.Length();
            nowIndex = (nowIndex + 1) % Polygon.Length;
        }
        Node.Position = Polygon[nowIndex] + Vector3.Normalize(Segment) * lengthMoved;
    }
}
