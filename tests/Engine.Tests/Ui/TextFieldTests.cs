/*
 * Checks a text field's typing, marking, clipboard, composing and caret. The constructor builds
 * one field 200 units wide with a mask and a label, and logs each submitted text in Calls. Tests
 * click into the field first, since text fed before that is ignored, then send keys through Strike
 * and text through Type, both of which let frames pass so that the input is handled before the
 * result is read.
 */
namespace Engine.Tests.Ui;

public sealed class TextFieldTests : UiScene
{
    readonly TextField field;

    public TextFieldTests()
    {
        var box = Make("Field", 0, 0, 200, 40);
        box.Node.Add<TouchArea>();
        box.Node.Add<Mask>();
        var label = new Node("Text", box.Node).Add<UiRect>(r =>
            (r.AnchorMin, r.AnchorMax, r.Pivot) = (new(0, 0.5f), new(0, 0.5f), new(0, 0.5f)));
        field = box.Node.Add<TextField>(f => f.Label = label.Node.Add<Label>());
        field.Submitted.Add(text => Calls.Add(text));
        Step();
    }

    void Strike(params Key[] keys)
    {
        // Keys go down in the order given and stay down for a frame, so a modifier comes first and
        // still holds when the other key is handled.
        foreach (var key in keys) Input.Feed(key, true);
        Step();
        foreach (var key in keys) Input.Feed(key, false);
        Step();
    }

    void Type(string text) { Input.FeedText(text); Step(); }

    [Fact]
    public void BesideLettersOnTheScreenItTakesTextAlone()
    {
        field.OnlyText = true;
        field.Text = "";
        Click(0, 0);
        Type("ab");
        // None of these keys may move the caret, delete, submit or end the editing; Backspace
        // below still works.
        foreach (var key in (Key[])[Key.Left, Key.Home, Key.Delete, Key.Enter, Key.Escape]) Strike(key);
        Type("cd");
        Strike(Key.Backspace);
        Assert.Equal(("abc", true), (field.Text, field.IsEditing));
    }

    [Theory]
    [InlineData(TextKind.Any, 0, "a桃b木😀")]
    [InlineData(TextKind.Any, 4, "a桃b木")]
    [InlineData(TextKind.Any, 5, "a桃b木")]
    [InlineData(TextKind.Plain, 0, "ab")]
    [InlineData(TextKind.Digits, 0, "12")]
    public void TakesWhatItShould(TextKind kind, int limit, string expected)
    {
        (field.Kind, field.Limit) = (kind, limit);
        // Nobody has clicked the field yet, so this must leave no trace in what is submitted.
        Type("before");
        Click(0, 0);
        // The limit counts UTF-16 units, of which the emoji takes two. With a limit of 5 one is
        // left after the first four characters, and the emoji is dropped rather than cut in half.
        Type(kind == TextKind.Digits ? "1a2" : "a桃b木😀");
        Strike(Key.Enter);
        Assert.Equal([expected], Calls);
        Assert.False(field.IsEditing);
    }

    [Fact]
    public void AFullFieldTakesWhatReplacesItsMarkedPart()
    {
        field.Limit = 4;
        Click(0, 0);
        Type("abcd");
        // Marks "cd". Replacing it frees two places, so "x" and "y" fit and "z" does not.
        foreach (int _ in (int[])[1, 2]) Strike(Key.LeftShift, Key.Left);
        Type("xyz");
        Assert.Equal("abxy", field.Text);
    }

    [Fact]
    public void TheTabKeyLeadsToTheNextField()
    {
        var next = Make("Next", 0, 100, 200, 40).Node.Add<TextField>();
        field.Next = next;
        Click(0, 0);
        Strike(Key.Tab);
        Type("x");
        Assert.Equal(("", "x"), (field.Text, next.Text));
    }

    [Fact]
    public void EditsWithKeysAndClipboard()
    {
        Click(0, 0);
        Type("abcd😀");
        // Takes away the whole emoji, though it is two chars long.
        Strike(Key.Backspace);
        Strike(Key.Left);
        Type("x");
        Assert.Equal("abcxd", field.Text);
        Strike(Key.LeftShift, Key.Left);
        // Cuts the marked "x", which Home and the paste then bring to the front.
        Strike(Key.LeftControl, Key.X);
        Strike(Key.Home);
        Strike(Key.LeftControl, Key.V);
        Assert.Equal("xabcd", field.Text);
        // Control and A go down and up before the frame is handled, yet all has to be marked, so
        // that "<b>" replaces it.
        foreach (bool isDown in new[] { true, false }) // all within one long frame
            foreach (var key in new[] { Key.LeftControl, Key.A }) Input.Feed(key, isDown);
        Step();
        Type("<b>");
        Assert.Equal("<b>", field.Label!.Text);
        Assert.False(field.Label.RichText);

        MakeButton("Other", 300, 0, 50, 50);
        Step();
        Click(300, 0);
        Type("lost");
        Assert.Equal("<b>", field.Text);
    }

    [Theory]
    [InlineData(TextKind.Any, false, "one two three")]
    [InlineData(TextKind.Any, true, "one\ntwo\n\nthree\n")]
    [InlineData(TextKind.Password, false, "onetwothree")] // where a space would be wrong
    public void PastedLinesStayApart(TextKind kind, bool manyLines, string expected)
    {
        (field.Kind, field.ManyLines) = (kind, manyLines);
        // On one line a run of breaks becomes one space and the last break is dropped; with many
        // lines only "\r\n" is shortened to "\n".
        Clipboard.Text = "one\r\ntwo\n\nthree\n";
        Click(0, 0);
        Strike(Key.LeftControl, Key.V);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void WhatIsBeingComposedIsShownButNotYetText()
    {
        void Compose(string letters) { Input.Composition = new(letters, letters.Length); Step(); }
        Click(0, 0);
        Type("甲乙");
        Strike(Key.Left);
        Compose("ni");
        Assert.Equal(("甲ni乙", "甲乙"), (field.Label!.Text, field.Text));
        Compose("");
        Type("你");
        Assert.Equal(("甲你乙", "甲你乙"), (field.Label!.Text, field.Text));

        Assert.Same(field, Input.Writing?.Field);
        Compose("好");
        var secret = Make("Next", 0, 100, 200, 40).Node.Add<TextField>(static f => f.Kind = TextKind.Password);
        Step();
        MoveTo(0, 100);
        // Text and press arrive in the same frame. The text belongs to the field that was being
        // written in, and the press then ends the writing.
        Input.FeedText("好"); // as the pointer leaves
        Input.Feed(PointerButton.Left, true);
        Step();
        Assert.Equal(("甲你好乙", "", null), (field.Text, secret.Text, Input.Writing));
    }

    [Fact]
    public void TheCaretStaysInSight()
    {
        Click(0, 0);
        Type(new string('字', 40));
        var (box, text) = (field.Node.Rect!, field.Label!);
        int caret = 40;
        // The label is moved inside the box, so the caret's place is the label's position plus its
        // place in the text. It reads the variable anew at each call.
        float CaretAt() => text.Node.Position.X + text.PlaceOf(caret).X;
        Assert.InRange(CaretAt(), 90, 100);
        Strike(Key.Home);
        caret = 0;
        Assert.InRange(CaretAt(), -100, -90);
        // The box runs from -100 to 100 and keeps its size however long the text is.
        Assert.Equal(200, box.Size.X);
    }
}
