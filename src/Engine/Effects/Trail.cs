using System.Numerics;

namespace Engine;

/// <summary>
/// The ribbon that a moving node leaves behind. Its width and colors run from its tail (0) to the node (1).
/// With <c>Across</c> it is as wide as a blade: from the node to that point of the node's own space. A width is then a part of the blade,
/// from its far end.
/// </summary>
public sealed class Trail : Band, IPlayable
{
    /// <summary>Seconds after which a place of the way fades.</summary>
    public float Life = 0.4f;

    /// <summary>The far end of a blade, seen from the node; 0 for a ribbon that faces the camera.</summary>
    public Vector3 Across;

    /// <summary>How far the node goes from one place of the ribbon to the next.</summary>
    public float Spacing = 0.05f;

    /// <summary>Whether the node draws now; what it has drawn fades in any case.</summary>
    public bool Emitting
    {
        get;
        set
        {
            field = value;
            wasStopped = false;
        }
    } = true;

    Vector3[] edges = new Vector3[32]; // the blade's far end at each point
    double[] times = new double[32];
    double now;
    bool wasStopped;

    public bool IsAlive => Emitting || PointCount > 1;

    /// <summary>How many places of the way it still shows.</summary>
    public int Count => PointCount;

    public void Play() => Emitting = true;

    /// <summary>Until it is played or its node is switched on again; one that rested already goes on resting then.</summary>
    public void Stop()
    {
        bool drew = Emitting || wasStopped;
        Emitting = false;
        wasStopped = drew;
    }

    /// <summary>Takes away all that was drawn, as is needed after the node jumped elsewhere.</summary>
    public void Clear() => PointCount = 0;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (wasStopped) Play();
    }

    protected internal override void OnDisable()
    {
        Clear();
        base.OnDisable();
    }

    protected internal override void OnLateFrame()
    {
        now += Time.Delta;
        int gone = 0;
        while (gone < PointCount && now - times[gone] > Life) gone++;
        if (gone > 0) Drop(gone);
        if (!Emitting) return;
        Vector3 place = Node.WorldPosition, edge = Node.ToWorld(Across);
        if (PointCount > 0 && Vector3.DistanceSquared(place, Points[PointCount - 1]) < Spacing * Spacing
            && Vector3.DistanceSquared(edge, edges[PointCount - 1]) < Spacing * Spacing) return;
        AddPoint(place);
        if (edges.Length < Points.Length)
        {
            Array.Resize(ref edges, Points.Length);
            Array.Resize(ref times, Points.Length);
        }
        edges[PointCount - 1] = edge;
        times[PointCount - 1] = now;
    }

    void Drop(int count)
    {
        PointCount -= count;
        Array.Copy(Points, count, Points, 0, PointCount);
        Array.Copy(edges, count, edges, 0, PointCount);
        Array.Copy(times, count, times, 0, PointCount);
    }

    protected internal override void Build(QuadWriter quads)
    {
        if (PointCount < 2) return;
        float fading = Emitting ? 1 : (float)Math.Clamp(1 - (now - times[PointCount - 1]) / Life, 0, 1);
        if (Across == default) DrawFacing(quads, Node.WorldScale.X, fading);
        else DrawBlade(quads, fading);
    }

    /// <summary>A swing has few frames, so the way between two places is rounded by those before and after.</summary>
    void DrawBlade(QuadWriter quads, float fading)
    {
        const int Between = 4;
        quads.Mark = new((float)Sprite, 0.5f, 0);
        Vector3 lastPlace = Points[0], lastEdge = edges[0];
        var lastColor = ColorAt(0, fading);
        float last = 0;
        for (int i = 0; i < PointCount - 1; i++)
            for (int k = 1; k <= Between; k++)
            {
                float t = k / (float)Between, along = (i + t) / (PointCount - 1);
                Vector3 place = Spline.At(Points.AsSpan(0, PointCount), i, t), edge = Spline.At(edges.AsSpan(0, PointCount), i, t);
                place = Vector3.Lerp(edge, place, (Width == UsualWidth ? 1 : Width.Evaluate(along)) * WidthScale);
                var color = ColorAt(along, fading);
                quads.Quad(lastPlace, lastEdge, edge, place, lastColor, color, InFrame(new(0, 1 - along, 1, 1 - last)));
                lastPlace = place;
                lastEdge = edge;
                lastColor = color;
                last = along;
            }
    }
}
