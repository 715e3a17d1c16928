namespace Game.Tests;

public sealed class SameFramesTests
{
    /// <summary>The second time much is known already, and is there sooner.</summary>
    [Fact]
    public void WhoeverPlaysTheSameAgainMeetsTheSameInEachFrame()
    {
        string[] first = Play(), second = Play();
        Assert.True(first.Length > 100);
        Assert.Equal(first.Length, second.Length);
        foreach (var (before, after) in first.Zip(second)) Assert.Equal(before, after);
    }

    /// <summary>Nor have players' threads, where whoever asks for it fails.</summary>
    [Fact]
    public async Task OtherThreadsHaveNoWorldThatAPlaceBuiltBeforeHasLeft()
    {
        await Background.Run(static () => new World(), TaskCreationOptions.LongRunning);
        await Assert.ThrowsAsync<InvalidOperationException>(static () => Background.Run(static () => World.Current));
    }

    static string[] Play()
    {
        using var lines = new StringWriter();
        SameFrames.BeginAnew();
        Recorder.Target = lines;
        PlayedGame.Play(Account.New, static game => game.Run(2));
        Recorder.Target = null;
        return lines.ToString().Split('\n');
    }
}
