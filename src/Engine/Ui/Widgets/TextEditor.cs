namespace Engine;

/// <summary>A text with a caret and a marked part, and what keys do to them.</summary>
sealed class TextEditor
{
    int anchor; // where the marking began

    public string Text { get; private set; } = "";

    /// <summary>The gap between characters at which typing goes on.</summary>
    public int Caret { get; private set; }

    public (int Start, int End) Marked => (Math.Min(anchor, Caret), Math.Max(anchor, Caret));
    public string MarkedText => Text[Marked.Start..Marked.End];

    /// <summary>What an input method composes: it is shown in the place of the marked part, and isn't text yet.</summary>
    public Composition Composition { get; set; } = Composition.None;

    public bool IsComposing => Composition.Text != "";
    public string Shown => IsComposing ? $"{Text[..Marked.Start]}{Composition.Text}{Text[Marked.End..]}" : Text;
    public int ShownCaret => IsComposing ? Marked.Start + Composition.Caret : Caret;

    public void Replace(string text)
    {
        Text = text;
        anchor = Caret = text.Length;
    }

    /// <summary>Puts a text in the place of the marked part, as far as the limit leaves room; 0 is no limit.</summary>
    public void Insert(string added, int limit = 0)
    {
        var (start, end) = Marked;
        int room = limit == 0 ? int.MaxValue : Math.Max(limit - Text.Length + end - start, 0);
        if (added.Length > room) added = added[..(room > 0 && char.IsHighSurrogate(added[room - 1]) ? room - 1 : room)];
        Text = $"{Text[..start]}{added}{Text[end..]}";
        anchor = Caret = start + added.Length;
    }

    /// <summary>Removes the marked part, or else the character before or after the caret.</summary>
    public void Erase(int way)
    {
        if (anchor == Caret) MoveTo(Next(way), true);
        Insert("");
    }

    /// <summary>Moves the caret by a character; a marked part is left at that end.</summary>
    public void Step(int way, bool mark)
    {
        var (start, end) = Marked;
        MoveTo(mark || start == end ? Next(way) : way < 0 ? start : end, mark);
    }

    public void MoveTo(int index, bool mark)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!mark) anchor = Caret;
    }

    public void MarkAll()
    {
        anchor = 0;
        Caret = Text.Length;
    }

    int Next(int way)
    {
        int next = Math.Clamp(Caret + way, 0, Text.Length);
        return next > 0 && next < Text.Length && char.IsLowSurrogate(Text[next]) ? next + way : next;
    }
}
