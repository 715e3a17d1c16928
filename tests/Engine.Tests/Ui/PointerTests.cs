/*
 * Checks which element hears the pointer and in what order press, release and click arrive, for
 * buttons, toggles and a slider. Places are counted from the middle of the screen. Buttons from
 * MakeButton write "name pressed", "name released" and "name clicked" into Calls, and most tests
 * compare that list after moving, pressing and releasing. A Step after building or changing nodes
 * lets the scene settle before the pointer is used.
 */
namespace Engine.Tests.Ui;

public sealed class PointerTests : UiScene
{
    [Fact]
    public void ReleaseComesBeforeClickAndOnlyWhereThePressBegan()
    {
        MakeButton("A", -100, 0, 80, 40);
        MakeButton("B", 100, 0, 80, 40);
        Step();
        Click(-100, 0);
        Assert.Equal(["A pressed", "A released", "A clicked"], Calls);

        Calls.Clear();
        Press(-100, 0);
        MoveTo(100, 0);
        Release();
        // The button that was pressed hears the release even though the pointer has left it, and
        // B, over which it happens, hears nothing.
        Assert.Equal(["A pressed", "A released"], Calls);
    }

    [Fact]
    public void APressAndReleaseWithinOneFrameIsAClick()
    {
        MakeButton("A", 0, 0, 80, 40);
        Step();
        MoveTo(0, 0);
        // Both changes are fed before one step, so the button never looks held at the end of a
        // frame.
        Input.Feed(PointerButton.Left, true);
        Input.Feed(PointerButton.Left, false);
        Step();
        Assert.Equal(["A pressed", "A released", "A clicked"], Calls);
    }

    [Fact]
    public void APressDuringWhichAnotherWindowComesForwardIsNoClick()
    {
        MakeButton("Buy", 0, 0, 80, 40);
        Step();
        Press(0, 0);
        // Losing the keyboard ends the press: the button is released at once, without a click and
        // before the pointer button goes up.
        Input.HasKeyboard = false;
        Step();
        Assert.Equal(["Buy pressed", "Buy released"], Calls);

        Click(0, 0); // a window without the keyboard is still pressed
        Assert.Equal("Buy clicked", Calls[^1]);
    }

    /// <summary>
    /// The button's edge is at 50, so 51 can only be hit because ten steps under the pointer have
    /// made it larger.
    /// </summary>
    [Theory]
    [InlineData(49)]
    [InlineData(51)] // it has grown below the pointer
    public void APressNearTheEdgeCountsAlthoughTheButtonShrinksFromThePointer(float place)
    {
        MakeButton("A", 0, 0, 100, 40);
        Step();
        // Releases after 1 to 11 frames, so that each stage of the shrinking is met once.
        for (int frames = 1; frames < 12; frames++)
        {
            Calls.Clear();
            MoveTo(45, 0);
            Step(10);
            Press(place, 0);
            Step(frames);
            Release();
            Assert.Equal(["A pressed", "A released", "A clicked"], Calls);
        }
    }

    [Fact]
    public void TheUppermostIsHitAndDisabledOnesSwallowTheClick()
    {
        var below = MakeButton("Below", 0, 0, 300, 300);
        var above = MakeButton("Above", 0, 0, 100, 100, below.Node);
        Step();
        Click(0, 0);
        above.Usable = false;
        Click(0, 0);
        // The second click added nothing: the unusable button neither heard it nor let it through
        // to the one below.
        Assert.Equal(["Above pressed", "Above released", "Above clicked"], Calls);

        above.Enabled = false; // now what it stands on hears the pointer
        Click(0, 0);
        Assert.Equal("Below clicked", Calls[^1]);
    }

    [Theory]
    [InlineData("order")]
    [InlineData("nested order")]
    [InlineData("fade")]
    [InlineData("mask")]
    [InlineData("off")]
    public void WhatIsInFrontDependsOn(string cause)
    {
        var back = new Node("Back", Root);
        back.Add<UiRect>().Fill();
        MakeButton("Back", 0, 0, 100, 100, back);
        var front = new Node("Front", Root);
        front.Add<UiRect>().Fill();
        MakeButton("Front", 0, 0, 100, 100, front);
        Step();
        Click(0, 0);
        // Makes sure that the front button is hit at first, so the change below is what brings the
        // back one forward.
        Assert.Equal("Front clicked", Calls[^1]);

        switch (cause)
        {
            case "order": back.SiblingIndex = 1; break;
            case "nested order": back.Add<Canvas>(c => c.Order = 100); break;
            case "fade": front.Add<Fade>(f => f.Touchable = false); break;
            case "mask":
                // The mask moves 400 to the right and its button 400 back. The button thus stays
                // under the pointer, but outside the mask, and can't be hit any more.
                front.Rect!.Fill(340);
                front.Add<Mask>();
                front.Rect.AnchoredPosition = new(400, 0);
                front.Children[0].Rect!.AnchoredPosition = new(-400, 0);
                break;
            case "off": front.Active = false; break;
        }
        Step();
        Click(0, 0);
        Assert.Equal("Back clicked", Calls[^1]);
    }

    [Fact]
    public void HoldingRepeatsClicksAndFadesIntoNoFurtherOne()
    {
        var button = MakeButton("A", 0, 0, 80, 40);
        button.Repeat = 10;
        Step();
        Press(0, 0);
        World.Run(1);
        int clicks = Calls.Count(c => c == "A clicked");
        Assert.InRange(clicks, 5, 7); // from half a second on, ten a second
        Release();
        // Clicks came while the button was held, so letting go adds no other.
        Assert.Equal("A released", Calls[^1]);

        button.FastestRepeat = 40;
        // Counts the press and the release too, which doesn't matter, as only two equal holds are
        // compared.
        int first = HoldForLong();
        Assert.Equal(first, HoldForLong()); // it speeds up from the beginning again

        Calls.Clear();
        button.Repeat = 0;
        button.Held.Add(() => Calls.Add("held"));
        Press(0, 0);
        World.Run(1);
        Release();
        // Without repeating, a long hold calls Held once in that second and uses up the click.
        Assert.Equal(["A pressed", "held", "A released"], Calls);

        int HoldForLong()
        {
            Calls.Clear();
            Press(0, 0);
            World.Run(2);
            Release();
            return Calls.Count;
        }
    }

    [Fact]
    public void AScreenThatClosesOnAClickTakesItsButtonAlong()
    {
        var button = MakeButton("A", 0, 0, 80, 40);
        // The node is destroyed between release and click, so the click is never heard, and the
        // second Click finds nothing at that place.
        button.Released.Add(() => button.Node.Destroy());
        Step();
        Click(0, 0);
        Click(0, 0);
        Assert.Equal(["A pressed", "A released"], Calls);
        Assert.False(Ui.IsPointerOver);
    }

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        Root.Add<ToggleGroup>();
        var tabs = Enumerable.Range(0, 3).Select(i =>
        {
            var node = Make($"Tab{i}", i * 100, 0, 80, 40).Node;
            node.Add<TouchArea>();
            var tab = node.Add<Toggle>();
            tab.OnMark = new Node("Mark", node);
            tab.Changed.Add(on => Calls.Add($"{i} {on}"));
            return tab;
        }).ToArray();
        tabs[0].On = true;
        Step();
        // Drops what turning on the first tab may have written, so that only the clicks are
        // compared.
        Calls.Clear();
        Click(100, 0);
        Click(100, 0); // the last one stays on
        // The old tab goes off before the new one comes on, and the second click on the same tab
        // reports no change.
        Assert.Equal(["0 False", "1 True"], Calls);
        Assert.Equal([false, true, false], tabs.Select(t => t.OnMark!.Active));
        // Clicks the node directly, without moving the pointer there.
        Ui.Click(tabs[2].Node);
        Assert.Equal([false, false, true], tabs.Select(t => t.On));
    }

    [Fact]
    public void ASliderFollowsThePointer()
    {
        var rect = Make("Slider", 0, 0, 200, 20);
        rect.Node.Add<TouchArea>();
        var slider = rect.Node.Add<Slider>(s => (s.Min, s.Max, s.Step) = (2, 10, 1));
        slider.Changed.Add(value => Calls.Add($"{value}"));
        Step();
        Press(0, 0);
        MoveTo(33, 0);
        MoveTo(500, 90);
        MoveTo(-500, 0);
        Release();
        // The 200 units stand for the values 2 to 10. The middle gives 6; 33 gives 2 + 133 / 200 ×
        // 8 = 7.3, rounded to 7 by the step. Beyond the ends the value stays at 10 or 2, and while
        // pressed the slider follows even a pointer that is far above it. Letting go reports
        // nothing more.
        Assert.Equal(["6", "7", "10", "2"], Calls);
    }
}
