using System.Diagnostics;
using Engine.Tests;

namespace Game.Tests.Scene;

public sealed class RegionMapTests
{
    /// <summary>The place that was built for it would stay in memory.</summary>
    [Fact]
    public void AMapThatIsLeftTooSoonIsFilmedBesideTheNext() => DrawnFrames.Run(static () =>
    {
        using var stage = new SignedInStage(Account.New, new World());
        var (left, next) = (RegionMap.Of(PortalEnum.LongGong), RegionMap.Of(PortalEnum.ZhuCheng));
        left.Develop();
        for (var watch = Stopwatch.StartNew(); left.Landmark is null || next.Landmark is null; Thread.Sleep(10))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 60, "nobody films the map that was left");
            next.Develop();
        }
        return true;
    });
}
