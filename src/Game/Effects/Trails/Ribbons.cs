using System.Numerics;

namespace GameClient;

/// <summary>A ribbon through the places where a row of points has lately been. Its colors run from the newest row to the oldest.</summary>
public abstract class RowTrail : SpriteShape, IPlayable
{
    /// <summary>How long a straight piece of it is at most, as far as so many pieces from one row to the next suffice.</summary>
    const float Facet = 0.35f, MostFacets = 6;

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

    // A swing has few frames, so the way between two rows is rounded by those before and after where they lie far apart.
    protected override void Build(QuadWriter quads)
    {
        quads.Mark = new((float)Sprite, 0.5f, 0);
        float opacity = UseFade ? AlphaFadeCurve.Evaluate(FadeProgress) : 1;
        for (int row = 0; row + 1 < Rows; row++)
        {
            int pieces = (int)Math.Clamp(Vector3.Distance(End(row), End(row + 1)) / Facet, 1, MostFacets);
            for (int piece = 0; piece < pieces; piece++)
                Draw(quads, row, piece / (float)pieces, (piece + 1) / (float)pieces, opacity);
        }

        Vector3 End(int row) => vertexes[(row + 1) * RowLength - 1];
    }

    void Draw(QuadWriter quads, int row, float begin, float end, float opacity)
    {
        float older = 1 - (row + begin) / (Rows - 1f), newer = 1 - (row + end) / (Rows - 1f), across = RowLength - 1;
        Color from = Gradient.At(older), to = Gradient.At(newer);
        for (int point = 0; point < across; point++)
            quads.Quad(Between(row, point, begin), Between(row, point + 1, begin), Between(row, point + 1, end), Between(row, point, end),
                from.WithAlpha(from.A * opacity), to.WithAlpha(to.A * opacity), new(point / across, newer, (point + 1) / across, older));
    }

    Vector3 Between(int row, int point, float t)
    {
        if (t is 0 or 1) return At(row + (int)t);
        return Spline.At([At(row - 1), At(row), At(row + 1), At(row + 2)], 1, t);

        Vector3 At(int near)
        {
            int it = Math.Clamp(near, 0, Rows - 1);
            return Drawn(it, point, 1 - it / (Rows - 1f));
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
