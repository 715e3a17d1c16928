using Engine;
using OrvPlugin.Focus;

namespace Framework.Tests.Focus;

public sealed class FocusTests : IDisposable
{
    readonly World world = new();
    readonly Node top;
    readonly List<string> clicks = [];

    public FocusTests()
    {
        world.Get<UiSystem>().WindowSize = new(1280, 720);
        top = new Node("Top");
        top.Add<UiRect>();
        top.Add<Canvas>();
    }

    public void Dispose() => world.Dispose();

    static FocusManager Manager => FocusManager.Ins;
    static string? Focused => Manager.CurrentFocusItem?.Node.Name;

    [Theory]
    [InlineData("near:100,0 far:200,0", "near")]
    [InlineData("aside:70,35 row/far:500,0", "far")] // it stands on the same row
    [InlineData("aside:100,45 row/far:300,22", "far")] // and so does what shares a part of its height
    [InlineData("aside:100,45 row/far:300,28", "aside")]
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
    public void AnArrowFindsTheBestNeighbor(string others, string expected)
    {
        MakeButton("From", 0, 0);
        foreach (string other in others.Split(' '))
        {
            string[] parts = other.Split(':', ',', '/');
            var parent = top;
            if (parts.Length == 4) (parent = new Node(parts[0], top)).Add<UiRect>().Fill();
            var button = MakeButton(parts[^3], float.Parse(parts[^2]), float.Parse(parts[^1]), parent);
            if (parts[^3] == "disabled") button.Usable = false;
            if (parts[^3] == "hidden") button.Node.Active = false;
        }
        if (others.Contains("covered")) Place(new Node("Cover", top), 100, 0, 60, 40).Add<TouchArea>();
        Manager.Enable = true;
        world.Run(0.1f);
        Assert.Equal("From", Focused);
        Press(Key.Right);
        Assert.Equal(expected, Focused);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void FromASwitchOrACrossTheArrowBackLeadsToWhereThePlayerCameFrom(bool isCross)
    {
        foreach (int place in new[] { 0, 1, 2 }) MakeButton($"Skill{place}", place * 150, 0);
        foreach (int place in new[] { 1, 2 })
        {
            var aside = MakeButton($"Switch{place}", place * 150, 200).Node;
            if (isCross) aside.Add<FocusCancelItem>();
            else aside.Add<FocusItem>().LeadsBack = true;
        }
        Manager.Enable = true;
        world.Run(0.1f);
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
        Manager.Enable = true;
        world.Run(0.1f);
        Manager.CurrentFocusItem!.Right = top.Find("Do")!.Get<FocusItem>();
        foreach (var key in new[] { Key.Right, Key.Left }) Press(key);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void RightAndLeftLeadBackToTheSameRow()
    {
        MakeButton("From", -300, 0);
        MakeButton("Nearer", 100, 80); // only on the row of the tall one
        Place(MakeButton("Tall", 300, 0).Node, 300, 0, 60, 200);
        Manager.Enable = true;
        world.Run(0.1f);
        foreach (var (key, expected) in new[] { (Key.Right, "Tall"), (Key.Left, "From") })
        {
            Press(key);
            Assert.Equal(expected, Focused);
        }
    }

    [Fact]
    public void BelowAWideFieldTheNextButtonIsMet()
    {
        var field = Place(new Node("Field", top), 0, 0, 350, 40);
        field.Add<TouchArea>();
        field.Add<TextField>();
        MakeButton("Next", -50, -60);
        MakeButton("Link", 0, -130);
        Manager.Enable = true;
        world.Run(0.1f);
        Press(Key.Down);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void DownLeadsToTheNextRowEvenFarAside()
    {
        MakeButton("From", 0, 0);
        MakeButton("Aside", 300, 0);
        MakeButton("Lower", 400, -80);
        Manager.Enable = true;
        world.Run(0.1f);
        Press(Key.Down);
        Assert.Equal("Lower", Focused);
    }

    [Theory, InlineData(Key.Up, 1), InlineData(Key.Down, -1)]
    public void UpAndDownGoPastNothingThatIsLessAside(Key key, int way)
    {
        MakeButton("From", 0, -250 * way);
        MakeButton("Cross", 380, 280 * way); // more nearly straight ahead
        MakeButton("Higher", 320, 0);
        MakeButton("Next", 300, -100 * way);
        MakeButton("Farther", -390, -150 * way);
        Manager.Enable = true;
        world.Run(0.1f);
        Press(key);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void UpGoesPastNothingThatIsRatherAheadThanAside()
    {
        MakeButton("From", 100, -300);
        MakeButton("Farther", 170, 250);
        MakeButton("Next", -20, 100);
        Manager.Enable = true;
        world.Run(0.1f);
        Press(Key.Up);
        Assert.Equal("Next", Focused);
    }

    [Theory, InlineData(Key.Up, "Enemy300"), InlineData(Key.Down, "Head")]
    public void UpAndDownLeadToNamedRowsHoweverFarAside(Key key, string expected)
    {
        MakeButton("Skill", -500, -300).Node.Add<FocusItem>(static item =>
            (item.RowAbove, item.RowBelow, item.ForceFirstFocus) = ("enemies", "heads", true));
        MakeButton("Switch", 0, 300);
        foreach (int place in new[] { 400, 300 }) MakeButton($"Enemy{place}", place, -200).Node.Add<FocusItem>().Row = "enemies";
        MakeButton("Head", -570, -300).Node.Add<FocusItem>().Row = "heads"; // beside it
        Manager.Enable = true;
        world.Run(0.1f);
        Press(key);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void TheMarkWaitsForTheMainActionUnlessThePlayerMovesIt()
    {
        MakeButton("A", 0, 0);
        MakeButton("B", 100, 0);
        MakeButton("Go", 200, 0).Node.Tag = FocusManager.MainAction;
        foreach (bool moves in (bool[])[false, true])
        {
            var cover = Place(new Node("Cover", top), 200, 0, 60, 40);
            cover.Add<TouchArea>();
            Manager.Enable = true;
            world.Run(0.5f);
            Assert.Equal("A", Focused);
            if (moves) Press(Key.Right);
            cover.Destroy();
            world.Run(0.5f);
            Assert.Equal(moves ? "B" : "Go", Focused);
            Manager.Enable = false;
        }
    }

    [Fact]
    public void AWindowThatWasClosedByItsCrossDoesNotOpenOnIt()
    {
        for (int time = 0; time < 2; time++)
        {
            var window = Place(new Node("Window", top), 0, 0, 400, 300);
            MakeButton("Go", 0, 0, window);
            MakeButton("Cross", 100, 0, window).Node.Add<FocusCancelItem>();
            Manager.Enable = true;
            world.Run(0.5f);
            Assert.Equal("Go", Focused);
            Press(Key.Right);
            Press(Key.Enter);
            window.Destroy();
            world.Run(0.5f);
        }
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
        list.Show(40, static (node, entry) => node.Name = $"Row {entry}");
        MakeButton("Below", 100, -40);
        Manager.Enable = true;
        world.Run(0.1f);

        string? Row() => Manager.CurrentFocusItem?.Node.Parent!.Name;
        for (int entry = 0; entry < 40; entry++)
        {
            Assert.Equal($"Row {entry}", Row());
            Assert.True(view.Node.Rect!.Bounds.Contains(view.Node.Rect.BoundsOf(Manager.CurrentFocusItem!.Target!).Center),
                $"Row {entry} is out of sight");
            Press(Key.Down);
        }
        Assert.Equal("Below", Focused);
        Press(Key.Up);
        Assert.Equal("Row 39", Row());
    }

    [Fact]
    public void InAListTheMarkGoesOnFromWhatWasTakenAndItsHiddenRowsAreInNobodysWay()
    {
        var frame = Place(new Node("Frame", top), 0, 100, 300, 130); // the last row is half hidden
        frame.Add<TouchArea>();
        var content = new Node("Content", frame);
        content.Add<UiRect>(static rect =>
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, 150)));
        frame.Add<ScrollView>(view => view.Content = content.Rect);
        foreach (int row in new[] { 0, 1, 2 })
        {
            var entry = Place(new Node($"Row{row}", content), 0, 50 - 50 * row, 280, 50);
            var take = MakeButton("Take", 100, 0, entry);
            take.Clicked.Add(() => take.Node.Active = false);
            MakeButton("Look", 0, 0, entry);
        }
        MakeButton("All", -100, 18).Node.Tag = FocusManager.MainAction;
        MakeButton("Chest", 130, 18);
        Manager.Enable = true;
        world.Run(0.1f);
        Assert.Equal("All", Focused);
        Press(Key.Right);
        Assert.Equal("Chest", Focused);
        Manager.Focus(content.Find("Row0/Take")!.Get<FocusItem>());
        Press(Key.Enter);
        world.Run(0.5f);
        Assert.EndsWith("Row1/Take", Manager.CurrentFocusItem!.Node.Path);
    }

    [Fact]
    public void TheKeysOfATextStayWithIt()
    {
        var field = Place(new Node("Field", top), 0, 0, 200, 40);
        field.Add<TouchArea>();
        var text = field.Add<TextField>();
        MakeButton("Below", 0, -60);
        Manager.OnBack = () => clicks.Add("back");
        Manager.Enable = true;
        world.Run(0.1f);

        Press(Key.Enter);
        Assert.True(text.IsEditing);
        foreach (var end in new[] { Key.Enter, Key.Escape })
        {
            Press(end); // neither begins again nor leaves the screen
            Assert.False(text.IsEditing);
            Assert.Empty(clicks);
            Press(Key.Enter);
        }
        Press(Key.Down);
        Assert.Equal((false, "Below"), (text.IsEditing, Focused));
        Press(Key.Escape);
        Assert.Equal(["back"], clicks);
    }

    [Fact]
    public void SlidersMoveAndHeldButtonsRepeat()
    {
        var bar = Place(new Node("Bar", top), 0, 0, 200, 40);
        bar.Add<TouchArea>();
        var slider = bar.Add<Slider>(s => (s.Max, s.Step) = (10, 2));
        var more = MakeButton("More", 0, -60);
        more.Repeat = 10;
        Manager.Enable = true;
        world.Run(0.1f);

        for (int i = 0; i < 7; i++) Press(Key.Right);
        Press(Key.Left);
        Assert.Equal(8, slider.Value);

        Press(Key.Down);
        Press(Key.Enter);
        Assert.Equal(["More"], clicks);
        Press(Key.Enter, 1);
        Assert.InRange(clicks.Count, 5, 8);
        int count = clicks.Count;
        world.Run(1);
        Assert.Equal(count, clicks.Count);
    }

    [Fact]
    public void WhatCoversAScreenTakesTheFocusAndGivesItBack()
    {
        MakeButton("A", 0, 0);
        MakeButton("B", 100, 0);
        Manager.Enable = true;
        world.Run(0.1f);
        Press(Key.Right);
        var cover = Place(new Node("Cover", top), 0, 0, 1280, 720);
        cover.Add<TouchArea>();

        world.Run(0.2f); // a short wait
        Press(Key.Enter);
        Assert.Empty(clicks);
        world.Run(1);
        Assert.Null(Focused);

        MakeButton("Answer", 0, 0, cover);
        world.Run(0.2f);
        Press(Key.Enter);
        Assert.Equal(["Answer"], clicks);
        cover.Destroy();
        world.Run(0.2f);
        Assert.Equal("B", Focused);
    }

    [Theory]
    [InlineData(false, "Go")] // nobody chose the one that was marked before
    [InlineData(true, "B")] // although it comes up last
    public void BackOnAScreenTheMarkIsOnWhatWasUsedOrOnWhatItIsFor(bool isUsed, string expected)
    {
        MakeButton("A", 0, 0);
        var (late, main) = (MakeButton("B", 100, 0), MakeButton("Go", 200, 0));
        main.Node.Tag = FocusManager.MainAction;
        main.Node.Active = false;
        Manager.Enable = true;
        world.Run(0.5f);
        if (isUsed) Press(Key.Right);
        if (isUsed) Press(Key.Enter);
        var cover = Place(new Node("Cover", top), 0, 0, 1280, 720);
        cover.Add<TouchArea>();
        MakeButton("Answer", 0, 0, cover);
        world.Run(0.5f);
        Assert.Equal("Answer", Focused);
        (late.Node.Active, main.Node.Active) = (false, true);
        cover.Destroy();
        world.Run(0.3f);
        Assert.Equal("Go", Focused);
        late.Node.Active = true;
        world.Run(0.3f);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void FromARowsButtonDownLeadsToTheSameOfTheNextRow()
    {
        for (int row = 0; row < 2; row++)
        {
            var node = Place(new Node($"Row {row}", top), 0, -60 * row, 300, 50);
            node.Add<TouchArea>();
            node.Add<Button>();
            MakeButton("Join", 100, 0, node);
        }
        Manager.Enable = true;
        world.Run(0.1f);
        Press(Key.Right);
        Press(Key.Down);
        Assert.EndsWith("Row 1/Join", Manager.CurrentFocusItem!.Node.Path);
    }

    [Fact]
    public void FromARowsButtonsTheArrowsLeadBackAndOn()
    {
        var row = Place(new Node("Row", top), 0, 0, 300, 50);
        row.Add<TouchArea>();
        row.Add<Button>();
        MakeButton("Join", 100, 0, row);
        MakeButton("Beyond", 250, 0);
        Manager.Enable = true;
        world.Run(0.1f);
        foreach (var (key, expected) in new[] { (Key.Right, "Join"), (Key.Left, "Row"), (Key.Right, "Join"), (Key.Right, "Beyond") })
        {
            Press(key);
            Assert.Equal(expected, Focused);
        }
    }

    [Theory]
    [InlineData(false, "Back")]
    [InlineData(true, "Field")]
    public void AGreyMainActionIsNoStartWhereThereIsAnotherOrSomethingToFillIn(bool isForm, string expected)
    {
        var next = MakeButton("Next", 0, 0);
        next.Node.Tag = MakeButton("Back", -100, 0).Node.Tag = FocusManager.MainAction;
        next.Node.Add<Fade>().Grey = true;
        if (isForm)
        {
            var field = Place(new Node("Field", top), 0, 60, 200, 40);
            field.Add<TouchArea>();
            field.Add<TextField>();
        }
        Manager.Enable = true;
        world.Run(0.1f);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void AHoldButtonClicksOnReleaseRepeatsEverFasterAndIgnoresABounce()
    {
        MakeButton("A", 0, 0).Node.Add<FocusItemHoldButton>(static item => item.ForceFirstFocus = true);
        MakeButton("B", 100, 0);
        Manager.Enable = true;
        world.Run(0.2f);
        Press(Key.Enter);
        Press(Key.Enter);
        Assert.Single(clicks);

        world.Get<Input>().Feed(Key.Enter, true);
        int[] inEachSecond = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            clicks.Clear();
            world.Run(1);
            return clicks.Count;
        })];
        Assert.True(inEachSecond[0] > 0 && inEachSecond[1] > 3 * inEachSecond[0] && inEachSecond[2] >= inEachSecond[1]);

        Press(Key.Right);
        clicks.Clear();
        world.Run(1);
        Assert.Equal(("B", 0), (Focused, clicks.Count));
    }

    [Fact]
    public void OtherKindsLeadTheKeysElsewhere()
    {
        var (from, spared, row) = (MakeButton("From", 0, 0), MakeButton("Spared", 100, 0), MakeButton("Row", 200, 0));
        from.Node.Add<FocusItemWithExcept>(item => (item.RightExcept, item.ForceFirstFocus) = ([spared.Node], true));
        row.Node.Add<FocusScrollViewOtherButton>(item => item.ObjReceiveRaycast = [spared.Node]);
        from.Node.Add<FocusMenuItem>();
        var (hint, pointerOnly) = (new Node().Add<EnableOnFocusable>(), new Node().Add<DisableOnFocusable>());
        Manager.Enable = true;
        world.Run(0.2f);
        foreach (var key in (Key[])[Key.Right, Key.Enter, Key.Menu]) Press(key);
        Assert.Equal(("Row", "Spared From", true, false), (Focused, string.Join(' ', clicks), hint.Node.Active, pointerOnly.Node.Active));
    }

    [Fact]
    public void SwitchedOffItLeavesNoTrace()
    {
        var button = MakeButton("A", 0, 0);
        _ = Manager;
        world.Run(0.2f);
        Press(Key.Enter);
        Assert.Equal((null, null, 0), (button.Get<FocusItem>(), Focused, clicks.Count));
        Assert.False(Manager.IsWorking || FocusInputListener.Ins!.IsWorking);

        Manager.Enable = true;
        world.Run(0.2f);
        Assert.Equal("A", Focused);
        Manager.Enable = false;
        Press(Key.Enter);
        Assert.Equal((null, 0), (Focused, clicks.Count));
    }

    Button MakeButton(string name, float x, float y, Node? parent = null)
    {
        var node = Place(new Node(name, parent ?? top), x, y, 60, 30);
        node.Add<TouchArea>();
        var button = node.Add<Button>();
        button.Clicked.Add(() => clicks.Add(name));
        return button;
    }

    static Node Place(Node node, float x, float y, float width, float height)
    {
        var rect = node.Rect ?? node.Add<UiRect>();
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width, height), new(x, y));
        return node;
    }

    void Press(Key key, float seconds = 0.05f)
    {
        world.Get<Input>().Feed(key, true);
        world.Run(seconds);
        world.Get<Input>().Feed(key, false);
        world.Run(0.1f);
    }
}
