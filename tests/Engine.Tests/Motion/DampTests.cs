/*
 * Checks that damping reaches the same place after one second whether that is cut into 10, 60 or
 * 240 frames, and that angles take the shorter way round.
 */
namespace Engine.Tests.Motion;

public sealed class DampTests
{
    [Fact]
    public void FollowsAlikeAtAnyFrameRateAndArrives()
    {
        var reached = new List<float>();
        foreach (int frames in (int[])[10, 60, 240])
        {
            float place = 0, velocity = 0;
            for (int i = 0; i < frames; i++) place = Damp.Number(place, 100, ref velocity, 0.5f, 1f / frames);
            reached.Add(place);
        }
        Assert.InRange(reached[0], 85, 99);
        Assert.Equal(reached[0], reached[1], 2);
        Assert.Equal(reached[0], reached[2], 2);
    }

    [Fact]
    public void AnglesGoTheShortWay()
    {
        float velocity = 0, angle = Damp.Angle(350, 10, ref velocity, 0.2f, 0.1f);
        // From 350 the short way to 10 is 20 degrees forward, and the result isn't wrapped, so it
        // lies between 350 and 370.
        Assert.InRange(angle, 350, 370);
    }
}
