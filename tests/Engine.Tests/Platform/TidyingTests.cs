/*
 * Checks, with a weak reference, that about 9 MiB of garbage made between two frames outlives the
 * first frame after it and is gone after the second.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests.Platform;

public sealed class TidyingTests
{
    const int Kilobytes = 9 * 1024;

    [Fact]
    public void GarbageOfAFrameThatMakesMuchIsCollectedInTheNext()
    {
        var (isThere, isThereLater) = DrawnFrames.Run(static () =>
        {
            for (int i = 0; i < 2; i++) PlayFrame(); // which leave nothing of what was made before
            var garbage = Make();
            PlayFrame();
            bool isThere = garbage.IsAlive;
            PlayFrame();
            return (isThere, garbage.IsAlive);
        });
        Assert.True(isThere);
        Assert.False(isThereLater);
    }

    static void PlayFrame()
    {
        Window.BeginFrame();
        Window.EndFrame();
    }

    /// <summary>
    /// Kept out of line so that no local of the caller holds the last array. The last one is
    /// watched because a collection during the loop can't have taken it.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Make()
    {
        byte[] last = [];
        for (int i = 0; i < Kilobytes; i++) last = new byte[1024];
        return new(last);
    }
}
