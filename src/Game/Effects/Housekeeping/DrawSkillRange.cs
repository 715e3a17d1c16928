using System.Numerics;

namespace GameClient;

/// <summary>A guide for those who tune skills: a circle round its node, seen only while the debug windows are.</summary>
public sealed class DrawSkillRange : Component
{
    public float Radius = 3.5f, BodyLength = 1;

    /// <summary>Of how many straight pieces it is made.</summary>
    public int Accuracy = 32;

    public Color Color = new(0, 1, 1);
    public bool Show = true;

    LineStrip circle = null!;

    protected override void OnCreate() => circle = Node.Add<LineStrip>(line =>
    {
        line.Closed = true;
        line.Color = new(Color);
        line.Enabled = false;
        line.Path = [.. Enumerable.Range(0, Accuracy).Select(PointAt)];
    });

    protected override void OnFrame() => circle.Enabled = Show && World.Get<DebugWindows>().Shown;

    Vector3 PointAt(int piece) => Vector3.Transform(new(0, 0.05f, Radius * BodyLength), Turn.About(Vector3.UnitY, 360f * piece / Accuracy));
}
