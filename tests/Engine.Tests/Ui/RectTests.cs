/*
 * Checks where rectangles come to lie: after their properties are set in differing orders, inside
 * an inactive parent, on canvases of several window sizes, in copies and when following a figure
 * in the world. Each test builds nodes with the helpers of UiScene and compares bounds worked out
 * by hand, either in a parent's own units or, through OnScreen, in window pixels. Where a result
 * is made by the frame's update, Step has to run before it is read.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

public sealed class RectTests : UiScene
{
    [Theory]
    [InlineData("size anchors pivot place")]
    [InlineData("place pivot anchors size")]
    [InlineData("anchors place size pivot")]
    public void EndsInTheSamePlaceInAnyOrderOfSetting(string order)
    {
        var panel = Make("Panel", 0, 0, 400, 200);
        // Joined, the steps act on a rectangle that already has a parent; otherwise they act on a
        // loose one, whose values are handed over when it is added.
        foreach (bool joined in new[] { true, false })
        {
            var rect = new UiRect();
            var node = new Node("Corner", panel.Node, active: false);
            if (joined) rect = node.Add<UiRect>();
            foreach (string step in order.Split(' '))
                switch (step)
                {
                    case "size": rect.SizeDelta = new(50, 20); break;
                    case "anchors": (rect.AnchorMin, rect.AnchorMax) = (Vector2.One, Vector2.One); break;
                    case "pivot": rect.Pivot = Vector2.One; break;
                    case "place": rect.AnchoredPosition = new(-10, -10); break;
                }
            // The right side still reads the loose rectangle, because the variable takes the new
            // one after Add has returned.
            if (!joined)
                rect = node.Add<UiRect>(r =>
                    (r.AnchorMin, r.AnchorMax, r.Pivot, r.AnchoredPosition, r.SizeDelta) = (rect.AnchorMin, rect.AnchorMax, rect.Pivot,
                        rect.AnchoredPosition, rect.SizeDelta));
            // The panel's upper right corner is (200, 100). Moved by -10 each way, it gives the
            // pivot, here the maximum (190, 90), and taking off 50 x 20 leaves (140, 70).
            Assert.Equal(new Bounds(new(140, 70), new(190, 90)), panel.BoundsOf(rect));
        }
    }

    [Fact]
    public void FollowsItsParentWhileSwitchedOff()
    {
        var panel = Make("Panel", 0, 0, 400, 200);
        var holder = new Node("Off", panel.Node, active: false);
        holder.Add<UiRect>().Fill(10);
        var corner = Make("Corner", 0, 0, 20, 20, holder);
        corner.AnchorMin = corner.AnchorMax = Vector2.Zero;

        panel.Size = new(600, 300);
        Assert.Equal(new Vector2(580, 280), holder.Rect!.Size);
        // Anchored to the holder's lower left corner, it is centred there: half of 580 x 280,
        // below zero.
        Assert.Equal(new Vector2(-290, -140), panel.BoundsOf(corner).Center);
    }

    [Theory]
    [InlineData(1280, 720, 1f, 1280, 720)]
    [InlineData(2400, 1080, 1.5f, 1600, 720)]
    [InlineData(1024, 768, 0.8f, 1280, 960)]
    public void TheCanvasCoversAnyWindow(int width, int height, float scale, float unitsWide, float unitsHigh)
    {
        var corner = Make("Corner", 0, 0, 100, 100);
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        Ui.WindowSize = new(width, height);
        // The scale is the smaller of width / 1280 and height / 720: for 2400 x 1080 that is 1.5
        // rather than 1.875, which leaves 1600 x 720 units.
        Assert.Equal(scale, Root.Get<Canvas>()!.PixelsPerUnit, 4);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), Root.Rect!.Size);
        Assert.Equal(new Vector2(width, height), corner.OnScreen.Max);
        Assert.Equal(100 * scale, corner.OnScreen.Size.X, 2);
    }

    [Fact]
    public void CopiesKeepPlaceAndSize()
    {
        var panel = Make("Panel", 30, 40, 200, 100);
        var copy = panel.Node.Copy();
        Step();
        Assert.Equal(panel.OnScreen, copy.Rect!.OnScreen);
    }

    [Fact]
    public void ATagStaysOverAFigureAndHidesBehindTheCamera()
    {
        var camera = new Node("Camera").Add<Camera>();
        var figure = new Node("Figure") { Position = new(1, 0, 10) };
        var tag = Make("Tag", 0, 0, 100, 20);
        tag.Node.Add<TouchArea>();
        tag.Node.Add<FollowWorld>(f => (f.Target, f.Offset, f.Camera) = (figure, new(0, 2, 0), camera));
        Step();
        var place = camera.ToScreen(new(1, 2, 10));
        // The tag is expected on whole pixels, so the projected place is rounded before comparing.
        Assert.Equal(0, Vector2.Distance(Vector2.Round(place.AsVector2()), tag.OnScreen.Center), 0.01f);
        Assert.Same(tag.Node.Get<TouchArea>(), Ui.VisualAt(tag.OnScreen.Center));

        figure.Position = new(0, 0, -10);
        Step();
        Assert.Null(Ui.VisualAt(tag.OnScreen.Center));
    }
}
