using System.Numerics;

namespace GameClient;

/// <summary>A ribbon through the places where a row of points has lately been. Its colors run from the newest row to the oldest.</summary>
public abstract class RowTrail : SpriteShape, IPlayable
{
    /// <summary>Seconds that a row lasts, and seconds from one to the next.</summary>
    public float time = 1, Interval = 0.016f;

    public Ramp Gradient = Ramp.White;

    /// <summary>
    /// Whether it fades as a whole: the two curves, which take <see cref="FadeTimeScale"/> seconds, scale length and opacity.
    /// </summary>
    public bool UseFade;
    public Curve TimeFadeCurve = Curve.Full, AlphaFadeCurve = Curve.Falling;
    public float FadeTimeScale = 1;

    readonly List<Vector3> vertexes = []; // row after row, the oldest first
    readonly List<float> born = [];
    float clock, entimer;
    bool emitting;

    protected RowTrail() => Sprite = Sprite.Ribbon;

    public int Rows => born.Count;

    public bool IsAlive => (emitting || Rows > 1) && FadeProgress < 1;

    public override Vector3 Center => Rows > 0 ? vertexes[^1] : Node.WorldPosition;

    protected float FadeProgress => UseFade ? clock / FadeTimeScale : 0;

    protected abstract int RowLength { get; }

    public void Play()
    {
        clock = 0;
        entimer = 0;
        emitting = true;
    }

    public void Stop() => emitting = false;

    public void Clear() => Drop(Rows);

    /// <summary>Where a point of the row is now.</summary>
    protected abstract Vector3 Sample(int point);

    /// <summary>Where a point of an earlier row is drawn; the age runs from 0 for the newest row to 1.</summary>
    protected virtual Vector3 Drawn(int row, int point, float age) => vertexes[row * RowLength + point];

    protected override void OnEnable()
    {
        base.OnEnable();
        Play();
    }

    protected override void OnDisable()
    {
        Clear();
        base.OnDisable();
    }

    protected override void OnLateFrame()
    {
        if (emitting && (entimer += Time.Delta) >= Interval) Record();
        clock += Time.Delta;
        float life = time * (UseFade ? TimeFadeCurve.Evaluate(FadeProgress) : 1);
        int gone = 0;
        while (gone < Rows && clock - born[gone] > life) gone++;
        if (gone > 0) Drop(gone);
    }

    protected override void Build(QuadWriter quads)
    {
        quads.Mark = new((float)Sprite, 0.5f, 0);
        float opacity = UseFade ? AlphaFadeCurve.Evaluate(FadeProgress) : 1, across = RowLength - 1;
        for (int row = 0; row + 1 < Rows; row++)
        {
            float older = 1 - row / (Rows - 1f), newer = 1 - (row + 1) / (Rows - 1f);
            Color from = Gradient.At(older), to = Gradient.At(newer);
            for (int point = 0; point < across; point++)
                quads.Quad(
                    Drawn(row, point, older), Drawn(row, point + 1, older), Drawn(row + 1, point + 1, newer), Drawn(row + 1, point, newer),
                    from.WithAlpha(from.A * opacity), to.WithAlpha(to.A * opacity),
                    new(point / across, newer, (point + 1) / across, older));
        }
    }

    void Record()
    {
        entimer = MathF.Min(entimer - Interval, Interval);
        int last = vertexes.Count - RowLength;
        bool moved = last < 0;
        for (int i = 0; i < RowLength; i++)
        {
            var point = Sample(i);
            moved |= last >= 0 && Vector3.DistanceSquared(point, vertexes[last + i]) >= 1e-10f;
            vertexes.Add(point);
        }
        if (moved) born.Add(clock);
        else vertexes.RemoveRange(last + RowLength, RowLength);
    }

    void Drop(int rows)
    {
        born.RemoveRange(0, rows);
        vertexes.RemoveRange(0, rows * RowLength);
    }
}

/// <summary>A ribbon that stands upright on its node and twists with it.</summary>
public sealed class SuckerTrail : RowTrail
{
    public float Width;

    /// <summary>A factor on the width, from the newest row to the oldest.</summary>
    public Curve Curve = Curve.Full;

    protected override int RowLength => 2;

    protected override Vector3 Sample(int point) => Node.ToWorld(new(0, (0.5f - point) * Width, 0));

    protected override Vector3 Drawn(int row, int point, float age) =>
        Vector3.Lerp(base.Drawn(row, 1 - point, age), base.Drawn(row, point, age), (1 + Curve.Evaluate(age)) / 2);
}

/// <summary>The sheet that a row of nodes sweeps, such as those along a curved blade. It may strew particles along them.</summary>
public sealed class NodesTrail : RowTrail
{
    public Node[] Nodes = [];

    public bool MakeEmitterForPs;
    public Particles? PS;

    /// <summary>Particles a second, and a factor on that over the time of the fade.</summary>
    public float EmitRate;
    public Curve AmountCurve = Curve.Full;

    float owed;

    protected override int RowLength => Nodes.Length;

    protected override Vector3 Sample(int point) => Nodes[point].WorldPosition;

    protected override void OnFrame()
    {
        if (!MakeEmitterForPs || PS == null || Nodes.Length < 2 || FadeProgress >= 1) return;
        for (owed += EmitRate * AmountCurve.Evaluate(FadeProgress) * Time.Delta; owed >= 1; owed--)
        {
            int point = Random.Shared.Next(Nodes.Length - 1);
            PS.Emit(1, Vector3.Lerp(Sample(point), Sample(point + 1), Random.Shared.NextSingle()));
        }
    }
}
