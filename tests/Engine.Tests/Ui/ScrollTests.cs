/*
 * Drives scroll views, recycling lists and a scroll bar through simulated pointer and wheel input.
 * The constructor builds a shared view 400 units high over content 1000 high, so the offset runs
 * from 0 at the top to 600 at the bottom. Tests act through the UiScene helpers, let frames pass,
 * and then read Offset, Progress, row bounds or the Calls log. Movement goes on after input ends,
 * so exact values are read after World.Run has let it settle.
 */
namespace Engine.Tests.Ui;

public sealed class ScrollTests : UiScene
{
    readonly ScrollView view;
    readonly UiRect content;

    public ScrollTests()
    {
        var window = Make("View", 0, 0, 300, 400);
        window.Node.Add<TouchArea>();
        content = Make("Content", 0, 0, 300, 1000, window.Node);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        // With anchors stretched across the parent, the width here is what is added to the
        // parent's, so the 300 given to Make has to become 0.
        content.SizeDelta = new(0, 1000);
        view = window.Node.Add<ScrollView>(v => v.Content = content);
    }

    [Fact]
    public void ADragOnAButtonScrollsInsteadOfClicking()
    {
        // The content's middle lies 500 below its top, so 450 up from it is 50 below the view's
        // top edge, at 150 where the press lands.
        MakeButton("A", 0, 450, 100, 80, content.Node);
        view.DragStarted.Add(() => Calls.Add("drag"));
        view.DragEnded.Add(() => Calls.Add("let go"));
        Step();
        Press(0, 150);
        // Five units are too few to count as a drag, so the view stays put.
        MoveTo(0, 155);
        Assert.Equal(0, view.Offset.Y);
        MoveTo(0, 190);
        MoveTo(0, 250);
        Release();
        // The button hears of the release but reports no click, because the drag took over the
        // press.
        Assert.Equal(["A pressed", "drag", "A released", "let go"], Calls);
        float let = view.Offset.Y;
        Assert.InRange(let, 90, 130);
        World.Run(3);
        Assert.True(view.Offset.Y > let + 20, "it glides on");
        float rest = view.Offset.Y;
        Step(10);
        Assert.Equal(rest, view.Offset.Y);
    }

    [Fact]
    public void ItGivesAtItsEndsAndComesBack()
    {
        Step();
        Press(0, 0);
        MoveTo(0, -20);
        MoveTo(0, -180);
        // The hand pulled 180 beyond the top, and the view gives way by a part of that.
        Assert.InRange(view.Offset.Y, -120, -30);
        Release();
        World.Run(1.5f);
        Assert.Equal(0, view.Offset.Y);

        // Far more than the content can travel, so it has to end exactly at 1000 - 400.
        Input.FeedWheel(new(0, -100));
        World.Run(1.5f);
        Assert.Equal(600, view.Offset.Y);
        Assert.Equal(1, view.Progress.Y);
    }

    [Fact]
    public void TheWheelTurnsNothingThatTheHandHolds()
    {
        Step();
        Press(0, 0);
        MoveTo(0, 20);
        MoveTo(0, 120);
        Input.FeedWheel(new(0, -5));
        // A second at rest also takes the speed out of the hand, so nothing glides on after the
        // release.
        World.Run(1);
        float held = view.Offset.Y;
        Release();
        World.Run(1);
        Assert.Equal(held, view.Offset.Y);
    }

    [Theory, InlineData(0, 325), InlineData(26, 351)]
    public void ItShowsAnElementWithTheSmallestMoveAndNotWhereItFades(float fading, float expected)
    {
        view.Fading = fading;
        var element = Make("Far", 0, -200, 100, 50, content.Node); // from 675 to 725 below the top
        Step();
        // The second call finds the element already in sight and must not move anything. The first
        // needs 725 - 400 = 325, plus the 26 that fade at the edge.
        for (int time = 0; time < 2; time++)
        {
            view.Show(element, smoothly: false);
            Assert.Equal(expected, view.Offset.Y, 2);
        }
    }

    [Fact]
    public void ASidewaysDragGoesToTheListThatScrollsSideways()
    {
        // Its middle is 200 below the content's top, which is the middle of the view, so presses
        // at (0, 0) land on it.
        var strip = Make("Strip", 0, 300, 300, 100, content.Node);
        strip.Node.Add<TouchArea>();
        var long_ = Make("Long", 0, 0, 900, 100, strip.Node);
        var inner = strip.Node.Add<ScrollView>(v => (v.Content, v.Horizontal, v.Vertical) = (long_, true, false));
        Step();
        Press(0, 0);
        // The first clear movement is mainly sideways and decides for the inner view; below, an
        // upward one from the same place decides for the outer.
        MoveTo(-50, 5);
        MoveTo(-100, 5);
        Release();
        Assert.True(inner.Offset.X > 50 && view.Offset.Y == 0);
        World.Run(3);
        float before = inner.Offset.X;
        Press(0, 0);
        MoveTo(5, 50);
        MoveTo(5, 100);
        Assert.True(inner.Offset.X == before && view.Offset.Y > 30);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(1, true)]
    public void AListShowsThousandsWithFewRows(int columns, bool measured)
    {
        var row = Make("Row", 0, 0, 90, 50, content.Node);
        var list = content.Node.Add<RecycleList>(l => (l.Row, l.Columns, l.Gap) = (row.Node, columns, 10));
        if (measured) list.Measure = i => 40 + i % 3 * 10;
        // Nodes are used again for other entries, so this keeps the entry each was last filled
        // with.
        var shown = new Dictionary<Node, int>();
        int fills = 0;
        list.Show(10_000, (node, entry) => { shown[node] = entry; fills++; });
        Step();
        // A line takes 60 with its gap, so about seven fill the 400 of the window; the upper bound
        // keeps the 10,000 entries from getting nodes of their own.
        Assert.InRange(list.Rows.Count, 8 * columns, 11 * columns);

        foreach (int entry in new[] { 0, 4321, 5000, 17, 9_999 })
        {
            list.ScrollTo(entry);
            Step();
            var node = list.RowOf(entry)!;
            Assert.Equal(entry, shown[node]);
            var place = view.Node.Rect!.BoundsOf(node.Rect!);
            // Both edges are checked at once: the top is at most 200, and the top less the height
            // is at least -200.
            Assert.InRange(place.Max.Y, place.Size.Y - 200.1f, 200.1f);
            // No gap anywhere in the window.
            var seen = list.Rows.Select(r => view.Node.Rect.BoundsOf(r.Rect!)).Where(b => b.Max.Y > -200 && b.Min.Y < 200)
                .OrderByDescending(b => b.Max.Y).ToArray();
            // A gap of 10 may lie at either edge, so the outermost rows may end at 190, with 1 to
            // spare.
            Assert.True(seen[0].Max.Y >= 189 && seen[^1].Min.Y <= -189);
            // Sorted by height, the row one line above stands as many places earlier as there are
            // columns.
            for (int i = columns; i < seen.Length; i++) Assert.Equal(10, seen[i - columns].Min.Y - seen[i].Max.Y, 1);
        }

        // Frames in which nothing scrolls must not fill any row again.
        fills = 0;
        Step(5);
        Assert.Equal(0, fills);
        list.Show(2, (node, entry) => shown[node] = entry);
        Step();
        Assert.Equal(2, list.Rows.Count(r => r.Active));
    }

    [Fact]
    public void WhatIsLeftForTheLastLineStandsInItsMiddle()
    {
        var row = Make("Row", 0, 0, 90, 50, content.Node);
        var list = content.Node.Add<RecycleList>(l => (l.Row, l.Columns, l.CentersLastLine) = (row.Node, 3, true));
        list.Show(5, static (_, _) => { });
        Step();
        // Three columns share a width of 300, so their middles are 100 apart; the two left over
        // stand half a column to either side of the middle.
        Assert.Equal([-100, 0, 100, -50, 50], Enumerable.Range(0, 5).Select(i => view.Node.Rect!.BoundsOf(list.RowOf(i)!.Rect!).Center.X));
    }

    [Fact]
    public void AListLiesOnItsSideInAViewThatScrollsSideways()
    {
        (view.Horizontal, view.Vertical) = (true, false);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        content.SizeDelta = new(100, 0);
        var list = content.Node.Add<RecycleList>(l => (l.Row, l.Columns) = (Make("Row", 0, 0, 80, 90, content.Node).Node, 2));
        list.Show(500, static (_, _) => { });
        list.ScrollTo(101);
        Step();
        Assert.Equal(250 * 80, content.Size.X);
        Assert.Equal(50 * 80, view.Offset.X);
        // The second of its line, so in the lower half.
        Assert.Equal(new Bounds(new(-150, -145), new(-70, -55)), view.Node.Rect!.BoundsOf(list.RowOf(101)!.Rect!));
    }

    [Fact]
    public void TheScrollBarShowsAndMovesWhatIsSeen()
    {
        var track = Make("Track", 200, 0, 10, 400);
        track.Node.Add<TouchArea>();
        var handle = new Node("Handle", track.Node).Add<UiRect>();
        handle.Fill();
        track.Node.Add<ScrollBar>(b => (b.View, b.Handle) = (view, handle));
        Step();
        Assert.Equal(160, handle.Size.Y, 2); // 400 of 1000 units are seen
        Assert.Equal(200, track.BoundsOf(handle).Max.Y, 2);

        Press(200, 150);
        MoveTo(200, 90);
        // The handle of 160 leaves 240 of the track free, so 60 down is a quarter of the way, 150
        // of 600.
        Assert.Equal(60 / 240f * 600, view.Offset.Y, 1);
        MoveTo(200, -500);
        Assert.Equal(600, view.Offset.Y, 1);

        content.Size = new(300, 300);
        Step();
        Assert.False(handle.Node.Active);
    }

    [Fact]
    public void AListThatClosesAsItMovesHoldsUpNoOther()
    {
        var other = Make("Other", 0, 0, 300, 400).Node.Add<ScrollView>(v => v.Content = Make("Long", 0, 0, 300, 1000, v.Node));
        // Lets the views settle before anything listens, so that only the moves below are logged.
        Step(2);
        // Switching itself off while the views are being updated must not make the other one miss
        // its turn.
        view.Scrolled.Add(_ => view.Enabled = false);
        other.Scrolled.Add(_ => Calls.Add("moved"));
        view.Progress = new(0, 0.1f);
        other.Progress = new(0, 0.1f);
        Step();
        Assert.Equal(["moved"], Calls);
    }
}
