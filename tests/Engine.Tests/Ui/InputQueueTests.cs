/*
 * Checks how InputQueue hands on presses, strokes and wheel turns that pile up before a frame, and
 * when the second press of a quick pair is dropped. The constructor builds one screen whose
 * buttons open, close, switch or reword what lies under the pointer. A test fills the queue
 * through Do, or with single touches where the time of holding matters, and then lets Play feed
 * the queue and step the world frame by frame. Buttons, the toggle and Ear write into the one
 * Calls list, so its order is the order in which things were heard.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

/// <summary>Somebody is quicker than a long frame: all of a row is done before the next one begins.</summary>
public sealed class InputQueueTests : UiScene
{
    readonly InputQueue queue = new(new FrameClock());
    readonly Action backKey;
    /// <summary>
    /// Counted from the lower left corner with the middle at (640, 360), so the button made at
    /// (400, 250) is found at (1040, 610). Sure shares its place with Open, and Close with Below:
    /// which of them a click meets depends on whether the dialog is open at that moment. A place
    /// has to change together with its node in the constructor.
    /// </summary>
    readonly Dictionary<string, Vector2> places = new()
    {
        ["Account"] = new(240, 610), ["Password"] = new(240, 560), ["List"] = new(240, 160), ["Middle"] = new(640, 360),
        ["TabA"] = new(640, 610), ["TabB"] = new(740, 610), ["Open"] = new(1040, 610), ["Below"] = new(1040, 460),
        ["Sure"] = new(1040, 610), ["Close"] = new(1040, 460), ["Free"] = new(840, 610), ["Skill"] = new(940, 610),
        ["More"] = new(1140, 610), ["Choice"] = new(1040, 310),
    };

    public InputQueueTests()
    {
        // The link to the next field is what lets ⇥ carry the typing from Account to Password.
        var account = MakeField("Account", -400, 250);
        account.Next = MakeField("Password", -400, 200);
        var pages = new[] { ("TabA", "Feed"), ("TabB", "Upgrade") }.Select((names, i) =>
        {
            var page = Make($"Page{i}", 0, 0, 200, 100).Node;
            MakeButton(names.Item2, 0, 0, 200, 100, page);
            return (Tab: MakeButton(names.Item1, i * 100, 250, 80, 40), Page: page);
        }).ToArray();
        // The handlers are added only once both pages exist, because each of them goes through the
        // whole array, turning its own page on and the other off.
        foreach (var (tab, page) in pages)
            tab.Clicked.Add(() => { foreach (var other in pages) other.Page.Active = other.Page == page; });
        pages[1].Page.Active = false;

        var dialog = Make("Dialog", 400, 0, 400, 700).Node;
        dialog.Add<TouchArea>();
        MakeButton("Open", 400, 250, 100, 50).Clicked.Add(() => dialog.Active = Input.HasOpened = true);
        MakeButton("Below", 400, 100, 100, 50);
        // Open and Below were made after the dialog and would lie over it. As the last child it
        // covers them, so that Sure and Close get the clicks while it is open.
        dialog.SiblingIndex = Root.Children.Count - 1;
        MakeButton("Sure", 0, 250, 100, 50, dialog);
        MakeButton("Close", 0, 100, 100, 50, dialog).Clicked.Add(() => dialog.Active = false);
        dialog.Active = false;
        MakeTurning("Free", 200, "免费", "买");
        MakeTurning("Skill", 300, "0.2", "");
        var choice = Make("Choice", 400, -50, 80, 40).Node;
        choice.Add<TouchArea>();
        choice.Add<Toggle>().Clicked.Add(() => Calls.Add("Choice clicked"));
        MakeTurning("More", 500, "5", "<color=#fedcba>1</color>/5");
        // Can only close the dialog, never open it, and only in a frame in which Escape is let go.
        backKey = () => dialog.Active &= !Input.WasReleased(Key.Escape);

        var list = Make("List", -400, -200, 300, 200).Node;
        list.Add<TouchArea>();
        list.Add<Ear>(ear => ear.Calls = Calls);
        Step(2);
    }

    /// <summary>Names are clicked, small letters typed; a place after an arrow is where the button is let go.</summary>
    [Theory]
    [InlineData("Account ab Password cd", "Account=ab Password=cd")]
    [InlineData("Account ab ⇥ cd ⏎", "Account=ab Password=cd")]
    [InlineData("Account ab ⌫ c Password d", "Account=ac Password=d")]
    [InlineData("TabB Middle", "TabB Upgrade")]
    [InlineData("TabB Middle TabA Middle Middle", "TabB Upgrade TabA Feed Feed")]
    [InlineData("Open Close Below", "Open Close")] // the same place: whoever presses twice means what was there
    [InlineData("Open Close TabB Below Open Below", "Open Close TabB Below Open Close")]
    [InlineData("Open Open", "Open")]
    [InlineData("Wheel Wheel TabB Wheel", "turned2 TabB turned1")]
    [InlineData("TabB List→Open Open", "TabB dragged801 Open")]
    [InlineData("Middle→Open TabB", "TabB")]
    [InlineData("Open ⎋ Below", "Open Below")]
    public void WhatIsDoneInOneFrameCountsInItsOrder(string done, string expected)
    {
        // The whole row is queued before the first frame runs. In "Open Close Below" the last
        // click falls on the place of Close soon after it and is lost, while in "Open ⎋ Below"
        // nothing was pressed there before, so Below is heard.
        foreach (string deed in done.Split(' ')) Do(deed);
        Play(20);
        var written = Root.Children.Select(static node => node.Get<TextField>()).OfType<TextField>().Where(static field => field.Text != "")
            .Select(static field => $"{field.Node.Name}={field.Text}");
        // Drops the "pressed" and "released" lines but keeps clicks, and also "turned2" or
        // "dragged801", which end in a digit. Two turns of the wheel in a row arrive as one sum; a
        // click between them parts them, as in "turned2 TabB turned1".
        var heard = Calls.Where(static call => !call.EndsWith("ed") || call.EndsWith("clicked")).Select(static call => call.Split(' ')[0]);
        Assert.Equal(expected, string.Join(' ', heard.Concat(written)));
    }

    /// <summary>
    /// A frame lasts 0.05 s, so 6 frames are 0.3 s and 10 are half a second. Free changes its words
    /// and loses a second press after 6 frames but not after 10; Skill and More only change numbers
    /// and hear both.
    /// </summary>
    [Theory]
    [InlineData("Open", "Sure", 6, 1)]
    [InlineData("Free", "Free", 6, 1)]
    [InlineData("Free", "Free", 10, 2)]
    [InlineData("Skill", "Skill", 6, 2)] // only its numbers have changed
    [InlineData("More", "More", 6, 2)] // and their color
    [InlineData("Choice", "Choice", 6, 1)]
    public void ASecondPressOfTwoIsLostOnWhatTheFirstHasBrought(string first, string then, int framesBetween, int heard)
    {
        Do("List"); // a press elsewhere begins no double one
        Play(6);
        Do(first);
        Play(framesBetween);
        Do(then);
        Play(20);
        Assert.Equal(heard, Calls.Count(static call => call.EndsWith("clicked")));
        // After a second of rest the same press counts again, whatever became of the one before.
        Do(then);
        Play(2);
        Assert.Equal(heard + 1, Calls.Count(static call => call.EndsWith("clicked")));
    }

    [Fact]
    public void WhatHasJustOpenedTakesNoSlowSecondPressEitherButTheNextOne()
    {
        // The button is held for 2 frames and the dialog opens only on release. Sure is then
        // pressed 7 frames after the release, 9 after the first press, and is still not heard.
        queue.Add(new Touch(places["Open"], PointerButton.Left, true));
        Play(2);
        queue.Add(new Touch(places["Open"], PointerButton.Left));
        Play(7);
        Do("Sure");
        Play(3);
        Assert.Equal(1, Calls.Count(static call => call.EndsWith("clicked")));
        Do("Sure"); // whoever isn't heard tries again at once
        Play(2);
        Assert.Equal(2, Calls.Count(static call => call.EndsWith("clicked")));
    }

    /// <summary>
    /// Held for 5 frames (0.25 s) without moving, the second press leaves no trace at all. Held for
    /// 10, or dragged by 20, it reaches the button as pressed and released, yet without a click.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "")]
    [InlineData(10, 0, "Sure pressed Sure released")]
    [InlineData(5, 20, "Sure pressed Sure released")]
    public void ASecondPressIsHeardWhereItIsHeldOrDraggedButClicksNothing(int framesHeld, int way, string heard)
    {
        Do("Open");
        Play(6);
        Calls.Clear();
        var end = places["Sure"] + new Vector2(way, 0);
        queue.Add(new Touch(places["Sure"], PointerButton.Left, true));
        queue.Add(new Touch(end));
        Play(framesHeld);
        queue.Add(new Touch(end, PointerButton.Left));
        Play(2);
        Assert.Equal(heard, string.Join(' ', Calls));
    }

    void Play(int frames)
    {
        // The order within a frame matters: the queue feeds the input, the world reacts to it, and
        // only then does backKey look at the keys of that same frame.
        for (; frames > 0; frames--)
        {
            queue.Feed(Input);
            World.Step(0.05f);
            backKey();
        }
    }

    void Do(string deed)
    {
        const string signs = "⇥⏎⌫⎋";
        // The place of the sign in the string is also the index of its key in the array, so both
        // must keep the same order. Signs are sought first, then small letters are typed one by
        // one; whatever is left must be "Wheel" or a name in places, or the lookup throws.
        if (signs.IndexOf(deed[0]) is >= 0 and var sign)
            foreach (bool isDown in new[] { true, false })
                queue.Add(new Stroke(new[] { Key.Tab, Key.Enter, Key.Backspace, Key.Escape }[sign], isDown));
        else if (char.IsLower(deed[0])) foreach (char letter in deed) queue.Add(new Stroke(Key.None, true, $"{letter}"));
        else if (deed == "Wheel") queue.Add(new Touch(places["List"], Wheel: new(0, 1)));
        else
        {
            // Without an arrow the first and last parts are the same name, which makes a click
            // that ends (1, 2) beside its start. "List→Open" is a drag from 240 to 1041.
            var (from, to) = (places[deed.Split('→')[0]], places[deed.Split('→')[^1]] + new Vector2(1, 2)); // nobody holds quite still
            queue.Add(new Touch(from));
            queue.Add(new Touch(from, PointerButton.Left, true));
            queue.Add(new Touch(to));
            queue.Add(new Touch(to, PointerButton.Left, false));
        }
    }

    /// <summary>A button whose words change with each click.</summary>
    void MakeTurning(string name, float x, string words, string others)
    {
        var button = MakeButton(name, x, 250, 80, 40);
        var label = new Node("Text", button.Node).Add<UiRect>().Node.Add<Label>();
        label.Text = words;
        // Every click swaps the two texts, so a third one finds the first words again.
        button.Clicked.Add(() => label.Text = label.Text == words ? others : words);
    }

    TextField MakeField(string name, float x, float y)
    {
        var box = Make(name, x, y, 200, 40).Node;
        box.Add<TouchArea>();
        var label = new Node("Text", box).Add<UiRect>().Node.Add<Label>();
        return box.Add<TextField>(field => field.Label = label);
    }

    /// <summary>Hears drags and the wheel.</summary>
    sealed class Ear : Component, IDraggable, IWheelable
    {
        /// <summary>
        /// The constructor puts the test's own list here, so that drags and wheel turns stand in
        /// line with the clicks.
        /// </summary>
        [NotASetting] public List<string> Calls { get; set; } = [];

        public bool OnDragStart(Pointer pointer) => true;
        public void OnDrag(Pointer pointer) { }
        /// <summary>
        /// The way from press to release in whole units: from List to Open it is 1040 + 1 - 240 =
        /// 801.
        /// </summary>
        public void OnDragEnd(Pointer pointer) => Calls.Add($"dragged{pointer.Position.X - pointer.PressedAt.X:0}");

        public bool OnWheel(Pointer pointer)
        {
            Calls.Add($"turned{pointer.Wheel.Y}");
            return true;
        }
    }
}
