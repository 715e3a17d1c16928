/*
 * Checks, in desktop coordinates with y growing downwards, when a window counts as visible on a
 * set of displays and how one that doesn't is brought back. IsInSight answers the first question.
 * Within moves and shrinks a window to a display's RoomForWindow, and its result is fed back into
 * IsInSight.
 */
namespace Engine.Tests;

public sealed class DesktopAreaTests
{
    static readonly DesktopArea monitor = new(0, 0, 2560, 1440), laptop = new(0, 0, 1920, 1080), left = new(-1920, 200, 1920, 1080);

    /// <summary>
    /// A window at (-600, 100) fails because its part on the left display would start at row 100,
    /// and that display only begins at 200.
    /// </summary>
    [Theory]
    [InlineData(427, 240, 1706, 960, true)]
    [InlineData(0, 31, 2560, 1409, true)] // as large as Windows lets it be
    [InlineData(1282, 31, 1280, 1411, true)] // snapped to an edge, with its frame beyond
    [InlineData(0, 0, 2560, 1440, false)] // its title is off the screen
    [InlineData(-1500, 400, 1280, 720, true)]
    [InlineData(-600, 400, 1280, 720, true)] // across both
    [InlineData(-600, 100, 1280, 720, false)] // the left display begins further below
    [InlineData(1800, 400, 1280, 720, false)]
    [InlineData(300, 1000, 1280, 720, false)]
    public void AWindowStaysWhereAllOfItIsSeen(int x, int y, int width, int height, bool isInSight) =>
        Assert.Equal(isInSight, new DesktopArea(x, y, width, height).IsInSight([monitor, left], hasTitle: true));

    [Fact]
    public void WithoutATitleItMayFillTheDisplay() => Assert.True(laptop.IsInSight([laptop], hasTitle: false));

    [Theory]
    [InlineData(427, 240, 1706, 960)] // from the middle of a larger display
    [InlineData(800, 500, 1100, 500)]
    [InlineData(-40, 600, 800, 600)]
    [InlineData(-3000, -900, 5000, 3000)]
    public void BroughtBackItLeavesRoomForTitleAndPanels(int x, int y, int width, int height)
    {
        foreach (var display in new[] { laptop, left, new DesktopArea(0, 0, 1366, 768), new DesktopArea(1920, -720, 1280, 720) })
        {
            var back = new DesktopArea(x, y, width, height).Within(display.RoomForWindow());
            Assert.True(back.IsInSight([display], hasTitle: true), $"{back} on {display}");
            Assert.True(back.Y + back.Height <= display.Y + display.Height - 48, $"{back} on {display} lies behind the panel");
            // On the display 1366 wide, a window of 5000 shrinks to 1366 and one of 800 keeps its
            // width.
            Assert.Equal(Math.Min(width, display.Width), back.Width);
        }
    }

    /// <summary>
    /// 900 + 1100 reaches 2000, 80 beyond the laptop's edge at 1920, so x drops to 820; y stays,
    /// since 481 + 500 fits.
    /// </summary>
    [Fact]
    public void ItMovesNoFurtherThanItHasTo() =>
        Assert.Equal(new(820, 481, 1100, 500), new DesktopArea(900, 481, 1100, 500).Within(laptop.RoomForWindow()));
}
