/*
 * Checks which window place gets saved: one restored for a display that is missing stays in the
 * settings, even through saving, until the window really changes. Kept shows the outcome of a step
 * by letting a few frames pass, saving and reading back.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class WindowPlaceTests
{
    const string Setting = "Window.Place", OnTheLargeDisplay = "4000 1300 1600 900";

    [Fact]
    public void ThePlaceOnADisplayThatIsGoneWaitsUntilThePlayerMovesTheWindow() => DrawnFrames.Run(() =>
    {
        Settings.User.Set(Setting, OnTheLargeDisplay);
        WindowPlace.Restore(640, 360);
        Assert.Equal(OnTheLargeDisplay, Kept());
        WindowPlace.StayInSight(); // as after F11 and back
        Assert.Equal(OnTheLargeDisplay, Kept());
        DrawnFrames.Resize(new Vector2(500, 300));
        // The setting ends with width and height, so the new size shows in its last two numbers.
        Assert.EndsWith(" 500 300", Kept());
        return true;
    });

    static string Kept()
    {
        for (int frame = 0; frame < 3; frame++) // the display answers a frame or two later
        {
            Window.BeginFrame();
            Window.EndFrame();
        }
        WindowPlace.Keep();
        return Settings.User.GetString(Setting);
    }
}
