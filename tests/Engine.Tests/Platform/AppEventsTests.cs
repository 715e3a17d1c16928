/*
 * Checks how AppEvents turns the state of the window into events, how the end of the world is
 * announced, how game time behaves while minimised, and which addresses Browser refuses. Tests
 * play the window by calling Feed with its whole state, and then look at the events told or at the
 * world's clock.
 */
namespace Engine.Tests.Platform;

public sealed class AppEventsTests
{
    [Fact]
    [Logs("one faulty listener")]
    public void PauseFocusAndEndAreToldOnceEach()
    {
        var told = new List<string>();
        var world = new World();
        var events = world.Get<AppEvents>();
        // Added before the other listener of Paused, so its exception must not keep "paused" from
        // being told.
        events.Paused += () => throw new InvalidOperationException("one faulty listener");
        events.Paused += () => told.Add("paused");
        events.Resumed += () => told.Add("resumed");
        events.FocusChanged += focused => told.Add(focused ? "focus" : "no focus");
        events.Quitting += () => told.Add("quitting");

        // Feed reports changes only: this first state matches the one at the start and the
        // repeated minimised one below adds nothing. Focus is told before the resuming.
        events.Feed(minimized: false, focused: true);
        events.Feed(minimized: false, focused: false);
        events.Feed(minimized: true, focused: false);
        events.Feed(minimized: true, focused: false);
        events.Feed(minimized: false, focused: true);
        events.Quit();
        Assert.True(events.IsQuitting);
        // Quit has already told of the end, so disposing must not tell it twice.
        world.Dispose();
        Assert.Equal(["no focus", "paused", "focus", "resumed", "quitting"], told);
    }

    sealed class Keeper : Component
    {
        public int Kept;

        protected override void OnEnable() => World.Get<AppEvents>().Quitting += Keep;
        /// <summary>
        /// Since the keeper stops listening when disabled, Kept can only reach 1 if Quitting is
        /// raised before the scene is taken down.
        /// </summary>
        protected override void OnDisable() => World.Get<AppEvents>().Quitting -= Keep;
        void Keep() => Kept++;
    }

    [Fact]
    public void WhatStandsInTheSceneHearsOfTheEnd()
    {
        using var world = new World();
        var keeper = new Node("Board").Add<Keeper>();
        world.Dispose();
        Assert.Equal(1, keeper.Kept);
    }

    [Fact]
    public void GameTimeStandsStillWhileTheWindowIsMinimised()
    {
        using var world = new World();
        world.Step(0.1f);
        world.Get<AppEvents>().Feed(minimized: true, focused: false);
        world.Step(0.1f);
        // Only the real clock moves on during the minimised step. Rounding takes out the error of
        // adding floats.
        Assert.Equal((0.1, 0.2), (Math.Round(world.Time.Now, 3), Math.Round(world.Time.RealNow, 3)));
        world.Get<AppEvents>().Feed(minimized: false, focused: true);
        world.Step(0.1f);
        Assert.Equal(0.2, world.Time.Now, 3);
    }

    [Theory]
    [InlineData("file:///etc/passwd"), InlineData("javascript:alert(1)"), InlineData("--help")]
    [InlineData("www.example.org"), InlineData("")]
    [Logs("[Browser]")]
    public void OnlyWebAddressesAreOpened(string address) => Assert.False(Browser.Open(address));
}
