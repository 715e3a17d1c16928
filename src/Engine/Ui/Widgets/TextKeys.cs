/*
 * Applies one frame of keyboard input to a text editor and reports what came of it. Apply takes
 * typed text first, then Control commands, which end the frame's work, then the repeating keys,
 * and last Home, End, Escape and Enter. Typed and pasted text both pass through Type, which
 * filters it by the field's kind. The repeat state lives in the instance, so the same one must
 * serve frame after frame.
 */
using System.Numerics;

namespace Engine;

enum KeyResult { Nothing, Edited, Submitted, Left }

/// <summary>Turns the keyboard into changes of a text; keys that are held down repeat.</summary>
sealed class TextKeys
{
    const float FirstWait = 0.4f, NextWait = 0.035f;
    /// <summary>
    /// Backspace must stay first: for a field with OnlyText, Apply takes a slice of length 1 from
    /// this array.
    /// </summary>
    static readonly Key[] repeating = [Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down];
    static readonly char[] breaks = ['\r', '\n', '\t'];
    /// <summary>
    /// The repeating key pressed last and the seconds until it strikes again; a new press takes the
    /// repeat over.
    /// </summary>
    Key last;
    float wait;

    public KeyResult Apply(TextEditor editor, Input input, TextField field)
    {
        var result = KeyResult.Nothing;
        bool mark = IsHeld(input, Key.LeftShift) || IsHeld(input, Key.RightShift);
        if (input.Text.Length > 0)
        {
            Type(editor, input.Text, field);
            result = KeyResult.Edited;
        }
        if (IsHeld(input, Key.LeftControl) || IsHeld(input, Key.RightControl))
            return Command(editor, input, field) ? KeyResult.Edited : result;
        foreach (var key in repeating.AsSpan(0, field.OnlyText ? 1 : repeating.Length))
        {
            if (!Strikes(key, input, field.Time.RealDelta)) continue;
            Strike(editor, key, mark, field);
            result = KeyResult.Edited;
        }
        if (field.OnlyText) return result;
        if (input.WasPressed(Key.Home))
        {
            editor.MoveTo(0, mark);
            result = KeyResult.Edited;
        }
        if (input.WasPressed(Key.End))
        {
            editor.MoveTo(editor.Text.Length, mark);
            result = KeyResult.Edited;
        }
        if (input.WasPressed(Key.Escape)) return KeyResult.Left;
        if (!input.WasPressed(Key.Enter) && !input.WasPressed(Key.PadEnter)) return result;
        if (!field.ManyLines) return KeyResult.Submitted;
        editor.Insert("\n", field.Limit);
        return KeyResult.Edited;
    }

    // Quick hands hold it for no longer than a long frame.
    static bool IsHeld(Input input, Key key) => input.IsDown(key) || input.WasPressed(key);

    static void Strike(TextEditor editor, Key key, bool mark, TextField field)
    {
        switch (key)
        {
            case Key.Backspace: editor.Erase(-1); break;
            case Key.Delete: editor.Erase(1); break;
            case Key.Left: editor.Step(-1, mark); break;
            case Key.Right: editor.Step(1, mark); break;
            default:
                if (!field.ManyLines || field.Label is not { } label) return;
                // Up adds to y, so y grows upwards here; the moved place is then turned back into
                // an index.
                var line = new Vector2(0, label.Size * label.LineSpacing * (key == Key.Up ? 1 : -1));
                editor.MoveTo(label.IndexAt(label.PlaceOf(editor.Caret) + line), mark);
                break;
        }
    }

    /// <summary>
    /// False also after a mere copy, which leaves the editor as it was; Apply then keeps its
    /// earlier result.
    /// </summary>
    static bool Command(TextEditor editor, Input input, TextField field)
    {
        bool copies = input.WasPressed(Key.C), cuts = input.WasPressed(Key.X);
        if ((copies || cuts) && editor.MarkedText != "" && field.Kind != TextKind.Password) Clipboard.Text = editor.MarkedText;
        if (input.WasPressed(Key.A)) editor.MarkAll();
        else if (cuts && field.Kind != TextKind.Password) editor.Insert("");
        else if (input.WasPressed(Key.V)) Type(editor, Clipboard.Text, field);
        else return false;
        return true;
    }

    static void Type(TextEditor editor, string text, TextField field)
    {
        if (field is { Kind: TextKind.Any, ManyLines: false }) // or the words at the ends of pasted lines would stick together
            text = string.Join(' ', text.Split(breaks, StringSplitOptions.RemoveEmptyEntries));
        // In a field of kind Any with many lines, "a\r\nb" becomes "a\nb", as the carriage return
        // is a control character.
        text = string.Concat(text.Where(c => field.Kind switch
        {
            TextKind.Digits => char.IsAsciiDigit(c),
            TextKind.Plain => c is >= ' ' and <= '~',
            _ => !char.IsControl(c) || c == '\n' && field.ManyLines,
        }));
        // An empty insert is what a cut uses, so text of which the filter leaves nothing must not
        // get that far.
        if (text != "") editor.Insert(text, field.Limit);
    }

    bool Strikes(Key key, Input input, float seconds)
    {
        if (input.WasPressed(key))
        {
            last = key;
            wait = FirstWait;
            return true;
        }
        if (last != key || !input.IsDown(key)) return false;
        wait -= seconds;
        if (wait > 0) return false;
        // Set anew, not added to, so a key strikes at most once a frame: with frames of 0.02 s,
        // 0.035 runs out after two.
        wait = NextWait;
        return true;
    }
}
