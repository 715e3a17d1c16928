using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The solid things that a camera or the sun sees, in runs that take one call each.</summary>
sealed class SolidDraws
{
    /// <summary>Instances that follow one another in the buffer, with the depth of the nearest and the height of the highest.</summary>
    public record struct Run(
        Batch Batch, Mesh Mesh, Manner Manner, int First, int Count, float Depth, float Height, bool IsGround, bool IsFigure);

    const float LeastGround = 0.7f; // the radius from which something without outline and shadow counts as ground

    static readonly Comparison<Run> drawingOrder = Compare;
    readonly List<Run> runs = [];
    readonly List<(MeshDrawer Drawer, Sighting Seen)> waiting = [];

    public ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(runs);

    public void Clear()
    {
        runs.Clear();
        waiting.Clear(); // where a mistake has ended the last drawing early
    }

    /// <summary>Notes a member of the batch that is being gone through, if it is seen.</summary>
    public void Offer(MeshDrawer drawer, in Viewpoint viewpoint, Manner ignored = Manner.Usual)
    {
        if (viewpoint.Sees(drawer, out var seen)) waiting.Add((drawer, seen with { Manner = seen.Manner & ~ignored }));
    }

    /// <summary>Writes the instances of the members that were noted, like ones together.</summary>
    public void EndBatch(Batch batch, in Viewpoint viewpoint, InstanceBuffer instances)
    {
        var left = CollectionsMarshal.AsSpan(waiting);
        while (left.Length > 0)
        {
            var (one, first) = left[0];
            bool isGround = !batch.Outline && !batch.CastsShadow && first.Radius > LeastGround;
            var run = new Run(
                batch, first.Mesh, first.Manner, instances.Count, 0, float.MaxValue, float.MinValue, isGround, one.IsAnimated);
            int others = 0;
            foreach (var (drawer, seen) in left)
            {
                if (seen.Mesh != run.Mesh || seen.Manner != run.Manner)
                {
                    left[others++] = (drawer, seen);
                    continue;
                }
                instances.Add(drawer);
                run.Count++;
                run.Depth = MathF.Min(run.Depth, viewpoint.DepthOf(seen.Center));
                run.Height = MathF.Max(run.Height, seen.Center.Y);
            }
            runs.Add(run);
            left = left[..others];
        }
        waiting.Clear();
    }

    /// <summary>
    /// Puts first what hides most, since hidden pixels cost next to nothing, and keeps runs of one shader together. Without a graphics card
    /// figures come last: they are many triangles of few pixels, which one thread prepares while all others fill the rest of the picture.
    /// </summary>
    public void Sort() => CollectionsMarshal.AsSpan(runs).Sort(drawingOrder);

    static int Compare(Run a, Run b)
    {
        if (!GraphicsCard.IsThere && a.IsFigure != b.IsFigure) return a.IsFigure ? 1 : -1;
        if (a.IsGround != b.IsGround) return a.IsGround ? 1 : -1;
        int order = a.IsGround ? b.Height.CompareTo(a.Height) : ShaderOf(a).CompareTo(ShaderOf(b));
        if (order == 0) order = a.Depth.CompareTo(b.Depth);
        return order != 0 ? order : a.First - b.First;
    }

    static (int, int) ShaderOf(in Run run) => (run.Batch.Material.Number, -(int)(run.Manner & (Manner.Fading | Manner.LitAtCorners)));
}
