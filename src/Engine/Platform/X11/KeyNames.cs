namespace Engine;

/// <summary>
/// Which key an X server means. Letters are those of the player's layout, so that Ctrl+C is where it is elsewhere; digits and signs are
/// found by their place, since layouts write other things with them.
/// </summary>
static class KeyNames
{
    const int FirstFunction = 0xffbe, FirstPadDigit = 0xffb0;

    /// <summary>The keys of each row by their place, from the code of its first one.</summary>
    static readonly (int First, string Keys)[] rows =
        [(10, "1234567890-="), (24, "QWERTYUIOP[]"), (38, "ASDFGHJKL;'`"), (51, "\\ZXCVBNM,./"), (65, " ")];

    static readonly Dictionary<int, Key> symbols = new()
    {
        [0xff08] = Key.Backspace, [0xff09] = Key.Tab, [0xfe20] = Key.Tab, [0xff0d] = Key.Enter, [0xff13] = Key.Pause,
        [0xff14] = Key.ScrollLock, [0xff1b] = Key.Escape, [0xff61] = Key.PrintScreen, [0xff63] = Key.Insert, [0xffff] = Key.Delete,
        [0xff67] = Key.Menu, [0xff7f] = Key.NumLock, [0xffe5] = Key.CapsLock,
        [0xff50] = Key.Home, [0xff51] = Key.Left, [0xff52] = Key.Up, [0xff53] = Key.Right, [0xff54] = Key.Down,
        [0xff55] = Key.PageUp, [0xff56] = Key.PageDown, [0xff57] = Key.End,
        [0xffe1] = Key.LeftShift, [0xffe2] = Key.RightShift, [0xffe3] = Key.LeftControl, [0xffe4] = Key.RightControl,
        [0xffe9] = Key.LeftAlt, [0xffea] = Key.RightAlt, [0xfe03] = Key.RightAlt, [0xffeb] = Key.LeftSuper, [0xffec] = Key.RightSuper,
        // The number pad, which steers while it doesn't write
        [0xff8d] = Key.PadEnter, [0xffbd] = Key.PadEqual, [0xffaa] = Key.PadMultiply, [0xffab] = Key.PadAdd, [0xffad] = Key.PadSubtract,
        [0xffae] = Key.PadDecimal, [0xffac] = Key.PadDecimal, [0xffaf] = Key.PadDivide,
        [0xff95] = Key.Home, [0xff96] = Key.Left, [0xff97] = Key.Up, [0xff98] = Key.Right, [0xff99] = Key.Down,
        [0xff9a] = Key.PageUp, [0xff9b] = Key.PageDown, [0xff9c] = Key.End, [0xff9e] = Key.Insert, [0xff9f] = Key.Delete,
    };

    /// <summary>The key of a place on the keyboard, on which the layout has a symbol.</summary>
    public static Key Find(uint place, int symbol) => symbol switch
    {
        >= 'a' and <= 'z' => Key.A + symbol - 'a',
        >= 'A' and <= 'Z' => Key.A + symbol - 'A',
        >= FirstFunction and < FirstFunction + 12 => Key.F1 + symbol - FirstFunction,
        >= FirstPadDigit and < FirstPadDigit + 10 => Key.Pad0 + symbol - FirstPadDigit,
        _ => symbols.TryGetValue(symbol, out var key) ? key : AtPlace((int)place),
    };

    static Key AtPlace(int place)
    {
        foreach (var (first, keys) in rows)
            if (place >= first && place < first + keys.Length) return (Key)keys[place - first];
        return Key.None;
    }
}
