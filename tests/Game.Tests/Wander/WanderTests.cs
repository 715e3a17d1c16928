using Game.Tests.State;
using Xunit.Abstractions;

namespace Game.Tests.Wander;

public sealed class WanderTests(ITestOutputHelper output)
{
    static int Read(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}");

    [Theory, InlineData(Beginning.New), InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void Wander(Beginning beginning)
    {
        Mistakes.Expect("no xdg-open");
        using var wanderer = new Wanderer(beginning, Read("SEED", 3));
        wanderer.Wander(Read("PRESSES", 100));
        wanderer.Compare();
        output.WriteLine(wanderer.Tally);
        output.WriteLine(wanderer.Coverage);
        File.AppendAllText(Environment.GetEnvironmentVariable("WANDER_FAULTS") ?? "/tmp/wander.txt", $"#### {beginning} {wanderer.Tally}\n{wanderer.Coverage}\n{wanderer.Refused}\n{wanderer.Busiest}\n");
        foreach (var (fault, times) in wanderer.Faults) output.WriteLine($"{times} x {fault}");
    }
}
