using Engine.Tests;
using Game.Tests.State;
using Xunit.Abstractions;

namespace Game.Tests.Wander;

public sealed class WanderTests(ITestOutputHelper output)
{
    /// <summary>README.md beside this tells how to let them walk for long.</summary>
    [Theory, InlineData(Beginning.New), InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void WhateverIsPressedNothingBreaks(Beginning beginning) => Wander(new() { Beginning = beginning });

    /// <summary>The same in games that were saved long ago, where much is refused and late, and frames are few.</summary>
    [Theory, InlineData(10), InlineData(30), InlineData(60)]
    public void NothingBreaksForWhoComesBack(int day) => Wander(new()
    {
        Day = day,
        Presses = Walk.Read("PRESSES", 60),
        Refused = Walk.Read("REFUSED", 30),
        Late = Walk.Read("LATE", 20),
        Frames = Walk.Read("FRAMES", 10),
    });

    void Wander(Walk walk)
    {
        Mistakes.Expect(""); // the wanderer tells them together with what was pressed before
        if (Walk.Read("DRAWN", 0) == 0)
        {
            Wander(walk, null);
            return;
        }
        DrawnFrames.SmoothEdges = GraphicsCard.IsThere; // as the game has it, or its memory would be another
        DrawnFrames.Run(() =>
        {
            DrawnFrames.Resize(new(1280, 720));
            var world = new World();
            world.Get<Drawing>().Quality = Quality.Low;
            Wander(walk, world);
            return true;
        });
    }

    void Wander(Walk walk, World? drawn)
    {
        using var wanderer = new Wanderer(walk, drawn);
        wanderer.Wander(walk.Presses);
        output.WriteLine(wanderer.Report);
        Assert.True(wanderer.Faults == "", $"{wanderer.Report}\n{wanderer.Faults}");
    }
}
