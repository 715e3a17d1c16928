using Xunit.Abstractions;

namespace Game.Tests.State;

public sealed class RandomPlayTests(ITestOutputHelper output)
{
    public static TheoryData<string> Names => [.. RandomFeature.Kinds.Select(static feature => feature.Name)];

    /// <summary>Another one tries other ways: SEED=7 ./test RandomPlay</summary>
    static int Seed => int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "3");

    [Theory]
    [MemberData(nameof(Names))]
    public void TheGameAndTheRealmAgreeOnAFeature(string name) =>
        Run(Beginning.Grown, [RandomFeature.Kinds.Single(feature => feature.Name == name)], static play =>
        {
            play.Do(timesEach: 60);
            for (int more = 0; more < 20 && play.NeverAccepted.Length > 0; more++) play.Do(timesEach: 20);
            Assert.True(play.NeverAccepted.Length == 0, $"{string.Join(", ", play.NeverAccepted)} never succeeded");
        });

    [Theory]
    [InlineData(Beginning.New, 8)]
    [InlineData(Beginning.Everything, 20)]
    public void TheyAgreeOnAllTogether(Beginning beginning, int timesEach) =>
        Run(beginning, RandomFeature.Kinds, play => play.Do(timesEach));

    void Run(Beginning beginning, IReadOnlyList<Type> chosen, Action<RandomPlay> act)
    {
        using var play = new RandomPlay(Seed, beginning, [.. chosen.Select(feature => (RandomFeature)Activator.CreateInstance(feature)!)]);
        try
        {
            act(play);
            play.Check();
        }
        finally { output.WriteLine(play.Tally); }
    }
}
