/*
 * Tests how the scale of a film follows the time that frames take, without drawing or waiting.
 * Play simulates a machine: it computes each frame's length from given costs and the current
 * scale, reports it to a FilmPace and lists the scales passed through. FilmPaces hands out a pace
 * for a scene and window size, and the tests visit its scenes in turn to see what carries over.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class FilmPaceTests
{
    static readonly Vector2 window = new(1280, 720);

    /// <summary>A machine that needs some milliseconds for a frame, and more for a film of the whole screen.</summary>
    static List<float> Play(FilmPace pace, int seconds, Func<double, (double Always, double Film)> costs)
    {
        var scales = new List<float> { pace.Scale };
        for (double now = 0; now < seconds;)
        {
            var (always, film) = costs(now);
            // Film costs grow with the area, so with the square of the scale: 15 and 25 ms take 40
            // ms at full size but 29 at 0.75. No frame is shorter than a sixtieth of a second.
            double frame = Math.Max(1 / 60.0, (always + film * pace.Scale * pace.Scale) / 1000);
            now += frame;
            pace.Add(frame);
            // Only changes are noted, so the first entry is the starting scale, the last the final
            // one, and a single entry means that nothing changed.
            if (pace.Scale != scales[^1]) scales.Add(pace.Scale);
        }
        return scales;
    }

    [Theory]
    [InlineData(5, 10, 1)]
    [InlineData(8, 23, 1)] // 32 frames a second will do
    [InlineData(15, 25, 0.75f)]
    [InlineData(10, 70, 0.5f)]
    [InlineData(30, 20, 0.75f)] // the next step would hardly be quicker
    [InlineData(90, 5, 1)] // the film isn't to blame
    public void TheFilmShrinksUntilFramesComeInTime(double rest, double film, float scale) =>
        Assert.Equal(scale, Play(new(), 60, _ => (rest, film))[^1]);

    [Fact]
    public void AProcessorPassesOverTheSizeThatSavesItNothing()
    {
        var scales = Play(new(byProcessor: true), 60, static _ => (10, 70));
        Assert.Equal(0.5f, scales[^1]);
        Assert.DoesNotContain(0.75f, scales);
    }

    [Fact]
    public void ASceneThatGrowsQuickerByItselfStaysSharp() =>
        Assert.Equal(1, Play(new(), 60, static now => (Math.Max(40, 90 - 10 * now), 2))[^1]);

    [Theory]
    [InlineData(false, 0.6f)] // what a card can't do in one scene it can seldom do in the next
    [InlineData(true, 1)]
    public void TheSizeOfAFightIsNotThatOfTheCity(bool byProcessor, float cityAtFirst)
    {
        var paces = new FilmPaces(byProcessor);
        for (int visit = 0; visit < 2; visit++)
        {
            Assert.Equal(0.6f, Play(paces.Of("fight", window), 25, static _ => (20, 25))[^1]);
            var city = Play(paces.Of("city", window), 60, static _ => (90, 5));
            // The second visit gets the city's pace under the same name and size, and it starts at
            // 1, where the first visit ended, not at the fight's 0.6.
            Assert.Equal((visit == 0 ? cityAtFirst : 1, 1), (city[0], city[^1]));
        }
    }

    [Fact]
    public void AFullScreenIsFilmedSmallerAtOnceWhereThatWasOfNoUseInASmallWindow()
    {
        var paces = new FilmPaces(byProcessor: true);
        Assert.Equal(1, Play(paces.Of("city", window), 600, static _ => (45, 4))[^1]);
        // Twice the width and height make four times the pixels, so the film's cost rises from 4
        // to 16 ms.
        Assert.Equal(0.6f, Play(paces.Of("city", 2 * window), 10, static _ => (45, 16))[^1]);
    }

    [Fact]
    public void WhatWasFilmedSmallerInABusyMinuteIsSharpAgainWhereThatIsOfNoUse() =>
        Assert.Equal(1, Play(new(), 60, static now => now < 10 ? (20, 60) : (50, 4))[^1]);

    [Fact]
    public void ItSeldomLooksWhetherASmallerFilmHasBecomeOfUse() =>
        Assert.InRange(Play(new(), 3600, static _ => (90, 5)).Count, 9, 25); // each look is seen as four changes

    [Fact]
    public void AHiccupChangesNothing() =>
        Assert.Equal([1], Play(new(), 60, static now => now % 10 < 0.9 ? (150, 10) : (10, 10)));

    [Fact]
    public void ItGrowsBackWhenOtherProgramsHaveEnded()
    {
        var scales = Play(new(), 90, static now => now < 20 ? (20, 60) : (10, 10));
        Assert.Contains(0.5f, scales);
        Assert.Equal(1, scales[^1]);
    }

    /// <summary>
    /// Full size takes 37 ms and 0.75 about 25, so a pace without patience would swing between
    /// them; up to 39 changes in 20 minutes are allowed.
    /// </summary>
    [Fact]
    public void ItHardlyEverChangesBetweenTwoSizesOfWhichOneIsTooLargeAndTheOtherLeavesRoom() =>
        Assert.InRange(Play(new(), 1200, static _ => (10, 27)).Count, 2, 40);

    [Theory]
    [InlineData(0.75f, 30)]
    [InlineData(0.5f, 200)] // too slow even so
    public void ItGoesOnAtTheSizeItIsGiven(float scale, double film) =>
        Assert.Equal((scale, scale), (new FilmPace(scale).Scale, Play(new(scale), 20, _ => (10, film))[^1]));
}
