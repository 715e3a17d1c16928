/*
 * Plays keys on the marked control and checks what they do there: text fields keep them while
 * edited, sliders use the arrows up to their end, and held buttons repeat. The evidence is mostly
 * the clicks list, to which some tests also add "back" through Manager.OnBack. Press holds a key
 * briefly and releases it with frames in between; tests about holding or losing the keyboard feed
 * Input themselves. The last test covers the manager being switched off.
 */
using Engine;
using OrvPlugin.Focus;

namespace Framework.Tests.Focus;

/// <summary>What the keys do to the control that has the focus.</summary>
public sealed class FocusTests : FocusStage
{
    [Fact]
    public void TheKeysOfATextStayWithIt()
    {
        var field = Place(new Node("Field", top), 0, 0, 200, 40);
        field.Add<TouchArea>();
        var text = field.Add<TextField>();
        MakeButton("Below", 0, -60);
        Manager.OnBack = () => clicks.Add("back");
        Begin();

        Press(Key.Enter);
        Assert.True(text.IsEditing);
        foreach (var end in new[] { Key.Enter, Key.Escape })
        {
            Press(end); // neither begins again nor leaves the screen
            Assert.False(text.IsEditing);
            Assert.Empty(clicks);
            // Starts editing again for the next end key. After the loop the field is therefore
            // still being edited, and Down has to end that as well as move the mark.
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
        MakeButton("Beside", 200, 0);
        Begin();

        // With a step of 2 and a maximum of 10, five presses go from 0 to 10 and the sixth moves
        // on to Beside. The first Left then comes back to the slider and the second lowers it to
        // 8.
        for (int i = 0; i < 6; i++) Press(Key.Right);
        Assert.Equal("Beside", Focused); // from the slider's end the arrow leads on
        Press(Key.Left);
        Press(Key.Left);
        foreach (float value in new[] { 8, 0, 8 }) // the confirm key switches it off and on again
        {
            Assert.Equal(value, slider.Value);
            Press(Key.Enter);
            world.Run(0.4f);
        }

        Press(Key.Down);
        for (int taps = 0; taps < 4; taps++) Press(Key.Enter);
        Assert.Equal(4, clicks.Count);
        clicks.Clear();
        Press(Key.Enter, 1);
        Assert.InRange(clicks.Count, 5, 8);
        // The key is up by now, so another second must add nothing to this count.
        int count = clicks.Count;
        world.Run(1);
        Assert.Equal(count, clicks.Count);
    }

    [Fact]
    public void WhatIsHeldWhenAnotherWindowComesForwardDoesNothing()
    {
        MakeButton("More", 0, 0).Repeat = 10;
        MakeButton("Below", 0, -60);
        Manager.OnBack = () => clicks.Add("back");
        Begin();
        foreach (var key in (Key[])[Key.Enter, Key.Escape, Key.Down])
        {
            world.Get<Input>().Feed(key, true);
            world.Run(0.1f);
            // The key is never fed as released, so losing the keyboard has to end the press. If
            // that were taken for a release, More or "back" would be in clicks. The later Enter
            // works because the old one no longer counts as held.
            world.Get<Input>().HasKeyboard = false;
            world.Run(0.5f);
            world.Get<Input>().HasKeyboard = true;
        }
        Assert.Equal(("More", 0), (Focused, clicks.Count));
        Press(Key.Enter);
        Assert.Equal(["More"], clicks);
    }

    [Fact]
    public void AHoldButtonClicksOnReleaseRepeatsEverFasterAndIgnoresABounce()
    {
        MakeButton("A", 0, 0).Node.Add<FocusItemHoldButton>(static item => item.ForceFirstFocus = true);
        MakeButton("B", 100, 0);
        Begin();
        Press(Key.Enter);
        // Goes down 0.15 s after the first press and is dropped as a bounce, which leaves a single
        // click.
        Press(Key.Enter);
        Assert.Single(clicks);

        world.Get<Input>().Feed(Key.Enter, true);
        // The key stays down throughout, and clicks is emptied before each second, so the three
        // counts show how the pace grows: the second is more than three times the first, and the
        // third is no lower.
        int[] inEachSecond = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            clicks.Clear();
            world.Run(1);
            return clicks.Count;
        })];
        Assert.True(inEachSecond[0] > 0 && inEachSecond[1] > 3 * inEachSecond[0] && inEachSecond[2] >= inEachSecond[1]);

        // Enter is still held while the mark moves. A must stop repeating, and B must not take
        // over a press that began elsewhere.
        Press(Key.Right);
        clicks.Clear();
        world.Run(1);
        Assert.Equal(("B", 0), (Focused, clicks.Count));
    }

    [Fact]
    public void WhoeverGoesOnQuicklyMeansEachPressButNotTheSecondOfTwoThatWouldUndoTheFirst()
    {
        var (a, b) = (MakeButton("A", 0, 0), MakeButton("B", 100, 0));
        // This sets A apart from B: after a click that forgets the press, the quick second Enter
        // does nothing. On B both count, which gives "A B B" from four Enters.
        a.Clicked.Add(world.Get<UiSystem>().ForgetPress);
        Begin();
        foreach (var key in (Key[])[Key.Enter, Key.Enter, Key.Right, Key.Enter, Key.Enter]) Press(key);
        Assert.Equal("A B B", string.Join(' ', clicks));
    }

    [Fact]
    public void OtherKindsLeadTheKeysElsewhere()
    {
        var (from, spared, row) = (MakeButton("From", 0, 0), MakeButton("Spared", 100, 0), MakeButton("Row", 200, 0));
        // Right from From passes over Spared and reaches Row. Enter on Row clicks Spared in its
        // place, and the menu key clicks From, while the mark stays on Row.
        from.Node.Add<FocusItemWithExcept>(item => (item.RightExcept, item.ForceFirstFocus) = ([spared.Node], true));
        row.Node.Add<FocusScrollViewOtherButton>(item => item.ObjReceiveRaycast = [spared.Node]);
        from.Node.Add<FocusMenuItem>();
        var (hint, pointerOnly) = (new Node().Add<EnableOnFocusable>(), new Node().Add<DisableOnFocusable>());
        Begin();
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
        // Begin has not been called, so the button was given no FocusItem and Enter does nothing.
        // The same button is picked up once the manager is enabled.
        Assert.Equal((null, null, 0), (button.Get<FocusItem>(), Focused, clicks.Count));
        Assert.False(Manager.IsWorking || FocusInputListener.Ins!.IsWorking);

        Begin();
        Assert.Equal("A", Focused);
        Manager.Enable = false;
        Press(Key.Enter);
        Assert.Equal((null, 0), (Focused, clicks.Count));
    }
}
