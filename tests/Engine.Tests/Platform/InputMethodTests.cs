/*
 * Plays whole frames of a game against `PinyinServer`, an input method that runs on a thread of
 * its own, to check what text fields make of struck keys. A test makes a world and a field, waits
 * until the method has let go of the previous field, gives the new one the focus and strikes keys.
 * `Play` steps the world until the method or the field has got as far as expected. Everything
 * drawn runs through `DrawnFrames`, and only on Linux.
 */
using System.Diagnostics;

namespace Engine.Tests.Platform;

public sealed class InputMethodTests
{
    /// <summary>
    /// Shared by the tests and made by the first that needs it, so its focus outlasts a test; hence
    /// each waits for `HasFocus` to become false before it uses its own field.
    /// </summary>
    static PinyinServer? method;

    /// <summary>Letters, spaces and signs for Enter, Backspace and Escape are struck; in brackets stands what is still composed.</summary>
    [Theory]
    [InlineData("nihao ", "你好")]
    [InlineData("nihaoo⌫ hua", "你好[hua]")]
    [InlineData("hua ⌫⌫", "")]
    [InlineData("hua nihao⎋", "花")]
    [InlineData("hua nihao⏎", "花nihao")]
    [InlineData("hua nihao⏎⏎", "花nihao!")]
    public void ItsKeysAreItsOwn(string keys, string expected) => PlayOnLinux(() =>
    {
        method ??= new();
        using var world = new World();
        var field = MakeField();
        bool isSent = false;
        field.Submitted.Add(_ => isSent = true);
        Play(world, static () => !method.HasFocus); // on the field of the last test
        world.Get<UiSystem>().Editing = field;
        Play(world, () => method.HasFocus);
        foreach (char key in keys)
        {
            // Taken before the key is struck, since the server's thread may answer before the next
            // line runs.
            int answered = method.Answered;
            // Letters lie in rows from place 24 on, and the dots stand for places between the
            // rows: `a` is at index 14 and so at 38.
            method.Strike(key switch
            {
                ' ' => 65, '⏎' => 36, '⌫' => 22, '⎋' => 9, _ => 24 + "qwertyuiop....asdfghjkl.....zxcvbnm".IndexOf(key),
            });
            Play(world, () => method.Answered > answered);
            for (int frame = 0; frame < 3; frame++) Play(world, static () => true); // nobody strikes keys faster
        }
        string Seen()
        {
            // The label shows the written text followed by what is composed, so with 你好 in the
            // field and 你好hua in the label, hua is left. `Min` covers a label that is shorter than
            // the text for the moment.
            string composed = field.Label!.Text.Trim()[Math.Min(field.Text.Trim().Length, field.Label.Text.Trim().Length)..];
            return $"{field.Text}{(composed == "" ? "" : $"[{composed}]")}{(isSent ? "!" : "")}";
        }
        Play(world, () => Seen() == expected);
        for (int frame = 0; frame < 5; frame++) Play(world, static () => true); // nothing follows
        Assert.Equal(expected, Seen());
    });

    /// <summary>
    /// Somebody is quicker than a long frame: who composes has to know by then in which field, and Ctrl+A marks what stood there though
    /// both keys are up again.
    /// </summary>
    [Fact]
    public void WhatIsStruckRightAfterAPressIsForTheFieldThatWasPressed() => PlayOnLinux(static () =>
    {
        const int control = 37, letterA = 38;
        method ??= new();
        using var world = new World();
        var field = MakeField();
        field.Text = "old";
        Play(world, static () => !method.HasFocus);
        method.Click(20, 20);
        method.Strike(control);
        method.Strike(letterA, withControl: true);
        // The places of n, i, h, a, o and the space bar, which turns them into 你好.
        foreach (int place in (int[])[57, 31, 43, 38, 32, 65]) method.Strike(place);
        // No frame runs meanwhile, so the click and all keys are waiting when the first one reads
        // them.
        Thread.Sleep(300);
        Play(world, () => field.Text == "你好");
        Assert.Equal("你好", field.Text);
    });

    [Fact]
    public void WithControlHeldNoKeyWrites() => PlayOnLinux(static () =>
    {
        const int nine = 18, fullStop = 60;
        method ??= new();
        using var world = new World();
        var field = MakeField();
        Play(world, static () => !method.HasFocus);
        world.Get<UiSystem>().Editing = field;
        Play(world, static () => method.HasFocus);
        method.Strike(nine, withControl: true);
        method.Strike(fullStop, withControl: true);
        // The plain 9 comes last and so marks the end: if a key with Ctrl wrote too, the text
        // would be longer than "9".
        method.Strike(nine);
        Play(world, () => field.Text.EndsWith('9'));
        for (int frame = 0; frame < 5; frame++) Play(world, static () => true);
        Assert.Equal("9", field.Text);
    });

    // Elsewhere the system composes, and the tests have no keyboard there.
    static void PlayOnLinux(Action play)
    {
        if (OperatingSystem.IsLinux()) DrawnFrames.Run(() =>
        {
            play();
            return true;
        });
    }

    static TextField MakeField()
    {
        var canvas = new Node("Canvas").Add<UiRect>().Node.Add<Canvas>();
        canvas.Node.Add<TouchArea>();
        var label = new Node("Text", canvas.Node).Add<UiRect>().Node.Add<Label>();
        return canvas.Node.Add<TextField>(f => f.Label = label);
    }

    /// <summary>
    /// Runs at least one frame, so a condition that is true at once means exactly one. After 60
    /// seconds it returns without failing, which is why callers check the outcome themselves.
    /// </summary>
    static void Play(World world, Func<bool> isDone)
    {
        var watch = Stopwatch.StartNew();
        do
        {
            WindowInput.Read(world.Get<Input>());
            world.Step(0.02f);
            Thread.Sleep(10);
        }
        while (!isDone() && watch.Elapsed.TotalSeconds < 60);
    }
}
