using System.Collections.Concurrent;

namespace Engine;

/// <summary>A key that went down or up, with the text that it wrote. An input method also writes without one.</summary>
/// <param name="Field">The field that it was composed in, and is meant for: some write only when that has been left.</param>
public readonly record struct Stroke(Key Key, bool IsDown, string Text = "", object? Field = null);

/// <summary>
/// What was typed and no frame has heard of yet. A frame knows keys and text but not their order, so it is given only as much as it can't
/// misread: text and one key that does something else. What follows a Tab, for instance, belongs to the next field.
/// </summary>
public sealed class TypedKeys
{
    readonly ConcurrentQueue<Stroke> waiting = new();
    bool hasWritten, hasActed, hasLetGo;

    /// <summary>Takes the next stroke, from any thread.</summary>
    public void Add(Stroke stroke) => waiting.Enqueue(stroke);

    /// <summary>Hands over what belongs to this frame.</summary>
    public void Feed(Input input)
    {
        hasWritten = hasActed = hasLetGo = false;
        while (waiting.TryPeek(out var next) && !MustWait(next) && waiting.TryDequeue(out next))
        {
            if (next.Field is not null && next.Field != input.Writing?.Field) continue;
            Note(next);
            input.Feed(next.Key, next.IsDown);
            input.FeedText(next.Text);
        }
    }

    bool MustWait(Stroke next)
    {
        bool isModifier = IsModifier(next.Key);
        if (!next.IsDown && !isModifier) return false;
        return hasActed || hasLetGo && next.IsDown || hasWritten && next.Key is Key.LeftControl or Key.RightControl;
    }

    void Note(Stroke taken)
    {
        hasWritten |= taken.Text != "";
        if (IsModifier(taken.Key)) hasLetGo |= !taken.IsDown;
        else hasActed |= taken.IsDown && taken.Text == "";
    }

    static bool IsModifier(Key key) => key is >= Key.LeftShift and <= Key.RightSuper;
}
