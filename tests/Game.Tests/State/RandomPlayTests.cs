using Xunit.Abstractions;

namespace Game.Tests.State;

public sealed class RandomPlayTests(ITestOutputHelper output)
{
    static readonly Type[] features = [.. typeof(RandomFeature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(RandomFeature)))];

    public static TheoryData<string> Names => [.. features.Select(feature => feature.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void TheGameAndTheRealmAgreeOnAFeature(string name) => Run(3, Beginning.Grown, 1500, features.Single(feature => feature.Name == name));

    [Theory]
    [InlineData(Beginning.New, 1000)]
    [InlineData(Beginning.Everything, 2500)]
    public void TheyAgreeOnAllTogether(Beginning beginning, int requests) => Run(5, beginning, requests, features);

    void Run(int seed, Beginning beginning, int requests, params Type[] chosen)
    {
        using var play = new RandomPlay(seed, beginning, [.. chosen.Select(feature => (RandomFeature)Activator.CreateInstance(feature)!)]);
        try { play.Run(requests); }
        finally { output.WriteLine(play.Tally); }
    }
}
