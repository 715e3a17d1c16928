namespace Engine.Tests;

public sealed class SkyTests
{
    /// <summary>Where the ground ends before the horizon, a strip of another color would stand above it.</summary>
    [Fact]
    public void BelowTheHorizonTheSkyGoesOnInItsColor()
    {
        var shot = DrawnFrames.Draw(320, 180, static world =>
        {
            new Node("Camera").Add<Camera>();
            new Node("Air").Add<Sky>(static sky =>
            {
                sky.Middle = new(0.2f, 0.4f, 0.8f);
                (sky.HillHeight, sky.DiscSize, sky.Halo) = (0, 0, 0);
            });
        });
        var horizon = shot[40, shot.Height / 2 + 2];
        for (int y = shot.Height / 2 + 2; y < shot.Height; y += 5) Assert.Equal(horizon, shot[40, y]);
    }
}
