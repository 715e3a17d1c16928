/*
 * Checks curves, colour ramps and easings by their values at chosen places, and that texts of
 * another form are refused. Nothing here needs a world, as the values depend only on the text and
 * the time given.
 */
namespace Engine.Tests.Motion;

public sealed class CurveTests
{
    /// <summary>
    /// Outside its keys a curve keeps its first or last value, unless it loops: from 1 to 3 a round
    /// takes 2, so time 6 is the same as 2 and gives 20.
    /// </summary>
    [Theory]
    [InlineData("0,0 0.7,1.1 1,1", 0.7f, 1.1f)]
    [InlineData("0,0 0.7,1.1 1,1", 2, 1)]
    [InlineData("linear 1,10 3,30", 2, 20)]
    [InlineData("linear 1,10 3,30", 0, 10)]
    [InlineData("loop linear 1,10 3,30", 6, 20)]
    [InlineData("stepped 0,1 1,5 2,9", 1.99f, 5)]
    [InlineData("0,0,0,1 1,1,1,0", 0.25f, 0.25f)] // with slopes of 1 it is a straight line
    public void ReadsItsTextAndGivesItsValues(string text, float time, float value)
    {
        var curve = Curve.Parse(text);
        Assert.Equal(value, curve.Evaluate(time), 4);
        Assert.Equal(text, curve.ToString());
    }

    /// <summary>
    /// A colour without a place gets one: in the second case the three stand at 0, 0.25 and 1, so
    /// 0.625 is halfway down from white.
    /// </summary>
    [Theory]
    [InlineData("#000 #fff", 0.5f, 0.5f)]
    [InlineData("#000 0.25:#fff #000", 0.125f, 0.5f)]
    [InlineData("#000 0.25:#fff #000", 0.625f, 0.5f)]
    [InlineData("0.5:#fff 0.75:#000", 0.25f, 1)]
    public void ARampsColorsStandEvenlyOrWhereTheySay(string text, float place, float red) =>
        Assert.Equal(red, Ramp.Parse(text).At(place).R, 3);

    [Fact]
    public void SmoothKeysAreNeverOvershot()
    {
        var curve = Curve.Parse("0,0 0.1,1 1,1.1 1.2,0");
        for (float t = 0; t < 1.3f; t += 0.01f) Assert.InRange(curve.Evaluate(t), 0, 1.1001f);
    }

    [Theory]
    [InlineData("")]
    [InlineData("0,0 1")]
    [InlineData("wavy 0,0 1,1")]
    public void RefusesOtherTexts(string text) => Assert.Throws<FormatException>(() => Curve.Parse(text));

    [Fact]
    public void EveryEasingGoesFromStartToEndAndIsSymmetric()
    {
        foreach (var easing in Enum.GetValues<Easing>())
        {
            Assert.Equal(0, easing.At(0), 3);
            Assert.Equal(1, easing.At(1), 3);
            if (easing.ToString().StartsWith("InOut")) Assert.Equal(0.5f, easing.At(0.5f), 3);
            // No hundredth of the way may change the value by 0.2 or more, which would be a jump.
            for (float t = 0.01f; t < 1; t += 0.01f)
                Assert.True(MathF.Abs(easing.At(t) - easing.At(t - 0.01f)) < 0.2f, $"{easing} jumps at {t}");
        }
        Assert.True(Easing.OutBack.At(0.7f) > 1);
    }
}
