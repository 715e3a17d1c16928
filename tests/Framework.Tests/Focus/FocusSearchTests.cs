/*
 * Lays out buttons, fields and lists by coordinates, presses arrow keys and checks which control
 * has the focus. The helpers come from FocusStage: a test places its controls under the top node,
 * calls Begin to start the focus, and then uses Press with Focused, or Walk with pairs of a key
 * and the name expected after it. Where the expected name is the one already focused, the arrow
 * must lead nowhere. Cases with scroll views also check the offset, since an arrow may scroll a
 * list before it leaves it.
 */
using Engine;
using OrvPlugin.Focus;

namespace Framework.Tests.Focus;

/// <summary>Which control an arrow leads to.</summary>
public sealed class FocusSearchTests : FocusStage
{
    [Theory]
    [InlineData("near:100,0 far:200,0", "near")]
    [InlineData("aside:70,35 row/far:500,0", "far")] // it stands on the same row
    [InlineData("aside:100,45 row/far:300,22", "far")] // and so does what shares a part of its height
    [InlineData("aside:100,45 row/far:300,28", "aside")]
    [InlineData("aside:100,45 row/far:500,20", "aside")] // which is less clear from afar
    [InlineData("first:440,20 far:540,10", "first")] // of the row on which the clearer one stands
    [InlineData("steep:40,120", "From")]
    [InlineData("slanting:80,110", "slanting")]
    [InlineData("near:100,0 row/sibling:300,0", "near")]
    [InlineData("other/near:100,0 sibling:300,0", "near")]
    [InlineData("other/near:140,0 sibling:170,0", "sibling")] // hardly farther
    [InlineData("disabled:100,0 far:200,0", "far")]
    [InlineData("hidden:100,0 far:200,0", "far")]
    [InlineData("covered:100,0 far:200,0", "far")]
    [InlineData("first:200,60 second:200,-60", "first")]
    [InlineData("behind:-100,0", "From")]
    [InlineData("lower:70,40 mate:180,0", "mate")] // on the same row
    [InlineData("mate:-100,0 row/aside:70,60", "From")] // which ends here
    public void AnArrowFindsTheBestNeighbor(string others, string expected)
    {
        MakeButton("From", 0, 0);
        foreach (string other in others.Split(' '))
        {
            // Read from the end, because the parent is optional: "near:100,0" gives three parts
            // and "row/far:500,0" four, the first being the parent's name.
            string[] parts = other.Split(':', ',', '/');
            var parent = top;
            // The parent fills the top node, so coordinates mean the same with or without it.
            if (parts.Length == 4) (parent = new Node(parts[0], top)).Add<UiRect>().Fill();
            var button = MakeButton(parts[^3], float.Parse(parts[^2]), float.Parse(parts[^1]), parent);
            if (parts[^3] == "disabled") button.Usable = false;
            if (parts[^3] == "hidden") button.Node.Active = false;
        }
        // Lies over the place of the button at (100, 0) and takes its touches, which rules that
        // button out.
        if (others.Contains("covered")) Place(new Node("Cover", top), 100, 0, 60, 40).Add<TouchArea>();
        Begin();
        Assert.Equal("From", Focused);
        Press(Key.Right);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void FromTheScreensEdgeTheArrowLeadsOnAtTheOtherOneAndBack()
    {
        MakeButton("Slip", -500, 50).Node.Add<FocusItemAtEdge>(static item => item.FirstFocus = true);
        MakeButton("Top", 560, 300);
        MakeButton("Beside", 560, 0);
        Begin();
        // Nothing lies further left, so the search goes on from the right edge. There "Beside" is
        // 50 away in height and "Top" 250.
        Walk((Key.Left, "Beside"), (Key.Right, "Slip"));
    }

    [Fact]
    public void RightAndLeftLeadBackToTheSameRow()
    {
        MakeButton("From", -300, 0);
        MakeButton("Nearer", 100, 80); // only on the row of the tall one
        // Now reaches from -100 to 100, and so shares some height with both other buttons. Going
        // back left, the one on its middle line wins although the other is nearer.
        Place(MakeButton("Tall", 300, 0).Node, 300, 0, 60, 200);
        Begin();
        Walk((Key.Right, "Tall"), (Key.Left, "From"));
    }

    [Fact]
    public void BelowAWideFieldTheNextButtonIsMet()
    {
        var field = Place(new Node("Field", top), 0, 0, 350, 40);
        field.Add<TouchArea>();
        field.Add<TextField>();
        MakeButton("Next", -50, -60);
        // Straight below the field's middle, but a row farther than "Next".
        MakeButton("Link", 0, -130);
        Begin();
        Press(Key.Down);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void DownLeadsToTheNextRowEvenFarAside()
    {
        MakeButton("From", 0, 0);
        MakeButton("Aside", 300, 0);
        // Much farther aside than down, yet it is the only one below; "Aside" is on the same row
        // and does not count for Down.
        MakeButton("Lower", 400, -80);
        Begin();
        Press(Key.Down);
        Assert.Equal("Lower", Focused);
    }

    [Theory, InlineData(Key.Up, 1), InlineData(Key.Down, -1)]
    public void UpAndDownGoPastNothingThatIsLessAside(Key key, int way)
    {
        // The sign of way mirrors the layout, so one set of places serves both arrows.
        MakeButton("From", 0, -250 * way);
        MakeButton("Cross", 380, 280 * way); // more nearly straight ahead
        MakeButton("Higher", 320, 0);
        // At 300 it is the least aside of all: "Higher" is 320 off, "Cross" 380 and "Farther" 390.
        // So neither those beyond it nor the one a little nearer in height may win.
        MakeButton("Next", 300, -100 * way);
        MakeButton("Farther", -390, -150 * way);
        Begin();
        Press(key);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void UpGoesPastNothingThatIsRatherAheadThanAside()
    {
        MakeButton("From", 100, -300);
        MakeButton("Farther", 170, 250);
        // It is 120 aside but 400 ahead, so it counts as ahead and is not skipped for "Farther",
        // which is only 70 aside.
        MakeButton("Next", -20, 100);
        Begin();
        Press(Key.Up);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void UpLeadsToAWindowThatIsStillAsFlatAsALine()
    {
        MakeButton("From", 0, -100);
        // Half a unit high, as a window may be while it opens; it must still be found.
        Place(MakeButton("Flat", 0, 100).Node, 0, 100, 60, 0.5f);
        Begin();
        Press(Key.Up);
        Assert.Equal("Flat", Focused);
    }

    [Theory, InlineData(Key.Up, "Enemy300"), InlineData(Key.Down, "Head")]
    public void UpAndDownLeadToNamedRowsHoweverFarAside(Key key, string expected)
    {
        // The named rows replace the search by place: "Switch" is nearer to straight above, and
        // "Head" is not below at all.
        MakeButton("Skill", -500, -300).Node.Add<FocusItem>(static item =>
            (item.RowAbove, item.RowBelow, item.ForceFirstFocus) = ("enemies", "heads", true));
        MakeButton("Switch", 0, 300);
        // The nearer one is made second, so being first in order does not decide.
        foreach (int place in new[] { 400, 300 }) MakeButton($"Enemy{place}", place, -200).Node.Add<FocusItem>().Row = "enemies";
        MakeButton("Head", -570, -300).Node.Add<FocusItem>().Row = "heads"; // beside it
        Begin();
        Press(key);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void WhileNobodyIsOnTheNamedRowTheArrowLeadsNowhereElse()
    {
        MakeButton("Skill", 0, -300).Node.Add<FocusItem>().RowAbove = "enemies";
        MakeButton("Switch", 0, 300);
        var enemy = MakeButton("Enemy", 400, 0);
        enemy.Node.Add<FocusItem>().Row = "enemies";
        Begin();
        // Destroyed after the focus has begun, so the row's name is still asked for but has no
        // members. "Switch", straight above, must not step in.
        enemy.Node.Destroy();
        Walk((Key.Up, "Skill"));
    }

    [Fact]
    public void BeforeTheArrowsLeaveAListItShowsTheWordsAboveIt()
    {
        // The frame shows 130 of the 160, so the view can scroll by 30.
        var (view, content) = MakeView(height: 160);
        // Takes up the lowest 100 of the content and leaves 60 above it that hold nothing to
        // focus.
        var rows = Place(new Node("Rows", content), 0, -30, 280, 100);
        MakeButton("First", 0, 25, rows);
        MakeButton("Second", 0, -25, rows);
        MakeButton("Above", 0, 200);
        Begin();
        Walk((Key.Down, "Second"), (Key.Up, "First"));
        // Going back to "First" needs no scrolling, so the view is still at about 30 and the words
        // above are partly hidden.
        Assert.InRange(view.Offset.Y, 20, 40);
        // The focus stays while this press scrolls to the top; the next one leaves the list.
        Walk((Key.Up, "First"));
        // Scrolling is smooth, so it gets a second to finish.
        world.Run(1);
        Assert.Equal(0, view.Offset.Y, 1f);
        Walk((Key.Up, "Above"));
    }

    (ScrollView View, Node Content) MakeView(float height)
    {
        // Content hangs from the frame's top edge with the height given, so the view scrolls by
        // that height less 130, or not at all at 130.
        var frame = Place(new Node("Frame", top), 0, 0, 300, 130);
        frame.Add<TouchArea>();
        var content = new Node("Content", frame);
        content.Add<UiRect>(rect =>
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, height)));
        return (frame.Add<ScrollView>(view => view.Content = content.Rect), content);
    }

    [Fact]
    public void BeforeTheArrowsLeaveAListItShowsTheRowsWithNothingToChoose()
    {
        var (view, content) = MakeView(height: 300);
        for (int row = 0; row < 6; row++)
        {
            var entry = Place(new Node($"Row{row}", content), 0, 125 - 50 * row, 280, 50);
            // The first and last rows get no button, so the focus alone would never bring them
            // fully into sight.
            if (row is > 0 and < 5) MakeButton($"Take{row}", 0, 0, entry);
        }
        MakeButton("Above", 0, 200);
        MakeButton("Below", 0, -200);
        Begin();
        // The second "Take4" is the press that scrolls on to the last row instead of leaving.
        Walk((Key.Down, "Take2"), (Key.Down, "Take3"), (Key.Down, "Take4"), (Key.Down, "Take4"));
        world.Run(1);
        // With content of 300 the range is 170.
        Assert.Equal(view.Range.Y, view.Offset.Y, 1f);
        Walk((Key.Down, "Below"), (Key.Up, "Take4"), (Key.Up, "Take3"), (Key.Up, "Take2"), (Key.Up, "Take1"), (Key.Up, "Take1"));
        world.Run(1);
        Assert.Equal(0, view.Offset.Y, 1f);
        Walk((Key.Up, "Above"));
    }

    [Fact]
    public void IntoAListOneComesFromBesideBySidewaysArrowsAndFromAboveByItsFirstRow()
    {
        var (_, content) = MakeView(height: 130);
        // The first row's button stands at 110 and the second's at 0, so coming down from "Above"
        // at 0 the second is straighter ahead, yet the first row has to win.
        foreach (var (row, x) in new[] { 110, 0 }.Index())
            MakeButton($"Take{row}", x, 0, Place(new Node($"Row{row}", content), 0, 30 - 60 * row, 280, 50));
        MakeButton("Tab0", -190, 40);
        MakeButton("Tab1", -190, -10);
        MakeButton("Above", 0, 110);
        MakeButton("Below", 0, -200);
        Begin();
        Walk((Key.Up, "Above"), (Key.Down, "Take0"), (Key.Down, "Take1"), (Key.Down, "Below"), (Key.Up, "Take1"), (Key.Left, "Tab1"));
        // With nothing left below the tabs, Down from "Tab1" must stay there rather than slip into
        // the list beside it.
        top.Find("Below")!.Destroy();
        Walk((Key.Down, "Tab1"), (Key.Up, "Tab0"));
    }

    [Fact]
    public void ALongTextIsReadToItsEndAlsoByWhoeverCameFromBelowIt()
    {
        var (view, _) = MakeView(height: 300);
        MakeButton("Ok", 0, -100);
        Begin();
        // There is no button in the view, so the frame itself takes the focus, and Down scrolls it
        // while text remains.
        Walk((Key.Up, "Frame"), (Key.Down, "Frame"), (Key.Down, "Frame"));
        // The count keeps a view that never lets go from looping forever; the check below then
        // fails instead.
        for (int presses = 0; presses < 5 && Focused == "Frame"; presses++) Press(Key.Down);
        Assert.Equal(("Ok", view.Range.Y), (Focused, view.Offset.Y));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void FromASwitchOrACrossTheArrowBackLeadsToWhereThePlayerCameFrom(bool isCross)
    {
        foreach (int place in new[] { 0, 1, 2 }) MakeButton($"Skill{place}", place * 150, 0);
        // "Switch2" stands straight above "Skill2", so by place alone Down would lead there and
        // not to "Skill0", where the walk began.
        foreach (int place in new[] { 1, 2 })
        {
            var aside = MakeButton($"Switch{place}", place * 150, 200).Node;
            if (isCross) aside.Add<FocusCancelItem>();
            else aside.Add<FocusItem>().LeadsBack = true;
        }
        Begin();
        Assert.Equal("Skill0", Focused);
        foreach (var key in new[] { Key.Up, Key.Right, Key.Down }) Press(key);
        Assert.Equal("Skill0", Focused);
    }

    [Theory]
    [InlineData("Second:0,0 Third:0,-100", "From")]
    [InlineData("Second:0,0 Third:0,-100 Nearer:150,-100", "Nearer")]
    public void FromBesideAListTheArrowBackLeadsToTheSameRowUnlessSomethingIsBetween(string others, string expected)
    {
        MakeButton("From", 0, 100);
        MakeButton("Do", 300, -100);
        foreach (string[] parts in others.Split(' ').Select(static other => other.Split(':', ',')))
            MakeButton(parts[0], float.Parse(parts[1]), float.Parse(parts[2]));
        Begin();
        // This link is set by hand, since "Do" lies 200 lower and not on the row of "From".
        Manager.CurrentFocusItem!.Right = top.Find("Do")!.Get<FocusItem>();
        // "Third" is level with "Do", but the way back to "From" goes before it. A button between
        // them, like "Nearer" at 150, goes before both.
        foreach (var key in new[] { Key.Right, Key.Left }) Press(key);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void FromARowsButtonDownLeadsToTheSameOfTheNextRow()
    {
        for (int row = 0; row < 2; row++)
        {
            var node = Place(new Node($"Row {row}", top), 0, -60 * row, 300, 50);
            // The row is a button itself and holds another, so Down has two candidates in the next
            // row and must pick the one of the same kind.
            node.Add<TouchArea>();
            node.Add<Button>();
            MakeButton("Join", 100, 0, node);
        }
        Begin();
        Press(Key.Right);
        Press(Key.Down);
        // Both inner buttons are named "Join", so the path tells them apart.
        Assert.EndsWith("Row 1/Join", Manager.CurrentFocusItem!.Node.Path);
    }

    [Fact]
    public void FromARowsButtonsTheArrowsLeadBackAndOn()
    {
        var row = Place(new Node("Row", top), 0, 0, 300, 50);
        row.Add<TouchArea>();
        row.Add<Button>();
        MakeButton("Join", 100, 0, row);
        // The row ends at 150, so this lies outside it and is reached from "Join", not from the
        // row.
        MakeButton("Beyond", 250, 0);
        Begin();
        Walk((Key.Right, "Join"), (Key.Left, "Row"), (Key.Right, "Join"), (Key.Right, "Beyond"));
    }

    [Fact]
    public void ListsScrollAlong()
    {
        var frame = Place(new Node("Frame", top), 0, 100, 300, 200);
        frame.Add<TouchArea>();
        var content = new Node("Content", frame);
        content.Add<UiRect>(rect =>
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, 10)));
        var view = frame.Add<ScrollView>(v => v.Content = content.Rect);
        var row = Place(new Node("Row", content), 0, 0, 280, 50);
        MakeButton("Take", 100, 0, row); // what is chosen is only a part of the row
        var list = content.Add<RecycleList>(l => l.Row = row);
        // Nodes are used again while scrolling, so the name is set on each fill and tells which
        // entry a node shows now.
        list.Show(40, static (node, entry) => node.Name = $"Row {entry}");
        // The frame's lower edge is at 0, so this lies just beneath it and tempts the arrow out of
        // the list at each row that stands lowest in view.
        MakeButton("Below", 100, -16); // nearer than the next row
        Begin();
        Walk((Key.Right, "Below"), (Key.Left, "Take")); // the short way out

        // Asks for the focused item anew at each call, as the focus moves between the buttons of
        // the rows.
        string? Row() => Manager.CurrentFocusItem?.Node.Parent!.Name;
        for (int entry = 0; entry < 40; entry++)
        {
            Assert.Equal($"Row {entry}", Row());
            // The chosen item's middle has to lie within the frame, so the list must have scrolled
            // along before the next press.
            Assert.True(view.Node.Rect!.Bounds.Contains(view.Node.Rect.BoundsOf(Manager.CurrentFocusItem!.Target!).Center),
                $"Row {entry} is out of sight");
            Press(Key.Down);
        }
        Assert.Equal("Below", Focused);
        // Back from below, the focus returns to the last row, not to the first.
        Press(Key.Up);
        Assert.Equal("Row 39", Row());
    }
}
