/*
 * Feeds an `Input` by hand and steps its world to check what each frame hears: keys, pointer,
 * wheel, text and pads. What is fed counts from the next `world.Step`, so each test feeds first,
 * steps and then looks. Two tests go through an `InputQueue`, which spreads strokes that came at
 * once over several frames and so has to feed the input before each step. xUnit makes a new
 * instance for each test, so no pressed key is carried over.
 */
using System.Numerics;

namespace Engine.Tests.Platform;

public sealed class InputTests : IDisposable
{
    readonly World world = new();
    readonly Input input;

    public InputTests() => input = world.Get<Input>();
    public void Dispose() => world.Dispose();

    [Fact]
    public void AKeyIsPressedAndReleasedForOneFrameEach()
    {
        var seen = new List<string>();
        void Step()
        {
            world.Step(0.02f);
            // P, D and R stand for pressed, down and released; a tap within one frame gives PR
            // without D, as it is up again by then.
            seen.Add($"{(input.WasPressed(Key.A) ? "P" : "")}{(input.IsDown(Key.A) ? "D" : "")}{(input.WasReleased(Key.A) ? "R" : "")}");
        }
        input.Feed(Key.A, true);
        Step();
        input.Feed(Key.A, true); // the window tells it again each frame
        Step();
        input.Feed(Key.A, false);
        Step();
        Step();
        input.Feed(Key.A, true); // a tap shorter than a frame isn't lost
        input.Feed(Key.A, false);
        Step();
        Step();
        Assert.Equal(["PD", "D", "R", "", "PR", ""], seen);
    }

    [Fact]
    public void MovesWheelAndTextBelongToOneFrame()
    {
        input.FeedPointer(new(100, 50));
        world.Step(0.02f);
        // The first place that is told has none before it to have moved from, so it counts as no
        // move.
        Assert.Equal(Vector2.Zero, input.PointerMove);

        input.FeedPointer(new(110, 45));
        input.FeedWheel(new(0, 1));
        input.FeedWheel(new(0, 1));
        input.FeedText("花");
        input.FeedText("木兰");
        world.Step(0.02f);
        // Moves are the difference to the last frame's place, (110, 45) less (100, 50), while
        // turns of the wheel add up and texts are joined in order.
        Assert.Equal((new Vector2(10, -5), new Vector2(0, 2), "花木兰"), (input.PointerMove, input.Wheel, input.Text));

        world.Step(0.02f);
        Assert.Equal((Vector2.Zero, Vector2.Zero, ""), (input.PointerMove, input.Wheel, input.Text));
    }

    /// <summary>Capitals are keys that write nothing, brackets hold the Ctrl key; all is typed at once and heard in these frames.</summary>
    [Theory]
    [InlineData("ab⇥cd", "ab⇥|cd")]
    [InlineData("你好⏎", "你好⏎")]
    [InlineData("a⌫⌫b", "a⌫|⌫|b")]
    [InlineData("x(A)(C)v", "x|(A||(C||v")]
    [InlineData("()v", "(|v")]
    public void AFrameHearsNoMoreThanItCanTellApart(string typing, string expected)
    {
        var keys = new Dictionary<char, Key>
        {
            ['⇥'] = Key.Tab, ['⏎'] = Key.Enter, ['⌫'] = Key.Backspace, ['('] = Key.LeftControl, ['A'] = Key.A, ['C'] = Key.C,
        };
        var typed = new InputQueue();
        foreach (char sign in typing)
        {
            // An opening bracket only presses Ctrl and a closing one only releases it; all other
            // signs do both. Signs outside the table carry their text without a key.
            if (sign != ')') typed.Add(keys.TryGetValue(sign, out var key) ? new Stroke(key, true) : new(Key.None, true, $"{sign}"));
            if (sign != '(') typed.Add(new Stroke(sign == ')' ? Key.LeftControl : keys.GetValueOrDefault(sign), false));
        }
        // Runs as many frames as `expected` has parts. `x|(A||(C||v` takes six, two of which hear
        // nothing new: Ctrl+A and Ctrl+C each need a frame of their own, and v must not fall into
        // one with Ctrl.
        var heard = expected.Split('|').Select(_ =>
        {
            typed.Feed(input);
            world.Step(0.02f);
            return input.Text + string.Concat(keys.Where(pair => input.WasPressed(pair.Value)).Select(static pair => pair.Key));
        });
        Assert.Equal(expected, string.Join('|', heard));
    }

    /// <summary>What a pad tells within one long frame until it is unplugged, and what the next frames hear of it.</summary>
    [Theory]
    [InlineData("304+ 304-", "FaceDown")]
    [InlineData("547+ 547- 547+ 547- 304+ 304- 305+ 305-", "Right|Right|FaceDown|FaceRight")]
    [InlineData("x+ x0 y- y0 x- x0", "Right|Up|Left")] // crosses that count as sticks
    [InlineData("30+ 30- 315+", "Start")] // the A of a keyboard is none of a pad's
    public void TapsOnAPadAreHeardOneByOne(string told, string expected)
    {
        using var pad = new MemoryStream([.. told.Split(' ').SelectMany(static word => Told(word))]);
        var taps = new InputQueue();
        // Reads until the stream ends, as when the pad is unplugged, so all taps are queued before
        // the first frame.
        PadListener.Hear(pad, taps);
        var heard = Enumerable.Range(0, 6).Select(_ =>
        {
            taps.Feed(input);
            world.Step(0.2f);
            // Only a button pressed and released in the same frame counts, so one that stayed down
            // would be missing from the result.
            return string.Join('+', Enum.GetValues<PadButton>().Where(button => input.WasPressed(button) && input.WasReleased(button)));
        });
        Assert.Equal(expected, string.Join('|', heard.Where(static buttons => buttons != "")));
    }

    /// <summary>
    /// Builds one event as Linux tells it on 64 bits: 16 bytes of time, then type, code and value,
    /// 24 bytes in all. `304+` becomes type 1, code 304, value 1; `y-` becomes type 3, code 17,
    /// value -1.
    /// </summary>
    static byte[] Told(string word)
    {
        bool isAxis = word[0] is 'x' or 'y';
        int value = word[^1] switch { '+' => 1, '-' => isAxis ? -1 : 0, _ => 0 };
        int code = isAxis ? word[0] - 'x' + 16 : int.Parse(word[..^1]);
        return [.. new byte[16], .. BitConverter.GetBytes((ushort)(isAxis ? 3 : 1)), .. BitConverter.GetBytes((ushort)code),
            .. BitConverter.GetBytes(value)];
    }

    [Fact]
    public void LosingTheKeyboardLetsGoOfEverythingOnce()
    {
        input.Feed(Key.W, true);
        input.Feed(PointerButton.Left, true);
        input.Feed(PadButton.FaceDown, true);
        world.Step(0.02f);
        input.HasKeyboard = false;
        world.Step(0.02f);
        Assert.False(input.IsDown(Key.W) || input.IsDown(PointerButton.Left) || input.IsDown(PadButton.FaceDown));
        Assert.True(input.WasReleased(Key.W) && input.WasReleased(PointerButton.Left) && input.WasReleased(PadButton.FaceDown));

        for (int frame = 0; frame < 3; frame++) // a press on a window that others write in
        {
            input.HasKeyboard = false;
            input.Feed(PointerButton.Left, true);
            world.Step(0.02f);
            // Everything was let go when the keyboard was lost, so a later press holds: new in the
            // first frame, down in all three and released in none, though the keyboard is still
            // elsewhere.
            Assert.Equal((frame == 0, true, false),
                (input.WasPressed(PointerButton.Left), input.IsDown(PointerButton.Left), input.WasReleased(PointerButton.Left)));
        }
    }
}
