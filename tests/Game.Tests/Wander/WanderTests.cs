using Game.Tests.State;
using Xunit.Abstractions;

namespace Game.Tests.Wander;

public sealed class WanderTests(ITestOutputHelper output)
{
    [Theory, InlineData(Beginning.New), InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void WhateverIsPressedNothingBreaks(Beginning beginning)
    {
        Mistakes.Expect(""); // the wanderer tells them together with what was pressed before
        using var wanderer = new Wanderer(beginning, Read("SEED", 3));
        wanderer.Wander(Read("PRESSES", 120));
        output.WriteLine(wanderer.Report);
        Assert.True(wanderer.Faults == "", $"{wanderer.Report}\n{wanderer.Faults}");
    }

    static int Read(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}");
}
