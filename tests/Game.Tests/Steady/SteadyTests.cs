namespace Game.Tests.Steady;

/// <summary>The days after which most players decide whether to stay. <c>./steady</c> plays a hundred.</summary>
[Long]
public sealed class SteadyTests
{
    const int Days = 10, Pauses = 2; // a chief may take a day more to be beaten

    [Fact]
    public void NearlyEachOfTheFirstDaysBringsTheStoryOnAndAllLetSomethingGrow()
    {
        using var player = new SteadyPlayer();
        var diaries = new List<SteadyDiary>();
        while (player.Day < Days)
        {
            player.PlayDay();
            diaries.Add(player.Diary);
        }
        Assert.True(diaries.Count(static day => day.Steps == 0) <= Pauses, string.Join('\n', diaries));
        Assert.All(diaries, static day => Assert.True(day is { Grown: > 2, Heroes: >= 5 }, $"{day}"));
    }
}
