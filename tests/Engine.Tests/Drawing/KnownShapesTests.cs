/*
 * Checks that a shape made in a brief world can be collected afterwards, while one from an
 * ordinary world stays in memory.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public sealed class KnownShapesTests
{
    [Theory]
    [InlineData(false)] // somebody will ask for it again
    [InlineData(true)]
    public void ShapesGoWithAWorldThatIsFilmedOnce(bool isBrief)
    {
        var shape = Show(isBrief);
        GC.Collect();
        Assert.Equal(isBrief, !shape.TryGetTarget(out _));
    }

    /// <summary>
    /// Inlined, the mesh could stay reachable from the caller's frame and outlive the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference<Mesh> Show(bool isBrief)
    {
        using var world = new World { IsBrief = isBrief };
        return new(Shapes.Ball(new Vector3(0.1234f, 0.4321f, isBrief ? 1 : 2)));
    }
}
