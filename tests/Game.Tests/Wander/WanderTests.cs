using Engine;
using Engine.Tests;
using Game.Tests.State;
using Xunit.Abstractions;

namespace Game.Tests.Wander;

public sealed class WanderTests(ITestOutputHelper output)
{
    /// <summary>README.md beside this tells how to let them walk for long.</summary>
    [Theory, InlineData(Beginning.New), InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void WhateverIsPressedNothingBreaks(Beginning beginning)
    {
        Mistakes.Expect(""); // the wanderer tells them together with what was pressed before
        if (Read("DRAWN", 0) == 0)
        {
            Wander(beginning, null);
            return;
        }
        DrawnFrames.SmoothEdges = GraphicsCard.IsThere; // as the game has it, or its memory would be another
        DrawnFrames.Run(() =>
        {
            Window.Resize(1280, 720);
            var world = new World();
            world.Get<Drawing>().Quality = Quality.Low;
            Wander(beginning, world);
            return true;
        });
    }

    void Wander(Beginning beginning, World? drawn)
    {
        using var wanderer = new Wanderer(beginning, Read("SEED", 3), drawn);
        wanderer.Wander(Read("PRESSES", 120));
        output.WriteLine(wanderer.Report);
        Assert.True(wanderer.Faults == "", $"{wanderer.Report}\n{wanderer.Faults}");
    }

    static int Read(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}");
}
