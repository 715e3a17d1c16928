/*
 * Opens small screens of buttons and checks which node has the mark at the start, after a click
 * has changed the screen, and once a cover or window has gone. A test lays out nodes under top,
 * gives some a tag or a FocusItem, and calls Begin, which switches the manager on and lets time
 * pass, so whatever the first choice depends on must be there before. After that key presses
 * alternate with world.Run, which gives the mark time to move. Several tests build the same window
 * twice under one manager, so that what it remembers of the first pass decides the second.
 */
using Engine;
using OrvPlugin.Focus;

namespace Framework.Tests.Focus;

/// <summary>Where the mark is when a screen opens, and when it comes back.</summary>
public sealed class FocusStartTests : FocusStage
{
    [Fact]
    public void TheMarkWaitsForTheMainActionUnlessThePlayerMovesIt()
    {
        MakeButton("A", 0, 0);
        MakeButton("B", 100, 0);
        MakeButton("Go", 200, 0).Node.Tag = FocusManager.MainAction;
        foreach (bool moves in (bool[])[false, true])
        {
            // The cover has Go's position and is 40 high against 30, so Go is wholly beneath it,
            // while B ends 40 short of it. The main action is there but can't be reached, and the
            // mark makes do with A.
            var cover = Place(new Node("Cover", top), 200, 0, 60, 40);
            cover.Add<TouchArea>();
            Begin(0.5f);
            Assert.Equal("A", Focused);
            if (moves) Press(Key.Right);
            cover.Destroy();
            world.Run(0.5f);
            Assert.Equal(moves ? "B" : "Go", Focused);
            // Switched off, the manager has no current item. Without this the second pass would
            // begin with the mark left on Go and not with a new choice.
            Manager.Enable = false;
        }
    }

    [Fact]
    public void WhatStandsAsideIsMarkedOnlyByUpAndDownAndUntilTheRestIsThere()
    {
        MakeButton("Skip", 100, 100).Node.Add<FocusItem>(static item => item.IsAside = true);
        Begin();
        // Skip is the sole button, yet Right doesn't reach it and the mark stays nowhere; Up does
        // reach it. When Go appears later it takes the mark, although the player had moved to Skip
        // by key.
        Press(Key.Right);
        Assert.Null(Focused);
        Walk((Key.Up, "Skip"));
        MakeButton("Go", 0, 0).Node.Tag = FocusManager.MainAction;
        world.Run(0.5f);
        Assert.Equal("Go", Focused);
    }

    [Fact]
    public void NobodyPressesWhatCameUpByItselfBeforeTheySawIt()
    {
        Begin();
        MakeButton("News", 0, 0);
        MakeButton("More", 100, 0);
        world.Run(0.1f);
        // With 0.02 s down and 0.1 s up, both presses are over 0.34 s after the buttons appeared.
        // Right would lead to More and Enter would click, but neither has any effect. After 0.4 s
        // more the same Enter counts.
        foreach (var key in (Key[])[Key.Right, Key.Enter]) Press(key, 0.02f);
        Assert.Equal(("News", 0), (Focused, clicks.Count));
        world.Run(0.4f);
        Press(Key.Enter);
        Assert.Equal(["News"], clicks);
    }

    [Fact]
    public void WhatHasOpenedHasTheMarkOnceForEachPlayer()
    {
        for (int player = 0; player < 2; player++)
        {
            // The map is built anew for each pass, so what is known about "level 2" must be held
            // by the manager and not by the nodes. The first opening starts on the news, the
            // second on Won, which was used in between.
            foreach (string expected in new[] { "Next", "Won" })
            {
                var map = Place(new Node("Map", top), 0, 0, 400, 300);
                MakeButton("Won", 0, 0, map);
                MakeButton("Next", 100, 0, map).Node.Add<FocusItem>().News = "level 2";
                Begin(0.5f);
                Assert.Equal(expected, Focused);
                Manager.Focus(map.Find("Won")!.Get<FocusItem>());
                world.Run(0.5f);
                Press(Key.Enter);
                map.Destroy();
                world.Run(0.5f);
            }
            // Makes "level 2" news again, so the second round expects the same order, Next and
            // then Won. If the memory stayed, its first opening would start on Won.
            Manager.ForgetPlayer();
        }
    }

    [Theory]
    [InlineData("", "B")]
    [InlineData("skills", "A")] // in a fight everybody uses the arrows
    public void TheMarkGoesAlongWithAGuideForWhoeverPressedWhatThatShowedLast(string row, string afterAnArrow)
    {
        Button[] buttons = [MakeButton("A", 0, 0), MakeButton("B", 100, 0), MakeButton("C", 200, 0)];
        foreach (var button in buttons) button.Node.Add<FocusItem>().Row = row;
        Begin();
        Show("B", "B");
        Press(Key.Enter);
        Show("C", "C");
        Press(Key.Left); // has something else in mind
        Show("A", afterAnArrow);
        if (row != "") return;
        // The guide shows A but Enter lands on B, so the player is still not following, and
        // showing C leaves the mark on B. Right then leads to C, the button shown last, and Enter
        // there makes the mark go along to A again.
        Press(Key.Enter);
        Show("C", "B");
        Press(Key.Right);
        Press(Key.Enter);
        Show("A", "A");

        void Show(string shown, string marked)
        {
            // GoAlong takes no argument, so the button it may lead to has to be set first.
            Manager.NextOfGuide = Array.Find(buttons, button => button.Node.Name == shown)!.Get<FocusItem>();
            Manager.GoAlong();
            world.Run(0.4f);
            Assert.Equal(marked, Focused);
        }
    }

    [Theory]
    [InlineData(false, "Back")]
    [InlineData(true, "Field")]
    public void AGreyMainActionIsNoStartWhereThereIsAnotherOrSomethingToFillIn(bool isForm, string expected)
    {
        var next = MakeButton("Next", 0, 0);
        // Both buttons get the same tag, and Next is made first, so its grey Fade is what makes
        // the start pass over it. With a form the untagged text field is preferred even to Back,
        // which is a main action that is not grey.
        next.Node.Tag = MakeButton("Back", -100, 0).Node.Tag = FocusManager.MainAction;
        next.Node.Add<Fade>().Grey = true;
        if (isForm)
        {
            var field = Place(new Node("Field", top), 0, 60, 200, 40);
            field.Add<TouchArea>();
            field.Add<TextField>();
        }
        Begin();
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void WhatCanBeDoneHasTheMarkAndWhereThatTurnsItGreyWhatHasWokenUp()
    {
        var row = Place(new Node("Row", top), 0, 0, 600, 40);
        Button[] steps = [MakeButton("Fill", -100, 0, row), MakeButton("Rise", 100, 0, row)];
        // Log lies 70 from Fill and Rise lies 200 from it. When Fill turns grey under the mark,
        // the nearest button would be Log, so finding the mark on Rise shows that what has just
        // woken up goes before what is near.
        MakeButton("Log", -30, 0, row).Node.Tag = steps[0].Node.Tag = FocusManager.OtherAction;
        steps[1].Node.Tag = FocusManager.MainAction;
        // A click on either step wakes the other: 1 - 0 is Rise, 1 - 1 is Fill. Wake(0) must run
        // before Begin, as it greys Rise, which as main action would otherwise compete for the
        // start.
        foreach (var (place, step) in steps.Index()) step.Clicked.Add(() => Wake(1 - place));
        Wake(0);
        Begin();
        foreach (string marked in (string[])["Fill", "Rise", "Fill"])
        {
            Assert.Equal(marked, Focused);
            Press(Key.Enter);
            world.Run(0.5f);
        }

        void Wake(int place)
        {
            foreach (var (at, step) in steps.Index()) step.Node.GetOrAdd<Fade>().Grey = at != place;
        }
    }

    [Theory]
    [InlineData("", false, "Use")]
    [InlineData(FocusManager.Costly, false, "Thing")] // one press too many would pay
    [InlineData("", true, "Thing")]
    public void FromAChosenThingTheMarkGoesOnToItsUseWhichTheSecondOfTwoQuickPressesDoesNotMean(string tag, bool isGrey, string expected)
    {
        var use = MakeButton("Use", 0, -100);
        use.Node.Tag = tag;
        use.Node.Add<Fade>().Grey = isGrey;
        // Use is hidden until Thing is clicked, so the mark has to start on Thing.
        use.Node.Active = false;
        MakeButton("Thing", 0, 0).Clicked.Add(() =>
        {
            use.Node.Active = true;
            Manager.GoOnTo(use.Node);
        });
        Begin();
        Press(Key.Enter);
        // This press goes down 0.15 s after the first one did, when Use is already active and
        // asked for. In no case may it click Use; the mark still ends there if Use is neither
        // costly nor grey.
        Press(Key.Enter);
        world.Run(0.4f);
        Assert.Equal((expected, false), (Focused, clicks.Contains("Use")));
    }

    [Fact]
    public void OfSeveralTabsTheMarkStartsOnTheOpenOne()
    {
        foreach (var (place, tab) in new[] { "First", "Second", "Third" }.Index())
            MakeButton(tab, 100 * place, 0).Node.Add<FocusItem>(item => item.IsChosen = tab == "Second");
        Begin();
        Assert.Equal("Second", Focused);
    }

    [Fact]
    public void AWindowThatWasClosedByItsCrossDoesNotOpenOnIt()
    {
        // The last button pressed in the first window is Cross. The second window has the same
        // names and still has to start on Go, so a used cancel item is not returned to as other
        // used buttons are.
        for (int time = 0; time < 2; time++)
        {
            var window = Place(new Node("Window", top), 0, 0, 400, 300);
            MakeButton("Go", 0, 0, window);
            MakeButton("Cross", 100, 0, window).Node.Add<FocusCancelItem>();
            Begin(0.5f);
            Assert.Equal("Go", Focused);
            Press(Key.Right);
            Press(Key.Enter);
            window.Destroy();
            world.Run(0.5f);
        }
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
            // Rows 50 high at 50, 0 and -50 exactly fill the content's 150, of which the frame
            // shows 130, so the lowest 20 are cut off.
            var entry = Place(new Node($"Row{row}", content), 0, 50 - 50 * row, 280, 50);
            var take = MakeButton("Take", 100, 0, entry);
            // Taking hides the button under the mark. Look in the same row is still there, but the
            // mark has to go on to Take of the next row, so that one thing after the other can be
            // taken.
            take.Clicked.Add(() => take.Node.Active = false);
            MakeButton("Look", 0, 0, entry);
        }
        MakeButton("All", -100, 18).Node.Tag = FocusManager.MainAction;
        // Chest is further right than the Take of the half hidden row, at x 130 against 100. Right
        // from All would stop in the list if that row counted.
        MakeButton("Chest", 130, 18);
        Begin();
        Assert.Equal("All", Focused);
        Press(Key.Right);
        Assert.Equal("Chest", Focused);
        Manager.Focus(content.Find("Row0/Take")!.Get<FocusItem>());
        Press(Key.Enter);
        world.Run(0.5f);
        Assert.EndsWith("Row1/Take", Manager.CurrentFocusItem!.Node.Path);
    }

    [Fact]
    public void WhatCoversAScreenTakesTheFocusAndGivesItBack()
    {
        MakeButton("A", 0, 0);
        MakeButton("B", 100, 0);
        Begin();
        Press(Key.Right);
        var cover = Place(new Node("Cover", top), 0, 0, 1280, 720);
        cover.Add<TouchArea>();

        world.Run(0.2f); // a short wait
        // B had the mark but is now beneath the cover, so Enter must not click it. The cover has
        // nothing to mark yet, and after another second the mark is gone altogether.
        Press(Key.Enter);
        Assert.Empty(clicks);
        world.Run(1);
        Assert.Null(Focused);

        MakeButton("Answer", 0, 0, cover);
        world.Run(0.5f);
        Press(Key.Enter);
        Assert.Equal(["Answer"], clicks);
        // The mark returns to B, where the player had moved it, and not to A, where the screen had
        // started.
        cover.Destroy();
        world.Run(0.2f);
        Assert.Equal("B", Focused);
    }

    [Fact]
    public void BackFromWhatStandsAsideTheMarkIsWhereItWasBefore()
    {
        foreach (int place in new[] { 0, 1 }) MakeButton($"Door{place}", 100 * place, 0);
        var purse = MakeButton("Purse", 100, 200);
        purse.Node.Add<FocusItem>(static item => item.IsAside = item.LeadsBack = true);
        var shop = Place(new Node("Shop", top), 0, 0, 1280, 720);
        shop.Add<TouchArea>();
        shop.Active = false;
        MakeButton("Close", 0, 0, shop).Clicked.Add(() => shop.Active = false);
        purse.Clicked.Add(() => shop.Active = true);
        Begin();
        Walk((Key.Right, "Door1"), (Key.Up, "Purse"), (Key.Enter, "Close"));
        // Close came up by itself, so the player needs time to see it before a press counts.
        world.Run(0.5f);
        Press(Key.Enter);
        world.Run(0.5f);
        // Purse was the last button used on this screen, but as it stands aside and leads back,
        // the mark returns to the door it was left from.
        Assert.Equal("Door1", Focused);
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
        Begin(0.5f);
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
        // B is still hidden at this point, so the main action gets the mark in both cases. Once B
        // is back the mark moves on to it only if it was used before; A, which nobody chose, gives
        // way to Go.
        Assert.Equal("Go", Focused);
        late.Node.Active = true;
        world.Run(0.3f);
        Assert.Equal(expected, Focused);
    }

    [Theory, InlineData(true), InlineData(false)] // or it was free, and won't be again
    public void AfterAPurchaseWasShownTheMarkIsOnWhatLeadsAway(bool hasPaid)
    {
        MakeButton("Cross", 200, 0).Node.Add<FocusCancelItem>();
        MakeButton("Look", -100, 0);
        var buy = MakeButton("Buy", 0, 0);
        var cover = Place(new Node("Cover", top), 0, 0, 1280, 720);
        cover.Active = false;
        cover.Add<TouchArea>();
        MakeButton("Fine", 0, 0, cover).Clicked.Add(() => cover.Active = false);
        // There are two ways to the same end: a payment is reported before the cover shows, while
        // for something free the button is named 0.2 s later, with the cover already open. Either
        // way the mark must not return to Buy.
        buy.Clicked.Add(() =>
        {
            if (hasPaid) Manager.EndPurchase();
            cover.Active = true;
            if (!hasPaid) cover.After(0.2f, () => Manager.LeaveCostly(buy.Node));
        });
        Begin();
        // Right leads to Buy, so the start was on Look, although Cross was made first.
        Press(Key.Right);
        foreach (string marked in (string[])["Buy", "Fine"])
        {
            Assert.Equal(marked, Focused);
            Press(Key.Enter);
            world.Run(0.5f);
        }
        Assert.Equal("Cross", Focused);
    }

    [Fact]
    public void NobodyStartsOnWhatCostsSomethingAlsoWhereTheyBoughtBefore()
    {
        for (int time = 0; time < 2; time++)
        {
            var window = Place(new Node("Window", top), 0, 0, 400, 300);
            MakeButton("Buy", 0, 0, window).Node.Tag = FocusManager.Costly;
            MakeButton("Cross", 100, 0, window).Node.Add<FocusCancelItem>();
            Begin(0.5f);
            Assert.Equal("Cross", Focused);
            // From Cross the player can still go to Buy and one Enter clicks it. That this was the
            // last button used must not make the second window start there.
            Press(Key.Left);
            Press(Key.Enter);
            window.Destroy();
            world.Run(0.5f);
        }
        Assert.Equal(["Buy", "Buy"], clicks);
    }

    [Theory]
    [InlineData("", "Right")]
    [InlineData("Far", "Far")] // what the screen is for
    public void WhereTheLastButtonUsedHasGoneTheMarkGoesToItsNeighbor(string main, string expected)
    {
        MakeButton("First", -200, 100);
        var row = Place(new Node("Row", top), 0, 0, 600, 40);
        // Right is moved 10 closer, to 290, so it is 90 from Used at 200 while Left is 100 away.
        // Far is the most distant in the row at 0, and wins only when it is tagged as the main
        // action.
        foreach (var (place, name) in new[] { "Far", "Left", "Used", "Right" }.Index())
            MakeButton(name, 100 * place + (name == "Right" ? -10 : 0), 0, row).Node.Tag = name == main ? FocusManager.MainAction : "";
        Begin();
        Manager.Focus(row.Find("Used")!.Get<FocusItem>());
        world.Run(0.4f);
        Press(Key.Enter);
        row.Find("Used")!.Active = false;
        world.Run(0.5f);
        Assert.Equal(expected, Focused);
    }

    [Fact]
    public void TheMarkStaysWhereItIsIfWhatItWasSentToHasGoneMeanwhile()
    {
        MakeButton("A", 0, 0);
        var sentTo = MakeButton("B", 100, 0);
        Begin();
        bool isLost = false;
        // Hooked up after Begin, so that it notes just what the failed move does. B is destroyed
        // before the delayed move takes place, and this must neither move the mark nor report it
        // as lost.
        Manager.OnLoseFocus = () => isLost = true;
        Manager.FocusDelayed(sentTo.Get<FocusItem>());
        sentTo.Node.Destroy();
        world.Run(0.5f);
        Assert.Equal(("A", false), (Focused, isLost));
    }

    [Fact]
    public void AFightThatBeginsAnewLeavesWhatWasRememberedOfOtherScreens()
    {
        var fight = Place(new Node("Fight", top), 0, 100, 400, 60);
        var menu = Place(new Node("Menu", top), 0, -100, 400, 60);
        MakeButton("Skill", -100, 0, fight);
        MakeButton("Other", 0, 0, fight);
        MakeButton("Map", -100, 0, menu);
        MakeButton("Start", 0, 0, menu);
        Begin();
        foreach (string used in (string[])["Fight/Skill", "Fight/Other", "Menu/Start"])
        {
            Manager.Focus(top.Find(used)!.Get<FocusItem>());
            world.Run(0.4f);
            Press(Key.Enter);
        }
        fight.Active = false;
        var cover = Place(new Node("Cover", top), 0, 0, 1280, 720);
        cover.Add<TouchArea>();
        MakeButton("Answer", 0, 0, cover);
        world.Run(0.5f);
        cover.Destroy();
        world.Run(2.5f);
        Assert.Equal("Start", Focused);

        // The fight's node is inactive but still exists when it is handed over. That Left then
        // leads from Start to Map shows that the mark in the menu was kept.
        Manager.ForgetFight(fight);
        Press(Key.Left);
        Assert.Equal("Map", Focused);
    }
}
