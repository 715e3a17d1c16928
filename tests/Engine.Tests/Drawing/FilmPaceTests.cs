namespace Engine.Tests;

public sealed class FilmPaceTests
{
    /// <summary>A machine that needs some milliseconds for a frame, and more for a film of the whole screen.</summary>
    static List<float> Play(FilmPace pace, int seconds, Func<double, (double Always, double Film)> costs)
    {
        var scales = new List<float> { pace.Scale };
        for (double now = 0; now < seconds;)
        {
            var (always, film) = costs(now);
            double frame = Math.Max(1 / 60.0, (always + film * pace.Scale * pace.Scale) / 1000);
            now += frame;
            pace.Add(frame);
            if (pace.Scale != scales[^1]) scales.Add(pace.Scale);
        }
        return scales;
    }

    [Theory]
    [InlineData(5, 10, "1")]
    [InlineData(8, 23, "1")] // 32 frames a second will do
    [InlineData(15, 25, "1 0.75")]
    [InlineData(10, 70, "1 0.75 0.6 0.5")]
    [InlineData(30, 20, "1 0.75 0.6 0.5 0.6")] // the last step is hardly quicker
    [InlineData(90, 5, "1 0.75 1")] // the film isn't to blame
    public void TheFilmShrinksUntilFramesComeInTime(double rest, double film, string scales) =>
        Assert.Equal(scales, string.Join(' ', Play(new(), 60, _ => (rest, film))));

    [Fact]
    public void AProcessorPassesOverTheSizeThatSavesItNothing() =>
        Assert.Equal([1, 0.6f, 0.5f], Play(new(byProcessor: true), 60, static _ => (10, 70)));

    [Theory]
    [InlineData(false, "1 0.75 0.6", "0.6 0.5 0.6")] // what a card can't do in one scene it can't do in the next
    [InlineData(true, "1 0.6", "1 0.6 1")]
    public void TheSizeOfAFightIsNotThatOfTheCity(bool byProcessor, string fight, string city)
    {
        var paces = new FilmPaces(byProcessor);
        string PlayFight() => string.Join(' ', Play(paces.Of("fight"), 30, static _ => (20, 25)));
        string PlayCity() => string.Join(' ', Play(paces.Of("city"), 30, static _ => (90, 5)));

        Assert.Equal((fight, city), (PlayFight(), PlayCity()));
        Assert.Equal((fight.Split()[^1], city.Split()[^1]), (PlayFight(), PlayCity())); // nothing is tried anew at each return
    }

    [Fact]
    public void ItSeldomLooksWhetherASmallerFilmHasBecomeOfUse() =>
        Assert.Equal([1, 0.75f, 1, 0.75f, 1, 0.75f, 1], Play(new(), 3600, static _ => (90, 5)));

    [Fact]
    public void AHiccupChangesNothing() =>
        Assert.Equal([1], Play(new(), 60, static now => now % 10 < 0.9 ? (150, 10) : (10, 10)));

    [Fact]
    public void ItGrowsBackWhenOtherProgramsHaveEnded() =>
        Assert.Equal([1, 0.75f, 0.6f, 0.5f, 0.6f, 0.75f, 1], Play(new(), 90, static now => now < 20 ? (20, 60) : (10, 10)));

    [Fact]
    public void ItHardlyEverChangesBetweenTwoSizesOfWhichOneIsTooLargeAndTheOtherLeavesRoom() =>
        Assert.InRange(Play(new(), 1200, static _ => (10, 27)).Count, 2, 16);

    [Fact]
    public void ItGoesOnAtTheSizeItIsGiven() => Assert.Equal([0.75f], Play(new(0.75f), 20, static _ => (10, 30)));
}
