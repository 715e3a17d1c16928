using System.Numerics;

namespace Engine;

/// <summary>
/// A ribbon from its node to another, or to a point of its own space: a ray, a waving ribbon, or lightning.
/// It stays, or flashes up for some seconds each time that it is played.
/// </summary>
public sealed class Beam : Band, IPlayable
{
    /// <summary>Where it ends: a node, or else a point seen from its own node.</summary>
    public Node? Target;
    public Vector3 Reach = new(0, 0, 5);

    public int Pieces = 16;

    /// <summary>How far it swings to the side, how many waves it has, and how many pass a second.</summary>
    public float Wave, WaveSpeed = 1;
    public float Waves = 2;

    /// <summary>How far it jumps aside like lightning, and how often a second it finds another way.</summary>
    public float Jag, JagRate = 18;

    /// <summary>Thinner branches that leave it.</summary>
    public int Branches;

    /// <summary>Seconds before it is seen and for which it is seen; 0 is for ever. Over that time its width follows a curve.</summary>
    public float Delay, Seconds;
    public Curve WidthOverTime = new(new CurveKey(0, 1));

    float age;
    bool alive;

    public bool IsAlive => alive && (Seconds <= 0 || age < Seconds);

    public override Vector3 Center => (Node.WorldPosition + End) / 2;

    public override float Radius => IsAlive && age >= 0 ? Vector3.Distance(Node.WorldPosition, End) / 2 + Wave + Jag + 1 : float.MinValue;

    Vector3 End => Target is { IsDestroyed: false } target ? target.WorldPosition : Node.ToWorld(Reach);

    public void Play()
    {
        age = -Delay;
        alive = true;
    }

    public void Stop() { if (Seconds <= 0) alive = false; }

    public void Clear() => alive = false;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Play();
    }

    protected internal override void OnFrame() => age += Time.Delta;

    protected internal override void Build(QuadWriter quads)
    {
        float width = WidthOverTime.Evaluate(Seconds > 0 ? age / Seconds : age);
        if (width <= 0.001f) return;
        Vector3 from = Node.WorldPosition, to = End;
        var dice = new Dice((int)(age * JagRate) * 31 + 7);
        Shape(from, to, Pieces, Jag, ref dice);
        DrawFacing(quads, width, 1, true);
        if (Branches <= 0 || PointCount < 4) return;
        for (int i = 0; i < Branches; i++)
        {
            Vector3 start = Vector3.Lerp(from, to, dice.Between(new(0.15f, 0.8f)));
            var end = start + (to - from) * 0.22f + dice.Direction() * (Vector3.Distance(from, to) * 0.16f);
            Shape(start, end, 5, Jag * 0.5f, ref dice);
            DrawFacing(quads, width * 0.45f, 0.9f, true);
        }
    }

    void Shape(Vector3 from, Vector3 to, int pieces, float jag, ref Dice dice)
    {
        var way = to - from;
        var side = Vector3.Cross(way, MathF.Abs(way.Y) > 0.9f * way.Length() ? Vector3.UnitX : Vector3.UnitY);
        side = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) : Vector3.UnitX;
        var other = way.LengthSquared() > 1e-8f ? Vector3.Normalize(Vector3.Cross(side, way)) : Vector3.UnitY;
        PointCount = 0;
        for (int i = 0; i <= pieces; i++)
        {
            float place = i / (float)pieces, free = MathF.Min(1, 4 * MathF.Min(place, 1 - place)); // its ends are held
            float swing = Wave * free * MathF.Sin((place * Waves - age * WaveSpeed) * MathF.Tau);
            AddPoint(from + way * place + side * (swing + jag * free * dice.Either()) + other * (jag * free * dice.Either()));
        }
    }
}
