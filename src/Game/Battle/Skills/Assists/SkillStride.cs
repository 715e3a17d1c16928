using System.Numerics;

namespace Game;

/// <summary>
/// Lets its skill's volume go only so far at once, whatever moves it: on a slow screen it would else leap over those in its way. A longer
/// way is gone in steps during the next frame.
/// </summary>
public sealed class SkillStride : SkillBaseAssist
{
    public float length = 2;

    Vector3 reached, left;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        reached = Node.WorldPosition;
        left = default;
    };

    protected override void OnFixedStep()
    {
        if (left == default) return;
        var step = left * MathF.Min(1, length / left.Length());
        left -= step;
        reached += step;
        Node.WorldPosition = reached;
    }

    protected override void OnLateFrame()
    {
        var way = Node.WorldPosition - reached;
        if (way.Length() > length)
        {
            left = way;
            Node.WorldPosition = reached;
        }
        else reached = Node.WorldPosition;
    }
}
