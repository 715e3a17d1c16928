/*
 * Checks when the maps of the regions get their pictures and when those wake. Each test signs in
 * on a World of its own inside DrawnFrames.Run.
 */
using System.Diagnostics;
using Engine.Tests;
using OrvPlugin.Tests;

namespace Game.Tests.Scene;

public sealed class RegionMapTests
{
    /// <summary>The place that was built for it would stay in memory.</summary>
    [Fact]
    public void AMapThatIsLeftTooSoonIsFilmedBesideTheNext() => DrawnFrames.Run(static () =>
    {
        using var threads = new RealThreads();
        using var stage = new SignedInStage(Account.New, new World());
        var (left, next) = (RegionMap.Of(PortalEnum.LongGong), RegionMap.Of(PortalEnum.ZhuCheng));
        left.Develop();
        // Only the next map is asked to develop again, so the one that was left must be finished
        // along with it. The limit of sixty seconds turns endless waiting into a failure.
        for (var watch = Stopwatch.StartNew(); left.Landmark is null || next.Landmark is null; Thread.Sleep(10))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 60, "nobody films the map that was left");
            next.Develop();
        }
        return true;
    });

    /// <summary>While the map of the world is open, the whole maps rest.</summary>
    [Fact]
    public void TheMapOfARegionWakesWhileItsWindowIsPressed() => DrawnFrames.Run(static () =>
    {
        using var stage = new SignedInStage(Account.New, new World());
        MapBoard.Show(isWorld: true);
        stage.Run(1);
        var map = RegionMap.Of(PortalEnum.LongGong);
        World.Current.StepUntil(() => map.Picture is not null, static () => "the map isn't filmed");
        // Put to rest beforehand, so that being awake at the end can only come from the press.
        map.Picture!.Rest();
        var input = World.Current.Get<Input>();
        input.FeedPointer(stage.Find(map.Region.Name).Rect!.OnScreen.Center);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(0);
        stage.Run(0); // others unpack it meanwhile
        Assert.True(map.Picture.IsAwake, "the board would open without its map");
        return true;
    });
}
