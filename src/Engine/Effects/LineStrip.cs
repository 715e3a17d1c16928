/*
 * Draws a ribbon through Path. Reading Center gathers the points anew, and Build draws what the
 * last reading left, so Center has to be read first.
 */
using System.Numerics;

namespace Engine;

/// <summary>A line through points of its node's space, or of the world.</summary>
public sealed class LineStrip : Band
{
    public Vector3[] Path = [];
    public bool InWorld, Closed;

    public override Vector3 Center { get { Follow(); return base.Center; } }

    protected internal override void Build(QuadWriter quads) => DrawFacing(quads, 1, 1);

    void Follow()
    {
        PointCount = 0;
        // Closing three points gives four, 0 1 2 0; two stay open.
        for (int i = 0; i < Path.Length + (Closed && Path.Length > 2 ? 1 : 0); i++)
        {
            var point = Path[i % Path.Length];
            AddPoint(InWorld ? point : Node.ToWorld(point));
        }
    }
}
